#include "runner/popups/PopupAlpacaRunNewItems.h"

#include "engine/describe/Register.h"

namespace game {

REGISTER(PopupAlpacaRunNewItems);

PopupManner PopupAlpacaRunNewItems::Manner() const {
    return {.Screen = {.Shows = Canvases{CanvasName::Popup, CanvasName::Effect}}};
}

void PopupAlpacaRunNewItems::Fill() {
    _tapButton->OnClicked.Add(this, &PopupAlpacaRunNewItems::OnTapToContinue);
    ShowItem();
}

void PopupAlpacaRunNewItems::OnTapToContinue() {
    if (_activeItemIndex + 1 >= Data().NewItems.size()) return Close();
    ++_activeItemIndex;
    ShowItem();
}

void PopupAlpacaRunNewItems::ShowItem() {
    auto& item = *Data().NewItems.at(_activeItemIndex);
    _itemName->SetText(item.GetItemName());
    _itemDescription->SetText(item.GetDescription());
    _itemRarityIcon->SetSprite(GetIcon(item.Rarity));
    _itemImage->SetSprite(item.ItemImage);
    _itemContentContainer->Play();
}

}  // namespace game
