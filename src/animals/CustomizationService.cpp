#include "animals/CustomizationService.h"

#include "engine/describe/Register.h"

namespace game {

REGISTER(CustomizationService);

void CustomizationService::SetIsCustomizationActive(bool is) {
    _screen = is ? ScreenClaim(this, {.Shows = Canvases{CanvasName::Popup}}) : ScreenClaim();
}

}  // namespace game
