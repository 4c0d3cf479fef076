#include "core/process/ProcessService.h"

#include "core/save/SaveService.h"
#include "core/services/GetService.h"
#include "engine/app/App.h"
#include "engine/base/Clock.h"
#include "engine/base/Guarded.h"
#include "engine/describe/Register.h"

namespace game {
namespace {

constexpr const char* SAVE_ID = "ProcessService_SaveData";

struct ProcessServiceSaveData {
    DateTime LastLogin;
    DateTime LastLogout;
    BOOST_DESCRIBE_CLASS(ProcessServiceSaveData, (), (LastLogin, LastLogout), (), ())
};

}  // namespace

REGISTER(ProcessService);

void ProcessService::AllRegistered() {
    auto& saves = GetService<SaveService>();
    saves.OnSaveDataReady.Add(this, &ProcessService::SaveDataReady);
    saves.OnNoSaveFound.Add(this, [this] { _lastLogin = App::Clock().UtcNow(); });
    saves.OnBeforeSave.Add(this, &ProcessService::BeforeSave);
}

void ProcessService::Deregister() { std::fill(_processes.begin(), _processes.end(), nullptr); }

void ProcessService::SaveDataReady() {
    _lastLogin = App::Clock().UtcNow();
    auto& saves = GetService<SaveService>();
    if (saves.HasSaveData(SAVE_ID)) {
        _lastLogout = saves.GetSaveData<ProcessServiceSaveData>(SAVE_ID).LastLogout;
    }
}

/// Should this be the last save before a crash, the player has been away since it: all that it holds is from
/// now.
void ProcessService::BeforeSave(SaveType type) {
    const DateTime now = App::Clock().UtcNow();
    if (type != SaveType::Default) _lastLogout = now;
    GetService<SaveService>().SetSaveData(SAVE_ID, ProcessServiceSaveData{_lastLogin, now});
}

Shared<Process> ProcessService::CreateProcess(ProcessData data, std::int32_t seconds) {
    auto wait = CreateProcess(std::move(data), App::Clock().UtcNow() + TimeSpan::FromSeconds(seconds));
    wait->IsWait = true;
    return wait;
}

Shared<Process> ProcessService::CreateProcess(ProcessData data, DateTime endTime) {
    return _processes.emplace_back(MakeShared<Process>(endTime, std::move(data)));
}

Shared<Process> ProcessService::CreateProcess(ProcessData data, DateTime endTime, TimeSpan longest) {
    auto wait = CreateProcess(std::move(data), std::min(endTime, App::Clock().UtcNow() + longest));
    wait->IsWait = true;
    return wait;
}

Shared<IntervalProcess> ProcessService::CreateIntervalProcess(Callback<> onInterval, std::int32_t seconds) {
    return _intervalProcesses.emplace_back(
        MakeShared<IntervalProcess>(seconds, std::move(onInterval), App::Clock().UtcNow()));
}

void ProcessService::EndProcessInAdvance(Shared<Process> process) {
    auto place = std::find(_processes.begin(), _processes.end(), process);
    if (process && place != _processes.end()) End(place - _processes.begin());
}

/// It has left the list by the time its owner hears of the end, and may create the next one.
void ProcessService::End(std::size_t place) {
    Shared<Process> process = std::exchange(_processes[place], nullptr);
    Guarded(*this, [&] { process->Data.OnProcessEnded(); });
}

void ProcessService::AllInitialized() {
    if (GetService<SaveService>().HasSaveData(SAVE_ID)) CheckForTimePassed();
}

TimeSpan ProcessService::TimeAway() const {
    return _lastLogout > DateTime() ? std::max(TimeSpan(), App::Clock().UtcNow() - _lastLogout) : TimeSpan();
}

void ProcessService::EveryFrame() {
    const DateTime now = App::Clock().UtcNow(), before = std::exchange(_lastFrame, now);
    if (now < before) ClockPutBack(before - now);
    // Not as soon as the pause ends, for the clock stands still until the first frame after it.
    if (std::exchange(_isBack, false)) {
        CheckForTimePassed();
        _passedTime = _processInterval;  // what costs less with time must not cost what it did then
    }
    if (_passedTime >= _processInterval) {
        _passedTime = 0;
        CheckProcesses();
        OnTick.Raise();
    } else {
        _passedTime += App::Clock().Delta();
    }
    CheckIntervals(now);
    if (before > DateTime() && now.Date() != before.Date()) OnNewDay.Raise();
}

void ProcessService::ClockPutBack(TimeSpan by) {
    for (auto& process : _processes) {
        if (process && process->IsWait) process->EndTime = process->EndTime - by;
    }
    for (auto& process : _intervalProcesses) process->LastTickTime = process->LastTickTime - by;
}

void ProcessService::CheckIntervals(DateTime now) {
    std::erase_if(_intervalProcesses, [](auto& process) { return !process->OnInterval; });
    // By their places, since a callback may create others.
    for (std::size_t i = 0; i < _intervalProcesses.size(); ++i) {
        const Shared<IntervalProcess> process = _intervalProcesses[i];
        const TimeSpan interval = TimeSpan::FromSeconds(process->IntervalInSeconds);
        if (process->Paused || process->LastTickTime + interval > now) continue;
        process->LastTickTime = now;
        Guarded(*this, [&] { process->OnInterval(); });
    }
}

void ProcessService::CheckProcesses() {
    DateTime now = App::Clock().UtcNow();
    // From the last to the first, so that those which a callback creates have to wait for the next tick.
    for (std::size_t i = _processes.size(); i-- > 0;) {
        Shared<Process> process = _processes[i];
        if (!process || process->Paused) continue;
        if (process->EndTime > now) {
            Guarded(*this, [&] { process->Data.OnProcessUpdated(process->EndTime - now); });
        } else {
            End(i);
        }
    }
    // Also those whose owners are gone, such as the countdowns of popups, which would run on for days.
    std::erase_if(_processes, [](auto& process) {
        return !process || !(process->Data.OnProcessUpdated || process->Data.OnProcessEnded);
    });
}

void ProcessService::CheckForTimePassed() {
    if (std::exchange(_reportedLogout, _lastLogout) == _lastLogout) return;
    OnTimePassed.Raise((App::Clock().UtcNow() - _lastLogout).TotalSeconds());
}

}  // namespace game
