#pragma once

#include <string>
#include <string_view>

namespace engine {

template <class T>
struct Spelling;

enum class ParameterKind { Flag, Number, Trigger };

/// By which an `Animator` chooses a figure's state. Content writes it as one text: "Happy" is a flag that is
/// true, "Speed=0.5" a number, and "Wave!" a trigger, which shows its state once.
struct AnimatorParameter {
    std::string Name;  // none: it sets nothing
    float Value = 1;
    ParameterKind Kind = ParameterKind::Flag;
};

template <>
struct Spelling<AnimatorParameter> {
    static bool Read(std::string_view text, AnimatorParameter& parameter);
    static std::string Write(const AnimatorParameter& parameter);
};

}  // namespace engine
