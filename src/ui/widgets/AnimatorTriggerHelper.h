#pragma once

#include "core/Engine.h"
#include "engine/motion/Animator.h"

namespace game {

/// Puts a figure into one state as its own object is shown, and into another one as that is hidden: somebody
/// is happy while there is cake.
class AnimatorTriggerHelper : public Component {
 public:
    void Activated() override { Set(_activeState); }
    void Deactivated() override { Set(_inactiveState); }

    void CheckContent() const;

 private:
    void Set(const AnimatorParameter& state);

    Ref<Animator> _animator;
    AnimatorParameter _activeState, _inactiveState;
    BOOST_DESCRIBE_CLASS(AnimatorTriggerHelper, (Component), (), (),
                         (_animator, _activeState, _inactiveState))
};

}  // namespace game
