#include "ui/widgets/AnimatorSetter.h"

#include "engine/describe/Register.h"

namespace game {

REGISTER(AnimatorSetter);

void AnimatorSetter::Created() {
    _animator->SetInt(_parameterName, _value);
    Destroy();
}

}  // namespace game
