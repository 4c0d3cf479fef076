#pragma once

#include <concepts>
#include <coroutine>
#include <exception>
#include <memory>
#include <type_traits>
#include <utility>

#include "engine/base/Owner.h"
#include "engine/base/Shared.h"

namespace engine {

class RunningRoutine;

/// Something that takes several frames: loading, a request, a download. Routines wait for it with `co_await`.
class Operation : public Owner {
 public:
    virtual bool IsDone() const = 0;
    /// From 0 to 1.
    virtual float Progress() const { return IsDone() ? 1 : 0; }
};

/// What a routine waits for. Made by the functions below.
struct Wait {
    enum class For { Frame, EndOfFrame, GameTime, RealTime, Condition } What = For::Frame;
    double Seconds = 0;
    bool (*Ready)(void* condition) = nullptr;
    void* Condition = nullptr;
};

inline Wait NextFrame() { return {Wait::For::Frame}; }
/// After this frame has been drawn.
inline Wait EndOfFrame() { return {Wait::For::EndOfFrame}; }
/// Game time, which stands still while the game is paused and can be scaled.
inline Wait Seconds(double seconds) { return {Wait::For::GameTime, seconds}; }
inline Wait RealSeconds(double seconds) { return {Wait::For::RealTime, seconds}; }

/// `co_await Until{[this] { return _loaded; }};` goes on at once when the condition holds already, else in
/// the first frame in which it does.
template <class Condition>
struct Until {
    Condition Ready;
};
template <class Condition>
Until(Condition) -> Until<Condition>;

/// A step-by-step piece of work that the frame loop resumes: a member function that returns `Routine` and
/// waits with `co_await`. `StartRoutine` runs it; awaiting it from another routine runs it inside that one.
///
///     Routine Balloon::Pop() {
///         _animation->Play("Balloon_Pop");
///         co_await Seconds(0.2);
///         Object().Destroy();
///     }
///
/// It ends, after the running step, when the component that runs it is deactivated or destroyed, and when the
/// object whose member it is gets destroyed. A plain object, which must be held by a `Shared`, is kept alive
/// by its routine. Arguments are taken by value, because the caller's are gone by the second step;
/// references, pointers and lambdas do not compile.
class [[nodiscard]] Routine {
 public:
    class promise_type;
    using Handle = std::coroutine_handle<promise_type>;

    Routine() = default;
    explicit Routine(Handle handle) : _handle(handle) {}
    Routine(Routine&& o) noexcept : _handle(std::exchange(o._handle, nullptr)) {}
    Routine& operator=(Routine&& o) noexcept { return std::swap(_handle, o._handle), *this; }
    ~Routine() { Destroy(); }

    explicit operator bool() const { return _handle != nullptr; }
    Handle Get() const { return _handle; }
    void Destroy() {
        if (_handle) std::exchange(_handle, nullptr).destroy();
    }

 private:
    Handle _handle;
};

/// A started routine: stops it, or waits for it. Copies mean the same routine.
class RoutineHandle {
 public:
    RoutineHandle() = default;
    explicit RoutineHandle(std::shared_ptr<RunningRoutine> running) : _running(std::move(running)) {}

    /// Ends it, after the running step when that is its own. Does nothing once it has ended.
    void Stop();
    bool Running() const;
    /// It ran to its end: it was neither stopped nor broken off by an error.
    bool Finished() const;

 private:
    friend class Routine::promise_type;
    std::shared_ptr<RunningRoutine> _running;
};

class Routine::promise_type {
 public:
    template <class Self, class... Args>
    explicit promise_type(const Self& self, const Args&...)
        : promise_type(static_cast<const Owner&>(self), nullptr) {}
    promise_type(const promise_type&) = delete;
    ~promise_type();

    Routine get_return_object() { return Routine(Handle::from_promise(*this)); }
    std::suspend_always initial_suspend() noexcept { return {}; }
    std::suspend_always final_suspend() noexcept { return {}; }
    void return_void() {}
    void unhandled_exception() { Error = std::current_exception(); }

    std::suspend_always await_transform(Wait wait);

    template <class Condition>
    struct ConditionWait {
        promise_type& promise;
        Condition ready;
        bool await_ready() { return ready(); }
        void await_suspend(Handle) {
            promise.await_transform({Wait::For::Condition, 0,
                                     [](void* condition) { return (*static_cast<Condition*>(condition))(); },
                                     &ready});
        }
        void await_resume() {}
    };
    template <class Condition>
    ConditionWait<Condition> await_transform(Until<Condition> until) {
        return {*this, std::move(until.Ready)};
    }
    template <class T>
    requires std::is_base_of_v<Operation, T>
    auto await_transform(Shared<T> operation) {
        return await_transform(Until{[operation] { return operation->IsDone(); }});
    }

    /// For what runs by itself and says so, such as a tween; goes on in the frame in which that ends.
    template <class T>
    requires requires(const T& what) {
        { what.Running() } -> std::same_as<bool>;
    }
    auto await_transform(T what) {
        return await_transform(Until{[what] { return !what.Running(); }});
    }

    /// True when the awaited routine ran to its end, false when it was stopped or lost its object. Its
    /// exception goes on in the waiting routine.
    struct Nested {
        promise_type& promise;
        Routine inner;
        bool await_ready() const { return !inner; }
        void await_suspend(Handle);
        bool await_resume();
    };
    Nested await_transform(Routine routine) { return {*this, std::move(routine)}; }

    /// The same for a routine that was started on its own.
    struct Joined {
        promise_type& promise;
        RoutineHandle handle;
        bool await_ready() const { return !handle.Running(); }
        void await_suspend(Handle) {
            promise.await_transform(
                {Wait::For::Condition, 0,
                 [](void* handle) { return !static_cast<RoutineHandle*>(handle)->Running(); }, &handle});
        }
        bool await_resume() const;
    };
    Joined await_transform(RoutineHandle handle) { return {*this, std::move(handle)}; }

    const Life& OwnerLife() const { return _owner; }

    std::exception_ptr Error;
    RunningRoutine* Running = nullptr;  // set when its first step begins

 private:
    promise_type(const Owner& owner, std::nullptr_t);

    Life _owner;
    std::shared_ptr<const Owner> _keep;
};

}  // namespace engine

template <class Self, class... Args>
struct std::coroutine_traits<engine::Routine, Self, Args...> {
    static_assert(
        std::is_base_of_v<engine::Owner, std::remove_cvref_t<Self>>,
        "A routine is a member function of a component or another Owner, no lambda and no free function");
    static_assert(!(std::is_reference_v<Args> || ...) && !(std::is_pointer_v<Args> || ...),
                  "A routine takes its arguments by value: use Ref, Shared or a copy");
    using promise_type = engine::Routine::promise_type;
};
