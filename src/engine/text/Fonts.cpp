/*
 * Measures and lays out text, shortens it to a width, and turns a finished layout into quads. Lay
 * leaves the work to TextLayouter; Draw goes over the layout's glyphs up to three times, for
 * shadow, outline and letters, and takes their pictures from the painter's GlyphPages. Both use
 * the same FontFaces, so the face numbers in a layout still hold when it is drawn.
 */
#include "engine/text/Fonts.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Utf8.h"
#include "engine/text/FontFaces.h"
#include "engine/text/GlyphPages.h"
#include "engine/text/TextLayouter.h"

namespace engine {
namespace {

int Quarters(float pixels) { return static_cast<int>(std::lround(pixels * 4)); }

/// One pass over the letters: their shadow, their outline, or themselves.
struct Pass {
    float Outline = 0;             // pixels
    float Lower = 0;               // pixels
    const Color* Color = nullptr;  // none: each letter's own
};

class TextDrawing {
 public:
    TextDrawing(const TextLayout& text, const Fonts::Place& place, FontFaces& faces, GlyphPages& glyphs,
                std::vector<Quad>& quads)
        : _text(text), _place(place), _faces(faces), _glyphs(glyphs), _quads(quads) {}

    void Draw(const Pass& pass) {
        for (const TextLayout::Glyph& glyph : _text.Glyphs) {
            // Emoji have no shadow or outline; they are drawn only in the pass that gives no
            // colour.
            if (pass.Color && glyph.Face == FontFaces::Emoji) continue;
            if (glyph.Size != _letterSize) ChooseSize(glyph.Size);
            if (_size > 0) Draw(glyph, pass);
        }
    }

 private:
    void ChooseSize(float letterSize) {
        _letterSize = letterSize;
        int wanted = Quarters(letterSize * _place.Scale);
        _size = wanted > 0 ? _glyphs.SizeFor(wanted) : 0;
        // SizeFor may answer with another size than the wanted one, and the quads make up the
        // difference: 203 quarters wanted and 200 given stretch by 1.015. On a match it is exactly
        // 1, which the placing in Draw tests for.
        _stretch = _size == wanted ? 1 : letterSize * _place.Scale * 4 / _size;
    }

    void Draw(const TextLayout::Glyph& letter, const Pass& pass) {
        Vector2 pen = Vector2{letter.X, -letter.Baseline} * _place.Scale;
        // The rim is stretched with the picture, so it is divided by the stretch first.
        GlyphKind kind = {letter.Id, letter.Face, _size, Quarters(pass.Outline / _stretch), 0};
        bool isUpright = _place.Degrees == 0;
        if (isUpright) {
            pen += _place.Corner;
            pen.y = std::round(pen.y);
            // Written as a negation so that a NaN is turned away too.
            if (!(std::abs(pen.x) < 1e6f)) return;  // too far out for whole numbers
            if (_stretch == 1) {
                // The pen goes to the nearest quarter pixel: 10.6 gives 42 quarters, so pixel 10
                // and a shift of 2. The floor, mask and shift also suit negative places: -0.3
                // gives -1, so pixel -1 and a shift of 3.
                int quarters = static_cast<int>(std::floor(pen.x * 4 + 0.5f));
                kind.Shift = quarters & 3;
                pen.x = static_cast<float>(quarters >> 2);
            }
        }
        const GlyphPages::Glyph& glyph = _glyphs.Find(kind, _faces);
        if (!glyph.Part.Page) return;
        Quad& quad = _quads.emplace_back();
        quad.Part = glyph.Part;
        quad.Width = glyph.Part.Width * _stretch;
        quad.Height = glyph.Part.Height * _stretch;
        Vector2 center =
            pen + Vector2{glyph.Left * _stretch + quad.Width / 2, glyph.Top * _stretch + quad.Height / 2};
        // Turned text is placed relative to the corner, turned about it, and only then moved
        // there; upright text had the corner added before rounding.
        if (!isUpright) center = _place.Corner + Turned(center, _place.Degrees);
        quad.X = center.x;
        // Added after the turn, so the shadow falls straight down on the screen even from slanted
        // text.
        quad.Y = center.y + pass.Lower;
        quad.Degrees = _place.Degrees;
        quad.Clip = _place.Clip;
        Color color = letter.Face == FontFaces::Emoji ? Color::White()
                      : pass.Color                    ? *pass.Color
                                                      : letter.Color;
        quad.Tint = ToTint(color.WithAlpha(color.a * _place.Alpha));
    }

    const TextLayout& _text;
    const Fonts::Place& _place;
    FontFaces& _faces;
    GlyphPages& _glyphs;
    std::vector<Quad>& _quads;
    float _letterSize = 0;
    int _size = 0;       // of the letters' pictures, in quarters of a pixel
    float _stretch = 1;  // from there to the size on screen
};

}  // namespace

struct Fonts::Data {
    FontFaces Faces;
};

Fonts::Fonts(const std::filesystem::path& folder) : _data(new Data{FontFaces(folder)}) {}

// Defined here because deleting Data needs its full type, which the header doesn't have.
Fonts::~Fonts() = default;

TextLayout Fonts::Lay(const std::vector<TextRun>& runs, const TextStyle& style, Vector2 box) {
    return TextLayouter(_data->Faces, runs, style, box).Lay();
}

TextLayout Fonts::Lay(const std::string& text, const TextStyle& style, Vector2 box) {
    TextRun run;
    run.Text = text;
    return Lay({run}, style, box);
}

std::string Fonts::Shortened(const std::string& text, TextStyle style, float width) {
    constexpr float Legible = 0.7f;  // of the size: a name gets that small before anything of it goes
    // Measures at the smallest size allowed, so a text is cut only if it would be too wide even
    // then.
    if (style.Shrink) style.Size *= Legible;
    style.Wrap = style.Shrink = false;
    const TextLayout whole = Lay(text, style, {});
    if (whole.Size.x <= width) return text;
    const std::u32string letters = ToCodePoints(text);
    auto cutAt = [&](int end) {
        std::u32string start = letters.substr(0, end);
        while (start.ends_with(U' ')) start.pop_back();
        return ToUtf8(start + U'…');
    };
    // Never within what shows as one picture, such as a family.
    std::vector<int> ends;
    for (auto& glyph : whole.Glyphs) ends.push_back(glyph.LastLetter + 1);
    // Glyphs need not stand in the order of the text, as in writing from the right, but the search
    // below needs rising ends.
    std::ranges::sort(ends);
    auto fits = [&](int end) { return Lay(cutAt(end), style, {}).Size.x <= width; };
    // A binary search, since each try lays out the text anew. It takes for granted that a longer
    // start is never narrower.
    auto tooLong = std::ranges::partition_point(ends, fits);
    // If not even the first piece fits, only "…" is left.
    return cutAt(tooLong == ends.begin() ? 0 : *std::prev(tooLong));
}

void Fonts::Draw(const TextLayout& text, const TextStyle& style, const Place& place, Painter& painter,
                 std::vector<Quad>& quads) {
    if (place.Alpha <= 0) return;
    TextDrawing drawing(text, place, _data->Faces, painter.Glyphs(), quads);
    float outline = style.Outline * place.Scale;
    if (style.Shadow > 0) {
        // The shadow gets the outline's width too, so it matches the rimmed letters, and lies at
        // least one whole pixel lower however small the scale.
        drawing.Draw({outline, std::max(1.0f, std::round(style.Shadow * place.Scale)), &style.ShadowColor});
    }
    if (style.Outline > 0) drawing.Draw({outline, 0, &style.OutlineColor});
    drawing.Draw({});
}

}  // namespace engine
