#pragma once

#include <memory>

#include "engine/base/Callback.h"
#include "engine/base/Color.h"
#include "engine/motion/Ease.h"
#include "engine/scene/Component.h"

namespace engine {

class RunningTween;

/// Moves, scales, turns, colours and fades things over some time, without anybody having to look after it:
///
///     Tween(_icon).Scale(1.2f, 0.25).Scale(1, 0.15);                     // one after another
///     Tween(_bubble).Move(above, 1).And().Alpha(0, 1);                   // both at once
///     Tween(_partner).Scale(1.4f, 0.35).BackAndForth();                  // until it is stopped
///     co_await Tween(_card).Move(place, 0.5, Ease::InOutBack);           // in a routine
///
/// It starts by itself, runs in game time, from wherever the thing is when a step begins, and ends exactly on
/// what was asked for. It ends with its target. When two tweens change the same thing, the one that was
/// started later has the last word. An inactive target goes on moving.
///
/// A kept `Tween` can be stopped; copies mean the same one. Dropping it changes nothing.
class Tween {
 public:
    Tween() = default;
    explicit Tween(SceneObject& target);
    explicit Tween(Component& target);
    template <class T>
    explicit Tween(const Ref<T>& target) : Tween(*target) {}

    // Steps, each after the one before. Places are the world's, unless they are local.
    Tween Move(Vector3 to, double seconds, Ease ease = Ease::OutQuad);
    Tween LocalMove(Vector3 to, double seconds, Ease ease = Ease::OutQuad);
    /// Flies along a curve that leaves towards the first control point and arrives from the second.
    Tween MoveCurved(Vector3 to, Vector3 leave, Vector3 arrive, double seconds, Ease ease = Ease::OutQuad);
    Tween Scale(float to, double seconds, Ease ease = Ease::OutQuad);
    Tween Scale(Vector3 to, double seconds, Ease ease = Ease::OutQuad);
    /// To this angle in degrees; more than a full turn away turns it that often.
    Tween Rotate(float to, double seconds, Ease ease = Ease::OutQuad);
    Tween Color(const engine::Color& to, double seconds, Ease ease = Ease::OutQuad);
    /// Half the height of what a camera sees: a smaller size brings it nearer.
    Tween CameraSize(float to, double seconds, Ease ease = Ease::OutQuad);
    /// Of a group with all below it, or else of a single picture or text.
    Tween Alpha(float to, double seconds, Ease ease = Ease::OutQuad);

    /// Knocks it by this much and lets it swing out, `vibrato` moves a second; those to the other side are as
    /// wide as `elasticity` says. The ease is that of each move. It comes to rest where it was.
    /// Clips may go on scaling it meanwhile.
    Tween PunchScale(Vector3 by, double seconds, float vibrato = 10, float elasticity = 1,
                     Ease ease = Ease::OutQuad);
    Tween PunchRotation(float by, double seconds, float vibrato = 10, float elasticity = 1,
                        Ease ease = Ease::OutQuad);

    /// Shows every number on the way: `Tween(_amount).Count(10, 25, 1, {this, &Counter::ShowAmount})`.
    Tween Count(int from, int to, double seconds, Callback<int> show, Ease ease = Ease::OutQuad);
    Tween Count(float from, float to, double seconds, Callback<float> show, Ease ease = Ease::OutQuad);
    /// Writes the text that it has, letter by letter; until then it is not seen.
    Tween Type(double seconds);

    /// Lets time pass before the next step.
    Tween Wait(double seconds);
    /// The next step begins together with the one before it: `.And().Wait(0.1)` a little later.
    Tween And();
    /// The same, and from here on the steps are for another target.
    Tween And(SceneObject& target);
    Tween And(Component& target);
    template <class T>
    Tween And(const Ref<T>& target) {
        return And(*target);
    }

    // All of it
    /// Plays it so many times in all, each time from the start; without a number until it is stopped.
    Tween Repeat(int times = Endless);
    /// Likewise, but every second time it runs backwards.
    Tween BackAndForth(int times = Endless);
    /// Moves in steps, 20 times a second, together with all else that is calm: for small things that often
    /// move while nobody touches the game.
    Tween Calm();
    /// Called when it has come to its end; not when it is stopped or its target is gone.
    Tween OnComplete(Callback<> call);

    bool Running() const;
    /// Leaves everything as it is now.
    void Stop();
    /// Jumps to the end. An endless one goes to where its round ends, and back and forth back to its start.
    void Finish();

 private:
    static constexpr int Endless = 0;

    Tween(SceneObject& target, Component* component);
    RunningTween& Open();

    std::shared_ptr<RunningTween> _running;
};

/// Stop, or finish, whatever moves the object and its components.
void StopTweens(const SceneObject& target);
void FinishTweens(const SceneObject& target);
inline void StopTweens(const Component& target) { StopTweens(target.Object()); }
inline void FinishTweens(const Component& target) { FinishTweens(target.Object()); }
template <class T>
void StopTweens(const Ref<T>& target) {
    StopTweens(*target);
}
template <class T>
void FinishTweens(const Ref<T>& target) {
    FinishTweens(*target);
}

}  // namespace engine
