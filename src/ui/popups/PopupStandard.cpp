#include "ui/popups/PopupStandard.h"

#include "engine/describe/Register.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "ui/popups/PopupPicture.h"

namespace game {

REGISTER(PopupStandard);

void PopupStandard::Fill() {
    _title->SetText(Data().TextTitle);
    _text->SetText(Data().TextDescription);
    ShowPopupPicture(*_picture, Data().AdditionalImageSprite);
    _label->SetText(Data().TextButton);
    _actionButton->SetActive(Data().OnButtonClicked && !Data().TextButton.empty());
    _actionButton->OnClicked.Add(this, [this] { Data().OnButtonClicked(*this); });
}

}  // namespace game
