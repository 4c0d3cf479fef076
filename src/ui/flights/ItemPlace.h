#pragma once

#include <vector>

#include "core/Engine.h"
#include "core/items/ItemId.h"
#include "engine/scene/Component.h"

namespace game {

/// Where on the screen the player finds an item again, such as its counter: what they get of it flies there.
/// One that names no items takes all that have no place of their own, while it is seen.
class ItemPlace : public Component {
 public:
    const std::vector<ItemId>& Items() const { return _items; }
    void SetItems(std::vector<ItemId> identifiers) { _items = std::move(identifiers); }

 private:
    std::vector<ItemId> _items;
    BOOST_DESCRIBE_CLASS(ItemPlace, (Component), (), (), (_items))
};

}  // namespace game
