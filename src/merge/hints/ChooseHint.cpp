#include "merge/hints/ChooseHint.h"

#include <algorithm>

#include "merge/board/MergeGridService.h"
#include "merge/objects/INeededObjects.h"
#include "merge/objects/SourceMergeObject.h"

namespace game {

namespace {

using Things = std::vector<Shared<BaseMergeObject>>;

bool IsFree(const BaseMergeObject& thing) { return thing.State == MergeObjectState::Free; }

/// It stands for a currency, and can't become worth more.
Shared<BaseMergeObject> FindCollectable(const MergeLines& lines, const Things& things) {
    auto found = std::find_if(things.begin(), things.end(), [&](auto& thing) {
        return IsFree(*thing) && thing->Template->Collectable() && lines.IsHighestLevel(*thing->Template);
    });
    return found == things.end() ? nullptr : *found;
}

Hint FindPair(const MergeGridService& board, const INeededObjects& needed, const Things& things) {
    for (auto& thing : things) {
        auto partner = std::find_if(things.begin(), things.end(), [&](auto& other) {
            return IsFree(*other) && board.MayMerge(*thing, *other);
        });
        if (partner != things.end() && !needed.IsNeeded(*thing->Template)) return {thing, *partner};
    }
    return {};
}

/// The best thing that nobody waits for, and of several the one with the shortest way.
Shared<BaseMergeObject> GetClosestHighLevelObject(const Things& things, const INeededObjects& needed,
                                                  Vector3 target) {
    Shared<BaseMergeObject> best;
    auto rank = [&](const BaseMergeObject& thing) {
        const Vector3 way = target - MergeGridService::GetCellWorldPosition(*thing.GridPosition());
        return std::pair(thing.Template->Level, -way.xy().Length());
    };
    for (auto& thing : things) {
        if (!IsFree(*thing) || needed.IsNeeded(*thing->Template)) continue;
        if (!best || rank(*thing) >= rank(*best)) best = thing;
    }
    return best;
}

/// Rather one that may give what the player has been asked for.
Shared<BaseMergeObject> FindSource(const MergeGrid& grid, const INeededObjects& needed, std::int32_t energy) {
    auto sources = grid.All<SourceMergeObject>();
    std::erase_if(sources, [&](auto& source) {
        return !IsFree(*source) || !source->IsOpen() || source->IsResting() ||
               source->Source().MergeEnergyCosts > energy;
    });
    if (sources.empty()) return nullptr;
    auto helpful = std::find_if(sources.begin(), sources.end(), [&](auto& source) {
        auto& choices = source->Source().ObjectSpawnProbabilities;
        return std::any_of(choices.begin(), choices.end(),
                           [&](auto& choice) { return needed.IsNeeded(*choice.MergeObject); });
    });
    return helpful == sources.end() ? sources.front() : *helpful;
}

}  // namespace

Hint ChooseHint(const MergeGridService& board, const INeededObjects& needed, std::int32_t energy,
                std::optional<Vector3> storage) {
    const MergeGrid& grid = board.Grid();
    Things things = grid.All<BaseMergeObject>();
    // What is stuck comes first, for merging it opens the board.
    std::stable_sort(things.begin(), things.end(), [](auto& a, auto& b) { return a->State > b->State; });

    if (auto collectable = FindCollectable(board.Lines(), things)) return {collectable};
    if (Hint pair = FindPair(board, needed, things); pair.Object) return pair;
    if (!grid.IsGridFull()) return {FindSource(grid, needed, energy)};
    if (!storage) return {};
    return {.Object = GetClosestHighLevelObject(things, needed, *storage), .IsForStorage = true};
}

}  // namespace game
