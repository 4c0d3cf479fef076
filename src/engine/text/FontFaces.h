#pragma once

#include <cstdint>
#include <filesystem>
#include <string_view>
#include <vector>

#include "engine/text/EmojiPictures.h"
#include "engine/text/Fonts.h"
#include "engine/text/LetterPicture.h"

struct FT_FaceRec_;
struct FT_LibraryRec_;
struct hb_font_t;

namespace engine {

/// What tells one glyph's picture from another. A glyph is a font's drawing of a letter, of several that are
/// joined, or of a part of one.
struct GlyphKind {
    std::uint32_t Glyph = 0;  // the font's number for it
    int Face = 0;
    int Size = 0;     // quarters of a pixel
    int Outline = 0;  // quarters of a pixel, 0 for the letter itself
    int Shift = 0;    // how far right of its pixel the pen stands, in quarters
    bool operator==(const GlyphKind&) const = default;
};

/// The font files, each opened when a letter of it is first needed: which of them has a letter, and what its
/// glyphs look like. The emoji count as one more face. `./play Letters` shows which scripts have letters; a
/// new font is named in FontFaces.cpp, cmake/Content.cmake and package.json.
class FontFaces {
 public:
    /// Throws when a file is missing.
    explicit FontFaces(const std::filesystem::path& folder);
    ~FontFaces();
    FontFaces(const FontFaces&) = delete;

    static constexpr int None = -1;
    static const int Emoji;

    /// The first face of this weight that has all of these letters, or None.
    int FaceWith(std::u32string_view letters, FontWeight weight);
    bool Has(int face, char32_t code);
    /// For HarfBuzz, which tells the places of glyphs in parts of a letter's size: ShapingScale is all of it.
    hb_font_t* ForShaping(int face);
    static constexpr int ShapingScale = 1 << 14;

    EmojiPictures& EmojiFace() { return _emoji; }

    LetterPicture Paint(const GlyphKind& kind);

 private:
    struct Face {
        hb_font_t* Letters = nullptr;
        FT_FaceRec_* Shapes = nullptr;
    };

    FT_FaceRec_* ForPainting(int face);

    std::filesystem::path _folder;
    std::vector<Face> _faces;
    EmojiPictures _emoji;
    FT_LibraryRec_* _library = nullptr;
};

}  // namespace engine
