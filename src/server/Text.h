#pragma once

#include <locale>

#include "engine/base/HiddenLetters.h"

namespace server {

using engine::HidesLetters;

/// Whether the games of others can show a text that a client sends. It may have line breaks only where there
/// are several lines.
inline bool CanBeShown(std::string_view text, bool hasLines = false) {
    while (!text.empty()) {
        const char32_t letter = engine::TakeLetter(text);
        if ((letter < ' ' && !(hasLines && letter == '\n')) || letter == 0xFFFD) return false;
    }
    return true;
}

/// In small letters, of all languages. Two texts that differ only in letter case are the same then.
inline std::string Folded(std::string_view text) {
    static const std::locale languages("C.UTF-8");
    static const auto& letters = std::use_facet<std::ctype<wchar_t>>(languages);
    std::string folded;
    folded.reserve(text.size());
    while (!text.empty()) {
        const char32_t letter = engine::TakeLetter(text);
        if (letter < 0x80) {  // most are, and searches fold many
            folded += static_cast<char>(letter >= 'A' && letter <= 'Z' ? letter + ('a' - 'A') : letter);
        } else {
            engine::AppendLetter(folded, letters.tolower(static_cast<wchar_t>(letter)));
        }
    }
    return folded;
}

/// A name without the spaces that nobody would see: at its ends, and behind another one.
inline std::string Tidied(std::string_view name) {
    constexpr std::u32string_view Spaces = U" \u3000";
    std::u32string tidied;
    for (char32_t letter : engine::ToCodePoints(name)) {
        const bool isSpace = Spaces.find(letter) != Spaces.npos;
        if (!isSpace || (!tidied.empty() && Spaces.find(tidied.back()) == Spaces.npos)) tidied += letter;
    }
    if (!tidied.empty() && Spaces.find(tidied.back()) != Spaces.npos) tidied.pop_back();
    return engine::ToUtf8(tidied);
}

}  // namespace server
