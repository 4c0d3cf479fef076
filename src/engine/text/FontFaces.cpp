/*
 * Chooses a font file for given letters and turns its glyphs into pixel pictures. A face number is
 * an index into Files, and the number after the last stands for the emoji. ForShaping maps a file
 * for HarfBuzz when it is first needed, and ForPainting lets FreeType read the same bytes, so the
 * HarfBuzz font has to outlive the FreeType face. FaceWith and Has need only the first of these;
 * Paint needs both.
 */
#include "engine/text/FontFaces.h"

#include <ft2build.h>
#include <harfbuzz/hb.h>
#include FT_BBOX_H
#include FT_FREETYPE_H
#include FT_OUTLINE_H

#include <algorithm>
#include <cmath>
#include <iterator>
#include <stdexcept>

#include "engine/text/Letters.h"
#include "engine/text/Rim.h"

namespace engine {
namespace {

constexpr unsigned Medium = 1, SemiBold = 2, Bold = 4;  // bits, in the order of FontWeight

struct FontFile {
    const char* Name;
    unsigned Weights;  // that it is used for
    float Bolder = 0;  // a share of the letters' size, where the font itself is too thin
};
/// Letters are looked for from the top.
constexpr FontFile Files[] = {
    // Latin, Hebrew
    {"Fredoka_500Medium.ttf", Medium},
    {"Fredoka_600SemiBold.ttf", SemiBold},
    {"Fredoka_700Bold.ttf", Bold},
    // Cyrillic, Greek, Japanese
    {"MPLUSRounded1c_500Medium.ttf", Medium},
    {"MPLUSRounded1c_800ExtraBold.ttf", SemiBold | Bold},
    // Arabic
    {"BalooBhaijaan2_500Medium.ttf", Medium},
    {"BalooBhaijaan2_700Bold.ttf", SemiBold | Bold},
    // Hindi
    {"Baloo2_500Medium.ttf", Medium},
    {"Baloo2_700Bold.ttf", SemiBold | Bold},
    // Korean
    {"Jua_400Regular.ttf", Medium | SemiBold | Bold},
    // Chinese
    {"ZCOOLKuaiLe_400Regular.ttf", Medium},
    {"ZCOOLKuaiLe_400Regular.ttf", SemiBold | Bold, 0.03f},
};

constexpr FT_Pos QuarterPixel = 16;  // FreeType counts in 64ths

/// Fills a stretch of pixels that a shape covers.
void TakeSpans(int y, int count, const FT_Span* spans, void* user) {
    auto& letter = *static_cast<LetterPicture*>(user);
    // FreeType counts rows upwards from the baseline, the picture downwards from Top. With Top
    // -30, y = 29 is row 0.
    std::uint8_t* row = &letter.Cover[static_cast<std::size_t>(-y - 1 - letter.Top) * letter.Width];
    for (const FT_Span* span = spans; span < spans + count; ++span)
        std::fill_n(row + span->x - letter.Left, span->len, span->coverage);
}

void AddShape(LetterPicture& letter, FT_Outline& shape, FT_Library library) {
    FT_Raster_Params how = {};
    // Direct rendering hands over spans instead of filling a bitmap. The clip box keeps them
    // within Cover, which TakeSpans writes to without checking.
    how.flags = FT_RASTER_FLAG_AA | FT_RASTER_FLAG_DIRECT | FT_RASTER_FLAG_CLIP;
    how.clip_box = {letter.Left, -letter.Top - letter.Height, letter.Left + letter.Width, -letter.Top};
    how.gray_spans = TakeSpans;
    how.user = &letter;
    FT_Outline_Render(library, &shape, &how);
}

}  // namespace

const int FontFaces::Emoji = std::size(Files);

FontFaces::FontFaces(const std::filesystem::path& folder)
    : _folder(folder), _faces(std::size(Files)), _emoji(folder / "emoji") {
    auto require = [&](const char* name) {
        if (!std::filesystem::exists(folder / name))
            throw std::runtime_error("The font " + (folder / name).string() + " is missing");
    };
    // All files are checked at once, so a missing one shows at the start and not when its first
    // letter is needed. FreeType is opened last: a constructor that throws gets no destructor call
    // to close it.
    for (const FontFile& file : Files) require(file.Name);
    require("emoji");
    if (FT_Init_FreeType(&_library) != 0) throw std::runtime_error("Fonts cannot be used");
}

FontFaces::~FontFaces() {
    FT_Done_FreeType(_library);  // and all of its faces, which read what HarfBuzz keeps
    // Fonts that were never opened are null, which HarfBuzz ignores.
    for (Face& face : _faces) hb_font_destroy(face.Letters);
}

hb_font_t* FontFaces::ForShaping(int index) {
    Face& face = _faces[index];
    if (!face.Letters) {
        const std::filesystem::path name = _folder / Files[index].Name;
        hb_blob_t* file = hb_blob_create_from_file_or_fail(name.c_str());  // mapped
        if (!file) throw std::runtime_error("The font " + name.string() + " cannot be read");
        hb_face_t* letters = hb_face_create(file, 0);
        face.Letters = hb_font_create(letters);
        hb_font_set_scale(face.Letters, ShapingScale, ShapingScale);
        // The font keeps the face and the face keeps the file, so only our own references are
        // given up here.
        hb_face_destroy(letters);
        hb_blob_destroy(file);
    }
    return face.Letters;
}

FT_Face FontFaces::ForPainting(int index) {
    Face& face = _faces[index];
    if (!face.Shapes) {
        hb_blob_t* file = hb_face_reference_blob(hb_font_get_face(ForShaping(index)));
        unsigned length = 0;
        auto* data = reinterpret_cast<const FT_Byte*>(hb_blob_get_data(file, &length));
        // FreeType doesn't copy the bytes; they stay because the HarfBuzz face still holds the
        // file after our reference is dropped. If this fails, Shapes stays null and Paint returns
        // an empty picture.
        FT_New_Memory_Face(_library, data, length, 0, &face.Shapes);
        hb_blob_destroy(file);
    }
    return face.Shapes;
}

bool FontFaces::Has(int face, char32_t code) {
    hb_codepoint_t glyph = 0, letter = 0, mark = 0;
    // Blanks count as present in every face, so a space doesn't force a change of font.
    if (IsBlank(code) || hb_font_get_nominal_glyph(ForShaping(face), code, &glyph)) return true;
    // HarfBuzz puts letters together from their parts.
    return hb_unicode_decompose(hb_unicode_funcs_get_default(), code, &letter, &mark) && Has(face, letter) &&
           (!mark || Has(face, mark));
}

int FontFaces::FaceWith(std::u32string_view letters, FontWeight weight) {
    for (int face = 0; face < Emoji; ++face) {
        // The bit at the weight's enum value tells whether the file serves it: SemiBold | Bold is
        // 6, which has bits 1 and 2 but not bit 0 for Medium. An empty text fits the first file of
        // its weight.
        bool fits = Files[face].Weights >> static_cast<int>(weight) & 1;
        if (fits && std::ranges::all_of(letters, [&](char32_t code) { return Has(face, code); })) return face;
    }
    return None;
}

LetterPicture FontFaces::Paint(const GlyphKind& kind) {
    // For emoji, Glyph is the number of the picture and not that of a font's glyph.
    if (kind.Face == Emoji) return _emoji.Paint(kind.Glyph, static_cast<float>(kind.Size) / 4);
    FT_Face face = ForPainting(kind.Face);
    // At 72 dots per inch a point is a pixel, so Size 170, or 42.5 pixels, becomes 2720 64ths.
    if (!face || FT_Set_Char_Size(face, 0, kind.Size * QuarterPixel, 72, 72) != 0 ||
        FT_Load_Glyph(face, kind.Glyph, FT_LOAD_NO_HINTING | FT_LOAD_NO_BITMAP) != 0 ||
        face->glyph->format != FT_GLYPH_FORMAT_OUTLINE)
        return {};
    FT_Outline& shape = face->glyph->outline;
    // Thickening and shifting come before the box is measured, so that the picture has room for
    // both. A share of 0.03 at 40 pixels adds 77 64ths, about 1.2 pixels.
    FT_Outline_Embolden(&shape, std::lround(Files[kind.Face].Bolder * kind.Size * QuarterPixel));
    FT_Outline_Translate(&shape, kind.Shift * QuarterPixel, 0);
    FT_BBox box;
    if (shape.n_contours == 0 || FT_Outline_Get_BBox(&shape, &box) != 0) return {};

    LetterPicture picture;
    const float rim = static_cast<float>(kind.Outline) / 4;
    const FT_Pos room = kind.Outline > 0 ? (kind.Outline + 2) * QuarterPixel : 0;  // its edge is soft
    // Rounds down to whole pixels, below zero too: -10 64ths give -1. Its counterpart rounds up,
    // so the box never cuts the shape.
    auto below = [](FT_Pos place) { return static_cast<int>(place >> 6); };
    auto above = [](FT_Pos place) { return static_cast<int>((place + 63) >> 6); };
    picture.Left = below(box.xMin - room);
    // The y axis turns over here: a yMax of 1900 64ths lies in the 30th pixel above the baseline,
    // so Top is -30.
    picture.Top = -above(box.yMax + room);
    picture.Width = above(box.xMax + room) - picture.Left;
    picture.Height = -below(box.yMin - room) - picture.Top;
    picture.Cover.resize(static_cast<std::size_t>(picture.Width) * picture.Height);
    AddShape(picture, shape, _library);
    if (rim > 0) AddRim(picture, shape, rim);
    return picture;
}

}  // namespace engine
