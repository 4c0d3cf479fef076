#pragma once

#include <string>
#include <vector>

#include "core/Engine.h"
#include "core/items/ItemType.h"
#include "engine/base/Map.h"
#include "engine/base/Shared.h"
#include "engine/scene/Component.h"

namespace game {

class BaseMergeObject;
class IOffer;
struct InventoryItem;

/// Counts for events what the player does, under names of their own: merges, also those of single lines,
/// finished wishes, purchases in the flash sale, coins earned, energy spent.
class EventStatisticHelper : public Component {
 public:
    void Created() override;

 private:
    using Names = std::vector<std::string>;

    void Listen();
    void CountMerge(const BaseMergeObject& result);
    void HearOfSale(const Shared<IOffer>& offer);
    void BoughtInSale() { Count(_buyFlashSaleStatisticNames); }
    void ItemChanged(const InventoryItem& item, std::int32_t change);
    static void Count(const Names& names, std::int32_t amount = 1);

    Names _mergeStatisticNames, _questStatisticNames, _buyFlashSaleStatisticNames,
        _inventoryItemCoinStatisticNames, _inventoryItemEnergyStatisticNames;
    Map<ItemType, std::string> _lineStatisticNames;
    BOOST_DESCRIBE_CLASS(EventStatisticHelper, (Component), (), (),
                         (_mergeStatisticNames, _questStatisticNames, _buyFlashSaleStatisticNames,
                          _inventoryItemCoinStatisticNames, _inventoryItemEnergyStatisticNames,
                          _lineStatisticNames))
};

}  // namespace game
