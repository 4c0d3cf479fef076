#include "merge/objects/SourceMergeObject.h"

#include <algorithm>

#include "core/process/ProcessService.h"
#include "core/services/GetService.h"
#include "engine/describe/Register.h"

namespace game {

REGISTER_SAVED(SourceMergeObject, "Services.MergeGrid.Data.SourceMergeObject, Game");

SourceMergeObject::SourceMergeObject(const Shared<const SourceMergeObjectTemplate>& kind)
    : BaseMergeObject(kind),
      CurrentSpawnObjectCapacity(kind->HasStartCooldown ? 0 : kind->SpawnObjectCapacity),
      CurrentSpawnObjectCooldown(kind->HasStartCooldown ? kind->SpawnObjectCooldown : 0),
      SpawnObjectCycles(kind->SpawnObjectCycles),
      CurrentOpenCooldown(kind->OpenCooldown) {}

void SourceMergeObject::CatchUp(double secondsAway) {
    // One that has just begun to rest keeps all of it.
    if (CurrentSpawnObjectCooldown > 0 && CurrentSpawnObjectCooldown < Source().SpawnObjectCooldown) {
        CurrentSpawnObjectCooldown -= secondsAway;
        if (CurrentSpawnObjectCooldown <= 0) Restore();
    }
    if (OpenStarted && CurrentOpenCooldown > 0 && CurrentOpenCooldown < Source().OpenCooldown) {
        CurrentOpenCooldown = std::max(CurrentOpenCooldown - secondsAway, 0.0);
    }
}

void SourceMergeObject::ContinueWaits() {
    auto start = [](Shared<Process>& wait, double seconds, ProcessData data) {
        if (wait || seconds <= 0) return;
        wait =
            GetService<ProcessService>().CreateProcess(std::move(data), static_cast<std::int32_t>(seconds));
    };
    start(_spawnCooldown, CurrentSpawnObjectCooldown,
          {{this, &SourceMergeObject::SpawnCooldownUpdated}, {this, &SourceMergeObject::Restore}});
    if (!OpenStarted) return;
    start(_openCooldown, CurrentOpenCooldown,
          {{this, &SourceMergeObject::OpenCooldownUpdated}, {this, &SourceMergeObject::Opened}});
}

void SourceMergeObject::StartOpenCooldown() {
    if (OpenStarted) return;
    OpenStarted = true;
    CurrentOpenCooldown = Source().OpenCooldown;
    ContinueWaits();
    OnOpenCooldownUpdated.RaiseGuarded(CurrentOpenCooldown);
}

bool SourceMergeObject::UseCharge() {
    if (--CurrentSpawnObjectCapacity > 0) return true;
    if (SpawnObjectCycles > 0 && --SpawnObjectCycles == 0) return false;
    CurrentSpawnObjectCooldown = Source().SpawnObjectCooldown;
    ContinueWaits();
    OnSpawnCooldownUpdated.RaiseGuarded(CurrentSpawnObjectCooldown);
    return true;
}

void SourceMergeObject::Dispose() {
    for (auto& wait : {_spawnCooldown, _openCooldown}) {
        if (wait) wait->Data = {};
    }
}

void SourceMergeObject::SpawnCooldownUpdated(TimeSpan left) {
    CurrentSpawnObjectCooldown = left.TotalSeconds();
    OnSpawnCooldownUpdated.RaiseGuarded(CurrentSpawnObjectCooldown);
}

void SourceMergeObject::Restore() {
    _spawnCooldown = nullptr;
    CurrentSpawnObjectCooldown = 0;
    CurrentSpawnObjectCapacity = Source().SpawnObjectCapacity;
    OnSpawnCooldownUpdated.RaiseGuarded(0);
}

void SourceMergeObject::OpenCooldownUpdated(TimeSpan left) {
    CurrentOpenCooldown = left.TotalSeconds();
    OnOpenCooldownUpdated.RaiseGuarded(CurrentOpenCooldown);
}

void SourceMergeObject::Opened() {
    _openCooldown = nullptr;
    CurrentOpenCooldown = 0;
    OnOpenCooldownUpdated.RaiseGuarded(0);
}

}  // namespace game
