#pragma once

#include "engine/motion/Tween.h"
#include "engine/routine/Routine.h"
#include "merge/objects/BaseMergeObject.h"

namespace engine {
class SceneObject;
}

namespace game {

/// A merge as it is seen: both things shrink into one another, and what comes of them shoots out of the
/// burst. In between, `MergeGridService` makes one of the two. Whoever needs one of them sooner ends it
/// early.
class MergeSequence : public Owner {
 public:
    MergeSequence(Shared<BaseMergeObject> target, Shared<BaseMergeObject> dragged)
        : _target(std::move(target)), _dragged(std::move(dragged)) {}

    void Start();
    void EndEarly();
    bool IsOver() const { return !_animation.Running(); }
    /// Also of what has come of them.
    bool Involves(const GridObject& object) const {
        return _target.Get() == &object || _dragged.Get() == &object;
    }

 private:
    Routine Animate();
    void Merge();
    static void Burst(int level, Vector3 place);
    static Tween ShootOut(SceneObject& picture);
    /// Nothing is left of it when somebody who heard of the merge has taken it away.
    SceneObject* PictureOfResult() const;

    Shared<BaseMergeObject> _target, _dragged;
    RoutineHandle _animation;
    bool _isMerged = false;
};

}  // namespace game
