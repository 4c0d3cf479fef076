#include "engine/draw/LineBreaks.h"

#include <linebreak.h>

namespace engine {
namespace {

/// Small kana, and the sign that makes a sound long: no Japanese line begins with them.
constexpr std::u32string_view BelongsToTheOneBefore =
    U"ぁぃぅぇぉっゃゅょゎゕゖァィゥェォッャュョヮヵヶーｧｨｩｪｫｬｭｮｯｰ";
constexpr char32_t NeverFirst = U'々';

}  // namespace

std::vector<bool> LineStarts(std::u32string_view text) {
    if (text.empty()) return {};
    std::vector<utf32_t> codes;
    for (char32_t code : text) {
        bool isSmall = code >= 0x3041 && BelongsToTheOneBefore.find(code) != text.npos;
        codes.push_back(isSmall ? NeverFirst : code);
    }
    std::vector<char> after(text.size());
    init_linebreak();
    set_linebreaks_utf32(codes.data(), codes.size(), "", after.data());
    std::vector<bool> starts(text.size());
    for (std::size_t i = 1; i < text.size(); ++i) starts[i] = after[i - 1] <= LINEBREAK_ALLOWBREAK;
    return starts;
}

}  // namespace engine
