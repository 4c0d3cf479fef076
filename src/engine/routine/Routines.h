#pragma once

#include <memory>
#include <vector>

#include "engine/base/Clock.h"
#include "engine/routine/Routine.h"

namespace engine {

/// Runs all started routines: their first step at once, the others in the frame loop. Owned by the
/// application; components start theirs with `StartRoutine`.
class Routines {
 public:
    explicit Routines(const Clock& clock) : _clock(clock) {}
    ~Routines();

    RoutineHandle Start(const Owner& runner, Routine routine);
    /// Ends what the object runs.
    void StopAll(const Owner& runner);
    /// Ends what the object runs, and every step that is a member of it, whoever runs that.
    void ObjectGone(const Owner& object);

    /// Resumes those whose wait is over.
    void RunFrame() { Run(false); }
    /// Resumes those that wait for the end of the frame.
    void RunEndOfFrame() { Run(true); }

    const class Clock& Clock() const { return _clock; }

 private:
    void Run(bool endOfFrame);

    const class Clock& _clock;
    std::vector<std::shared_ptr<RunningRoutine>> _running;
    int _walking = 0;
};

}  // namespace engine
