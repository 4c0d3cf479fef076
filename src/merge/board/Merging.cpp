// Two equal things become the next of their line.

#include "core/services/GetService.h"
#include "core/statistics/StatisticService.h"
#include "merge/board/BoardRestorer.h"
#include "merge/board/MergeGridService.h"
#include "merge/board/MergeSequence.h"
#include "merge/objects/SourceMergeObject.h"
#include "merge/view/GridObjectViewModel.h"
#include "ui/sound/SoundService.h"

namespace game {

bool MergeGridService::IsMergeable(const BaseMergeObject& object) const {
    if (object.State == MergeObjectState::Free) return true;
    return object.State == MergeObjectState::Static && object.GridPosition() &&
           HasNonStaticNeighbourCell(*object.GridPosition());
}

bool MergeGridService::MayMerge(const BaseMergeObject& target, const BaseMergeObject& dragged) const {
    auto isOpened = [](const BaseMergeObject& object) {
        auto* source = dynamic_cast<const SourceMergeObject*>(&object);
        return source && source->Source().OpenNeeded && source->IsOpen();
    };
    return &target != &dragged && target.Template == dragged.Template && target.Template->Mergeable &&
           _lines.GetNextLevelMergeObjectTemplate(*target.Template) && IsMergeable(target) &&
           IsMergeable(dragged) && !isOpened(target) && !isOpened(dragged);
}

bool MergeGridService::TryMerge(const Shared<BaseMergeObject>& target,
                                const Shared<BaseMergeObject>& dragged) {
    if (!MayMerge(*target, *dragged)) return false;
    std::erase_if(_merges, [](auto& merge) { return merge->IsOver(); });
    auto merge = _merges.emplace_back(MakeShared<MergeSequence>(target, dragged));
    StartRoutine(merge->Run());
    return true;
}

void MergeGridService::FinishMerge(const GridObject& object) {
    for (auto& merge : std::vector(_merges)) {
        if (merge->Involves(object)) merge->EndEarly();
    }
}

Shared<BaseMergeObject> MergeGridService::Merge(const Shared<BaseMergeObject>& target,
                                                const Shared<BaseMergeObject>& dragged) {
    Vector2Int cell = *target->GridPosition();
    auto result = Become(target, _lines.GetNextLevelMergeObjectTemplate(*target->Template));
    DisposeGridObject(*dragged->GridPosition(), false);
    RefreshNeighbours(cell);
    GetService<SoundService>().PlaySound("Effects",
                                         "Merge_" + std::to_string(std::min(result->Template->Level, 6)));
    CountMerge(*result->Template);
    SetSeen(*result->Template);
    OnMergedObjects.RaiseGuarded(*result);
    OnMergeGridUpdated.RaiseGuarded();
    return result;
}

Shared<BaseMergeObject> MergeGridService::Become(const Shared<BaseMergeObject>& target,
                                                 const Shared<const MergeObjectTemplate>& kind) {
    if (target->IsPlain() && !kind.As<const SourceMergeObjectTemplate>()) {
        target->SetTemplate(kind);
        target->State = MergeObjectState::Free;
        target->OnGridObjectUpdated.Raise();
        RememberDiscovery(*target);
        return target;
    }
    Vector2Int cell = *target->GridPosition();
    DisposeGridObject(cell, false);
    auto result = NewMergeObject(kind);
    PutOnBoard(result, cell);
    return result;
}

/// What is stuck beside the cell may have come into reach.
void MergeGridService::RefreshNeighbours(Vector2Int cell) {
    for (auto* neighbour : _grid.GetNeighbourCells(cell)) {
        if (neighbour->GridObject) neighbour->GridObject->OnGridObjectUpdated.RaiseGuarded();
    }
}

void MergeGridService::CountMerge(const MergeObjectTemplate& kind) {
    auto& statistics = GetService<StatisticService>();
    statistics.IncreaseStatistic("merge", 1);
    statistics.IncreaseStatistic("merge_" + NameOf(kind.Type), 1);
    statistics.IncreaseStatistic("Merge_MergeObject_" + NameOf(kind.Type) + "_" + std::to_string(kind.Level),
                                 1);
}

}  // namespace game
