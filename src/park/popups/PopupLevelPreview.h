#pragma once

#include "ui/popup/Popup.h"

namespace engine {
class Slider;
class Text;
}  // namespace engine

namespace game {

class LevelRewards;

/// Shows how far the park is on the way to its next level, and what waits there.
class PopupLevelPreview : public Popup<> {
 public:
    PopupManner Manner() const override { return {.Screen = {.Shows = Canvases{CanvasName::Popup}}}; }

 private:
    void Fill() override;

    Ref<Text> _headerText, _levelProgressText;
    Ref<Slider> _levelProgressSlider;
    Ref<LevelRewards> _rewards;
    BOOST_DESCRIBE_CLASS(PopupLevelPreview, (BasePopup), (), (),
                         (_headerText, _levelProgressText, _levelProgressSlider, _rewards))
};

}  // namespace game
