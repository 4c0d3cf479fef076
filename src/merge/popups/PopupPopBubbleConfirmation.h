#pragma once

#include "ui/popup/Popup.h"

namespace engine {
class Image;
}

namespace game {

struct PopupPopBubbleConfirmationData {
    PopupType Type = PopupType::Default;
    Sprite ObjectSprite;  // of the thing in the bubble
};

/// Asks before a bubble is popped, since the thing in it is lost. What happens then is up to who opened it.
class PopupPopBubbleConfirmation : public Popup<PopupPopBubbleConfirmationData> {
 public:
    /// The player wants it; once at most, and before `OnClose`.
    Signal<> OnConfirmation;

 private:
    void Fill() override;
    void Confirm();

    Ref<Image> _objectImage;
    Ref<Button> _confirmationButton;
    BOOST_DESCRIBE_CLASS(PopupPopBubbleConfirmation, (BasePopup), (), (), (_objectImage, _confirmationButton))
};

}  // namespace game
