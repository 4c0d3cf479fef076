#include "merge/board/MergeGridService.h"

#include <algorithm>
#include <cmath>

#include "core/analytics/TrackEvent.h"
#include "core/inventory/InventoryService.h"
#include "core/process/ProcessService.h"
#include "core/save/SaveService.h"
#include "core/services/GetService.h"
#include "core/statistics/StatisticService.h"
#include "engine/app/App.h"
#include "engine/base/Clock.h"
#include "engine/content/Content.h"
#include "engine/describe/Register.h"
#include "engine/draw/SpriteSpelling.h"
#include "engine/draw/TileMap.h"
#include "engine/scene/Instantiate.h"
#include "merge/board/BoardRestorer.h"
#include "merge/board/MergeSequence.h"
#include "merge/input/MergeCameraService.h"
#include "merge/objects/BlockerObject.h"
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
    saves.OnBeforeSave.Add(this, &MergeGridService::BeforeSave);  // ahead of the next line's
    saves.Keep(this, "MergeGridServiceSaveData", &MergeGridService::_save);
    GetService<InventoryService>().OnInventoryItemChanged.Add(this, &MergeGridService::CheckForEndlessEnergy);
}

Routine MergeGridService::Load() {
    GetService<InputService>().RegisterInputMode(*_mergeGridInputMode);
    co_return;
}

void MergeGridService::AllInitialized() { CheckForEndlessEnergy(); }

void MergeGridService::StartMergeGrid(MergeGridTheme theme, bool load) {
    _mergeGridActive = !load;
    if (!load) {
        auto& statistics = GetService<StatisticService>();
        statistics.IncreaseStatistic("Open_MergeGrid", 1);
        if (statistics.GetStatisticAmount("Open_MergeGrid") == 1) TrackEvent("Open_MergeGrid");
    }
    if (!_currentMergeGrid || _currentMergeGrid->Theme != theme) {
        for (auto& board : App::Content().All<MergeGridTemplate>()) {
            if (board->Theme == theme) return BuildBoard(board);
        }
        throw std::runtime_error("[MergeGrid] no config or save found for " + NameOf(theme) + " - theme");
    }
    GetService<InputService>().ChangeInputMode(_mergeGridInputMode->Identifier());
}

void MergeGridService::BuildBoard(const Shared<const MergeGridTemplate>& board) {
    for (auto& cell : std::vector(_grid.Cells())) DisposeGridObject(cell.GridPosition, false);
    _currentMergeGrid = board;
    _unknown.clear();
    BoardRestorer restorer(*board, _lines);
    auto* saved = _save.MergeGridSaveDatas.Find(board->Identifier());
    auto cells = saved ? restorer.Restore(saved->GridCells, _unknown) : restorer.NewCells();
    _grid = MergeGrid({board->GridWidth(), board->GridHeight()}, std::move(cells));
    GetService<MergeCameraService>().SetCameraForGrid(_grid.Size());
    LayTiles();

    DateTime left = GetService<ProcessService>().LastLogout(), now = App::Clock().UtcNow();
    double secondsAway = left > DateTime() ? std::max((now - left).TotalSeconds(), 0.0) : 0;
    for (auto& cell : _grid.Cells()) {
        if (auto source = cell.GridObject.As<SourceMergeObject>()) {
            source->CatchUp(secondsAway);
            source->ContinueWaits();
        }
        if (cell.GridObject) CreateView(cell.GridObject);
    }
    GetService<InputService>().ChangeInputMode(_mergeGridInputMode->Identifier());
    OnMergeGridUpdated.RaiseGuarded();
}

void MergeGridService::LayTiles() {
    _gamefieldTilemap->Clear();
    for (std::size_t i = 0; i < _grid.Cells().size(); ++i) {
        auto [x, y] = _grid.Cells()[i].GridPosition;
        _gamefieldTilemap->SetTile({x, -y}, i % 2 == 1 ? _gamefieldTile01 : _gamefieldTile02);
    }
}

Vector3 MergeGridService::GetCellWorldPosition(Vector2Int cell) {
    return {static_cast<float>(cell.x), static_cast<float>(-cell.y)};
}

Vector2Int MergeGridService::CellAt(Vector3 place) {
    return {static_cast<int>(std::lround(place.x)), static_cast<int>(std::lround(-place.y))};
}

void MergeGridService::PutOnBoard(const Shared<GridObject>& object, Vector2Int cell) {
    _grid.OccupyCell(cell, object);
    if (auto source = object.As<SourceMergeObject>()) source->ContinueWaits();
    CreateView(object);
}

