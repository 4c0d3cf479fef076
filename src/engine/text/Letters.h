#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Utf8.h"

namespace engine {

/// For each code point of a text whether a letter begins there, as readers see letters: marks belong to the
/// letter before them, and all parts of one emoji together. A caret stops only there.
std::vector<bool> LetterStarts(std::u32string_view text);

/// Neither seen nor heeded by any rule but one: Arabic letters beside it don't join.
constexpr char32_t Silent = 0x200C;

/// The text with nothing in it that disturbs its neighbours: what would turn their order, or cover the lines
/// above, is Silent. Letters of mathematics, which people take for names in fancy type, are plain ones.
std::u32string Harmless(std::u32string text);

}  // namespace engine
