#pragma once

#include "engine/draw/FontFaces.h"
#include "engine/draw/Fonts.h"

namespace engine {

/// Letters that leave no ink: spaces, line breaks, and marks that only tell how to join or show others.
constexpr bool IsBlank(char32_t code) {
    return code <= ' ' || code == 0xA0 || code == 0x3000 || (code >= 0x200B && code <= 0x200F) ||
           (code >= 0xFE00 && code <= 0xFE0F);
}

/// Breaks one text into lines and places its letters.
class TextLayouter {
 public:
    TextLayouter(FontFaces& faces, const std::vector<TextRun>& runs, const TextStyle& style, Vector2 box);

    TextLayout Lay();

 private:
    struct Line {
        std::size_t First = 0, End = 0;
        float Width = 0;  // without the spaces at its end
        float Size = 0;   // of its largest letter
    };

    void Measure(float share);
    void BreakLines(float width);
    void BalanceLines();
    void EndLine(std::size_t first, std::size_t end);
    float StepTo(std::size_t letter, std::size_t lineStart) const;
    bool Fits() const;
    void PlaceLetters();

    FontFaces& _faces;
    const std::vector<TextRun>& _runs;
    const TextStyle& _style;
    Vector2 _box;
    TextLayout _text;
    std::vector<Line> _lines;
    bool _brokeWord = false;
};

}  // namespace engine
