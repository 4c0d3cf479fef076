#include "engine/draw/FontFaces.h"

#include <ft2build.h>
#include <harfbuzz/hb.h>
#include FT_BBOX_H
#include FT_FREETYPE_H
#include FT_OUTLINE_H

#include <algorithm>
#include <cmath>
#include <iterator>
#include <stdexcept>
#include <string>

#include "engine/draw/Letters.h"
#include "engine/draw/Rim.h"

namespace engine {
namespace {

struct FontFile {
    const char* Name;
    float Bolder = 0;  // a share of the letters' size, for a font that comes in one weight
};
constexpr FontFile Files[] = {
    // Latin, Hebrew
    {"Fredoka_500Medium.ttf"},
    {"Fredoka_600SemiBold.ttf"},
    {"Fredoka_700Bold.ttf"},
    // Cyrillic, Greek, Japanese
    {"MPLUSRounded1c_500Medium.ttf"},
    {"MPLUSRounded1c_800ExtraBold.ttf"},
    // Arabic
    {"BalooBhaijaan2_500Medium.ttf"},
    {"BalooBhaijaan2_700Bold.ttf"},
    // Hindi
    {"Baloo2_500Medium.ttf"},
    {"Baloo2_700Bold.ttf"},
    // Korean
    {"Jua_400Regular.ttf"},
    // Chinese
    {"ZCOOLKuaiLe_400Regular.ttf"},
    {"ZCOOLKuaiLe_400Regular.ttf", 0.03f},
};

/// Where a letter is looked for, by weight.
constexpr int Order[][6] = {{0, 3, 5, 7, 9, 10}, {1, 4, 6, 8, 9, 11}, {2, 4, 6, 8, 9, 11}};

constexpr FT_Pos QuarterPixel = 16;  // FreeType counts in 64ths

/// Takes the stretches of pixels that a shape covers.
class CoverFiller {
 public:
    CoverFiller(FT_Library library, LetterPicture& picture) : _library(library), _picture(picture) {}

    void Add(FT_Outline& shape) {
        FT_Raster_Params how = {};
        how.flags = FT_RASTER_FLAG_AA | FT_RASTER_FLAG_DIRECT | FT_RASTER_FLAG_CLIP;
        how.clip_box = {_picture.Left, -_picture.Top - _picture.Height, _picture.Left + _picture.Width,
                        -_picture.Top};
        how.gray_spans = TakeSpans;
        how.user = this;
        FT_Outline_Render(_library, &shape, &how);
    }

 private:
    static void TakeSpans(int y, int count, const FT_Span* spans, void* user) {
        LetterPicture& picture = static_cast<CoverFiller*>(user)->_picture;
        std::uint8_t* row = &picture.Cover[static_cast<std::size_t>(-y - 1 - picture.Top) * picture.Width];
        for (const FT_Span* span = spans; span < spans + count; ++span) {
            std::uint8_t* pixel = row + span->x - picture.Left;
            std::transform(pixel, pixel + span->len, pixel,
                           [&](std::uint8_t before) { return std::max(before, span->coverage); });
        }
    }

    FT_Library _library;
    LetterPicture& _picture;
};

}  // namespace

const int FontFaces::Emoji = std::size(Files);

FontFaces::FontFaces(const std::filesystem::path& folder)
    : _folder(folder), _faces(std::size(Files)), _emoji(folder / "emoji") {
    for (const FontFile& file : Files) {
        if (!std::filesystem::exists(folder / file.Name))
            throw std::runtime_error("The font " + (folder / file.Name).string() + " is missing");
    }
    if (FT_Init_FreeType(&_library) != 0)
        throw std::runtime_error("Fonts cannot be used");
}

FontFaces::~FontFaces() {
    FT_Done_FreeType(_library);  // and all of its faces, which read what HarfBuzz keeps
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
        FT_New_Memory_Face(_library, data, length, 0, &face.Shapes);
        hb_blob_destroy(file);
    }
    return face.Shapes;
}

bool FontFaces::Has(int face, char32_t code) {
    hb_codepoint_t glyph = 0, letter = 0, mark = 0;
    if (IsBlank(code) || hb_font_get_nominal_glyph(ForShaping(face), code, &glyph)) return true;
    // HarfBuzz puts letters together from their parts.
    return hb_unicode_decompose(hb_unicode_funcs_get_default(), code, &letter, &mark) && Has(face, letter) &&
           (!mark || Has(face, mark));
}

int FontFaces::FaceWith(std::u32string_view letters, FontWeight weight) {
    for (int face : Order[static_cast<int>(weight)]) {
        if (std::ranges::all_of(letters, [&](char32_t code) { return Has(face, code); })) return face;
    }
    return None;
}

LetterPicture FontFaces::Paint(const GlyphKind& kind) {
    if (kind.Face == Emoji) return _emoji.Paint(kind.Glyph, static_cast<float>(kind.Size) / 4);
    FT_Face face = ForPainting(kind.Face);
    if (!face || FT_Set_Char_Size(face, 0, kind.Size * QuarterPixel, 72, 72) != 0 ||
        FT_Load_Glyph(face, kind.Glyph, FT_LOAD_NO_HINTING | FT_LOAD_NO_BITMAP) != 0 ||
        face->glyph->format != FT_GLYPH_FORMAT_OUTLINE)
        return {};
    FT_Outline& shape = face->glyph->outline;
    FT_Outline_Embolden(&shape, std::lround(Files[kind.Face].Bolder * kind.Size * QuarterPixel));
    FT_Outline_Translate(&shape, kind.Shift * QuarterPixel, 0);
    FT_BBox box;
    if (shape.n_contours == 0 || FT_Outline_Get_BBox(&shape, &box) != 0) return {};

    LetterPicture picture;
    FT_Pos rim = kind.Outline * QuarterPixel;
    auto below = [](FT_Pos place) { return static_cast<int>(place >> 6); };
    auto above = [](FT_Pos place) { return static_cast<int>((place + 63) >> 6); };
    picture.Left = below(box.xMin - rim);
    picture.Top = -above(box.yMax + rim);
    picture.Width = above(box.xMax + rim) - picture.Left;
    picture.Height = -below(box.yMin - rim) - picture.Top;
    picture.Cover.resize(static_cast<std::size_t>(picture.Width) * picture.Height);
    CoverFiller cover(_library, picture);
    cover.Add(shape);
    if (rim > 0) AddRim(picture, shape, static_cast<float>(kind.Outline) / 4);
    return picture;
}

}  // namespace engine
