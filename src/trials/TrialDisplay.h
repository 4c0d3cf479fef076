#pragma once

#include "engine/paint/Picture.h"
#include "ui/display/Display.h"

namespace engine {
class Image;
}

namespace game {

struct TrialDisplayData {
    Sprite Icon;
    Callback<BaseDisplay&> OnClick, OnRefresh;
};

/// A marker that does when it is tapped or shown what a test or a scene wants of it.
class TrialDisplay : public Display<TrialDisplayData> {
 public:
    void Created() override;

 private:
    void Refresh() override;

    Ref<Image> _icon;
    BOOST_DESCRIBE_CLASS(TrialDisplay, (BaseDisplay), (), (), (_icon))
};

}  // namespace game
