#pragma once

#include <string>
#include <string_view>

namespace game {

/// A text as one part of an address, whatever it holds: a segment of the path, or a value in the query.
std::string PercentEncoded(std::string_view text);

}  // namespace game
