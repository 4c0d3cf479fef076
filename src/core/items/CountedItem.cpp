#include "core/items/CountedItem.h"

#include <algorithm>

#include "engine/base/Numbers.h"

namespace game {

std::vector<CountedItem> Summed(const std::vector<CountedItem>& items) {
    std::vector<CountedItem> sums;
    for (auto& item : items) {
        auto sum = std::ranges::find(sums, item.ItemIdentifier, &CountedItem::ItemIdentifier);
        if (sum == sums.end())
            sums.push_back(item);
        else
            sum->ItemAmount = AddSaturated(sum->ItemAmount, item.ItemAmount);
    }
    return sums;
}

}  // namespace game
