#include "park/premium/BeautifyObjectPreviewData.h"

#include <algorithm>
#include <stdexcept>

#include "core/localization/StringTable.h"
#include "engine/app/App.h"
#include "engine/content/Content.h"
#include "engine/describe/Register.h"
#include "park/data/BeautifyObjectData.h"

namespace game {

REGISTER(BeautifyObjectPreviewData);

void BeautifyObjectPreviewPriceData::CheckContent() const {
    if (PriceType == BeautifyObjectPreviewPriceType::IAP) return CheckText("Products", ProductId);
    if (ItemIdentifier.empty() || ItemAmount < 1)
        throw std::runtime_error("it needs an ItemIdentifier and an ItemAmount");
    if (PriceType == BeautifyObjectPreviewPriceType::Video && VideoPlacementName.empty())
        throw std::runtime_error("it needs a VideoPlacementName");
}

void BeautifyObjectPreviewData::CheckNeeded(const std::string& identifier) {
    auto object = App::Content().TryGet<BeautifyObjectData>(identifier);
    if (object && object->BeautifyObjectPreviewData)
        throw std::runtime_error("players who buy nothing would wait forever for \"" + identifier + "\"");
}

void BeautifyObjectPreviewData::CheckObject(const BeautifyObjectData& object) const {
    if (BeautifyObjectPreviewPriceData.empty()) throw std::runtime_error("it has no price");
    CheckText("Beautify", "Preview_" + object.Name());
    auto& stages = object.BeautifyObjectVisualData;
    if (stages.size() < 2) throw std::runtime_error("it needs a second stage, which is what one buys");
    for (auto& item : BeautifyObjectPreviewRewardData)
        if (object.IsPart(item.ItemIdentifier)) CheckText("Beautify", "Preview_" + item.ItemIdentifier);
    auto& conditions = stages[1]->BeautifyConditions;
    const bool waitsForPurchase =
        conditions.size() == 1 && conditions[0].StatisticName == BoughtStatistic(object.Name());
    const auto prices = stages[1]->Prices();
    const bool isInPackage = std::all_of(prices.begin(), prices.end(), [&](auto& price) {
        return std::any_of(
            BeautifyObjectPreviewRewardData.begin(), BeautifyObjectPreviewRewardData.end(), [&](auto& item) {
                return item.ItemIdentifier == price.ItemIdentifier && item.ItemAmount >= price.ItemAmount;
            });
    });
    if (!waitsForPurchase || !stages[1]->AutoUpgrade || prices.empty() || !isInPackage)
        throw std::runtime_error("its second stage must wait for \"" + BoughtStatistic(object.Name()) +
                                 "\", cost something of the package, and pay for itself");
}

}  // namespace game
