#pragma once

#include <string_view>
#include <vector>

namespace engine {

/// Code points that leave no ink: spaces, line breaks, and marks that only tell how to join or show others.
constexpr bool IsBlank(char32_t code) {
    return code <= ' ' || code == 0xA0 || code == 0x3000 || (code >= 0x200B && code <= 0x200F) ||
           (code >= 0xFE00 && code <= 0xFE0F);
}

/// Accents, vowel signs and the like, which are written onto the letter before them.
bool IsMark(char32_t code);

/// For each code point of a text whether a letter begins there, as readers see letters: marks belong to the
/// letter before them, and all parts of one emoji together. A caret stops only there.
std::vector<bool> LetterStarts(std::u32string_view text);

}  // namespace engine
