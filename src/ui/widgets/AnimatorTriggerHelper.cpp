#include "ui/widgets/AnimatorTriggerHelper.h"

#include <stdexcept>

#include "engine/describe/Register.h"

namespace game {

REGISTER(AnimatorTriggerHelper);

void AnimatorTriggerHelper::Set(const AnimatorParameter& state) {
    if (!_animator || state.Name.empty()) return;
    if (state.Kind == ParameterKind::Flag) _animator->ClearBools();
    _animator->Set(state);
}

void AnimatorTriggerHelper::CheckContent() const {
    for (auto* state : {&_activeState, &_inactiveState})
        if (!_animator->Knows(*state))
            throw std::runtime_error("\"" + _animator->Name() + "\" can't \"" + state->Name + "\"");
}

}  // namespace game
