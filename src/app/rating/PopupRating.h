#pragma once

#include <vector>

#include "engine/paint/Picture.h"
#include "ui/popup/Popup.h"

namespace engine {
class Image;
class Slider;
class Text;
}  // namespace engine

namespace game {

/// Asks for one to five stars, and has a cat that minds how many. Four or more lead to the store, fewer to
/// the support; when the player comes back from there, the popup gives the reward and closes.
class PopupRating : public Popup<> {
 public:
    PopupManner Manner() const override {
        return {.ClosedBeforeClip = true,
                .Screen = {.Shows = Canvases{CanvasName::Popup, CanvasName::Merge}}};
    }
    void AppFocused(bool focused) override;

 private:
    void Fill() override;
    void Choose();
    void ShowStars();
    void Rate();

    Ref<Slider> _sliderRating;
    std::vector<Ref<SceneObject>> _stars;  // full ones, each on its empty one
    Ref<Image> _face, _rewardIcon;
    std::vector<Sprite> _faces;  // for one star, two, and so on
    Ref<Text> _rewardAmountText;
    Ref<Button> _rateButton;
    BOOST_DESCRIBE_CLASS(PopupRating, (BasePopup), (), (),
                         (_sliderRating, _stars, _face, _rewardIcon, _faces, _rewardAmountText, _rateButton))

    bool _clickedRateButton = false;
};

}  // namespace game
