#include "engine/paint/CopyingDrawer.h"

#include "engine/text/GlyphPages.h"

namespace engine {
namespace {

SDL_Rect RectOf(const PagePart& letter) { return {letter.X, letter.Y, letter.Width, letter.Height}; }

PixelPart PartOf(const PagePart& letter) {
    return {.Pixels = &letter.Page->Pixels,
            .Part = {float(letter.X), float(letter.Y), float(letter.Width), float(letter.Height)},
            .Bounds = RectOf(letter)};
}

/// Neighbours share their corners, but sums that should be equal may round apart.
QuadCorners AtWholePixels(QuadCorners corners) {
    for (Vector2& corner : corners) corner = {float(NearestPixel(corner.x)), float(NearestPixel(corner.y))};
    return corners;
}

}  // namespace

void CopyingDrawer::Draw(std::span<const Quad> quads, std::span<const Rect> clips,
                         std::span<const QuadCorners> corners) {
    Clipping clipping({_target.Width, _target.Height}, clips);
    _raster.SetClip(clipping.Visible);
    for (const Quad& quad : quads) {
        if ((quad.Tint & 255) == 0) continue;
        if (clipping.Differs(quad.Clip)) {
            clipping.Use(quad.Clip);
            _raster.SetClip(clipping.Visible);
        }
        if (!clipping.Shows(quad)) continue;
        if (quad.Corners >= 0) {
            _raster.Fill(AtWholePixels(corners[quad.Corners]), TintOf(quad));
        } else if (quad.Degrees == 0) {
            DrawUpright(quad);
        } else {
            DrawTurned(quad);
        }
    }
}

void CopyingDrawer::DrawUpright(const Quad& quad) {
    const int left = NearestPixel(quad.X - quad.Width / 2), right = NearestPixel(quad.X + quad.Width / 2);
    const int top = NearestPixel(quad.Y - quad.Height / 2), bottom = NearestPixel(quad.Y + quad.Height / 2);
    if (left >= right || top >= bottom) return;
    const SDL_Rect place = {left, top, right - left, bottom - top};
    const Argb tint = TintOf(quad);
    if (quad.Picture) {
        const auto& picture = _pictures.Find(quad, place.w, place.h);
        if (picture.HasOneColor) return _raster.Fill(place, Tinted(picture.Color, tint));
        if (picture.Pixels.Pixels.empty()) return _raster.Stretch(_pictures.Level(quad), place, tint);
        return _raster.Copy(picture.Pixels, {0, 0, place.w, place.h}, left, top, tint, picture.IsOpaque);
    }
    if (!quad.Part.Page) return _raster.Fill(place, tint);
    if (place.w != quad.Part.Width || place.h != quad.Part.Height)
        return _raster.Stretch(PartOf(quad.Part), place, tint);
    _raster.Copy(quad.Part.Page->Pixels, RectOf(quad.Part), left, top, tint, false);
}

void CopyingDrawer::DrawTurned(const Quad& quad) {
    const Vector2 center{quad.X, quad.Y}, size{quad.Width, quad.Height};
    if (!(std::min(size.x, size.y) >= 0.5f)) return;  // nobody sees it, as when a card turns over
    if (quad.Picture) return _raster.Turn(_pictures.Level(quad), center, size, quad.Degrees, TintOf(quad));
    if (quad.Part.Page) return _raster.Turn(PartOf(quad.Part), center, size, quad.Degrees, TintOf(quad));
    QuadCorners corners{{{-size.x, -size.y}, {size.x, -size.y}, {size.x, size.y}, {-size.x, size.y}}};
    for (Vector2& corner : corners) corner = center + Turned(corner / 2, quad.Degrees);
    _raster.Fill(corners, TintOf(quad));
}

}  // namespace engine
