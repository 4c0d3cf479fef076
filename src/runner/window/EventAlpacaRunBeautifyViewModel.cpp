#include "runner/window/EventAlpacaRunBeautifyViewModel.h"

#include "core/items/InventoryService.h"
#include "core/localization/Loca.h"
#include "core/process/ProcessService.h"
#include "core/services/GetService.h"
#include "engine/describe/Register.h"

namespace game {

REGISTER(EventAlpacaRunBeautifyViewModel);

void EventAlpacaRunBeautifyViewModel::Created() {
    EventEntry::Created();
    GetService<ProcessService>().OnNewDay.Add(this, [this] { Refresh(); });  // with a present
    GetService<InventoryService>().OnInventoryItemChanged.Add(
        this, [this](const InventoryItem& item, std::int32_t) {
            if (item.Identifier == EventAlpacaRun::AttemptsItemId) Refresh();
        });
}

std::int32_t EventAlpacaRunBeautifyViewModel::CountWaiting() const {
    if (!Shown().IsRunning()) return 0;
    if (const std::int32_t attempts = EventAlpacaRun::HeldAttempts()) return attempts;
    return Shown().IsAnyItemRewardClaimable() || Shown().IsFreeRewardClaimable();
}

std::string EventAlpacaRunBeautifyViewModel::MarkText(std::int32_t waiting) const {
    return EventAlpacaRun::HeldAttempts() > 0 ? Loca::Number(waiting) : "!";
}

std::string EventAlpacaRunBeautifyViewModel::TimerText(int maximumParts) const {
    return Shown().IsRunning() ? EventEntry::TimerText(maximumParts) : Loca::Get(LocaTable::General, "soon");
}

}  // namespace game
