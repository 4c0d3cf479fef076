#include "animals/CustomizationService.h"

#include "engine/describe/Register.h"

namespace game {

REGISTER(CustomizationService);

void CustomizationService::SetIsCustomizationActive(bool is) {
    _screen = is ? ScreenClaim(this, {.Shows = Canvases{CanvasName::Popup}}) : ScreenClaim();
}

void CustomizationService::StartCustomizationWithObjectIdentifier(const std::string& identifier) {
    Log::Warning("[CustomizationService] Nobody can dress ", identifier, " yet");
}

}  // namespace game
