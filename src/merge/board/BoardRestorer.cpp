#include "merge/board/BoardRestorer.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "merge/objects/BlockerObject.h"
#include "merge/objects/SourceMergeObject.h"

namespace game {
namespace {

Shared<GridObject> NewObject(const MergeGridTemplateCellData& layout) {
    if (layout.IsBlocked) return MakeShared<BlockerObject>();
    if (!layout.CellObject) return {};
    auto object = NewMergeObject(layout.CellObject, layout.CellState);
    object->AddWatchRewardItemName = layout.AddWatchRewardItemName;
    object->AddsToWatch = layout.AddsToWatch;
    return object;
}

/// What is stuck in its cell is what the layout says now, whatever it was.
bool FollowsLayout(const Shared<GridObject>& saved, const Shared<GridObject>& today) {
    if (saved.As<BlockerObject>()) return true;
    auto object = saved.As<BaseMergeObject>();
    return object && IsStuck(object->State) && today;
}

/// What is stuck belongs to its cell.
bool IsLoose(const Shared<GridObject>& saved) {
    auto object = saved.As<BaseMergeObject>();
    return object && !IsStuck(object->State);
}

}  // namespace

std::vector<MergeGridCell> BoardRestorer::NewCells() const {
    std::vector<MergeGridCell> cells;
    for (auto& layout : _layout) cells.push_back({layout.CellPosition, NewObject(layout)});
    return cells;
}

std::vector<MergeGridCell> BoardRestorer::Restore(std::vector<MergeGridCell> saved, double secondsAway,
                                                  std::vector<MergeGridCell>& unknown) const {
    auto cells = NewCells();
    std::vector<MergeGridCell> homeless;
    for (auto& cell : saved) {
        const auto today = std::ranges::find(cells, cell.GridPosition, &MergeGridCell::GridPosition);
        const bool isThere = today != cells.end();
        if (isThere && FollowsLayout(cell.GridObject, today->GridObject)) continue;
        const bool isKnown = !cell.GridObject || Recognise(cell.GridObject, _lines, secondsAway);
        if (!isThere && isKnown && IsLoose(cell.GridObject)) {
            homeless.push_back(cell);
            continue;
        }
        if (cell.GridObject && !(isThere && isKnown)) {
            Log::Warning("[MergeGrid] a saved thing is unknown, or its cell is gone");
            unknown.push_back(std::exchange(cell, {cell.GridPosition, nullptr}));
        }
        if (isThere) *today = cell;
    }
    for (auto& cell : homeless) {
        const auto free = std::ranges::find_if(cells, &MergeGridCell::IsFree);
        if (free == cells.end()) {
            unknown.push_back(cell);
        } else {
            free->GridObject = cell.GridObject;
        }
    }
    return cells;
}

bool BoardRestorer::Recognise(Shared<GridObject>& saved, const MergeLines& lines, double secondsAway) {
    if (saved.As<BlockerObject>()) return true;
    auto object = saved.As<BaseMergeObject>();
    if (!object) return false;
    if (object->Template) return true;  // it was on the board earlier in this game
    auto kind = lines.GetMergeObjectTemplate(object->TemplateId);
    if (!kind) return false;

    auto fresh = NewMergeObject(kind, object->State);
    const BaseMergeObject &wanted = *fresh, &found = *object;
    if (typeid(wanted) != typeid(found)) object = fresh;  // authors have made another thing of it
    object->SetTemplate(kind);
    object->AddsToWatch = 1;  // where it can be freed with adverts at all
    if (auto source = object.As<SourceMergeObject>()) source->CatchUp(secondsAway);
    saved = object;
    return true;
}

}  // namespace game
