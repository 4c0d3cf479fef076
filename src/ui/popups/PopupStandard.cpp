#include "ui/popups/PopupStandard.h"

#include "engine/describe/Register.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

namespace game {

REGISTER(PopupStandard);

void PopupStandard::Created() {
    Popup::Created();
    _actionButton->OnClicked.Add(this, [this] { Data().OnButtonClicked(*this); });
}

void PopupStandard::Fill() {
    _title->SetText(Data().TextTitle);
    _text->SetText(Data().TextDescription);
    _label->SetText(Data().TextButton);
    _actionButton->SetActive(Data().OnButtonClicked && !Data().TextButton.empty());
    _picture->SetActive(static_cast<bool>(Data().AdditionalImageSprite));
    _picture->SetSprite(Data().AdditionalImageSprite);
}

}  // namespace game
