#include "runner/popups/PopupAlpacaRunTrackerItems.h"

#include <algorithm>

#include "engine/describe/Register.h"
#include "engine/scene/Instantiate.h"
#include "runner/window/AlpacaRunAlbumItem.h"

namespace game {

REGISTER(PopupAlpacaRunTrackerItems);

void PopupAlpacaRunTrackerItems::Fill() {
    auto items = Data().Items;
    std::ranges::stable_sort(items, std::ranges::greater(), [](auto& item) { return item->Rarity; });
    for (auto& item : items) {
        auto& cell = Instantiate(_itemPrefab, *_items);
        cell.Object().SetName(item->Identifier());
        cell.SetItem(item);
        cell.SetToLocked();
        cell.ItemButton().SetInteractable(true);
        cell.ItemButton().OnClicked.Add(this, [this, &cell] { SelectItem(cell); });
    }
    _nothing->SetActive(items.empty());
    _submitButton->SetActive(!items.empty());
    _submitButton->SetInteractable(false);
    _submitButton->OnClicked.Add(this, &PopupAlpacaRunTrackerItems::SubmitItem);
}

void PopupAlpacaRunTrackerItems::SelectItem(AlpacaRunAlbumItem& cell) {
    if (_selectedItem) _selectedItem->SetAnimalMismatch();
    _selectedItem = cell;
    cell.SetAnimalMatch();
    _submitButton->SetInteractable(true);
}

void PopupAlpacaRunTrackerItems::SubmitItem() {
    if (_selectedItem) OnItemSubmit.Raise(_selectedItem->Item());
    Close();
}

}  // namespace game
