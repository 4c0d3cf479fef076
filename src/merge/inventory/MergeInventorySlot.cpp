#include "merge/inventory/MergeInventorySlot.h"

#include <algorithm>
#include <cmath>

#include "engine/describe/Register.h"

namespace game {

REGISTER(MergeInventorySlot);
REGISTER(InfiniteMergeInventorySlot);

/// Each costs a good deal more than the one before. The first few would be paid for.
Price MergeInventorySlot::UnlockPrice() const {
    const auto slot = static_cast<float>(SlotId);
    const float amount = std::floor(std::pow(1.15f, slot - 2) * 15 * (slot - 4));
    return {.ItemIdentifier = "Diamond", .ItemAmount = static_cast<std::int32_t>(std::max(amount, 0.0f))};
}

}  // namespace game
