#include "merge/popups/PopupPopBubbleConfirmation.h"

#include "engine/describe/Register.h"
#include "engine/ui/Image.h"

namespace game {

REGISTER(PopupPopBubbleConfirmation);

void PopupPopBubbleConfirmation::Fill() {
    _objectImage->SetSprite(Data().ObjectSprite);
    _confirmationButton->OnClicked.Add(this, &PopupPopBubbleConfirmation::Confirm);
}

void PopupPopBubbleConfirmation::Confirm() {
    OnConfirmation.Raise();
    Close();
}

}  // namespace game
