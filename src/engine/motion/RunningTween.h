#pragma once

#include <memory>
#include <vector>

#include "engine/base/Callback.h"
#include "engine/motion/Ease.h"
#include "engine/scene/Component.h"

namespace engine {

/// What a step of a tween changes.
class TweenChange {
 public:
    virtual ~TweenChange() = default;
    /// What it changes is no longer there.
    virtual bool Gone() const { return false; }
    /// Remembers how things are. Called once, when the step begins.
    virtual void Begin() {}
    /// 0 is how things were, 1 exactly how they shall be; some eases go beyond.
    virtual void Show(float share) = 0;
};

/// The inside of a `Tween`: its steps on a line of time, and where it is on that line.
class RunningTween {
 public:
    bool IsCalm = false;  // it only goes on at calm steps

    explicit RunningTween(double now) : _since(now) {}

    // Building it
    void SetTarget(SceneObject& object, Component* component);
    SceneObject& Object() const { return *_object; }
    /// The component that the game named as its target, when it is a T.
    template <class T>
    T* Named() const {
        return dynamic_cast<T*>(_component.Get());
    }
    /// That, or else the first T on the object.
    template <class T>
    T& Part() const {
        T* named = Named<T>();
        return *Ref<T>(named ? named : _object->Get<T>());
    }
    /// Without a change it lets time pass.
    void Add(std::unique_ptr<TweenChange> change, double seconds, Ease ease);
    void StartWithLast() { _next = _last; }
    void SetRounds(int rounds, bool backAndForth);
    void SetCompleted(Callback<> completed) { _completed = std::move(completed); }

    // Running it
    void Advance(double now);
    void Finish();
    void Stop() { _ended = true; }
    bool Ended() const { return _ended; }
    bool Moves(const SceneObject& object) const;
    /// Lets go of everything it holds; not to be called while it runs.
    void Clear();

 private:
    struct Step {
        Life Target;
        std::unique_ptr<TweenChange> Change;
        double Start, Seconds;
        engine::Ease Ease;
        float Shown = -1;  // the share of its time; below 0 it has not begun
    };

    void GoTo(double place);
    void Show(Step& step, double place);
    bool AllGone() const;

    std::vector<Step> _steps;
    Ref<SceneObject> _object;
    Ref<Component> _component;
    Callback<> _completed;

    double _since, _place = 0, _length = 0;
    double _last = 0, _next = 0;  // where the last step begins, and the next one
    int _rounds = 1;              // 0: endless
    std::int64_t _round = 0;
    bool _backAndForth = false, _advancing = false, _ended = false;
};

}  // namespace engine
