#include "engine/motion/AnimatorParameter.h"

#include <charconv>

namespace engine {

bool Spelling<AnimatorParameter>::Read(std::string_view text, AnimatorParameter& parameter) {
    parameter = {};
    const std::size_t nameEnd = text.find_first_of("=!");
    parameter.Name = text.substr(0, nameEnd);
    if (nameEnd == text.npos) return true;
    if (parameter.Name.empty()) return false;
    const std::string_view rest = text.substr(nameEnd + 1);
    parameter.Kind = text[nameEnd] == '!' ? ParameterKind::Trigger : ParameterKind::Number;
    if (parameter.Kind == ParameterKind::Trigger) return rest.empty();
    const auto [end, error] = std::from_chars(rest.begin(), rest.end(), parameter.Value);
    return error == std::errc() && end == rest.end();
}

std::string Spelling<AnimatorParameter>::Write(const AnimatorParameter& parameter) {
    switch (parameter.Kind) {
        case ParameterKind::Flag:
            break;
        case ParameterKind::Number:
            return parameter.Name + "=" + std::to_string(parameter.Value);
        case ParameterKind::Trigger:
            return parameter.Name + "!";
    }
    return parameter.Name;
}

}  // namespace engine
