#pragma once

#include <vector>

#include "core/items/ItemType.h"

namespace game {

/// Knows which lines are out of play for good, so that boxes on the board give none of them any more.
class IRemovedItemTypes {
 public:
    virtual ~IRemovedItemTypes() = default;

    virtual const std::vector<ItemType>& RemovedItemTypes() const = 0;
};

}  // namespace game
