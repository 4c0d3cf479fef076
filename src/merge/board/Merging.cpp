// Two equal things become the next of their line.

#include <algorithm>

#include "core/services/GetService.h"
#include "core/statistics/StatisticService.h"
#include "merge/board/MergeGridService.h"
#include "merge/board/MergeSequence.h"
#include "merge/objects/SourceMergeObject.h"
#include "merge/view/GridObjectViewModel.h"
#include "ui/input/InputService.h"
#include "ui/sound/SoundService.h"

namespace game {

bool MergeGridService::IsMergeable(const BaseMergeObject& object) const {
    if (object.State == MergeObjectState::Free) return true;
    return object.State == MergeObjectState::Static && object.GridPosition() &&
           HasNonStaticNeighbourCell(*object.GridPosition());
}

bool MergeGridService::HasNonStaticNeighbourCell(Vector2Int cell) const {
    auto neighbours = _grid.GetNeighbourCells(cell);
    return std::any_of(neighbours.begin(), neighbours.end(), [](const MergeGridCell* neighbour) {
        auto object = neighbour->GridObject.As<BaseMergeObject>();
        return neighbour->IsFree() || (object && !IsStuck(object->State));
    });
}

bool MergeGridService::MayMerge(const BaseMergeObject& target, const BaseMergeObject& dragged) const {
    return &target != &dragged && target.Template == dragged.Template &&
           !_lines.IsHighestLevel(*target.Template) && IsMergeable(target) && IsMergeable(dragged) &&
           !IsEitherOpened(target, dragged);
}

/// Nobody shall lose a source that took hours to open. What is still stuck is no source yet.
bool MergeGridService::IsEitherOpened(const BaseMergeObject& a, const BaseMergeObject& b) {
    auto *first = dynamic_cast<const SourceMergeObject*>(&a),
         *second = dynamic_cast<const SourceMergeObject*>(&b);
    return first && second && first->Source().OpenNeeded && (first->IsOpen() || second->IsOpen());
}

bool MergeGridService::TryMerge(const Shared<BaseMergeObject>& target,
                                const Shared<BaseMergeObject>& dragged) {
    // Those who heard of the last merge may have begun another one.
    if (IsMerging(*target) || IsMerging(*dragged) || !MayMerge(*target, *dragged)) return false;
    std::erase_if(_merges, [](auto& merge) { return merge->IsOver(); });
    auto merge = MakeShared<MergeSequence>(target, dragged);
    _merges.push_back(merge);
    merge->Start();
    return true;
}

bool MergeGridService::IsMerging(const GridObject& object) const {
    return std::any_of(_merges.begin(), _merges.end(),
                       [&](auto& merge) { return !merge->IsOver() && merge->Involves(object); });
}

bool MergeGridService::FinishMerge(const GridObject& object) {
    // Whoever hears of its end may begin another one with the object.
    while (IsMerging(object)) {
        for (auto& merge : std::vector(_merges))
            if (merge->Involves(object)) merge->EndEarly();
    }
    return object.GridPosition().has_value();
}

Shared<BaseMergeObject> MergeGridService::Merge(const Shared<BaseMergeObject>& target,
                                                const Shared<BaseMergeObject>& dragged) {
    const Vector2Int cell = target->GridPosition().value();
    TakeOff(*dragged);  // first, so that nobody who hears of the result finds both
    auto result = Become(target, _lines.GetNextLevelMergeObjectTemplate(*target->Template));
    RefreshNeighbours(cell);
    const MergeObjectTemplate& kind = *result->Template;
    if (!GiveBonus(*result))
        GetService<SoundService>().PlaySound("Effects", "Merge_" + std::to_string(std::min(kind.Level, 6)));
    CountMerge(kind);
    OnMergedObjects.Raise(*result);
    OnMergeGridUpdated.Raise();
    Select(result);
    return result;
}

Shared<BaseMergeObject> MergeGridService::Become(const Shared<BaseMergeObject>& object,
                                                 const Shared<const MergeObjectTemplate>& kind,
                                                 MergeObjectState state) {
    auto next = NewMergeObject(kind, state);
    if (object->IsPlain() && next->IsPlain()) {
        object->SetTemplate(kind);
        object->State = state;
        object->OnGridObjectUpdated.Raise();
        RememberDiscovery(*object);
        return object;
    }
    const Vector2Int cell = *object->GridPosition();
    TakeOff(*object);
    PutOnBoard(next, cell);
    return next;
}

void MergeGridService::RefreshNeighbours(Vector2Int cell) {
    for (auto* neighbour : _grid.GetNeighbourCells(cell)) {
        if (auto object = neighbour->GridObject) object->OnGridObjectUpdated.Raise();
    }
}

void MergeGridService::CountMerge(const MergeObjectTemplate& kind) {
    auto& statistics = GetService<StatisticService>();
    const std::string line = NameOf(kind.Type);
    for (auto& name : {std::string("merge"), "merge_" + line,
                       "Merge_MergeObject_" + line + "_" + std::to_string(kind.Level)})
        statistics.IncreaseStatistic(name, 1);
}

Routine MergeGridService::SelectLater(Shared<BaseMergeObject> result) {
    co_await EndOfFrame();
    if (_mergeGridActive && result->GridPosition())
        GetService<InputService>().ForceSelect(result->View()->Need<ISelectable>());
}

}  // namespace game
