#pragma once

#include "engine/routine/Routine.h"
#include "merge/objects/BaseMergeObject.h"

namespace game {

/// A merge as it is seen: both things shrink into one another, and what comes of them grows in their place.
/// In between, `MergeGridService` makes one of the two. Whoever needs one of them sooner ends it early.
class MergeSequence : public Owner {
 public:
    MergeSequence(Shared<BaseMergeObject> target, Shared<BaseMergeObject> dragged)
        : _target(std::move(target)), _dragged(std::move(dragged)) {}

    Routine Run();
    void EndEarly();
    bool IsOver() const { return _isOver; }
    /// Also of what has come of them.
    bool Involves(const GridObject& object) const {
        return _target.Get() == &object || _dragged.Get() == &object;
    }

 private:
    void Merge();

    Shared<BaseMergeObject> _target, _dragged;
    bool _isMerged = false, _isOver = false;
};

}  // namespace game
