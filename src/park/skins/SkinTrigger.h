#pragma once

#include "core/Engine.h"
#include "engine/scene/Component.h"
#include "ui/input/ObjectCallbacks.h"

namespace game {

/// Takes a finger that rests on a finished park object: a bar fills beside it, and after a second the choice
/// of the object's looks opens. A finger that wanders off only moves the park. Whatever below the object has
/// a `TouchShape` may have one: that widens the place where the object can be held.
class SkinTrigger : public Component, public virtual IDragable {
 public:
    /// Of the bar, from 0 to 1.
    float FillPercentage() const;

    void StartDrag() override;
    void Drag() override {}
    void EndDrag() override { _hold.Stop(); }

 private:
    BOOST_DESCRIBE_CLASS(SkinTrigger, (Component), (), (), ())

    Routine Hold();
    void Open();

    RoutineHandle _hold;
    float _heldSeconds = 0;
};

}  // namespace game
