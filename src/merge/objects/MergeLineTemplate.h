#pragma once

#include <vector>

#include "engine/base/Shared.h"
#include "merge/objects/MergeObjectTemplate.h"

namespace game {

enum class MergeLineDifficulty : std::int32_t { Easy = 0, Medium = 1, Hard = 2, VeryHard = 3 };
BOOST_DESCRIBE_ENUM(MergeLineDifficulty, Easy, Medium, Hard, VeryHard)

/// A line of things that merge, from its first level to its last.
struct MergeLineTemplate {
    ItemType Type = ItemType::None;
    game::MergeLineDifficulty MergeLineDifficulty = game::MergeLineDifficulty::Easy;
    std::vector<Shared<const MergeObjectTemplate>> Objects;  // by level, from 1 on
    bool IsCoinQuestMergeLine = false;                       // quests for coins may ask for it
    std::int32_t MaxBubbleLevel = 4;                         // adverts free no higher one from its bubble
    BOOST_DESCRIBE_CLASS(MergeLineTemplate, (),
                         (Type, MergeLineDifficulty, Objects, IsCoinQuestMergeLine, MaxBubbleLevel), (), ())
};

}  // namespace game
