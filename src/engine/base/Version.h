#pragma once

#include <optional>
#include <string_view>
#include <vector>

namespace engine {

/// The parts of a version such as "0.2.23", to be compared with `<`: as numbers, from the left, a missing
/// part below any present one. Empty when the text is no version of two to four parts.
std::optional<std::vector<int>> ReadVersion(std::string_view text);

}  // namespace engine
