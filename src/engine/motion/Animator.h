#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/base/Shared.h"
#include "engine/motion/AnimationClip.h"
#include "engine/motion/AnimatorParameter.h"
#include "engine/paint/Picture.h"
#include "engine/scene/Component.h"

namespace engine {

/// How a figure looks and moves in each of its moods, as authors write it. The first state whose condition
/// holds is the one shown; the last usually has none:
///
///     "Momo": { "States": [ { "When": "Happy", "Sprite": "Characters/momo_happy", "Clip": "Character_Hop" },
///                           { "When": "Speed", "AtLeast": 0.5, "Clip": "Character_Walk" },
///                           { "Sprite": "Characters/momo" } ] }
struct AnimatorStates {
    struct State {
        std::string When;               // a parameter: one that is true, or not 0 ...
        std::optional<float> Is;        // ... or that has this value
        std::optional<float> AtLeast;   // ... or this one and above
        OrNone<engine::Sprite> Sprite;  // none: the one before stays
        OrNone<Shared<const AnimationClip>> Clip;
        BOOST_DESCRIBE_CLASS(State, (), (When, Is, AtLeast, Sprite, Clip), (), ())
    };
    std::vector<State> States;
    BOOST_DESCRIBE_CLASS(AnimatorStates, (), (States), (), ())

    bool DependOn(std::string_view parameter) const;
};

/// Chooses a figure's sprite and clip by parameters that the game sets: `_momo->SetBool("Happy", true)`.
/// Sprites go to the picture on its object, clips to the `Animation` there.
class Animator : public Component {
 public:
    void SetBool(std::string_view name, bool value) { Set(name, value, ParameterKind::Flag); }
    void SetInt(std::string_view name, int value) { SetFloat(name, static_cast<float>(value)); }
    void SetFloat(std::string_view name, float value) { Set(name, value, ParameterKind::Number); }
    /// Shows the state that waits for it once, until its clip has ended.
    void SetTrigger(std::string_view name) { Set(name, 1, ParameterKind::Trigger); }
    /// Sets what an author wrote, or takes it back.
    void Set(const AnimatorParameter& parameter, bool on = true);
    /// Makes all that were set by `SetBool` false.
    void ClearBools();
    /// Some state depends on it, as far as its states are known yet.
    bool Knows(const AnimatorParameter& parameter) const {
        return !_states || parameter.Name.empty() || _states->DependOn(parameter.Name);
    }
    /// Gives the figure the looks of another one; the parameters stay.
    void SetStates(Shared<const AnimatorStates> states);

    void Activated() override;
    void EveryFrame() override;

 private:
    void Set(std::string_view name, float value, ParameterKind kind);
    const AnimatorParameter* Find(std::string_view name) const;
    bool Holds(const AnimatorStates::State& state) const;
    void Choose();

    Shared<const AnimatorStates> _states;
    BOOST_DESCRIBE_CLASS(Animator, (Component), (), (), (_states))

    std::vector<AnimatorParameter> _parameters;
    const AnimatorStates::State* _shown = nullptr;  // one of `_states`
};

}  // namespace engine
