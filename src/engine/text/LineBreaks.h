#pragma once

#include <cstdint>
#include <string_view>
#include <vector>

namespace engine {

/// Whether a line may begin with a letter.
enum class LineStart : std::uint8_t {
    Never,
    InWord,  // only when the word alone is wider than the line
    Yes,
};

/// For each code point of a text: lines begin after spaces and hyphens, and between the letters of scripts
/// that write without spaces, by the rules of each. Japanese ones begin with a word, and keep its endings
/// with it.
std::vector<LineStart> LineStarts(std::u32string_view text);

}  // namespace engine
