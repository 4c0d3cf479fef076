#pragma once

#include <algorithm>
#include <optional>
#include <string>
#include <vector>

#include "core/items/CountedItem.h"
#include "engine/paint/Picture.h"
#include "merge/objects/QuestObjective.h"

namespace game {

struct BeautifyObjectVisualData;

/// What the player is to bring next for a stage of the park.
struct StageQuest {
    std::vector<QuestObjective> Objectives;
    std::vector<CountedItem> Rewards;
    std::string ProviderName;  // who asks for it
    Sprite ProviderSprite;
    std::int32_t Number = 1, Count = 1;  // of all who ask for something there

    /// With it, the stage is paid for.
    bool IsLast() const { return Number == Count; }

    bool IsReady() const {
        return std::all_of(Objectives.begin(), Objectives.end(),
                           [](auto& objective) { return objective.IsFulfilled(); });
    }
};

/// Knows what is asked for where a stage is paid for with things of the board.
class IStageQuests {
 public:
    virtual ~IStageQuests() = default;

    /// None for a stage that costs coins, isn't open, or has all that it takes.
    virtual std::optional<StageQuest> QuestFor(const BeautifyObjectVisualData& stage) const = 0;
    /// Takes what it asks for from the board. False, and nothing happens, when something is missing.
    virtual bool HandIn(const BeautifyObjectVisualData& stage) = 0;
};

}  // namespace game