void MergeGridService::CreateView(const Shared<GridObject>& object) {
    auto& prefab = object.As<SourceMergeObject>() ? _sourceView
                   : object.As<BlockerObject>()   ? _blockerView
                                                  : _mergeObjectView;
    Instantiate(prefab, *_mergeObjectContainer).Show(object);
    if (auto merges = object.As<BaseMergeObject>()) RememberDiscovery(*merges);
}

std::string MergeGridService::DiscoveryOf(const MergeObjectTemplate& kind) const {
    return NameOf(_currentMergeGrid->Theme) + "_" + NameOf(kind.Type) + "_lvl_" + std::to_string(kind.Level);
}

/// Some rules ask whether the player has ever had such a thing on this board.
void MergeGridService::RememberDiscovery(const BaseMergeObject& object) {
    if (object.State != MergeObjectState::Free) return;
    auto& statistics = GetService<StatisticService>();
    std::string line = NameOf(_currentMergeGrid->Theme) + "_" + NameOf(object.Template->Type);
    for (auto& name : {line, DiscoveryOf(*object.Template)}) {
        if (!statistics.Statistics().Contains(name)) statistics.SetStatistic(name, 1);
    }
}

void MergeGridService::DisposeGridObject(Vector2Int cell, bool tell) {
    auto object = _grid.GetGridObject(cell);
    if (!object) return;
    object->Dispose();
    _grid.FreeCell(cell);
    if (object->View()) object->View()->Show(nullptr);
    if (tell) OnMergeGridUpdated.RaiseGuarded();
}

bool MergeGridService::HasNonStaticNeighbourCell(Vector2Int cell) const {
    for (auto* neighbour : _grid.GetNeighbourCells(cell)) {
        if (neighbour->IsFree()) return true;
        auto object = neighbour->GridObject.As<BaseMergeObject>();
        if (object && object->State != MergeObjectState::Static &&
            object->State != MergeObjectState::PayBlocked) {
            return true;
        }
    }
    return false;
}

bool MergeGridService::HasSource(const MergeObjectTemplate& kind) const {
    const MergeLineTemplate* line = _lines.Find(kind.Type);
    if (!line) return false;
    auto& statistics = GetService<StatisticService>().Statistics();
    return std::any_of(line->Objects.begin(), line->Objects.end(), [&](auto& object) {
        auto source = object.template As<const SourceMergeObjectTemplate>();
        return source && !source->ExcludeCoinQuest && statistics.Contains(DiscoveryOf(*source));
    });
}

bool MergeGridService::IsSeen(const MergeObjectTemplate& kind) const {
    return GetService<StatisticService>().GetStatisticAmount(kind.Identifier() + "_seen") > 0;
}

void MergeGridService::SetSeen(const MergeObjectTemplate& kind) {
    if (!IsSeen(kind)) GetService<StatisticService>().SetStatistic(kind.Identifier() + "_seen", 1);
}

bool MergeGridService::IsEndlessEnergyActive() const { return EndlessEnergy() >= App::Clock().UtcNow(); }

/// Bought minutes begin to run at once, after those that still do.
void MergeGridService::CheckForEndlessEnergy() {
    auto& inventory = GetService<InventoryService>();
    int minutes = inventory.GetInventoryItemStackableAmount(_endlessEnergyInventoryItemIdentifier);
    if (minutes <= 0) return;
    DateTime from = IsEndlessEnergyActive() ? EndlessEnergy() : App::Clock().UtcNow();
    _save.EndlessEnergyDate = from + TimeSpan::FromMinutes(minutes);
    inventory.DecreaseInventoryItemStackable(_endlessEnergyInventoryItemIdentifier, minutes);
}

void MergeGridService::BeforeSave() {
    if (!_currentMergeGrid) return;
    auto& saved = _save.MergeGridSaveDatas[_currentMergeGrid->Identifier()];
    saved.Identifier = _currentMergeGrid->Identifier();
    saved.GridCells = _grid.Cells();
    saved.IsUnlocked |= GetService<StatisticService>().Statistics().Contains("Open_MergeGrid");
    for (auto& cell : saved.GridCells) {
        for (auto& unknown : _unknown) {
            if (cell.IsFree() && unknown.GridPosition == cell.GridPosition)
                cell.GridObject = unknown.GridObject;
        }
    }
}

}  // namespace game
