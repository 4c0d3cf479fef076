#pragma once

#include <boost/describe.hpp>
#include <string>
#include <vector>

#include "core/Engine.h"
#include "core/items/ItemId.h"
#include "engine/paint/Picture.h"

namespace game {

/// So many of an item, wherever one is given, counted or asked for. What is paid is a `Price`.
struct CountedItem {
    ItemId ItemIdentifier;
    std::int32_t ItemAmount = 0;
    OrNone<Sprite> ItemIcon;  // where it differs from the item's own
    BOOST_DESCRIBE_CLASS(CountedItem, (), (ItemIdentifier, ItemAmount, ItemIcon), (), ())

    /// Who gets it has no more than before.
    bool IsNothing() const { return ItemIdentifier.empty() || ItemAmount < 1; }
    void CheckContent() const;
};

/// In the park; and in events, offers and quests.
using BeautifyItem = CountedItem;
using EventItem = CountedItem;

/// One of each kind, in the order in which the kinds first appear.
std::vector<CountedItem> Summed(const std::vector<CountedItem>& items);

}  // namespace game
