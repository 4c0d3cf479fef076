#pragma once

#include "ui/display/Display.h"

namespace engine {
class Slider;
}

namespace game {

class SkinTrigger;

struct SkinPreviewTriggerBarDisplayData {
    Ref<SkinTrigger> SkinObject;
};

/// Fills above a finger that rests on a park object.
class SkinPreviewTriggerBar : public Display<SkinPreviewTriggerBarDisplayData> {
 private:
    void UpdatePosition() override;

    Ref<Slider> _slider;
    BOOST_DESCRIBE_CLASS(SkinPreviewTriggerBar, (BaseDisplay), (), (), (_slider))
};

}  // namespace game
