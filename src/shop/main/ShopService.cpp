#include "shop/main/ShopService.h"

#include <algorithm>
#include <boost/algorithm/string/predicate.hpp>

#include "core/analytics/TrackEvent.h"
#include "core/items/CreditItem.h"
#include "core/process/ProcessService.h"
#include "core/save/SaveService.h"
#include "core/services/GetService.h"
#include "core/statistics/StatisticService.h"
#include "engine/app/App.h"
#include "engine/base/Clock.h"
#include "engine/base/Random.h"
#include "engine/describe/Register.h"
#include "ui/shop/TarrowinMergeShopService.h"

namespace game {

REGISTER(ShopService);

void ShopService::AllRegistered() {
    auto& saves = GetService<SaveService>();
    saves.Keep(this, "ShopServiceSave", &ShopService::_save);
    saves.OnSaveDataReady.Add(this, &ShopService::SaveDataReady);
}

/// Authors may have taken something out of the sale since then.
void ShopService::SaveDataReady() {
    std::erase_if(_save.FlashSaleItems,
                  [this](auto& item) { return !GetFlashSaleShopItem(item.Identifier); });
}

void ShopService::AllInitialized() {
    if (IsUnlocked()) StartTimer();
}

std::vector<FlashSaleItem> ShopService::CurrentFlashSaleItems() const {
    return IsUnlocked() ? _save.FlashSaleItems : std::vector<FlashSaleItem>();
}

const ShopItem* ShopService::GetFlashSaleShopItem(const ItemId& identifier) const {
    auto found = std::find_if(_flashSaleItems.begin(), _flashSaleItems.end(),
                              [&](auto& item) { return item.Identifier == identifier; });
    return found == _flashSaleItems.end() ? nullptr : &*found;
}

FlashSaleItem* ShopService::Find(const ItemId& identifier) {
    auto& items = _save.FlashSaleItems;
    auto found =
        std::find_if(items.begin(), items.end(), [&](auto& item) { return item.Identifier == identifier; });
    return found == items.end() ? nullptr : &*found;
}

// New things

void ShopService::InitFlashSale() {
    if (OnFlashSaleStart.HasHandlers()) return OnFlashSaleStart.Raise();
    std::vector<ShopItem> none;
    StartFlashSale(none);
}

void ShopService::StartFlashSale(std::vector<ShopItem>& wanted) {
    if (!IsUnlocked()) return;
    OnBeforeStartFlashSale.Raise();
    _save.FlashSaleItems.clear();
    for (int i = 0; i < _questItemsAmount && !wanted.empty(); ++i) DrawFrom(wanted);
    std::vector<ShopItem> others = _possibleFlashSaleItems;
    std::erase_if(others, [this](auto& item) { return Find(item.Identifier); });
    const auto enough = static_cast<std::size_t>(std::max(0, _flashSaleOfferAmount));
    while (_save.FlashSaleItems.size() < enough && !others.empty()) DrawFrom(others);
    _save.FlashSaleRefresh = App::Clock().UtcNow() + TimeSpan::FromHours(_refreshInterval);
    StartTimer();
    OnFlashSaleUpdated.Raise();
}

void ShopService::DeleteFlashSaleItem(const ItemId& identifier) {
    std::erase_if(_save.FlashSaleItems, [&](auto& item) { return item.Identifier == identifier; });
    OnFlashSaleUpdated.Raise();
}

/// What makes things for ever is sold once.
void ShopService::DrawFrom(std::vector<ShopItem>& items) {
    const auto drawn = items.begin() + static_cast<std::ptrdiff_t>(App::Random().Index(items.size()));
    const bool isSource = boost::icontains(drawn->Identifier, "source");
    _save.FlashSaleItems.push_back({drawn->Identifier, isSource ? 1 : _maxBuyLimitPerItem});
    items.erase(drawn);
}

/// In place of the one that runs, if any.
void ShopService::StartTimer() {
    if (_timer) _timer->Data = {};
    _timer = GetService<ProcessService>().CreateProcess(
        {.OnProcessEnded = {this, &ShopService::InitFlashSale}}, _save.FlashSaleRefresh,
        TimeSpan::FromHours(_refreshInterval));
}

// Buying

bool ShopService::BuyFlashSaleItem(const ItemId& identifier) {
    FlashSaleItem* item = Find(identifier);
    const ShopItem* sold = GetFlashSaleShopItem(identifier);
    if (!item || !sold || item->BuyableAmount < 1) return false;
    if (!GetService<TarrowinMergeShopService>().Pay(sold->BuyPrice)) return false;
    --item->BuyableAmount;
    const FlashSaleItem bought = *item;
    CreditItem(sold->Identifier, sold->Amount);
    OnFlashSaleUpdated.Raise();
    OnFlashItemBought.Raise(bought);
    TrackEvent("FlashSale_Buy_" + bought.Identifier);
    return true;
}

bool ShopService::BuyFlashSaleRefresh(bool video) {
    if (!IsUnlocked()) return false;
    if (!video && !GetService<TarrowinMergeShopService>().Pay(_refreshSalePrice)) return false;
    InitFlashSale();
    const std::string event = video ? "refresh_flash_sale_video" : "refresh_flash_sale_premium";
    GetService<StatisticService>().IncreaseStatistic(event, 1);
    TrackEvent(event);
    return true;
}

}  // namespace game
