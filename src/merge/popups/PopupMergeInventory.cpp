#include "merge/popups/PopupMergeInventory.h"

#include "core/items/InventoryService.h"
#include "core/services/GetService.h"
#include "engine/describe/Register.h"
#include "engine/scene/Instantiate.h"
#include "merge/inventory/MergeInventoryService.h"
#include "merge/popups/PopupMergeInventorySlot.h"

namespace game {

REGISTER(PopupMergeInventory);

void PopupMergeInventory::Fill() {
    for (auto& slot : GetService<MergeInventoryService>().AllSlots())
        Instantiate(_slotPrefab, *_slots).SetData(slot);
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
