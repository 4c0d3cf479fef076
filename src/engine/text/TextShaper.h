#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/base/Vector.h"
#include "engine/text/FontFaces.h"
#include "engine/text/LineBreaks.h"

struct hb_buffer_t;

namespace engine {

/// A text as glyphs, in no lines yet and of no size: all measures are shares of the letters' size.
struct ShapedText {
    struct Letter {
        char32_t Code = 0;
        int Run = 0;
        int Face = FontFaces::None;
        float Advance = 0;
        LineStart MayStartLine = LineStart::InWord;
        bool IsJoined = false;   // to the letter before it, in one glyph: no line can begin here
        bool FromRight = false;  // its paragraph is read from the right
        std::uint8_t Level = 0;  // see ReadingOrder
    };
    struct Glyph {
        std::uint32_t Id = 0;
        int Face = 0;
        Vector2 Offset;           // from the left end of the letters that it stands for
        int First = 0, Last = 0;  // these letters
    };
    std::vector<Letter> Letters;  // one for each code point
    std::vector<Glyph> Glyphs;
};

/// Finds out how a text is written: which font has each letter, which are read from the right, which join,
/// and where lines may end.
class TextShaper {
 public:
    TextShaper(FontFaces& faces, const std::vector<TextRun>& runs, FontWeight weight)
        : _faces(faces), _runs(runs), _weight(weight) {}

    ShapedText Shape();

 private:
    void ReadLetters();
    void FindEmoji();
    void ChooseFaces();
    void ChooseFaces(std::size_t first, std::size_t end);
    void FindLevels();
    void FindLevels(std::size_t first, std::size_t end);
    void MakeGlyphs();
    void MakeGlyphs(std::size_t first, std::size_t end, hb_buffer_t& buffer);
    void Join(std::size_t first, std::size_t end, float width);
    FontWeight WeightOf(std::size_t letter) const;

    FontFaces& _faces;
    const std::vector<TextRun>& _runs;
    FontWeight _weight;
    ShapedText _text;
    std::u32string _codes;                // as they are written; what isn't is Silent
    std::vector<bool> _starts;            // see LetterStarts
    std::vector<std::uint32_t> _scripts;  // by HarfBuzz's names
};

}  // namespace engine
