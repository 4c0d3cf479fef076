#include "merge/popups/PopupMergeInventorySlot.h"

#include "core/analytics/TrackEvent.h"
#include "core/services/GetService.h"
#include "engine/describe/Register.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "merge/inventory/MergeInventoryService.h"
#include "ui/shop/PriceButton.h"

namespace game {

REGISTER(PopupMergeInventorySlot);

void PopupMergeInventorySlot::SetData(Shared<MergeInventorySlot> slot) {
    _slot = std::move(slot);
    _btnPlace->OnClicked.Add(this, &PopupMergeInventorySlot::Place);
    _btnBuy->OnBought.Add(this, &PopupMergeInventorySlot::Bought);
}

void PopupMergeInventorySlot::Refresh(bool isForSale) {
    // The place of a gift goes with it.
    SetActive(!_slot->IsEmpty() || !_slot.As<InfiniteMergeInventorySlot>());
    const bool isSold = isForSale && !_slot->Unlocked;
    _btnPlace->SetActive(!_slot->IsEmpty());
    if (!_slot->IsEmpty()) _icon->SetSprite(_slot->MergeObject->Template->Sprite);
    _locked->SetActive(!_slot->Unlocked && !isSold);
    _btnBuy->SetActive(isSold);
    if (isSold) {
        _btnBuy->Sell(MakeShared<InventoryItemStackable>(MergeInventoryService::SlotUnit, 1),
                      _slot->UnlockPrice());
    }
}

void PopupMergeInventorySlot::Place() {
    if (GetService<MergeInventoryService>().TryPlaceObjectFromInventory(_slot, _icon->Position()))
        Refresh(false);
}

void PopupMergeInventorySlot::Bought() {
    TrackEvent("merge_inventory_slot_" + std::to_string(_slot->UnlockPrice().ItemAmount));
}

}  // namespace game
