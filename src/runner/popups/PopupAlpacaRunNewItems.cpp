#include "runner/popups/PopupAlpacaRunNewItems.h"

#include "core/localization/Loca.h"
#include "core/services/GetService.h"
#include "engine/describe/Register.h"
#include "engine/motion/Animation.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "ui/sound/SoundService.h"

namespace game {

REGISTER(PopupAlpacaRunNewItems);

/// The result comes as it goes, or the way would flash up between them.
PopupManner PopupAlpacaRunNewItems::Manner() const {
    return {.OpenClip = "RunNewItems_Open",
            .CloseClip = "RunNewItems_Close",
            .ClosedBeforeClip = true,
            .Screen = {.Shows = Canvases{CanvasName::Popup, CanvasName::Effect}}};
}

void PopupAlpacaRunNewItems::Fill() {
    _title->SetText(Loca::Get(LocaTable::AlpacaRun, Data().IsKept ? "new_items_title" : "new_items_seen"));
    _itemContentContainer->SetActive(false);
    _tapButton->OnClicked.Add(this, &PopupAlpacaRunNewItems::OnTapToContinue);
}

Routine PopupAlpacaRunNewItems::Opening() {
    co_await Popup::Opening();
    _itemContentContainer->SetActive(true);
    ShowItem(0);
}

void PopupAlpacaRunNewItems::OnTapToContinue() {
    const std::size_t next = _activeItemIndex + 1;
    if (next < Data().NewItems.size()) {
        ShowItem(next);
    } else {
        Close();
    }
}

void PopupAlpacaRunNewItems::ShowItem(std::size_t index) {
    _activeItemIndex = index;
    const CollectibleItem& item = *Data().NewItems.at(index);
    _itemName->SetText(item.GetItemName());
    _itemDescription->SetText(item.GetDescription());
    _itemRarityIcon->SetSprite(GetIcon(item.Rarity));
    _itemImage->SetSprite(item.ItemImage);
    const auto count = static_cast<std::int32_t>(Data().NewItems.size());
    _countText->SetText(Loca::Number(static_cast<std::int32_t>(index) + 1) + " / " + Loca::Number(count));
    PopupAnimation().Play("RunNewItems_Reveal");
    GetService<SoundService>().PlaySound("Effects", "Run_Unveil");
}

}  // namespace game
