#pragma once

#include <string_view>

#include "core/items/InventoryItem.h"

namespace game {

/// Board objects that the player has been given and has yet to place on the board.
struct GridObjectReward : InventoryItemStackable {
    /// Before the template's identifier, it makes the reward's own.
    static constexpr std::string_view Prefix = "merge_reward_";

    std::string MergeObjectTemplateId;

    explicit GridObjectReward(std::string templateId = "", std::int32_t amount = 0)
        : InventoryItemStackable(std::string(Prefix) + templateId, amount),
          MergeObjectTemplateId(std::move(templateId)) {}

    BOOST_DESCRIBE_CLASS(GridObjectReward, (InventoryItemStackable), (MergeObjectTemplateId), (), ())
};

}  // namespace game
