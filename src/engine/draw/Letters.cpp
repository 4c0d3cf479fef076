#include "engine/draw/Letters.h"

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

}  // namespace

bool IsMark(char32_t code) {
    if (code < 0x300) return false;
    auto kind = hb_unicode_general_category(hb_unicode_funcs_get_default(), code);
    return kind == HB_UNICODE_GENERAL_CATEGORY_NON_SPACING_MARK ||
           kind == HB_UNICODE_GENERAL_CATEGORY_SPACING_MARK ||
           kind == HB_UNICODE_GENERAL_CATEGORY_ENCLOSING_MARK;
}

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

}  // namespace engine
