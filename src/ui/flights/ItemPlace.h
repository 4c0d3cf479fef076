#pragma once

#include <vector>

#include "core/Engine.h"
#include "core/items/ItemId.h"
#include "engine/base/Contains.h"
#include "engine/scene/Component.h"

namespace game {

/// Where on the screen the player finds an item again, such as its counter: what they get of it flies there.
/// It names them, or how the names of a whole family begin. One that names nothing takes all that have no
/// place of their own, while it is seen.
class ItemPlace : public Component {
 public:
    bool IsFor(const ItemId& item) const {
        return Contains(_items, item) || (!_family.empty() && item.starts_with(_family));
    }
    bool IsForAll() const { return _items.empty() && _family.empty(); }
    void SetItems(std::vector<ItemId> identifiers) { _items = std::move(identifiers); }

 private:
    std::vector<ItemId> _items;
    std::string _family;
    BOOST_DESCRIBE_CLASS(ItemPlace, (Component), (), (), (_items, _family))
};

}  // namespace game
