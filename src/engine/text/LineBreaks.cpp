#include "engine/text/LineBreaks.h"

#include <linebreak.h>
#include <unicode/ubrk.h>

#include <algorithm>
#include <memory>
#include <string>

namespace engine {
namespace {

/// Small kana, and the sign that makes a sound long: no Japanese line begins with them.
constexpr std::u32string_view BelongsToTheOneBefore =
    U"ぁぃぅぇぉっゃゅょゎゕゖァィゥェォッャュョヮヵヶーｧｨｩｪｫｬｭｮｯｰ";
constexpr char32_t NeverFirst = U'々';

constexpr char32_t FirstOfTheEast = 0x2E80;

bool IsHiragana(char32_t code) { return code >= 0x3041 && code <= 0x309F; }
bool IsKana(char32_t code) { return code >= 0x3041 && code <= 0x30FF; }
bool IsKanji(char32_t code) { return code >= 0x3400 && code <= 0x9FFF; }

struct Close {
    void operator()(UBreakIterator* words) const { ubrk_close(words); }
};

/// Finds words that belong together. It takes long to read the dictionary, and a copy would find single
/// words.
UBreakIterator* Words() {
    static thread_local const std::unique_ptr<UBreakIterator, Close> words = [] {
        UErrorCode error = U_ZERO_ERROR;
        return std::unique_ptr<UBreakIterator, Close>(
            ubrk_open(UBRK_LINE, "ja@lw=phrase", nullptr, 0, &error));
    }();
    return words.get();
}

/// The dictionary takes some endings, and what is polite before a word, for words of their own.
bool BelongTogether(std::u32string_view before, std::u32string_view rest) {
    constexpr std::u32string_view endings[] = {U"る",   U"を",   U"ん",   U"に",   U"て",   U"た",
                                               U"ない", U"ます", U"まし", U"ませ", U"られ", U"さい"};
    const char32_t last = before.back();
    if (IsKanji(last)) return IsHiragana(rest[0]) || IsKanji(rest[0]);
    if (last == U'お' || last == U'ご') return IsKanji(rest[0]);
    if (last == U'」') return IsHiragana(rest[0]);
    return IsKana(last) &&
           std::ranges::any_of(endings, [&](auto ending) { return rest.starts_with(ending); });
}

/// Takes back the starts that are within a word.
void KeepWords(std::u32string_view text, std::vector<LineStart>& starts) {
    UBreakIterator* words = Words();
    if (!words) return;
    std::u16string units;  // one for each letter; what needs two is no Japanese word
    for (char32_t code : text) units += code < 0x10000 ? static_cast<char16_t>(code) : u'\uFFFC';
    UErrorCode error = U_ZERO_ERROR;
    ubrk_setText(words, units.data(), static_cast<std::int32_t>(units.size()), &error);
    if (U_FAILURE(error)) return;
    for (std::size_t i = 1; i < text.size(); ++i) {
        if (starts[i] != LineStart::Yes || text[i] < FirstOfTheEast) continue;
        if (!ubrk_isBoundary(words, static_cast<std::int32_t>(i)) ||
            BelongTogether(text.substr(0, i), text.substr(i)))
            starts[i] = LineStart::InWord;
    }
}

}  // namespace

std::vector<LineStart> LineStarts(std::u32string_view text) {
    if (text.empty()) return {};
    std::vector<utf32_t> codes;
    for (char32_t code : text) {
        bool isSmall = code >= 0x3041 && BelongsToTheOneBefore.find(code) != text.npos;
        codes.push_back(isSmall ? NeverFirst : code);
    }
    std::vector<char> after(text.size());
    init_linebreak();
    set_linebreaks_utf32(codes.data(), codes.size(), "", after.data());
    std::vector<LineStart> starts(text.size(), LineStart::InWord);
    for (std::size_t i = 1; i < text.size(); ++i) {
        if (after[i - 1] <= LINEBREAK_ALLOWBREAK)
            starts[i] = LineStart::Yes;
        else if (text[i] >= FirstOfTheEast && text[i] < 0x10000)
            starts[i] = LineStart::Never;
    }
    if (std::ranges::any_of(text, IsKana)) KeepWords(text, starts);
    return starts;
}

}  // namespace engine
