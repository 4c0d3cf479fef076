#include "engine/draw/TextLayouter.h"

#include <algorithm>

#include "engine/base/Utf8.h"

namespace engine {
namespace {

// Shares of a letter's size.
constexpr float Ascent = 0.974f, Descent = 0.236f, LineStep = 1.25f;

bool IsSpace(char32_t code) { return code == ' ' || code == '\t' || code == '\n' || code == 0x3000; }

/// Scripts that write without spaces may break before any letter.
bool BreaksAnywhere(char32_t code) { return code >= 0x2E80 && code < 0x1F000; }

}  // namespace

TextLayouter::TextLayouter(FontFaces& faces, const std::vector<TextRun>& runs, const TextStyle& style,
                           Vector2 box)
    : _faces(faces), _runs(runs), _style(style), _box(box) {
    for (std::size_t i = 0; i < runs.size(); ++i) {
        FontWeight weight = runs[i].Weight.value_or(style.Weight);
        for (std::string_view rest = runs[i].Text; !rest.empty();) {
            TextLayout::Letter& letter = _text.Letters.emplace_back();
            letter.Code = TakeLetter(rest);
            letter.Face = faces.FaceOf(weight, letter.Code);
            letter.Color = runs[i].Color.value_or(style.Color);
            letter.Run = static_cast<int>(i);
        }
    }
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
    return std::move(_text);
}

void TextLayouter::Measure(float share) {
    for (TextLayout::Letter& letter : _text.Letters) {
        float size = _runs[letter.Run].Size;
        letter.Size = (size > 0 ? size : _style.Size) * share;
        bool hasWidth =
            !IsBlank(letter.Code) || letter.Code == ' ' || letter.Code == 0xA0 || letter.Code == 0x3000;
        letter.Advance = hasWidth ? _faces.Advance(letter.Face, letter.Code) * letter.Size : 0;
    }
    BreakLines(_box.x);
}

/// How far the pen moves before this letter, by kerning, and with it.
float TextLayouter::StepTo(std::size_t i, std::size_t lineStart) const {
    const TextLayout::Letter& letter = _text.Letters[i];
    if (i == lineStart || IsBlank(letter.Code)) return letter.Advance;
    const TextLayout::Letter& before = _text.Letters[i - 1];
    if (before.Face != letter.Face || before.Size != letter.Size || IsBlank(before.Code))
        return letter.Advance;
    return letter.Advance + _faces.Kerning(letter.Face, before.Code, letter.Code) * letter.Size;
}

void TextLayouter::BreakLines(float width) {
    const auto& letters = _text.Letters;
    _lines.clear();
    _brokeWord = false;
    bool wraps = _style.Wrap && width > 0;
    std::size_t start = 0, canBreak = 0;  // the latest place in the line where a new one may begin
    float pen = 0;
    for (std::size_t i = 0; i < letters.size(); ++i) {
        if (BreaksAnywhere(letters[i].Code)) canBreak = i;
        float step = StepTo(i, start);
        // A hair's breadth more room, so that a box as wide as its text holds it.
        if (wraps && !IsSpace(letters[i].Code) && i > start && pen + step > width + 0.01f) {
            bool isInWord = canBreak <= start;
            _brokeWord |= isInWord;
            std::size_t next = isInWord ? i : canBreak;
            EndLine(start, next);
            start = next;
            pen = 0;
            for (std::size_t k = start; k < i; ++k) pen += StepTo(k, start);
            step = StepTo(i, start);
        }
        pen += step;
        if (IsSpace(letters[i].Code)) canBreak = i + 1;
        if (letters[i].Code == '\n') {
            EndLine(start, i + 1);
            start = i + 1;
            pen = 0;
        }
    }
    EndLine(start, letters.size());
}

/// Centred lines become about equally long, so that no single word is left for the last one: the narrowest
/// width that needs no more of them.
void TextLayouter::BalanceLines() {
    std::size_t count = _lines.size();
    if (_style.Align != TextAlign::Center || !_style.Wrap || count < 2 || _brokeWord) return;
    float low = _text.Size.x / 2, high = _text.Size.x;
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
        pen += StepTo(i, first);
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
    for (std::size_t i = 0; i < _lines.size(); ++i) {
        const Line& line = _lines[i];
        baseline -= (i == 0 ? Ascent : LineStep) * line.Size;
        float free = _box.x - line.Width;
        float pen = _style.Align == TextAlign::Left ? 0 : _style.Align == TextAlign::Center ? free / 2 : free;
        for (std::size_t k = line.First; k < line.End; ++k) {
            TextLayout::Letter& letter = _text.Letters[k];
            pen += StepTo(k, line.First);
            letter.X = pen - letter.Advance;
            letter.Baseline = baseline;
        }
    }
}

}  // namespace engine
