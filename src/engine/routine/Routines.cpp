/*
 * Resumes coroutines until they wait again, and puts off ending one whose step is running. A
 * RunningRoutine keeps a stack of nested routines: an awaited one is pushed on top and runs at
 * once, and when it is done the one below goes on in the same Step. Routines holds the started
 * ones and asks in each run which are Ready. Counts in the owners' Life let the searches for an
 * object's routines stop early.
 */
#include "engine/routine/Routines.h"

#include "engine/base/ClassName.h"
#include "engine/base/Signal.h"

namespace engine {

/// One started routine, with those that it awaits on top of it. Only the topmost runs.
class RunningRoutine {
 public:
    RunningRoutine(const Owner& runner, Routine routine, const Clock& clock)
        : _runner(&runner), _runnerLife(runner.LifeOf()), _first(std::move(routine)), _clock(clock) {
        ++_runnerLife.Routines();
        _stack.push_back(&_first);
    }
    ~RunningRoutine() { End(); }

    bool IsRunBy(const Owner& object) const { return _runner == &object && !_ended; }
    bool Ended() const { return _ended; }
    bool Finished() const { return _finished; }
    std::exception_ptr Error() const { return _error; }

    void SetWait(Wait wait) {
        // Durations become points in time: 0.2 seconds asked for at 12.5 end at 12.7.
        if (wait.What == Wait::For::GameTime) wait.Seconds += _clock.GameSeconds();
        if (wait.What == Wait::For::RealTime) wait.Seconds += _clock.RealSeconds();
        _wait = wait;
        _waitsSince = _clock.Frame();
    }

    void Push(Routine& inner) { _stack.push_back(&inner); }

    bool Ready(bool endOfFrame) const {
        if (_ended || _stepping || (_wait.What == Wait::For::EndOfFrame) != endOfFrame) return false;
        // An end-of-frame wait can be over in the frame that asked for it. The others need a later
        // frame, even Seconds(0).
        if (endOfFrame) return true;
        if (_clock.Frame() <= _waitsSince) return false;
        switch (_wait.What) {
            case Wait::For::GameTime:
                return _clock.GameSeconds() >= _wait.Seconds;
            case Wait::For::RealTime:
                return _clock.RealSeconds() >= _wait.Seconds;
            default:
                return true;
        }
    }

    void Step() {
        _stepping = true;  // also while it asks, because the condition may stop its own routine
        bool goesOn = _wait.What != Wait::For::Condition || !_wait.Ready || ConditionHolds();
        while (goesOn && !_ended) {
            Routine* top = _stack.back();
            top->Get().promise().Running = this;
            top->Get().resume();
            if (_stack.back() != top) continue;  // it awaits another one, whose first step follows at once
            if (!top->Get().done()) break;
            if (_stack.size() > 1) {
                // Only the pointer goes. The routine itself stays with its awaiter, where
                // await_resume reads its error.
                _stack.pop_back();  // the one below goes on at once
                continue;
            }
            _error = top->Get().promise().Error;
            _finished = !_error;
            _ended = true;
            if (_error) Report(_error);
        }
        _stepping = false;
        if (_ended) End();
    }

    /// Ends the whole routine, innermost step first. A running step is finished before that.
    void End() {
        // While a step runs, its frame must not be destroyed, so Step calls End again afterwards.
        // _counted keeps the runner from being counted down twice.
        bool wasCounted = std::exchange(_counted, false);
        _ended = true;
        if (wasCounted) --_runnerLife.Routines();
        if (!_stepping) Unwind(0);
    }

    /// Ends the steps that are members of this object, and with them what they await.
    void ObjectGone(const Owner& object) {
        for (std::size_t i = 0; i < _stack.size() && !_ended; ++i) {
            if (!(_stack[i]->Get().promise().OwnerLife() == object.LifeOf())) continue;
            if (i == 0) return End();
            Unwind(i);
            // The old wait came from a destroyed step, and its condition may have lain in that
            // step's frame. The routine below goes on in a later frame and gets false from its
            // co_await, because its inner routine is now empty.
            _wait = NextFrame();
        }
    }

