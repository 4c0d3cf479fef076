#include "merge/objects/SourceMergeObject.h"

#include <algorithm>
#include <cmath>

#include "core/process/ProcessService.h"
#include "core/services/GetService.h"
#include "engine/describe/Register.h"

namespace game {

REGISTER_SAVED(SourceMergeObject, "Services.MergeGrid.Data.SourceMergeObject, Game");

namespace {

Shared<Process> StartWait(double seconds, ProcessData data) {
    return GetService<ProcessService>().CreateProcess(std::move(data), static_cast<std::int32_t>(seconds));
}

/// One that has just begun keeps all of its time. Authors may have made it shorter meanwhile.
double LeftOf(double wait, double whole, double secondsAway) {
    return std::clamp(wait == whole ? wait : wait - secondsAway, 0.0, whole);
}

}  // namespace

SourceMergeObject::SourceMergeObject(const Shared<const SourceMergeObjectTemplate>& kind)
    : BaseMergeObject(kind),
      CurrentSpawnObjectCapacity(kind->HasStartCooldown ? 0 : kind->SpawnObjectCapacity),
      CurrentSpawnObjectCooldown(kind->HasStartCooldown ? kind->SpawnObjectCooldown : 0),
      SpawnObjectCycles(kind->SpawnObjectCycles),
      CurrentOpenCooldown(kind->OpenCooldown) {}

void SourceMergeObject::CatchUp(double secondsAway) {
    const bool wasResting = CurrentSpawnObjectCooldown > 0;
    CurrentSpawnObjectCooldown =
        LeftOf(CurrentSpawnObjectCooldown, Source().SpawnObjectCooldown, secondsAway);
    if (wasResting && CurrentSpawnObjectCooldown <= 0) SpawnCooldownEnded();
    CurrentOpenCooldown = LeftOf(CurrentOpenCooldown, Source().OpenCooldown, OpenStarted ? secondsAway : 0);
}

void SourceMergeObject::ContinueWaits() {
    if (!_spawnCooldown && IsResting()) {
        _spawnCooldown = StartWait(CurrentSpawnObjectCooldown,
                                   {.OnProcessUpdated = {this, &SourceMergeObject::SpawnCooldownUpdated},
                                    .OnProcessEnded = {this, &SourceMergeObject::SpawnCooldownEnded}});
    }
    if (!_openCooldown && OpenStarted && CurrentOpenCooldown > 0) {
        _openCooldown = StartWait(CurrentOpenCooldown,
                                  {.OnProcessUpdated = {this, &SourceMergeObject::OpenCooldownUpdated},
                                   .OnProcessEnded = {this, &SourceMergeObject::OpenCooldownEnded}});
    }
}

void SourceMergeObject::StartOpenCooldown() {
    if (OpenStarted) return;
    OpenStarted = true;
    CurrentOpenCooldown = Source().OpenCooldown;
    ContinueWaits();
    OnOpenCooldownUpdated.Raise(CurrentOpenCooldown);
}

bool SourceMergeObject::UseCharge() {
    if (--CurrentSpawnObjectCapacity > 0) return true;
    if (SpawnObjectCycles > 0 && --SpawnObjectCycles == 0) return false;
    CurrentSpawnObjectCooldown = Source().SpawnObjectCooldown;
    ContinueWaits();
    OnSpawnCooldownUpdated.Raise(CurrentSpawnObjectCooldown);
    return true;
}

void SourceMergeObject::Dispose() {
    for (auto* wait : {&_spawnCooldown, &_openCooldown}) {
        if (auto running = std::exchange(*wait, nullptr)) running->Data = {};
    }
}

/// A diamond for each minute that has begun.
Price SourceMergeObject::SkipPrice(double seconds) {
    constexpr double Most = 500;
    return {.ItemIdentifier = "Diamond",
            .ItemAmount = static_cast<std::int32_t>(std::min(std::ceil(seconds / 60), Most))};
}

void SourceMergeObject::SpawnCooldownUpdated(TimeSpan left) {
    CurrentSpawnObjectCooldown = left.TotalSeconds();
    OnSpawnCooldownUpdated.Raise(CurrentSpawnObjectCooldown);
}

void SourceMergeObject::SpawnCooldownEnded() {
    _spawnCooldown = nullptr;
    CurrentSpawnObjectCooldown = 0;
    CurrentSpawnObjectCapacity = Source().SpawnObjectCapacity;
    OnSpawnCooldownUpdated.Raise(0);
}

void SourceMergeObject::OpenCooldownUpdated(TimeSpan left) {
    CurrentOpenCooldown = left.TotalSeconds();
    OnOpenCooldownUpdated.Raise(CurrentOpenCooldown);
}

void SourceMergeObject::OpenCooldownEnded() {
    _openCooldown = nullptr;
    CurrentOpenCooldown = 0;
    OnOpenCooldownUpdated.Raise(0);
}

}  // namespace game
