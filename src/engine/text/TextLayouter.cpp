#include "engine/text/TextLayouter.h"

#include <algorithm>
#include <cmath>
#include <limits>
#include <span>
#include <string_view>

#include "engine/text/Letters.h"
#include "engine/text/ReadingOrder.h"

namespace engine {
namespace {

// Shares of a letter's size.
constexpr float Ascent = 0.974f, Descent = 0.236f, LineStep = 1.25f;

/// What ends a sentence, and what may still stand between that and the next one.
constexpr std::u32string_view Ends = U".!?…。！？", Closes = U"\"”“»」) \u00A0";

bool IsOneOf(std::u32string_view codes, char32_t code) { return codes.find(code) != codes.npos; }
bool IsSpace(char32_t code) { return code == ' ' || code == '\t' || code == '\n' || code == 0x3000; }

}  // namespace

TextLayouter::TextLayouter(FontFaces& faces, const std::vector<TextRun>& runs, const TextStyle& style,
                           Vector2 box)
    : _runs(runs), _style(style), _box(box), _shaped(TextShaper(faces, runs, style.Weight).Shape()) {
    _text.FromRight = !_shaped.Letters.empty() && _shaped.Letters.front().FromRight;
    _text.Letters.reserve(_shaped.Letters.size());
    for (const ShapedText::Letter& letter : _shaped.Letters)
        _text.Letters.push_back({.Code = letter.Code, .Run = letter.Run, .FromRight = letter.Level % 2 != 0});
}

TextLayout TextLayouter::Lay() {
    Measure(1);
    if (_style.Shrink && !Fits()) {
        float low = 0.5f, high = 1;
        for (int i = 0; i < 6; ++i) {
            float middle = (low + high) / 2;
            Measure(middle);
            (Fits() ? low : high) = middle;
        }
        Measure(low);
    }
    BalanceLines();
    PlaceLetters();
    PlaceGlyphs();
    return std::move(_text);
}

void TextLayouter::Measure(float share) {
    for (std::size_t i = 0; i < _text.Letters.size(); ++i) {
        TextLayout::Letter& letter = _text.Letters[i];
        float size = _runs[letter.Run].Size;
        letter.Size = (size > 0 ? size : _style.Size) * share;
        letter.Advance = _shaped.Letters[i].Advance * letter.Size;
    }
    BreakLines(_box.x);
}

void TextLayouter::BreakLines(float width) {
    const auto& letters = _text.Letters;
    _lines.clear();
    _brokeWord = false;
    bool wraps = _style.Wrap && width > 0;
    std::size_t start = 0, canBreak = 0, glyph = 0;  // the latest places where a line, and a glyph, may begin
    float pen = 0;
    for (std::size_t i = 0; i < letters.size(); ++i) {
        if (!_shaped.Letters[i].IsJoined) {
            const LineStart mayBegin = _shaped.Letters[i].MayStartLine;
            if (mayBegin != LineStart::Never) glyph = i;
            if (mayBegin == LineStart::Yes) canBreak = i;
        }
        // A hair's breadth more room, so that a box as wide as its text holds it.
        bool isFull = wraps && !IsSpace(letters[i].Code) && pen + letters[i].Advance > width + 0.01f;
        if (isFull && glyph > start) {
            bool isInWord = canBreak <= start;
            _brokeWord |= isInWord;
            std::size_t next = isInWord ? glyph : canBreak;
            EndLine(start, next);
            start = next;
            pen = 0;
            for (std::size_t k = start; k < i; ++k) pen += letters[k].Advance;
        }
        pen += letters[i].Advance;
        if (letters[i].Code == '\n' || (_splitsSentences && BeginsSentence(i + 1))) {
            EndLine(start, i + 1);
            start = i + 1;
            pen = 0;
        }
    }
    EndLine(start, letters.size());
}

bool TextLayouter::BeginsSentence(std::size_t place) const {
    if (place >= _text.Letters.size() || _shaped.Letters[place].MayStartLine != LineStart::Yes) return false;
    std::size_t end = place;
    while (end > 0 && IsOneOf(Closes, _text.Letters[end - 1].Code)) --end;
    return end > 0 && IsOneOf(Ends, _text.Letters[end - 1].Code);
}

/// Each sentence gets a line of its own if there are as many. Otherwise lines become about equally long, so
/// that no single word is left for the last one: the narrowest width that needs no more of them. What is
/// being typed stands at the left, and must not jump about.
void TextLayouter::BalanceLines() {
    const std::size_t count = _lines.size();
    const bool balances = _style.Balance || _style.Align == TextAlign::Center;
    if (!balances || !_style.Wrap || count < 2 || _brokeWord) return;
    const float widest = _text.Size.x;
    _splitsSentences = true;
    BreakLines(std::numeric_limits<float>::infinity());
    if (_lines.size() == count && _text.Size.x <= _box.x) return;
    _splitsSentences = false;
    float low = widest / 2, high = widest;
    for (int i = 0; i < 6; ++i) {
        float middle = (low + high) / 2;
        BreakLines(middle);
        (_lines.size() > count || _brokeWord ? low : high) = middle;
    }
    BreakLines(high);
}

void TextLayouter::EndLine(std::size_t first, std::size_t end) {
    Line line = {first, end, 0, 0};
    float pen = 0;
    for (std::size_t i = first; i < end; ++i) {
        pen += _text.Letters[i].Advance;
        if (!IsSpace(_text.Letters[i].Code)) line.Width = pen;
        line.Size = std::max(line.Size, _text.Letters[i].Size);
    }
    if (line.Size == 0) line.Size = _lines.empty() ? _style.Size : _lines.back().Size;
    _text.Size.x = _lines.empty() ? line.Width : std::max(_text.Size.x, line.Width);
    _text.Size.y = _lines.empty() ? (Ascent + Descent) * line.Size : _text.Size.y + LineStep * line.Size;
    _lines.push_back(line);
}

bool TextLayouter::Fits() const { return !_brokeWord && _text.Size.x <= _box.x && _text.Size.y <= _box.y; }

void TextLayouter::PlaceLetters() {
    float room = _box.y - _text.Size.y;
    float top = _box.y - (_style.Rise == TextRise::Top      ? 0
                          : _style.Rise == TextRise::Middle ? room / 2
                                                            : room);
    float baseline = top;
    for (const Line& line : _lines) {
        bool isFirst = &line == &_lines.front();
        baseline -= (isFirst ? Ascent : LineStep) * line.Size;
        // One name in a list stays below the others; a longer text is ragged where its lines end.
        bool fromRight = _lines.size() > 1 && line.First < line.End && _shaped.Letters[line.First].FromRight;
        float free = _box.x - line.Width;
        float left = _style.Align == TextAlign::Center               ? free / 2
                     : _style.Align == TextAlign::Right || fromRight ? free
                                                                     : 0;
        if (isFirst) _text.Start = {left, baseline};
        PlaceLetters(line, {left, baseline});
    }
}

void TextLayouter::PlaceLetters(const Line& line, Vector2 start) {
    auto place = [&](TextLayout::Letter& letter) {
        letter.X = start.x;
        letter.Baseline = start.y;
        start.x += letter.Advance;
    };
    auto letters = std::span(_text.Letters).subspan(line.First, line.End - line.First);
    auto shaped = std::span(_shaped.Letters).subspan(line.First, line.End - line.First);
    if (std::ranges::all_of(shaped, [](auto& letter) { return letter.Level == 0; })) {
        std::ranges::for_each(letters, place);
        return;
    }

    std::u32string codes;
    ReadingOrder order{{}, shaped.front().FromRight};
    float width = 0;
    for (const ShapedText::Letter& letter : shaped) order.Levels.push_back(letter.Level);
    for (const TextLayout::Letter& letter : letters) {
        codes += letter.Code;
        width += letter.Advance;
    }
    if (order.FromRight) start.x -= width - line.Width;  // the spaces at the line's end
    for (int i : OrderOnScreen(codes, order)) place(letters[i]);
}

void TextLayouter::PlaceGlyphs() {
    _text.Glyphs.reserve(_shaped.Glyphs.size());
    for (const ShapedText::Glyph& glyph : _shaped.Glyphs) {
        const TextLayout::Letter& first = _text.Letters[glyph.First];
        float left = std::min(first.X, _text.Letters[glyph.Last].X);
        _text.Glyphs.push_back({.Id = glyph.Id,
                                .Face = glyph.Face,
                                .Size = first.Size,
                                .X = left + glyph.Offset.x * first.Size,
                                .Baseline = first.Baseline + glyph.Offset.y * first.Size,
                                .Color = _runs[first.Run].Color.value_or(_style.Color),
                                .LastLetter = glyph.Last});
    }
}

Vector2 TextLayout::PlaceBefore(std::size_t letter) const {
    if (Letters.empty()) return Start;
    const Letter& next = Letters[std::min(letter, Letters.size() - 1)];
    const Letter& before = Letters[letter == 0 ? 0 : letter - 1];
    const bool beginsLine = letter == 0 || next.Baseline != before.Baseline;
    if (beginsLine) return {next.X + (next.FromRight ? next.Advance : 0), next.Baseline};
    if (before.Code == '\n') return {Start.x, before.Baseline - LineStep * before.Size};
    return {before.X + (before.FromRight ? 0 : before.Advance), before.Baseline};
}

std::size_t TextLayout::NearestTo(Vector2 point) const {
    std::u32string codes;
    for (const Letter& letter : Letters) codes += letter.Code;
    std::vector<bool> stops = LetterStarts(codes);
    stops.push_back(true);
    std::size_t nearest = 0;
    std::pair least{INFINITY, INFINITY};
    for (std::size_t i = 0; i < stops.size(); ++i) {
        if (!stops[i] || Letters.empty()) continue;
        const Vector2 place = PlaceBefore(i);
        const float middle = place.y + (Ascent - Descent) / 2 * Letters[0].Size;
        const std::pair distance{std::abs(middle - point.y), std::abs(place.x - point.x)};
        if (distance < least) least = distance, nearest = i;
    }
    return nearest;
}

TextLayout TextLayout::FirstLetters(int count) const {
    TextLayout text = *this;
    std::erase_if(text.Glyphs, [&](const Glyph& glyph) { return glyph.LastLetter >= count; });
    return text;
}

}  // namespace engine
