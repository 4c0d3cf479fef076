#include "animals/dressing/CustomizationButton.h"

#include "engine/describe/Register.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"

namespace game {

REGISTER(CustomizationButton);

void CustomizationButton::Setup(const CustomizationData& accessory) {
    const bool isLocked = !accessory.IsUnlocked();
    _image->SetSprite(accessory.Icon);
    _image->SetAlpha(isLocked ? 0.45f : 1);
    _unselected->SetActive(!isLocked);
    _locked->SetActive(isLocked);
    _lockImage->SetActive(isLocked);
    _button->SetEnabled(!isLocked);
    SetSelection(false);
}

}  // namespace game
