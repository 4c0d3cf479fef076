#include "engine/text/Letters.h"

#include <harfbuzz/hb.h>

namespace engine {
namespace {

constexpr char32_t Joiner = 0x200D;

/// Two of them make a flag.
bool IsFlagHalf(char32_t code) { return code >= 0x1F1E6 && code <= 0x1F1FF; }

/// Colours of skin, and the invisible letters that name a region's flag.
bool ChangesEmoji(char32_t code) {
    return (code >= 0x1F3FB && code <= 0x1F3FF) || (code >= 0xE0020 && code <= 0xE007F);
}

bool IsPictured(char32_t code) { return (code >= 0x2190 && code < 0x2E80) || code >= 0x1F000; }

/// Accents, vowel signs and the like, which are written onto the letter before them.
bool IsMark(char32_t code) {
    if (code < 0x300) return false;
    auto kind = hb_unicode_general_category(hb_unicode_funcs_get_default(), code);
    return kind == HB_UNICODE_GENERAL_CATEGORY_NON_SPACING_MARK ||
           kind == HB_UNICODE_GENERAL_CATEGORY_SPACING_MARK ||
           kind == HB_UNICODE_GENERAL_CATEGORY_ENCLOSING_MARK;
}

constexpr int MostMarks = 3;  // on one letter

bool IsControl(char32_t code) { return code < ' ' || (code >= 0x7F && code < 0xA0); }

bool TurnsOrder(char32_t code) {
    return code == 0x61C || code == 0x200E || code == 0x200F || (code >= 0x202A && code <= 0x202E) ||
           (code >= 0x2066 && code <= 0x2069);
}

char32_t Plain(char32_t code) {
    if (code >= 0x1D400 && code < 0x1D6A4) {
        char32_t letter = (code - 0x1D400) % 52;
        return letter < 26 ? 'A' + letter : 'a' + letter - 26;
    }
    return code >= 0x1D7CE && code < 0x1D800 ? '0' + (code - 0x1D7CE) % 10 : code;
}

}  // namespace

std::vector<bool> LetterStarts(std::u32string_view text) {
    std::vector<bool> starts(text.size(), true);
    bool flagIsOpen = false;
    for (std::size_t i = 0; i < text.size(); ++i) {
        bool endsFlag = flagIsOpen && IsFlagHalf(text[i]);
        flagIsOpen = IsFlagHalf(text[i]) && !endsFlag;
        starts[i] = i == 0 || !(endsFlag || IsMark(text[i]) || text[i] == Joiner || ChangesEmoji(text[i]) ||
                                (text[i - 1] == Joiner && IsPictured(text[i])));
    }
    return starts;
}

std::u32string Harmless(std::u32string text) {
    int marks = 0;
    for (char32_t& code : text) {
        marks = IsMark(code) ? marks + 1 : 0;
        code = marks > MostMarks || TurnsOrder(code) || IsControl(code) ? Silent : Plain(code);
    }
    return text;
}

}  // namespace engine
