#include "engine/base/Version.h"

#include <charconv>

namespace engine {

std::optional<std::vector<int>> ReadVersion(std::string_view text) {
    std::vector<int> parts;
    const char* end = text.data() + text.size();
    for (const char* at = text.data();; ++at) {
        int part = -1;
        auto [next, error] = std::from_chars(at, end, part);
        if (error != std::errc() || part < 0) return {};
        parts.push_back(part);
        if (next == end) break;
        if (*next != '.') return {};
        at = next;
    }
    if (parts.size() < 2 || parts.size() > 4) return {};
    return parts;
}

}  // namespace engine
