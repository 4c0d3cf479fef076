#include "animals/dressing/CustomizationTrigger.h"

#include "animals/dressing/CustomizationService.h"
#include "core/services/GetService.h"
#include "engine/describe/Register.h"
#include "engine/draw/WorldVisual.h"
#include "engine/motion/Tween.h"
#include "park/service/BeautifyService.h"
#include "ui/input/InputService.h"
#include "ui/popup/PopupGate.h"
#include "ui/popup/PopupService.h"

namespace game {

REGISTER(CustomizationTrigger);

void CustomizationTrigger::Created() {
    GetService<CustomizationService>().OnAwayChanged.Add(this, &CustomizationTrigger::ShowUnlessAway);
}

void CustomizationTrigger::Click() {
    const bool isBusy = GetService<PopupService>().IsAnyPopupOpen() || !GetService<PopupGate>().IsOpen() ||
                        GetService<BeautifyService>().Beautifying();
    // Who flicks the park along may begin on it.
    if (!isBusy && !GetService<InputService>().HasSlid())
        GetService<CustomizationService>().StartCustomizationWithObjectIdentifier(
            _customizationObjectIdentifier);
}

void CustomizationTrigger::ShowUnlessAway() {
    const bool hides = GetService<CustomizationService>().IsAway(_customizationObjectIdentifier);
    if (hides == std::exchange(_isHidden, hides)) return;
    for (auto* visual : Object().AllInChildren<WorldVisual>(true)) visual->SetEnabled(!hides);
    if (!hides) Tween(*this).PunchScale({0.2f, 0.3f, 0}, 0.5, 4);
}

}  // namespace game
