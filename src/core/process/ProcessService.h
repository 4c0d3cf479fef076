#pragma once

#include <vector>

#include "core/process/Process.h"
#include "core/save/SaveType.h"
#include "core/services/InitializableService.h"

namespace game {

/// The clock of all that takes longer than a moment. Once a second it tells the running processes how much
/// time they have left, ends those whose time is over, and raises `OnTick`, on which countdowns are drawn
/// anew:
///
///     _refill = GetService<ProcessService>().CreateProcess(
///         {.OnProcessUpdated = {this, &EnergyEntry::ShowTime}, .OnProcessEnded = {this, &EnergyEntry::Add}},
///         120);
///
/// Processes are not saved: their owners save what they need and create them again in the next game. It also
/// knows how long the player was away.
class ProcessService : public InitializableService {
 public:
    Signal<> OnTick;
    /// The player is back, after so many seconds: the game has started, or goes on after a pause. It comes
    /// once for each time away.
    Signal<double> OnTimePassed;
    /// Midnight has passed, in UTC.
    Signal<> OnNewDay;

    InitializePriority Priority() const override { return InitializePriority::PostInit; }

    /// One that is over already ends with the next tick, not at once. One that lasts so many seconds lasts no
    /// longer when the player puts the clock back.
    Shared<Process> CreateProcess(ProcessData data, std::int32_t seconds);
    Shared<Process> CreateProcess(ProcessData data, DateTime endTime);
    /// For an end that was saved: who has put the clock back since then waits no longer than `longest`.
    Shared<Process> CreateProcess(ProcessData data, DateTime endTime, TimeSpan longest);
    /// Calls back every so many seconds.
    Shared<IntervalProcess> CreateIntervalProcess(Callback<> onInterval, std::int32_t seconds);
    /// Ends it now, `OnProcessEnded` included; nothing when it has ended already.
    void EndProcessInAdvance(Shared<Process> process);

    /// When this game began, and when the player last left it; the zero date when they never did.
    DateTime LastLogin() const { return _lastLogin; }
    DateTime LastLogout() const { return _lastLogout; }
    /// Since then; nothing for who never left, or has put the clock back meanwhile.
    TimeSpan TimeAway() const;

    void AllRegistered() override;
    void AllInitialized() override;
    void Deregister() override;
    void EveryFrame() override;
    void AppPaused(bool paused) override { _isBack = !paused && IsInitialized(); }

 private:
    void SaveDataReady();
    void BeforeSave(SaveType type);
    void ClockPutBack(TimeSpan by);
    void CheckProcesses();
    void CheckIntervals(DateTime now);
    void End(std::size_t place);
    void CheckForTimePassed();

    float _processInterval = 1;  // seconds between ticks

    std::vector<Shared<Process>> _processes;  // the place of one that has ended is empty until the next tick
    std::vector<Shared<IntervalProcess>> _intervalProcesses;
    float _passedTime = 0;  // since the last tick
    DateTime _lastFrame;
    DateTime _lastLogin, _lastLogout;
    DateTime _reportedLogout;  // with which the last time away began that was reported
    bool _isBack = false;

    BOOST_DESCRIBE_CLASS(ProcessService, (InitializableService), (), (), (_processInterval))
};

}  // namespace game
