#include "runner/run/RunScanner.h"

#include <algorithm>

#include "core/services/GetService.h"
#include "engine/describe/Register.h"
#include "runner/run/AlpacaRunHelper.h"
#include "runner/run/CollectibleScript.h"
#include "runner/run/PlayerController.h"
#include "ui/display/DisplayService.h"

namespace game {

REGISTER(RunScanner);

void RunScanner::Begin() {
    auto& runner = AlpacaRunHelper::Instance->Player();
    _scannerDisplay = GetService<DisplayService>().InitDisplay<AlpacaRunScannerDisplay>({});
    _scannerDisplay->PlayerTransform = runner.Object();
    runner.PlayerDistanceUpdated.Add(this, &RunScanner::ScanForNextItem);
}

void RunScanner::AddScannerItem(CollectibleScript& item) { _spawnedScannerItems.emplace_back(item); }

void RunScanner::End() {
    if (_scannerDisplay) _scannerDisplay->Remove();
}

/// Those that were found, passed or taken away with their section are done with.
void RunScanner::ScanForNextItem() {
    if (!_scannerDisplay) return;
    const Vector3 runner = AlpacaRunHelper::Instance->Player().Position();
    std::erase_if(_spawnedScannerItems, [&](auto& item) { return !item || item->Position().z <= runner.z; });
    if (_spawnedScannerItems.empty()) return _scannerDisplay->SetTarget(nullptr);
    const auto ahead = [](auto& item) { return item->Position().z; };
    SceneObject& next = (*std::ranges::min_element(_spawnedScannerItems, {}, ahead))->Object();
    _scannerDisplay->SetTarget(next);
    _scannerDisplay->UpdateItemDistance(static_cast<std::int32_t>(
        (next.Position() - runner).Length() * AlpacaRunHelper::Instance->WorldUnitInMeters()));
}

}  // namespace game
