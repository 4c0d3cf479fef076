#pragma once

#include <cstdint>
#include <filesystem>
#include <unordered_map>
#include <vector>

#include "engine/draw/Fonts.h"

typedef struct _TTF_Font TTF_Font;

namespace engine {

/// A letter as a picture: how much of each pixel it covers, and where the picture lies from the pen, which
/// stands at the start of the letter on the line it is written on (y down).
struct LetterPicture {
    int Left = 0, Top = 0, Width = 0, Height = 0;
    std::vector<std::uint8_t> Cover;
};

/// What tells one letter's picture from another.
struct LetterKind {
    char32_t Code = 0;
    int Face = 0;
    int Size = 0;     // quarters of a pixel
    int Outline = 0;  // quarters of a pixel, 0 for the letter itself
    int Shift = 0;    // how far right of its pixel the pen stands, in quarters
    bool operator==(const LetterKind&) const = default;
};

/// The font files: which of them has a letter, how wide letters are, and their pictures. Measures are shares
/// of the font's size, taken at one large size, and so do not depend on the size on screen.
class FontFaces {
 public:
    explicit FontFaces(const std::filesystem::path& folder);
    ~FontFaces();
    FontFaces(const FontFaces&) = delete;

    /// The face to write a letter with; letters that none has are written by the first, as a box.
    int FaceOf(FontWeight weight, char32_t code) const;
    float Advance(int face, char32_t code);
    /// How much nearer (below 0) two letters of a face stand than their widths say.
    float Kerning(int face, char32_t first, char32_t second);
    LetterPicture Paint(const LetterKind& kind);

 private:
    int MeasuredWidth(int face, char32_t first, char32_t second);

    std::vector<TTF_Font*> _faces;
    std::unordered_map<std::uint64_t, float> _measures;  // by face, letter before (or 0) and letter
};

}  // namespace engine
