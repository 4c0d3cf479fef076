#include "merge/objects/SpawnChoice.h"

#include <algorithm>
#include <cmath>

#include "core/services/GetService.h"
#include "core/statistics/StatisticService.h"
#include "engine/app/App.h"
#include "engine/base/Random.h"
#include "merge/board/MergeGridService.h"

namespace game {
namespace {

using Choices = std::vector<ObjectSpawnProbability>;

/// Boxes leave out what the player can't use yet. What is left shares its chances.
void LeaveOutUnknown(const SourceMergeObjectTemplate& source, Choices& choices) {
    if (source.Type != ItemType::SourceBoxRed) return;
    auto& board = GetService<MergeGridService>();
    float lost = 0;
    std::erase_if(choices, [&](const ObjectSpawnProbability& choice) {
        ItemType type = choice.MergeObject->Type;
        bool isCurrency = type == ItemType::Energy || type == ItemType::Coin || type == ItemType::Diamond;
        if (isCurrency || board.HasSource(*choice.MergeObject)) return false;
        lost += choice.Probability;
        return true;
    });
    for (auto& choice : choices) choice.Probability += lost / static_cast<float>(choices.size());
}

}  // namespace

Shared<const MergeObjectTemplate> ChooseSpawn(const SourceMergeObjectTemplate& source) {
    Choices choices = source.ObjectSpawnProbabilities;
    if (choices.size() == 1) return choices[0].MergeObject;
    // The very first thing of the glove's line comes by itself: the tutorial waits for it.
    if (GetService<StatisticService>().GetStatisticAmount("Spawn_MergeObject_Glove_1") == 0) {
        for (auto& choice : choices) {
            if (choice.MergeObject->Type == ItemType::Glove) return choice.MergeObject;
        }
    }
    LeaveOutUnknown(source, choices);

    constexpr float Tolerance = 0.005f;
    float drawn = App::Random().Between(0.0f, 1.0f), sum = 0;
    for (auto& choice : choices) {
        if (std::abs(drawn - sum) < Tolerance) return choice.MergeObject;
        if (drawn < sum) continue;
        sum += choice.Probability;
        if (drawn < sum) return choice.MergeObject;
    }
    // Chances that add up to 1 may miss it by a hair.
    auto last =
        std::find_if(choices.rbegin(), choices.rend(), [](auto& choice) { return choice.Probability > 0; });
    return last != choices.rend() && std::abs(sum - 1) < Tolerance ? last->MergeObject : nullptr;
}

}  // namespace game
