#pragma once

#include "ui/display/Display.h"

namespace engine {
class Slider;
class Text;
}  // namespace engine

namespace game {

struct SourceCooldownDisplayData {
    std::int32_t TotalCooldown = 0;  // seconds
    double PendingCooldown = 0;      // what is left of them
};

/// The time that a source needs yet: a bar that runs empty.
class SourceCooldownDisplay : public Display<SourceCooldownDisplayData> {
    void Refresh() override;

    Ref<Slider> _bar;
    Ref<Text> _time;
    BOOST_DESCRIBE_CLASS(SourceCooldownDisplay, (BaseDisplay), (), (), (_bar, _time))
};

}  // namespace game
