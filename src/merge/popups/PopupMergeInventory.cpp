#include "merge/popups/PopupMergeInventory.h"

#include <algorithm>

#include "core/items/InventoryService.h"
#include "core/services/GetService.h"
#include "core/statistics/StatisticService.h"
#include "engine/describe/Register.h"
#include "engine/scene/Instantiate.h"
#include "merge/inventory/MergeInventoryService.h"
#include "merge/popups/PopupMergeInventorySlot.h"

namespace game {

REGISTER(PopupMergeInventory);

void PopupMergeInventory::Fill() {
    const auto slots = GetService<MergeInventoryService>().AllSlots();
    for (auto& slot : slots) Instantiate(_slotPrefab, *_slots).SetData(slot);
    if (std::ranges::any_of(slots, [](auto& slot) { return !slot->IsEmpty(); }))
        GetService<StatisticService>().SetStatistic(MergeInventoryService::KnownStorage, 1);
    Refresh();
    // Slots open, and what the next one costs may be too much now.
    GetService<InventoryService>().OnInventoryItemChanged.Add(this, &PopupMergeInventory::Refresh);
}

void PopupMergeInventory::Refresh() {
    bool isForSale = true;  // the first that is closed
    for (auto* slot : _slots->AllInChildren<PopupMergeInventorySlot>()) {
        slot->Refresh(isForSale);
        isForSale &= slot->Slot().Unlocked;
    }
}

}  // namespace game
