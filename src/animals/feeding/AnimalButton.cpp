#include "animals/feeding/AnimalButton.h"

#include <algorithm>

#include "animals/feeding/AnimalService.h"
#include "animals/feeding/PopupAnimalOverview.h"
#include "core/items/InventoryService.h"
#include "core/services/GetService.h"
#include "core/services/ServiceCore.h"
#include "core/statistics/StatisticService.h"
#include "core/unlock/UnlockService.h"
#include "engine/describe/Register.h"
#include "engine/ui/Button.h"
#include "ui/popup/PopupService.h"

namespace game {

REGISTER(AnimalButton);

void AnimalButton::Created() {
    Need<Button>().OnClicked.Add(this, [] { GetService<PopupService>().OpenPopup<PopupAnimalOverview>(); });
    ServiceCore::Instance->WhenStarted(this, &AnimalButton::ShowIfUnlocked);
    GetService<UnlockService>().OnUnlock.Add(this, &AnimalButton::ShowIfUnlocked);
    auto outdate = [this] { _isOutdated = true; };
    GetService<StatisticService>().OnStatisticUpdated.Add(this, outdate);
    GetService<InventoryService>().OnInventoryItemChanged.Add(this, outdate);
    GetService<PopupService>().OnPopupClosed.Add(this, outdate);  // the player may have met somebody new
}

void AnimalButton::ShowIfUnlocked() { SetActive(GetService<AnimalService>().IsUnlocked()); }

void AnimalButton::LateInFrame() {
    if (!std::exchange(_isOutdated, false)) return;
    auto& animals = GetService<AnimalService>();
    _exclamation->SetActive(
        std::ranges::any_of(animals.Animals(), [&](auto& animal) { return animals.IsWaiting(*animal); }));
}

}  // namespace game
