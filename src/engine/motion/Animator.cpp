#include "engine/motion/Animator.h"

#include <algorithm>

#include "engine/describe/Register.h"
#include "engine/draw/IShowsSprite.h"
#include "engine/motion/Animation.h"

namespace engine {

REGISTER(AnimatorStates);
REGISTER(Animator);

bool AnimatorStates::DependOn(std::string_view parameter) const {
    return std::any_of(States.begin(), States.end(), [&](auto& state) { return state.When == parameter; });
}

void Animator::Set(const AnimatorParameter& parameter, bool on) {
    if (!parameter.Name.empty()) Set(parameter.Name, on ? parameter.Value : 0, parameter.Kind);
}

void Animator::Set(std::string_view name, float value, ParameterKind kind) {
    if (auto* known = const_cast<AnimatorParameter*>(Find(name))) {
        known->Value = value;
        known->Kind = kind;
    } else {
        _parameters.push_back({std::string(name), value, kind});
    }
    Choose();
}

void Animator::ClearBools() {
    for (auto& parameter : _parameters) {
        if (parameter.Kind == ParameterKind::Flag) parameter.Value = 0;
    }
    Choose();
}

void Animator::SetStates(Shared<const AnimatorStates> states) {
    _states = std::move(states);
    _shown = nullptr;
    Choose();
}

void Animator::Activated() {
    _shown = nullptr;
    Choose();
}

void Animator::EveryFrame() {
    const AnimatorParameter* cause = _shown ? Find(_shown->When) : nullptr;
    if (!cause || cause->Kind != ParameterKind::Trigger) return;
    auto* animation = Get<Animation>();
    if (!animation || !animation->Playing()) Set(*cause, false);
}

const AnimatorParameter* Animator::Find(std::string_view name) const {
    auto found = std::find_if(_parameters.begin(), _parameters.end(),
                              [&](auto& parameter) { return parameter.Name == name; });
    return found == _parameters.end() ? nullptr : &*found;
}

bool Animator::Holds(const AnimatorStates::State& state) const {
    if (state.When.empty()) return true;
    const AnimatorParameter* parameter = Find(state.When);
    float value = parameter ? parameter->Value : 0;
    if (state.AtLeast) return value >= *state.AtLeast;
    return state.Is ? value == *state.Is : value != 0;
}

void Animator::Choose() {
    if (!TakesPart() || !_states) return;
    auto& states = _states->States;
    auto found = std::find_if(states.begin(), states.end(), [&](auto& state) { return Holds(state); });
    const AnimatorStates::State* chosen = found == states.end() ? nullptr : &*found;
    if (std::exchange(_shown, chosen) == chosen || !chosen) return;
    if (auto* picture = Get<IShowsSprite>(); picture && chosen->Sprite) picture->SetSprite(chosen->Sprite);
    auto* animation = Get<Animation>();
    if (!animation && chosen->Clip) animation = &Object().Add<Animation>();
    if (!animation) return;
    animation->Rest();
    animation->Play(chosen->Clip);
}

}  // namespace engine
