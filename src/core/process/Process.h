#pragma once

#include "core/Engine.h"
#include "engine/base/Callback.h"
#include "engine/base/DateTime.h"

namespace game {

/// What a process tells its owner; either may be left out.
struct ProcessData {
    Callback<TimeSpan> OnProcessUpdated;  // once a second, with the time that is left; not at the start
    Callback<> OnProcessEnded;
};

/// Something that takes its time: a cooldown, a refill, a sale. The ProcessService makes and runs it. Whoever
/// asked for it may keep it to prolong it, to pause it, or to end it in advance.
struct Process {
    DateTime EndTime;
    ProcessData Data;
    bool Paused = false;  // neither told of the time nor ended
    bool IsWait = false;  // it was made to last so long, not to end at a moment
};

/// Something that happens again every few seconds, for as long as its owner lives. Clearing `OnInterval` ends
/// it earlier.
struct IntervalProcess {
    std::int32_t IntervalInSeconds = 1;
    Callback<> OnInterval;
    DateTime LastTickTime;  // or when it was made
    bool Paused = false;
};

}  // namespace game
