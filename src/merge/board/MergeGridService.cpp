#include "merge/board/MergeGridService.h"

#include <algorithm>
#include <cmath>

#include "core/analytics/TrackEvent.h"
#include "core/items/InventoryService.h"
#include "core/process/ProcessService.h"
#include "core/save/SaveService.h"
#include "core/services/GetService.h"
#include "core/statistics/StatisticService.h"
#include "engine/app/App.h"
#include "engine/content/Content.h"
#include "engine/describe/Register.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/draw/TileMap.h"
#include "merge/board/BoardRestorer.h"
#include "merge/board/MergeSequence.h"
#include "merge/input/MergeCameraService.h"
#include "merge/objects/SourceMergeObject.h"
#include "merge/view/GridObjectViewModel.h"
#include "ui/input/InputService.h"

namespace game {

REGISTER(MergeGridService);

void MergeGridService::Register() {
    _lines = MergeLines(App::Content().All<MergeLineTemplate>());
    InitializableService::Register();
}

void MergeGridService::AllRegistered() {
    auto& saves = GetService<SaveService>();
    saves.OnBeforeSave.Add(this, &MergeGridService::BeforeSave);
    saves.Keep(this, "MergeGridServiceSaveData", &MergeGridService::_save);
    GetService<InventoryService>().OnInventoryItemChanged.Add(this, &MergeGridService::CheckForEndlessEnergy);
}

Routine MergeGridService::Load() {
    GetService<InputService>().RegisterInputMode(*_mergeGridInputMode);
    co_return;
}

void MergeGridService::AllInitialized() {
    LimitEndlessEnergy();
    CheckForEndlessEnergy();
    GetService<ProcessService>().OnTick.Add(this, &MergeGridService::LimitEndlessEnergy);
}

void MergeGridService::PrepareMergeGrid(MergeGridTheme theme) {
    if (!_currentMergeGrid || _currentMergeGrid->Theme != theme) {
        auto boards = App::Content().All<MergeGridTemplate>();
        auto board = std::find_if(boards.begin(), boards.end(), [&](auto& b) { return b->Theme == theme; });
        if (board == boards.end())
            throw std::runtime_error("[MergeGrid] no config or save found for " + NameOf(theme) + " - theme");
        BuildBoard(*board);
    }
    GetService<InputService>().ChangeInputMode(_mergeGridInputMode->Identifier());
}

void MergeGridService::StartMergeGrid(MergeGridTheme theme) {
    PrepareMergeGrid(theme);
    _mergeGridActive = true;
    auto& statistics = GetService<StatisticService>();
    statistics.IncreaseStatistic("Open_MergeGrid", 1);
    if (statistics.GetStatisticAmount("Open_MergeGrid") == 1) TrackEvent("Open_MergeGrid");
}

void MergeGridService::ExitMergeGrid() { _mergeGridActive = false; }

void MergeGridService::BuildBoard(const Shared<const MergeGridTemplate>& board) {
    TakeDownBoard();
    const double secondsAway = GetService<ProcessService>().TimeAway().TotalSeconds();
    const BoardRestorer restorer(*board, _lines);
    auto* saved = _save.MergeGridSaveDatas.Find(board->Identifier());
    auto cells = saved ? restorer.Restore(saved->GridCells, secondsAway, _unknown) : restorer.NewCells();
    _currentMergeGrid = board;
    _grid = MergeGrid({board->GridWidth(), board->GridHeight()}, std::move(cells));

    // No bubble lasts that long.
    for (auto& object : _grid.All<BaseMergeObject>()) {
        if (object->State != MergeObjectState::BubbleTrapped) continue;
        const Vector2Int cell = *object->GridPosition();
        _grid.FreeCell(cell);
        if (_bubbleDisposeObject) _grid.OccupyCell(cell, NewMergeObject(_bubbleDisposeObject));
    }

    GetService<MergeCameraService>().SetCameraForGrid(_grid.Size());
    LayTiles();
    // What the player knows decides how some things look.
    for (auto& object : _grid.All<BaseMergeObject>()) RememberDiscovery(*object);
    for (auto& source : _grid.All<SourceMergeObject>()) source->ContinueWaits();
    for (auto& object : _grid.All<GridObject>()) CreateView(object);
    OnMergeGridUpdated.Raise();
}

/// Its things stay in its record, where sources go on resting.
void MergeGridService::TakeDownBoard() {
    if (!_currentMergeGrid) return;
    for (auto& merge : std::vector(_merges)) merge->EndEarly();
    RecordBoard();
    for (auto& object : _grid.All<GridObject>()) ClearCell(*object->GridPosition());
    _unknown.clear();
}

void MergeGridService::LayTiles() {
    _gamefieldTilemap->Clear();
    for (std::size_t i = 0; i < _grid.Cells().size(); ++i) {
        auto [x, y] = _grid.Cells()[i].GridPosition;
        _gamefieldTilemap->SetTile(
            {x, -y}, i % 2 == 1 ? _currentMergeGrid->GamefieldTile01 : _currentMergeGrid->GamefieldTile02);
    }
    _background->SetSprite(_currentMergeGrid->Background);
}

Vector3 MergeGridService::GetCellWorldPosition(Vector2Int cell) {
    return {static_cast<float>(cell.x), static_cast<float>(-cell.y)};
}

Vector2Int MergeGridService::CellAt(Vector3 place) {
    return {static_cast<int>(std::lround(place.x)), static_cast<int>(std::lround(-place.y))};
}

void MergeGridService::BeforeSave(SaveType type) {
    if (type == SaveType::Quit) OnMergeGridUpdated.Raise();  // the last chance to save what follows
    RecordBoard();
}

void MergeGridService::RecordBoard() {
    if (!_currentMergeGrid) return;
    const std::string& identifier = _currentMergeGrid->Identifier();
    auto& saved =
        _save.MergeGridSaveDatas[identifier] = {.Identifier = identifier, .GridCells = _grid.Cells()};
    auto& cells = saved.GridCells;
    for (auto& unknown : _unknown) {
        auto cell = std::ranges::find(cells, unknown.GridPosition, &MergeGridCell::GridPosition);
        if (cell == cells.end()) {
            cells.push_back(unknown);
            continue;
        }
        // What was stuck belongs nowhere else: the next start would put the layout's own thing back there.
        const auto thing = unknown.GridObject.As<BaseMergeObject>();
        if (!cell->IsFree() && thing && IsStuck(thing->State)) continue;
        // The player sees nothing there, and may have put something else into its place.
        if (!cell->IsFree()) cell = std::ranges::find_if(cells, &MergeGridCell::IsFree);
        if (cell != cells.end()) cell->GridObject = unknown.GridObject;
    }
}

}  // namespace game