 private:
    bool ConditionHolds() {
        try {
            return _wait.Ready(_wait.Condition);
        } catch (...) {
            // The error is logged but not kept, so a routine that waits for this one gets false
            // and no exception.
            Report(std::current_exception());
            End();
            return false;
        }
    }

    void Unwind(std::size_t keep) {
        // From the top, because an inner routine is held in the frame of the one below it and
        // would be destroyed with that.
        while (_stack.size() > keep) {
            Routine* top = _stack.back();
            _stack.pop_back();
            top->Destroy();
        }
    }

    void Report(std::exception_ptr error) const {
        try {
            std::rethrow_exception(error);
        } catch (...) {
            // The runner may be gone by now, and then its class cannot be read.
            LogCurrentException(_runnerLife.Over() ? "Routine" : ClassName(*_runner));
        }
    }

    const Owner* _runner;
    Life _runnerLife;
    Routine _first;
    std::vector<Routine*> _stack;
    const Clock& _clock;
    Wait _wait;
    std::uint64_t _waitsSince = 0;
    std::exception_ptr _error;
    bool _stepping = false, _ended = false, _finished = false, _counted = true;
};

void RoutineHandle::Stop() {
    if (_running) _running->End();
}
bool RoutineHandle::Running() const { return _running && !_running->Ended(); }
bool RoutineHandle::Finished() const { return _running && _running->Finished(); }

// The lock gives an empty pointer for an owner that no shared_ptr holds. Otherwise it keeps the
// owner alive until the coroutine's frame is destroyed.
Routine::promise_type::promise_type(const Owner& owner, std::nullptr_t)
    : _owner(owner.LifeOf()), _keep(owner.weak_from_this().lock()) {
    ++_owner.Routines();
}
Routine::promise_type::~promise_type() { --_owner.Routines(); }

std::suspend_always Routine::promise_type::await_transform(Wait wait) {
    Running->SetWait(wait);
    return {};
}

void Routine::promise_type::Nested::await_suspend(Handle) { promise.Running->Push(inner); }
bool Routine::promise_type::Nested::await_resume() {
    if (!inner) return false;
    if (inner.Get().promise().Error) std::rethrow_exception(inner.Get().promise().Error);
    return true;
}

bool Routine::promise_type::Joined::await_resume() const {
    if (handle._running && handle._running->Error()) std::rethrow_exception(handle._running->Error());
    return handle.Finished();
}

Routines::~Routines() {
    while (!_running.empty()) {
        auto last = std::move(_running.back());
        _running.pop_back();
        last->End();
    }
}

RoutineHandle Routines::Start(const Owner& runner, Routine routine) {
    if (!routine) return {};
    auto running = std::make_shared<RunningRoutine>(runner, std::move(routine), _clock);
    // Listed before its first step, so that StopAll can find it during that step.
    _running.push_back(running);
    running->Step();
    return RoutineHandle(running);
}

void Routines::StopAll(const Owner& runner) {
    if (runner.LifeOf().Routines() == 0) return;
    for (std::size_t i = 0; i < _running.size(); ++i) {
        if (auto running = _running[i]; running->IsRunBy(runner)) running->End();
    }
}

void Routines::ObjectGone(const Owner& object) {
    StopAll(object);
    for (std::size_t i = 0; i < _running.size() && object.LifeOf().Routines() > 0; ++i) {
        auto running = _running[i];
        running->ObjectGone(object);
    }
}

void Routines::Run(bool endOfFrame) {
    ++_walking;
    // The count is taken beforehand, so routines started on the way wait for a later run. The list
    // may grow meanwhile, hence the index, and only the outermost Run erases ended ones, so that
    // no index shifts under another.
    for (std::size_t i = 0, count = _running.size(); i < count; ++i) {
        if (!_running[i]->Ready(endOfFrame)) continue;
        auto running = _running[i];
        running->Step();
    }
    if (--_walking == 0) std::erase_if(_running, [](auto& running) { return running->Ended(); });
}

}  // namespace engine
