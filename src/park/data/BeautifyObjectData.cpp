#include "park/data/BeautifyObjectData.h"

#include <algorithm>
#include <stdexcept>
#include <utility>

#include "core/items/ItemCatalogue.h"
#include "core/localization/StringTable.h"
#include "core/services/GetService.h"
#include "engine/app/App.h"
#include "engine/content/Content.h"
#include "engine/describe/Register.h"
#include "merge/objects/MergeObjectTemplate.h"
#include "ui/shop/TarrowinMergeShopService.h"

namespace game {

REGISTER(BeautifyObjectData);
REGISTER(BeautifyObjectVisualData);

void BeautifyCost::CheckContent() const {
    if (IsCounted() != ItemIdentifier.empty())
        throw std::runtime_error("needs either an item or a Statistic");
    if (IsCounted()) {
        if (!CostIcon) throw std::runtime_error("needs a CostIcon");
        if (Statistic.StatisticAmount < 1) throw std::runtime_error("needs a StatisticAmount of 1 at least");
        return;
    }
    const auto thing = App::Content().TryGet<MergeObjectTemplate>(ItemIdentifier);
    if (thing) thing->CheckCanBeMade();
    if (!thing && !ItemCatalogue::Knows(ItemIdentifier))
        throw std::runtime_error("There is no item and no thing of the board called \"" + ItemIdentifier +
                                 "\"");
    if (ItemAmount < 1) throw std::runtime_error("ItemAmount needs 1 at least");
}

bool BeautifyObjectVisualData::ConditionFulfilled() const {
    return std::all_of(BeautifyConditions.begin(), BeautifyConditions.end(),
                       [](auto& condition) { return condition.IsMet(); });
}

bool BeautifyObjectVisualData::UpgradeCostFulfilled() const {
    return GetService<TarrowinMergeShopService>().CanPay(Prices()) &&
           std::ranges::all_of(Counts(), [](auto& cost) { return cost.Statistic.IsMet(); });
}

bool BeautifyObjectVisualData::BeautifySubCostsContainItem(const std::string& itemIdentifier) const {
    const auto prices = Prices();
    return std::any_of(prices.begin(), prices.end(),
                       [&](auto& price) { return price.ItemIdentifier == itemIdentifier; });
}

std::vector<Price> BeautifyObjectVisualData::Prices() const {
    std::vector<Price> prices;
    for (auto& costs : BeautifyCosts)
        for (auto& cost : costs.BeautifySubCosts)
            if (!cost.IsCounted())
                prices.push_back({.ItemIdentifier = cost.ItemIdentifier,
                                  .ItemAmount = cost.ItemAmount,
                                  .ItemIcon = cost.CostIcon});
    return prices;
}

std::vector<BeautifyCost> BeautifyObjectVisualData::Counts() const {
    std::vector<BeautifyCost> counts;
    for (auto& costs : BeautifyCosts)
        std::ranges::copy_if(costs.BeautifySubCosts, std::back_inserter(counts), &BeautifyCost::IsCounted);
    return counts;
}

const game::BeautifyObjectVisualData* BeautifyObjectData::NextStage(std::int32_t visualLevel) const {
    constexpr std::int32_t ThereFromTheStart = 1;
    const auto next = static_cast<std::size_t>(std::max(ThereFromTheStart, visualLevel));
    return next < BeautifyObjectVisualData.size() ? BeautifyObjectVisualData[next].Get() : nullptr;
}

void BeautifyObjectData::CheckContent() const {
    std::int32_t level = 0;
    for (auto& stage : BeautifyObjectVisualData)
        if (!stage || stage->Level != ++level)
            throw std::runtime_error("its stages need the levels 1, 2, 3 and so on");
    if (BeautifyObjectPreviewData) BeautifyObjectPreviewData->CheckObject(*this);
    for (bool isFirst = true; auto& skin : BeautifyObjectSkinData) {
        if (int(skin.HasPrice()) + int(skin.IsCounted()) != (std::exchange(isFirst, false) ? 0 : 1))
            throw std::runtime_error("its look \"" + skin.SkinName +
                                     "\" needs either a price or a count, and the first one neither");
        if (skin.Show && std::ranges::count(skin.Show->Tracks(), "model", &TimelineTrack::Name) != 1)
            throw std::runtime_error("the Show of its look \"" + skin.SkinName +
                                     "\" needs a track \"model\"");
        if (skin.IsSkinEventSkin)
            CheckText("SkinEvent", "EventName_" + skin.SkinName);
        else if (skin.IsCounted())
            CheckText("BeautifyPopups",
                      "beautify_unlock_skin_statistic_unlock_" + skin.UnlockedBy.StatisticName);
    }
}

}  // namespace game
