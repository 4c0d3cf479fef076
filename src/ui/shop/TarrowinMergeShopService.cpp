#include "ui/shop/TarrowinMergeShopService.h"

#include <algorithm>

#include "core/GameManager.h"
#include "core/items/InventoryService.h"
#include "core/save/SaveService.h"
#include "core/services/GetService.h"
#include "core/statistics/StatisticService.h"
#include "engine/app/App.h"
#include "engine/app/Preferences.h"
#include "engine/base/Clock.h"
#include "engine/base/Numbers.h"
#include "engine/describe/Register.h"
#include "ui/energy/PopupRefillEnergy.h"
#include "ui/input/InputService.h"
#include "ui/popup/PopupService.h"
#include "ui/UIService.h"

namespace game {

REGISTER(TarrowinMergeShopService);

namespace {

/// What is free is left out: the player may never have had such an item.
Map<ItemId, std::int32_t> Summed(const std::vector<Price>& prices) {
    Map<ItemId, std::int32_t> sums;
    for (auto& price : prices) {
        if (price.ItemAmount <= 0 || price.IsGain) continue;
        std::int32_t& sum = sums[price.ItemIdentifier];
        sum = AddSaturated(sum, price.ItemAmount);
    }
    return sums;
}

}  // namespace

void TarrowinMergeShopService::AllRegistered() {
    GetService<SaveService>().Keep(this, "TarrowinMergeShopServiceSaveData",
                                   &TarrowinMergeShopService::_saveData);
}

void TarrowinMergeShopService::AllInitialized() {
    GetService<InventoryService>().OnInventoryItemChanged.Add(this, &TarrowinMergeShopService::OfferRefill);
}

void TarrowinMergeShopService::AppQuitting() { App::Preferences().SetNumber("HasAutoSeenStarterPopup", 0); }

bool TarrowinMergeShopService::CanPay(const std::vector<Price>& prices) const {
    auto& inventory = GetService<InventoryService>();
    auto sums = Summed(prices);
    return std::all_of(sums.begin(), sums.end(), [&](auto& sum) {
        return inventory.GetInventoryItemStackableAmount(sum.first) >= sum.second;
    });
}

bool TarrowinMergeShopService::Pay(const std::vector<Price>& prices) const {
    if (!CanPay(prices)) return false;
    for (auto& [item, amount] : Summed(prices)) {
        GetService<InventoryService>().DecreaseInventoryItemStackable(item, amount);
    }
    return true;
}

/// The record of this day, which is a new one after midnight.
TarrowinMergeShopService::TarrowinMergeShopServiceSaveData& TarrowinMergeShopService::Today() {
    DateTime now = App::Clock().UtcNow();
    if (_saveData.LastReset.Date() != now.Date()) _saveData = {.LastReset = now};
    return _saveData;
}

Price TarrowinMergeShopService::GetEnergyRechargePrice() {
    int doublings = std::clamp(Today().EnergyRechargeCounter - 1, 0, 31);
    return {.ItemIdentifier = "Diamond", .ItemAmount = Saturated(std::int64_t{10} << doublings)};
}

void TarrowinMergeShopService::IncreaseEnergyRecharge() {
    std::int32_t& counter = Today().EnergyRechargeCounter;
    counter = AddSaturated(counter, 1);
}

void TarrowinMergeShopService::IncreaseVideoRechargeCounter() { ++Today().VideoRechargeCounter; }

bool TarrowinMergeShopService::IsRefillDue() const {
    return !CanPay({.ItemIdentifier = "Energy", .ItemAmount = 1}) &&
           !GetService<StatisticService>().Statistics().Contains(EnergyRechargedStat);
}

void TarrowinMergeShopService::OfferRefill(const InventoryItem& changed, std::int32_t) {
    if (changed.Identifier == "Energy" && IsRefillDue())
        StartRoutine(OpenRefill(GameManager::Instance->GameState()));
}

/// The player sees first what the last of it has brought, and may be moving something by then. Who leaves the
/// board meanwhile, or opens something there, is offered more at their next tap on a source.
Routine TarrowinMergeShopService::OpenRefill(GameState place) {
    co_await Until{[] {
        return !GetService<UIService>().Screen().HoldsPopups && !GetService<InputService>().Dragging();
    }};
    auto& popups = GetService<PopupService>();
    const bool isFree = GameManager::Instance->GameState() == place && !popups.IsAnyPopupOpen();
    if (isFree && IsRefillDue()) popups.OpenPopup<PopupRefillEnergy>();
}

}  // namespace game
