#pragma once

#include <cstdint>
#include <string_view>
#include <vector>

namespace engine {

/// Who reads a text from which side. Letters of an odd level are read from the right; what has a higher level
/// lies within its neighbours, such as a number in an Arabic sentence.
struct ReadingOrder {
    std::vector<std::uint8_t> Levels;  // one for each code point
    bool FromRight = false;            // the paragraph as a whole, which its first letter decides
};

/// Around a stretch of text that is read by its own first letter and leaves the order around it alone.
constexpr char32_t OpensApart = 0x2068, ClosesApart = 0x2069;

ReadingOrder ReadingOrderOf(std::u32string_view paragraph);

/// The code points of one line as they stand on the screen, from the left.
std::vector<int> OrderOnScreen(std::u32string_view line, ReadingOrder order);

}  // namespace engine
