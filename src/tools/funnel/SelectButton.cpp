#include "tools/funnel/SelectButton.h"

#include "engine/describe/Register.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "tools/funnel/FunnelManager.h"

namespace game {

REGISTER(SelectButton);

void SelectButton::Init(const std::string& identifier) {
    _identifier = identifier;
    Object().SetName(identifier);
    _buttonText->SetText(identifier);
    ShowColor();
    Need<Button>().OnClicked.Add(this, &SelectButton::OnClick);
}

void SelectButton::OnClick() {
    _isSelected = !_isSelected;
    ShowColor();
    FunnelManager::Instance->SetAreaActive(_isSelected, _identifier);
}

void SelectButton::ShowColor() { Need<Image>().SetColor(_isSelected ? Color{0, 1, 0} : Color{1, 0, 0}); }

}  // namespace game
