#include "server/Request.h"

#include <algorithm>
#include <charconv>

namespace server {
namespace {

std::vector<std::string_view> Split(std::string_view text, char separator) {
    std::vector<std::string_view> parts;
    while (true) {
        std::size_t end = std::min(text.find(separator), text.size());
        parts.push_back(text.substr(0, end));
        if (end == text.size()) return parts;
        text.remove_prefix(end + 1);
    }
}

/// "%C3%A9" is one letter.
std::string Decoded(std::string_view text) {
    std::string decoded;
    for (std::size_t i = 0; i < text.size(); ++i) {
        if (text[i] != '%') {
            decoded += text[i];
            continue;
        }
        unsigned char byte = 0;
        const char* digits = text.data() + i + 1;
        if (i + 2 >= text.size() || std::from_chars(digits, digits + 2, byte, 16).ptr != digits + 2)
            throw Refusal{400, "The address has a % without two digits"};
        decoded += static_cast<char>(byte);
        i += 2;
    }
    return decoded;
}

}  // namespace

Request::Request(const HttpRequest& http) : Verb(http.Verb), Body(http.Body) {
    std::string_view path = http.Target;
    std::size_t question = std::min(path.find('?'), path.size());
    if (question + 1 < path.size()) {
        for (std::string_view parameter : Split(path.substr(question + 1), '&')) {
            std::size_t equals = std::min(parameter.find('='), parameter.size());
            std::string_view value = parameter.substr(std::min(equals + 1, parameter.size()));
            Parameters.emplace_back(Decoded(parameter.substr(0, equals)), Decoded(value));
        }
    }
    path = path.substr(0, question);
    if (!path.starts_with('/')) throw Refusal{400, "The address does not begin with a slash"};
    for (std::string_view part : Split(path.substr(1), '/')) Path.push_back(Decoded(part));
    Api = Path.front().substr(0, Path.front().find('-'));
    Path.erase(Path.begin());

    constexpr std::string_view Scheme = "Bearer ";
    if (http.Authorization.starts_with(Scheme)) Token = http.Authorization.substr(Scheme.size());
}

std::string Request::Parameter(std::string_view key) const {
    for (auto& [name, value] : Parameters) {
        if (name == key) return value;
    }
    return "";
}

int ToNumber(std::string_view text) {
    int number = 0;
    const char* end = text.data() + text.size();
    auto result = std::from_chars(text.data(), end, number);
    if (result.ec != std::errc() || result.ptr != end)
        throw Refusal{400, "The address has something else where a number belongs"};
    return number;
}

}  // namespace server
