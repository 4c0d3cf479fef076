#pragma once

#include <memory>
#include <vector>

#include "engine/base/Clock.h"
#include "engine/scene/SceneObject.h"

namespace engine {

class RunningTween;

/// Advances all tweens, once a frame. Owned by the application; the game starts and stops tweens with what
/// Tween.h offers.
class Tweens {
 public:
    explicit Tweens(const Clock& clock) : _clock(clock) {}

    std::shared_ptr<RunningTween> Start();
    void Stop(const SceneObject& target);
    void Finish(const SceneObject& target);

    /// Called by the application, after the components' turn and before the routines'.
    void EveryFrame();

 private:
    template <class Call>
    void ForEachOf(const SceneObject& target, const Call& call);

    const Clock& _clock;
    std::vector<std::shared_ptr<RunningTween>> _running;  // in the order in which they were started
};

}  // namespace engine
