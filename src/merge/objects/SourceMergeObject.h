#pragma once

#include "core/items/Price.h"
#include "core/process/Process.h"
#include "merge/objects/BaseMergeObject.h"
#include "merge/objects/SourceMergeObjectTemplate.h"

namespace game {

/// A board object that gives others: it has some charges, and rests when they are used up. Some must be
/// opened first, which takes its time, too. Both waits run on the clock, also while the board is not shown.
class SourceMergeObject : public BaseMergeObject {
 public:
    std::int32_t CurrentSpawnObjectCapacity = 0;  // charges left
    double CurrentSpawnObjectCooldown = 0;        // seconds of rest left
    std::int32_t SpawnObjectCycles = 0;           // how often it will rest yet; 0 and less: for ever
    bool OpenStarted = false;
    double CurrentOpenCooldown = 0;  // seconds until it is open

    /// With the seconds that are left, every second and when they are over.
    Signal<double> OnSpawnCooldownUpdated, OnOpenCooldownUpdated;

    SourceMergeObject() = default;
    /// As it comes into the game. Its waits begin with `ContinueWaits`, once it lies on the board.
    explicit SourceMergeObject(const Shared<const SourceMergeObjectTemplate>& kind);

    const SourceMergeObjectTemplate& Source() const {
        return static_cast<const SourceMergeObjectTemplate&>(*Template);
    }
    bool IsOpen() const { return !Source().OpenNeeded || (OpenStarted && CurrentOpenCooldown <= 0); }
    bool IsResting() const { return CurrentSpawnObjectCooldown > 0 || CurrentSpawnObjectCapacity <= 0; }

    /// The waits that run, or none. They can be shortened and ended like every process.
    const Shared<Process>& SpawnCooldown() const { return _spawnCooldown; }
    const Shared<Process>& OpenCooldown() const { return _openCooldown; }
    /// What it costs to end them now.
    Price GetCooldownSkipPrice() const { return SkipPrice(CurrentSpawnObjectCooldown); }
    Price GetOpenSkipPrice() const { return SkipPrice(CurrentOpenCooldown); }

    /// Takes off the seconds that the game was closed.
    void CatchUp(double secondsAway);
    /// Starts the timers of what is left to wait for. Does nothing where one runs.
    void ContinueWaits();
    /// The player opens it.
    void StartOpenCooldown();
    /// A charge is used. False when that was the last of the last cycle: it has to go.
    bool UseCharge();

    void Dispose() override;

 private:
    static Price SkipPrice(double seconds);
    void SpawnCooldownUpdated(TimeSpan left);
    void SpawnCooldownEnded();
    void OpenCooldownUpdated(TimeSpan left);
    void OpenCooldownEnded();

    static constexpr std::string_view OnlyWritten[] = {"IsOpen"};
    BOOST_DESCRIBE_CLASS(SourceMergeObject, (BaseMergeObject),
                         (CurrentSpawnObjectCapacity, CurrentSpawnObjectCooldown, SpawnObjectCycles,
                          OpenStarted, CurrentOpenCooldown),
                         (), ())

    Shared<Process> _spawnCooldown, _openCooldown;
};

}  // namespace game
