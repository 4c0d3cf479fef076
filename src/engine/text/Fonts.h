#pragma once

#include <boost/describe.hpp>
#include <cstdint>
#include <filesystem>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Color.h"
#include "engine/base/Vector.h"

namespace engine {

class Painter;
struct Quad;

enum class FontWeight { Medium, SemiBold, Bold };
enum class TextAlign { Left, Center, Right };
enum class TextRise { Top, Middle, Bottom };
BOOST_DESCRIBE_ENUM(FontWeight, Medium, SemiBold, Bold)
BOOST_DESCRIBE_ENUM(TextAlign, Left, Center, Right)
BOOST_DESCRIBE_ENUM(TextRise, Top, Middle, Bottom)

/// How a text looks. Sizes are canvas units.
struct TextStyle {
    float Size = 42;
    FontWeight Weight = FontWeight::SemiBold;
    engine::Color Color;
    float Outline = 0;  // width of the rim, 0 for none
    engine::Color OutlineColor;
    float Shadow = 0;  // how far the hard shadow lies below the text, 0 for none
    engine::Color ShadowColor;
    TextAlign Align = TextAlign::Center;
    TextRise Rise = TextRise::Middle;
    bool Wrap = true;      // into the width of the box; lines also break at "\n"
    bool Balance = false;  // makes lines about equally long, as centred ones always are
    bool Shrink = false;   // makes the letters smaller, down to half, until the text fits into the box
};
BOOST_DESCRIBE_STRUCT(TextStyle, (),
                      (Size, Weight, Color, Outline, OutlineColor, Shadow, ShadowColor, Align, Rise, Wrap,
                       Balance, Shrink))

/// A stretch of text with one look, as the markup tags make them.
struct TextRun {
    std::string Text;
    float Size = 0;  // 0: the style's
    std::optional<engine::Color> Color;
    std::optional<FontWeight> Weight;
    std::string Link;    // the id of the link that the run belongs to
    bool Apart = false;  // read from its own side, whatever stands around it
};

/// A text laid out in its box, in canvas units from the box's lower left corner: where its letters stand, one
/// for each of its code points, spaces and line breaks included, and the glyphs that show them.
struct TextLayout {
    struct Letter {
        char32_t Code = 0;
        int Run = 0;
        float Size = 0;
        float X = 0, Baseline = 0;
        float Advance = 0;
        bool FromRight = false;  // the next letter comes at its left
    };
    struct Glyph {
        std::uint32_t Id = 0;
        int Face = 0;  // the font file that has it
        float Size = 0;
        float X = 0, Baseline = 0;
        engine::Color Color;
        int LastLetter = 0;  // that it shows
    };
    std::vector<Letter> Letters;
    std::vector<Glyph> Glyphs;
    Vector2 Size;            // of all lines together
    Vector2 Start;           // of the first line
    bool FromRight = false;  // read from the right as a whole, whatever lies within

    /// Where a letter would come that is written before this one, or after the last: the caret's place on the
    /// line.
    Vector2 PlaceBefore(std::size_t letter) const;
    /// Before which letter the caret stands that is set by a tap there.
    std::size_t NearestTo(Vector2 point) const;
    /// The text while it is still being written.
    TextLayout FirstLetters(int count) const;
};

/// Letters: measuring them, laying them out, and drawing them. Each script has a font that suits the others,
/// emoji are pictures, and letters that no font has are drawn as a box. Owned by the application.
class Fonts {
 public:
    /// Throws with one clear line when a font file is missing.
    explicit Fonts(const std::filesystem::path& folder);
    ~Fonts();

    /// Places the runs in a box of this size; without a width, lines end at "\n" only. Measures do not depend
    /// on the window's size. Text is UTF-8; malformed bytes show as a box.
    TextLayout Lay(const std::vector<TextRun>& runs, const TextStyle& style, Vector2 box);
    TextLayout Lay(const std::string& text, const TextStyle& style, Vector2 box);
    /// The text, or as much of it as one line of that width has room for, and then "…".
    std::string Shortened(const std::string& text, TextStyle style, float width);
    /// Reads the tags <size=50>, <color=#FF0000>, <b> and <link=id>, each closed by its name ("</b>"). Text
    /// that is no known tag stays as it is.
    static std::vector<TextRun> ReadMarkup(std::string_view text);
    /// Makes a text safe to stand in a markup text: none of it is read as a tag, and an Arabic name doesn't
    /// turn the order of the words around it.
    static std::string Escaped(std::string_view text);

    /// Appends the quads of the laid-out text: shadow and outline first, then the letters. Call it each
    /// frame: the quads are good for one. `place` turns a point of the box, in canvas units, into pixels of
    /// the target.
    struct Place {
        Vector2 Corner;     // the box's lower left corner, y down
        float Scale = 1;    // pixels per unit
        float Degrees = 0;  // clockwise, about the corner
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
