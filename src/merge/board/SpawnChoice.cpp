#include "merge/board/SpawnChoice.h"

#include <algorithm>
#include <cmath>

#include "core/services/GetService.h"
#include "core/statistics/StatisticService.h"
#include "engine/app/App.h"
#include "engine/base/Random.h"
#include "merge/board/MergeGridService.h"
#include "merge/objects/IRemovedItemTypes.h"

namespace game {
namespace {

using Choices = std::vector<ObjectSpawnProbability>;

/// Whether the player can do something with it, now that it comes out of a box.
bool IsUseful(const MergeObjectTemplate& kind, const SourceMergeObjectTemplate& box) {
    if (IsCurrency(kind.Type)) return true;
    auto& removed = GetService<IRemovedItemTypes>().RemovedItemTypes();
    if (std::find(removed.begin(), removed.end(), kind.Type) != removed.end()) return false;
    return box.Type == ItemType::SourceBoxGreen || GetService<MergeGridService>().HasSource(kind);
}

/// What is left shares the chances of the others.
void KeepUseful(Choices& choices, const SourceMergeObjectTemplate& box) {
    float lost = 0;
    std::erase_if(choices, [&](const ObjectSpawnProbability& choice) {
        if (IsUseful(*choice.MergeObject, box)) return false;
        lost += choice.Probability;
        return true;
    });
    for (auto& choice : choices) choice.Probability += lost / static_cast<float>(choices.size());
}

}  // namespace

Choices ChancesOf(const SourceMergeObjectTemplate& source) {
    Choices choices = source.ObjectSpawnProbabilities;
    if (source.IsBox() && choices.size() > 1) KeepUseful(choices, source);
    return choices;
}

Shared<const MergeObjectTemplate> ChooseSpawn(const SourceMergeObjectTemplate& source) {
    Choices choices = ChancesOf(source);
    if (choices.size() == 1) return choices[0].MergeObject;
    // The very first thing of the glove's line comes by itself: the tutorial waits for it.
    if (GetService<StatisticService>().GetStatisticAmount("Spawn_MergeObject_Glove_1") == 0) {
        for (auto& choice : choices) {
            if (choice.MergeObject->Type == ItemType::Glove) return choice.MergeObject;
        }
    }
    return ChoiceAt(App::Random().Between(0.0f, 1.0f), choices);
}

Shared<const MergeObjectTemplate> ChoiceAt(float drawn, const Choices& choices) {
    float sum = 0;
    Shared<const MergeObjectTemplate> last;
    for (auto& choice : choices) {
        sum += choice.Probability;
        if (drawn < sum) return choice.MergeObject;
        if (choice.Probability > 0) last = choice.MergeObject;
    }
    // Chances that add up to 1 may miss it by a hair.
    return std::abs(sum - 1) < 0.005f ? last : nullptr;
}

}  // namespace game
