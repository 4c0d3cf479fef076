#pragma once

#include <filesystem>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Color.h"
#include "engine/base/Rect.h"
#include "engine/draw/Painter.h"

namespace engine {

enum class FontWeight { Medium, SemiBold, Bold };
enum class TextAlign { Left, Center, Right };
enum class TextRise { Top, Middle, Bottom };

/// How a text looks. Sizes are canvas units.
struct TextStyle {
    float Size = 42;
    FontWeight Weight = FontWeight::SemiBold;
    Color Color;
    float Outline = 0;  // width of the rim, 0 for none
    engine::Color OutlineColor;
    float Shadow = 0;  // how far the hard shadow lies below the text, 0 for none
    engine::Color ShadowColor;
    TextAlign Align = TextAlign::Center;
    TextRise Rise = TextRise::Middle;
    bool Wrap = true;     // into the width of the box; lines also break at "\n"
    bool Shrink = false;  // makes the letters smaller, down to half, until the text fits into the box
};

/// A stretch of text with one look, as the markup tags make them.
struct TextRun {
    std::string Text;
    float Size = 0;  // 0: the style's
    std::optional<Color> Color;
    std::optional<FontWeight> Weight;
    std::string Link;  // the id of the link that the run belongs to
};

/// A text laid out in its box: a letter for each glyph, placed in canvas units from the box's lower left
/// corner.
struct TextLayout {
    struct Letter {
        char32_t Code = 0;
        FontWeight Weight = FontWeight::SemiBold;
        float Size = 0;  // canvas units
        float X = 0, Baseline = 0;
        float Advance = 0;
        engine::Color Color;
        int Run = 0;
    };
    std::vector<Letter> Letters;
    Vector2 Size;  // of all lines together
};

/// Letters: measuring them, laying them out, and keeping their pictures at the sizes in use. Letters that the
/// main font lacks come from a second one; those missing there too are drawn as a box. Owned by the
/// application.
class Fonts {
 public:
    /// Throws with one clear line when a font file is missing.
    explicit Fonts(const std::filesystem::path& folder);
    ~Fonts();

    /// Places the runs in a box of this size. Measures do not depend on the window's size.
    TextLayout Lay(const std::vector<TextRun>& runs, const TextStyle& style, Vector2 box);
    /// Reads the tags <size=50>, <color=#FF0000>, <b> and <link=id>, each closed by its name ("</b>"). Text
    /// that is no known tag stays as it is.
    static std::vector<TextRun> ReadMarkup(std::string_view text);
    /// Makes a text safe to stand in a markup text: none of it is read as a tag.
    static std::string Escaped(std::string_view text);

    /// Appends the quads of the laid-out text: outline and shadow first, then the letters. `place` turns a
    /// point of the box, in canvas units, into pixels of the target: its lower left corner, the pixels per
    /// unit, the turn.
    struct Place {
        Vector2 Corner;  // y down
        float Scale = 1;
        float Degrees = 0;  // clockwise
        float Alpha = 1;
        std::int16_t Clip = -1;
    };
    void Draw(const TextLayout& text, const TextStyle& style, const Place& place, Painter& painter,
              std::vector<Quad>& quads);

 private:
    struct Data;
    std::unique_ptr<Data> _data;
};

}  // namespace engine
