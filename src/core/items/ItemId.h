#pragma once

#include <string>

#include "core/items/ItemType.h"
#include "engine/describe/NameOf.h"

namespace game {

/// What an item that the player can own is called, everywhere: "Coin", "BeautifyXp", "merge_reward_plant_3".
/// A text of a type of its own, by which the content check knows that it names an item: authors may only name
/// what `ItemCatalogue` knows. Saves may hold others. Who means a thing on the merge board, not in the
/// player's hands, refers to its template: `Shared<const MergeObjectTemplate>`.
struct ItemId : std::string {
    using std::string::string;
    ItemId() = default;
    ItemId(std::string name) : std::string(std::move(name)) {}
    ItemId(ItemType type) : std::string(engine::NameOf(type)) {}

    void CheckContent() const;
};

}  // namespace game

template <>
struct std::hash<game::ItemId> : std::hash<std::string> {};
