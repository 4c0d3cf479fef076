#pragma once

#include <boost/describe/class.hpp>
#include <cstdint>
#include <string>

#include "core/Engine.h"
#include "engine/draw/Picture.h"

namespace game {

/// So many of an inventory item that events, offers and quests give or count in.
struct EventItem {
    std::string ItemIdentifier;
    std::int32_t ItemAmount = 0;
    Sprite ItemIcon;  // where it differs from the item's own
    BOOST_DESCRIBE_CLASS(EventItem, (), (ItemIdentifier, ItemAmount, ItemIcon), (), ())
};

}  // namespace game
