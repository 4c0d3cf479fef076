#pragma once

#include "engine/base/Utf8.h"

namespace server {

/// Whether the games of others can show a text that a client sends. It may have line breaks only where there
/// are several lines.
inline bool CanBeShown(std::string_view text, bool hasLines = false) {
    while (!text.empty()) {
        const char32_t letter = engine::TakeLetter(text);
        if ((letter < ' ' && !(hasLines && letter == '\n')) || letter == 0xFFFD) return false;
    }
    return true;
}

/// Whether a name has letters that nobody sees, and so may look like another's. Only the wide space of
/// Japanese may be there, and what joins or colours the letter before it, as in emoji, Arabic or Hindi.
inline bool HidesLetters(std::string_view name) {
    for (char32_t before = 0; !name.empty();) {
        const char32_t letter = engine::TakeLetter(name);
        const bool joins = letter == 0x200C || letter == 0x200D || (letter >= 0xFE00 && letter <= 0xFE0F) ||
                           (letter >= 0xE0020 && letter <= 0xE007F);
        const bool isSpace = letter == ' ' || letter == 0x3000;
        if (engine::IsBlank(letter) && !isSpace && !(joins && before >= 0x600)) return true;
        before = letter;
    }
    return false;
}

}  // namespace server
