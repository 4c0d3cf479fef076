#pragma once

#include "engine/text/Fonts.h"
#include "engine/text/TextShaper.h"

namespace engine {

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
    bool BeginsSentence(std::size_t place) const;
    void BalanceLines();
    void EndLine(std::size_t first, std::size_t end);
    bool Fits() const;
    void PlaceLetters();
    void PlaceLetters(const Line& line, Vector2 start);
    void PlaceGlyphs();

    const std::vector<TextRun>& _runs;
    const TextStyle& _style;
    Vector2 _box;
    ShapedText _shaped;
    TextLayout _text;
    std::vector<Line> _lines;
    bool _brokeWord = false, _splitsSentences = false;
};

}  // namespace engine
