#pragma once

#include <vector>

#include "core/items/CountedItem.h"
#include "engine/paint/Picture.h"

namespace game {

/// A level of the park, and what it takes to reach the next.
struct BeautifyLevelData {
    std::int32_t BeautifyLevel = 1;  // which one it is
    ItemId NeededItemIdentifier = "BeautifyXp";
    std::int32_t NeededItemAmount = 0;
    std::int32_t VisitorMaximum = 10;   // so many visitors come at once
    Sprite VisitorSprite;               // stands for them
    std::int32_t QuestMaximum = 2;      // so many quests for coins run at once
    std::vector<BeautifyItem> Rewards;  // for reaching the next
    BOOST_DESCRIBE_CLASS(BeautifyLevelData, (),
                         (BeautifyLevel, NeededItemIdentifier, NeededItemAmount, VisitorMaximum,
                          VisitorSprite, QuestMaximum, Rewards),
                         (), ())

    /// Throws when no player could reach it, or get beyond it.
    void CheckContent() const;
};

}  // namespace game
