#pragma once

#include "core/items/BeautifyItem.h"

namespace game {

/// So many of an inventory item that events, offers and quests give or count in.
using EventItem = BeautifyItem;

}  // namespace game
