#pragma once

#include "ui/popup/Popup.h"

namespace engine {
class Text;
}

namespace game {

class PriceButton;
class VideoButton;

/// Refills the player's energy for diamonds, the very first time for nothing, or adds a little for an advert.
/// It closes as soon as the player has got some.
class PopupRefillEnergy : public Popup<> {
 public:
    PopupManner Manner() const override {
        return {.CloseClip = "Popup_CloseWithPurse",
                .OpenSeconds = 0.5,
                .ClosedBeforeClip = true,
                .Screen = {.Shows = Canvases{CanvasName::Popup, CanvasName::Merge, CanvasName::Effect}}};
    }

 private:
    void Fill() override;
    void ShowTitle();
    void OfferRefill();
    void OfferVideo();
    void Refilled();
    void Watched();

    Ref<Text> _title, _descriptionText, _energyAmountText, _videoAmountText;
    Ref<PriceButton> _priceButton;
    Ref<VideoButton> _videoButton;
    Ref<SceneObject> _videoOption;
    BOOST_DESCRIBE_CLASS(PopupRefillEnergy, (BasePopup), (), (),
                         (_title, _descriptionText, _energyAmountText, _videoAmountText, _priceButton,
                          _videoButton, _videoOption))

    bool _firstRefill = false;
};

}  // namespace game
