#include "engine/text/ReadingOrder.h"

#include <fribidi/fribidi.h>

#include <numeric>

namespace engine {

ReadingOrder ReadingOrderOf(std::u32string_view paragraph) {
    const auto length = static_cast<FriBidiStrIndex>(paragraph.size());
    std::vector<FriBidiChar> text(paragraph.begin(), paragraph.end());
    std::vector<FriBidiCharType> types(text.size());
    std::vector<FriBidiBracketType> brackets(text.size());
    std::vector<FriBidiLevel> levels(text.size());
    fribidi_get_bidi_types(text.data(), length, types.data());
    fribidi_get_bracket_types(text.data(), length, types.data(), brackets.data());
    FriBidiParType direction = FRIBIDI_PAR_ON;
    if (!fribidi_get_par_embedding_levels_ex(types.data(), brackets.data(), length, &direction,
                                             levels.data()))
        return {std::vector<std::uint8_t>(text.size()), false};
    return {{levels.begin(), levels.end()}, FRIBIDI_IS_RTL(direction) != 0};
}

std::vector<int> OrderOnScreen(std::u32string_view line, ReadingOrder order) {
    std::vector<int> letters(line.size());
    std::iota(letters.begin(), letters.end(), 0);
    std::vector<FriBidiLevel> levels(order.Levels.begin(), order.Levels.end());
    // It only asks which of them are spaces: those at the line's end go where the paragraph ends.
    std::vector<FriBidiCharType> types;
    for (char32_t code : line) types.push_back(code <= ' ' ? FRIBIDI_TYPE_WS : FRIBIDI_TYPE_ON);
    if (!fribidi_reorder_line(0, types.data(), static_cast<FriBidiStrIndex>(line.size()), 0,
                              order.FromRight ? FRIBIDI_PAR_RTL : FRIBIDI_PAR_LTR, levels.data(), nullptr,
                              letters.data()))
        std::iota(letters.begin(), letters.end(), 0);
    return letters;
}

}  // namespace engine
