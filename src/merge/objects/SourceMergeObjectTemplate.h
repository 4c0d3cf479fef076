#pragma once

#include <algorithm>
#include <vector>

#include "engine/base/Shared.h"
#include "merge/objects/MergeObjectTemplate.h"

namespace game {

/// One of the things that a source gives, and how often: 0.25 is every fourth time.
struct ObjectSpawnProbability {
    Shared<const MergeObjectTemplate> MergeObject;
    float Probability = 0;
    bool ShowChance = true;  // where the player reads what comes out
    BOOST_DESCRIBE_CLASS(ObjectSpawnProbability, (), (MergeObject, Probability, ShowChance), (), ())
};

/// A kind of board object that gives others when it is tapped: so many for energy, then it rests.
struct SourceMergeObjectTemplate : MergeObjectTemplate {
    using MergeObjectTemplate::MergeObjectTemplate;

    std::vector<ObjectSpawnProbability> ObjectSpawnProbabilities;  // their chances add up to 1
    std::int32_t SpawnObjectCapacity = 0;                          // so many taps before it rests
    std::int32_t MergeEnergyCosts = 0;                             // of each tap
    std::int32_t SpawnObjectCooldown = 0;                          // how long it rests, in seconds
    std::int32_t SpawnObjectCycles = -1;  // it is gone once emptied so often; -1: it stays
    bool HasStartCooldown = false;        // it begins with a rest
    bool ExcludeCoinQuest = false;        // quests don't count on what it gives
    bool OpenNeeded = false;              // the player opens it first,
    std::int32_t OpenCooldown = 0;        // which takes so many seconds
    BOOST_DESCRIBE_CLASS(SourceMergeObjectTemplate, (MergeObjectTemplate),
                         (ObjectSpawnProbabilities, SpawnObjectCapacity, MergeEnergyCosts,
                          SpawnObjectCooldown, SpawnObjectCycles, HasStartCooldown, ExcludeCoinQuest,
                          OpenNeeded, OpenCooldown),
                         (), ())

    /// It leaves out what is of no use to the player.
    bool IsBox() const { return Type == ItemType::SourceBoxRed || Type == ItemType::SourceBoxGreen; }
    bool Gives(ItemType type) const {
        return std::any_of(ObjectSpawnProbabilities.begin(), ObjectSpawnProbabilities.end(),
                           [&](auto& choice) { return choice.MergeObject->Type == type; });
    }
};

}  // namespace game
