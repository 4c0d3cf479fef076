#include "core/items/CountedItem.h"

#include <algorithm>
#include <stdexcept>

#include "engine/base/Numbers.h"

namespace game {

void CountedItem::CheckContent() const {
    if (ItemAmount < 0) throw std::runtime_error("an \"ItemAmount\" below 0 would take from players");
    if (ItemAmount > 0 && ItemIdentifier.empty())
        throw std::runtime_error("it says how many, but not of what: it needs an \"ItemIdentifier\"");
}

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
