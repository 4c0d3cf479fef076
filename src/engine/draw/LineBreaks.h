#pragma once

#include <string_view>
#include <vector>

namespace engine {

/// For each code point of a text whether a line may begin with it: after spaces and hyphens, and between the
/// letters of scripts that write without spaces, by the rules of each.
std::vector<bool> LineStarts(std::u32string_view text);

}  // namespace engine
