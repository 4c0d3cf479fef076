#pragma once

#include "ui/popup/Popup.h"

namespace engine {
class Slider;
class Text;
}  // namespace engine

namespace game {

class LevelRewards;

/// Shows how far the park is on the way to its next level, and what waits there. On the last one it says so.
class PopupLevelPreview : public Popup<> {
 public:
    PopupManner Manner() const override {
        return {.ClosedBeforeClip = true, .Screen = {.Shows = Canvases{CanvasName::Popup}}};
    }

 private:
    void Fill() override;
    void ShowWay();

    Ref<Text> _headerText, _levelProgressText;
    Ref<Slider> _levelProgressSlider;
    Ref<LevelRewards> _rewards;
    Ref<SceneObject> _way, _highest;  // one of them is seen
    BOOST_DESCRIBE_CLASS(PopupLevelPreview, (BasePopup), (), (),
                         (_headerText, _levelProgressText, _levelProgressSlider, _rewards, _way, _highest))
};

}  // namespace game
