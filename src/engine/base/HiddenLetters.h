#pragma once

#include "engine/base/Utf8.h"

namespace engine {

/// Pictures among the letters. Some of them are signs as well, and show their colours only when they are
/// told.
constexpr bool IsPicture(char32_t code) {
    return (code >= 0x2100 && code < 0x2C00) || (code >= 0x1F000 && code < 0x20000) || code == 0xA9 ||
           code == 0xAE || code == 0x203C || code == 0x2049 || code == 0x3030 || code == 0x303D ||
           code == 0x3297 || code == 0x3299;
}

/// Whether a name has letters that nobody sees, so that it could look like another one. Marks that change how
/// their neighbours look may be there: they colour and join pictures, and shape Hindi and Persian.
inline bool HidesLetters(std::string_view name) {
    constexpr char32_t Colour = 0xFE0F, Apart = 0x200C, Join = 0x200D, Key = 0x20E3, BlackFlag = 0x1F3F4;
    // In all scripts of India the mark that takes a letter's vowel away has the same place, but for Sinhala.
    auto takesVowel = [](char32_t code) {
        return (code >= 0x900 && code < 0xD80 && code % 0x80 == 0x4D) || code == 0xDCA;
    };
    auto isArabic = [](char32_t code) { return code >= 0x620 && code <= 0x6D3; };
    // Some Arabic letters stand apart from the next one anyway, so that nobody sees what keeps them apart.
    auto joinsNext = [&](char32_t code) {
        constexpr std::u32string_view Never = U"آأؤإاةدذرزوٱٲٳٵٶٷۀۃۄۅۆۇۈۉۊۋۍۏےۓ";
        return isArabic(code) && (code < 0x688 || code > 0x699) && Never.find(code) == Never.npos;
    };
    auto isTag = [](char32_t code) { return code >= 0xE0020 && code <= 0xE007F; };

    const std::u32string letters = ToCodePoints(name) + U'\0';
    char32_t before = 0;
    for (std::size_t i = 0; i + 1 < letters.size(); before = letters[i++]) {
        const char32_t letter = letters[i], next = letters[i + 1];
        const bool isNeeded =
            letter == ' ' || letter == 0x3000 || (letter == Colour && (IsPicture(before) || next == Key)) ||
            (letter == Join && (IsPicture(before) || before == Colour) && IsPicture(next)) ||
            ((letter == Join || letter == Apart) && (takesVowel(before) || takesVowel(next))) ||
            (letter == Apart && joinsNext(before) && isArabic(next)) ||
            (isTag(letter) && (before == BlackFlag || isTag(before)));  // as in Scotland's
        if (IsBlank(letter) && !isNeeded) return true;
    }
    return false;
}

}  // namespace engine
