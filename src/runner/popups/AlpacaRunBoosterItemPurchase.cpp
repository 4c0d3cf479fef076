#include "runner/popups/AlpacaRunBoosterItemPurchase.h"

#include "core/analytics/TrackEvent.h"
#include "core/items/InventoryService.h"
#include "core/items/ItemCatalogue.h"
#include "core/localization/Loca.h"
#include "core/services/GetService.h"
#include "engine/describe/Register.h"
#include "engine/motion/Tween.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "runner/event/EventAlpacaRun.h"
#include "runner/window/AlpacaRunStartBoosterItem.h"
#include "shop/main/CostButton.h"

namespace game {

REGISTER(AlpacaRunBoosterItemPurchase);

void AlpacaRunBoosterItemPurchase::Setup(BoosterItem booster) {
    _booster = booster;
    _boosterName->SetText(ItemCatalogue::Name(GetItemId(booster)));
    _boosterInfo->SetText(Loca::Get(LocaTable::AlpacaRun, "booster_info_" + NameOf(booster)));
    _purchaseButton->SetPrice({"Diamond", GetCost(booster)});
    _purchaseButton->Need<Button>().OnClicked.Add(this, &AlpacaRunBoosterItemPurchase::Buy);
    Refresh();
}

void AlpacaRunBoosterItemPurchase::Refresh() {
    _item->Show(_booster);
    const std::int32_t held =
        GetService<InventoryService>().GetInventoryItemStackableAmount(GetItemId(_booster));
    _purchaseButton->SetSoldOut(held >= _maxItemPurchase);
}

void AlpacaRunBoosterItemPurchase::Buy() {
    if (!TheRace().TryPurchaseBoosterItem(_booster)) return;
    TrackEvent("AlpacaRun_" + NameOf(_booster) + "_Purchased");
    Refresh();
    FinishTweens(*_item);
    Tween(*_item).PunchScale({0.12f, 0.12f}, 0.35, 2, 0.5f);
}

}  // namespace game
