#pragma once

#include <string>

#include "core/Engine.h"
#include "engine/motion/Animator.h"

namespace game {

/// Gives an animator a number to begin with.
class AnimatorSetter : public Component {
 public:
    void Created() override;

 private:
    Ref<Animator> _animator;
    std::string _parameterName;
    int _value = 0;
    BOOST_DESCRIBE_CLASS(AnimatorSetter, (Component), (), (), (_animator, _parameterName, _value))
};

}  // namespace game
