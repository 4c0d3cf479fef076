#include "runner/window/AlpacaRunStartTrackEvent.h"

#include "engine/describe/Register.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

namespace game {

REGISTER(AlpacaRunStartTrackEvent);

void AlpacaRunStartTrackEvent::Setup(const std::string& tooltip, const Sprite& icon) {
    if (icon) _icon->SetSprite(icon);
    _toolTipText->SetText(tooltip);
    SetToolTipActive(false);
}

bool AlpacaRunStartTrackEvent::ToolTipActive() const { return _toolTip->Active(); }

void AlpacaRunStartTrackEvent::SetToolTipActive(bool isActive) { _toolTip->SetActive(isActive); }

}  // namespace game
