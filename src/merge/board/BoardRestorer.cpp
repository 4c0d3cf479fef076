#include "merge/board/BoardRestorer.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "merge/objects/BlockerObject.h"
#include "merge/objects/SourceMergeObject.h"

namespace game {
namespace {

/// What is locked into its cell does nothing until it is free, so it needs no class of its own.
bool IsLocked(MergeObjectState state) {
    return state == MergeObjectState::Static || state == MergeObjectState::PayBlocked;
}

Shared<GridObject> NewObject(const MergeGridTemplateCellData& layout) {
    if (!layout.CellObject) return {};
    auto object = NewMergeObject(layout.CellObject, layout.CellState);
    object->AddWatchRewardItemName = layout.AddWatchRewardItemName;
    object->AddsToWatch = layout.AddsToWatch;
    return object;
}

}  // namespace

Shared<BaseMergeObject> NewMergeObject(const Shared<const MergeObjectTemplate>& kind,
                                       MergeObjectState state) {
    auto source = IsLocked(state) ? nullptr : kind.As<const SourceMergeObjectTemplate>();
    auto object = source ? Shared<BaseMergeObject>(MakeShared<SourceMergeObject>(source))
                         : MakeShared<BaseMergeObject>(kind);
    object->State = state;
    return object;
}

const MergeGridTemplateCellData* BoardRestorer::LayoutOf(Vector2Int position) const {
    auto cell = std::find_if(_layout.begin(), _layout.end(),
                             [&](auto& data) { return data.CellPosition == position; });
    return cell == _layout.end() ? nullptr : &*cell;
}

std::vector<MergeGridCell> BoardRestorer::NewCells() const {
    std::vector<MergeGridCell> cells;
    for (auto& layout : _layout) cells.push_back({layout.CellPosition, NewObject(layout)});
    return cells;
}

std::vector<MergeGridCell> BoardRestorer::Restore(std::vector<MergeGridCell> saved,
                                                  std::vector<MergeGridCell>& unknown) const {
    for (auto& cell : saved) {
        if (!cell.GridObject || FollowsLayout(cell)) continue;
        if (auto object = cell.GridObject.As<BaseMergeObject>(); object && Recognise(object)) {
            cell.GridObject = object;
        } else if (!cell.GridObject.As<BlockerObject>()) {
            Log::Warning("[MergeGrid] there is something unknown in a cell, which stays empty");
            unknown.push_back(std::exchange(cell, {cell.GridPosition, nullptr}));
        }
    }
    return saved;
}

/// What is stuck in its cell is what the layout says now, whatever it was.
bool BoardRestorer::FollowsLayout(MergeGridCell& cell) const {
    const MergeGridTemplateCellData* layout = LayoutOf(cell.GridPosition);
    auto object = cell.GridObject.As<BaseMergeObject>();
    bool isBush = bool(cell.GridObject.As<BlockerObject>());
    if (!layout || !(isBush || (object && IsLocked(object->State) && layout->CellObject))) return false;
    cell.GridObject = NewObject(*layout);
    return true;
}

/// False when there is no such kind any more.
bool BoardRestorer::Recognise(Shared<BaseMergeObject>& object) const {
    auto kind = _lines.GetMergeObjectTemplate(object->TemplateId);
    if (!kind) return false;
    object->SetTemplate(kind);
    if (IsLocked(object->State)) {
        object->AddsToWatch = 1;
    } else if (object->IsPlain() && kind.As<const SourceMergeObjectTemplate>()) {
        object = NewMergeObject(kind, object->State);
    }
    return true;
}

}  // namespace game
