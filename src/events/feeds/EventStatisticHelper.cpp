#include "events/feeds/EventStatisticHelper.h"

#include "core/items/InventoryService.h"
#include "core/services/GetService.h"
#include "core/services/ServiceCore.h"
#include "core/statistics/StatisticService.h"
#include "engine/describe/Register.h"
#include "merge/board/MergeGridService.h"
#include "merge/objects/BaseMergeObject.h"
#include "quests/QuestService.h"
#include "shop/offers/OfferService.h"

namespace game {

REGISTER(EventStatisticHelper);

void EventStatisticHelper::Created() {
    ServiceCore::Instance->WhenStarted(this, &EventStatisticHelper::Listen);
}

void EventStatisticHelper::Listen() {
    GetService<MergeGridService>().OnMergedObjects.Add(this, &EventStatisticHelper::CountMerge);
    GetService<QuestService>().OnQuestFinished.Add(this, [this] { Count(_questStatisticNames); });
    auto& offers = GetService<OfferService>();
    offers.OnOfferActivate.Add(this, &EventStatisticHelper::HearOfSale);
    for (auto& [identifier, offer] : offers.Offers())
        HearOfSale(offer);  // one may have begun in an earlier game
    GetService<InventoryService>().OnInventoryItemChanged.Add(this, &EventStatisticHelper::ItemChanged);
}

void EventStatisticHelper::CountMerge(const BaseMergeObject& result) {
    Count(_mergeStatisticNames);
    if (auto* line = _lineStatisticNames.Find(result.Template->Type)) Count({*line});
}

/// Of the same offer, each time that it begins.
void EventStatisticHelper::HearOfSale(const Shared<IOffer>& offer) {
    if (offer->OfferData().OfferId() != "FlashSale_Merge") return;
    offer->OnOfferBuySuccess.Remove(this, &EventStatisticHelper::BoughtInSale);
    offer->OnOfferBuySuccess.Add(this, &EventStatisticHelper::BoughtInSale);
}

void EventStatisticHelper::ItemChanged(const InventoryItem& item, std::int32_t change) {
    if (change > 0 && item.Identifier == "Coin") Count(_inventoryItemCoinStatisticNames, change);
    if (change < 0 && item.Identifier == "Energy") Count(_inventoryItemEnergyStatisticNames, -change);
}

void EventStatisticHelper::Count(const Names& names, std::int32_t amount) {
    for (auto& name : names) GetService<StatisticService>().IncreaseStatistic(name, amount);
}

}  // namespace game
