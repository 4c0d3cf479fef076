/*
 * Draws quads one by one through SDL's renderer, with copies of textures and plain fills. Draw
 * sets the clip, skips what does not show and chooses between free corners, upright and turned
 * quads. Upright ones are laid on whole pixels, and pictures are asked for from the store in the
 * very size they take on the screen. Blending and tint are state of the renderer and of the
 * textures, so they are set before each use.
 */
#include "engine/draw/CopyingDrawer.h"

#include <algorithm>
#include <cmath>

namespace engine {
namespace {

/// Pictures are not kept larger than this many pixels; beyond it only the visible part is made.
constexpr float LargestCopy = 4e6f;
/// Letters and turned pictures are not cut. Four screens in size are enough for anything but a mistake.
constexpr float LargestUncut = 16e6f;

Argb Tinted(Argb color, std::uint32_t tint) {
    // A tint has red in its highest byte and alpha in its lowest, while a colour has alpha on top;
    // hence the different shifts for the same channel.
    return MakeArgb(Share(color >> 16 & 255, tint >> 24), Share(color >> 8 & 255, tint >> 16 & 255),
                    Share(color & 255, tint >> 8 & 255), Share(color >> 24, tint & 255));
}

// Moves alpha from the lowest byte to the highest: 0x11223344 becomes 0x44112233.
Argb ToArgb(std::uint32_t rgba) { return rgba >> 8 | rgba << 24; }

SDL_Color ToSdl(Argb color) {
    return {Uint8(color >> 16), Uint8(color >> 8), Uint8(color), Uint8(color >> 24)};
}

SDL_Rect PartRect(const TexturePart& part) { return {part.X, part.Y, part.Width, part.Height}; }

void Tint(SDL_Texture* texture, const Quad& quad, SDL_BlendMode blending) {
    // SDL takes single bytes here, so the higher bits left by the shifts fall away. The values
    // stay with the texture until they are set again, and quads that share a texture may differ in
    // tint.
    SDL_SetTextureColorMod(texture, quad.Tint >> 24, quad.Tint >> 16, quad.Tint >> 8);
    SDL_SetTextureAlphaMod(texture, quad.Tint);
    SDL_SetTextureBlendMode(texture, blending);
}

/// Cuts a huge picture down to what can be seen of it.
Quad CutTo(const SDL_Rect& visible, const Quad& quad, SDL_FRect& place) {
    Quad cut = quad;
    const Picture& picture = *quad.Picture;
    Rect source = quad.Source;
    // An empty source stands for the whole picture; the cutting below needs its real size.
    if (source.width <= 0 || source.height <= 0) source = {0, 0, float(picture.Width), float(picture.Height)};
    auto cutAxis = [](float& start, float& length, float low, float high, float& from, float& size,
                      bool flip) {
        float end = std::min(start + length, high), begin = std::max(start, low);
        // Source pixels per screen pixel, taken before size and length are overwritten. A place
        // from -1000 to 2000 over 300 source pixels has 0.1; seen from 0 to 1080 it keeps 108 of
        // them, starting at 100. Flipped, the start is counted from the other end and is 92. With
        // nothing visible the length comes out at zero or less, which the caller checks.
        float share = size / length;
        from += (flip ? start + length - end : begin - start) * share;
        size = (end - begin) * share;
        start = begin;
        length = end - begin;
    };
    cutAxis(place.x, place.w, visible.x, visible.x + visible.w, source.x, source.width, quad.FlipX);
    cutAxis(place.y, place.h, visible.y, visible.y + visible.h, source.y, source.height, quad.FlipY);
    // The new bounds are in the place and the source; the quad's own position and size stay uncut,
    // so drawing must go by the place.
    cut.Source = source;
    return cut;
}

}  // namespace

void CopyingDrawer::Draw(std::span<const Quad> quads, std::span<const Rect> clips,
                         std::span<const QuadCorners> corners) {
    Clipping clipping(_renderer, clips);
    for (const Quad& quad : quads) {
        if ((quad.Tint & 255) == 0) continue;
        // Changing the clip costs a call to the renderer, so quads in a row with the same clip
        // share it.
        if (clipping.Differs(quad.Clip)) clipping.Use(quad.Clip);
        if (!clipping.Shows(quad)) continue;
        if (quad.Corners >= 0) {
            FillBetween(corners[quad.Corners], quad.Tint);
        } else if (quad.Degrees == 0) {
            DrawUpright(quad, clipping.Visible);
        } else {
            DrawTurned(quad);
        }
    }
}

void CopyingDrawer::DrawUpright(const Quad& quad, const SDL_Rect& visible) {
    // Both edges are rounded, not the edge and the width, so neighbours that share an edge at 12.5
    // meet on the same pixel without a gap or an overlap. What rounds to no width or height is
    // left out.
    int left = NearestPixel(quad.X - quad.Width / 2), right = NearestPixel(quad.X + quad.Width / 2);
    int top = NearestPixel(quad.Y - quad.Height / 2), bottom = NearestPixel(quad.Y + quad.Height / 2);
    if (left >= right || top >= bottom) return;
    SDL_FRect place = {float(left), float(top), float(right - left), float(bottom - top)};
    if (!quad.Picture) {
        if (!quad.Part.Texture) return Fill(place, ToArgb(quad.Tint), 0);
        if (place.w * place.h > LargestUncut) return;
        SDL_Rect source = PartRect(quad.Part);
        return Copy(quad.Part.Texture, &source, place, quad, false);
    }
    // A full screen of 1080 by 2340 has about 2.5 million pixels and passes uncut; 4000 by 3000
    // has 12 million and is cut first.
    if (place.w * place.h <= LargestCopy) return DrawPicture(quad, place);
    Quad cut = CutTo(visible, quad, place);
    if (place.w >= 1 && place.h >= 1) DrawPicture(cut, place);
}

void CopyingDrawer::DrawPicture(const Quad& quad, const SDL_FRect& place) {
    const auto& picture = _pictures.Find(quad, static_cast<int>(place.w), static_cast<int>(place.h));
    // The source is null because the texture is used whole. Where there is no texture, the picture
    // is drawn as one colour, tinted here by hand since no texture can carry the tint.
    if (picture.Texture) return Copy(picture.Texture, nullptr, place, quad, picture.Opaque);
    Fill(place, Tinted(picture.Color, quad.Tint), 0);
}

void CopyingDrawer::DrawTurned(const Quad& quad) {
    // At least one pixel each way, so a thin turned line stays visible, where an upright one may
    // round away.
    int width = std::max(1, NearestPixel(quad.Width)), height = std::max(1, NearestPixel(quad.Height));
    SDL_FRect place = {float(NearestPixel(quad.X - width / 2.0f)),
                       float(NearestPixel(quad.Y - height / 2.0f)), float(width), float(height)};
    if (place.w * place.h > LargestUncut) return;
    SDL_Texture* texture = quad.Part.Texture;
    SDL_Rect part = PartRect(quad.Part);
    if (quad.Picture) {
        const auto& picture = _pictures.Find(quad, width, height);
        if (!picture.Texture) return Fill(place, Tinted(picture.Color, quad.Tint), quad.Degrees);
        texture = picture.Texture;
    }
    if (!texture) return Fill(place, ToArgb(quad.Tint), quad.Degrees);
    Tint(texture, quad, SDL_BLENDMODE_BLEND);
    // Turned pixels fall between those of the screen, so neighbours are mixed to keep the picture
    // smooth. The null centre below makes SDL turn it about the middle of the place.
    SDL_SetTextureScaleMode(texture, SDL_ScaleModeLinear);
    SDL_RenderCopyExF(_renderer, texture, quad.Picture ? nullptr : &part, &place, quad.Degrees, nullptr,
                      SDL_FLIP_NONE);
}

void CopyingDrawer::Copy(SDL_Texture* texture, const SDL_Rect* source, const SDL_FRect& place,
                         const Quad& quad, bool opaque) {
    // Blending is skipped only if both the picture and the tint are opaque; otherwise what lies
    // beneath has to show through.
    Tint(texture, quad, opaque && (quad.Tint & 255) == 255 ? SDL_BLENDMODE_NONE : SDL_BLENDMODE_BLEND);
    SDL_RenderCopyF(_renderer, texture, source, &place);
}

void CopyingDrawer::Fill(const SDL_FRect& place, Argb color, float degrees) {
    if (color >> 24 == 0) return;
    SDL_SetRenderDrawBlendMode(_renderer, SDL_BLENDMODE_BLEND);
    if (degrees == 0) {
        SDL_SetRenderDrawColor(_renderer, color >> 16, color >> 8, color, color >> 24);
        SDL_RenderFillRectF(_renderer, &place);
        return;
    }
    SDL_Vertex corners[4];
    for (int i = 0; i < 4; ++i) {
        // Gives the corners in order around the outline, relative to the middle: (-,-), (+,-),
        // (+,+), (-,+). They are turned there first and moved to their place afterwards, so the
        // middle stays put.
        Vector2 corner = {i == 1 || i == 2 ? place.w / 2 : -place.w / 2, i >= 2 ? place.h / 2 : -place.h / 2};
        corner = Turned(corner, degrees);
        corners[i] = {{place.x + place.w / 2 + corner.x, place.y + place.h / 2 + corner.y}, ToSdl(color), {}};
    }
    FillTriangles(corners);
}

void CopyingDrawer::FillBetween(const QuadCorners& corners, std::uint32_t tint) {
    // Without blending it takes a quarter of the time.
    SDL_SetRenderDrawBlendMode(_renderer, (tint & 255) == 255 ? SDL_BLENDMODE_NONE : SDL_BLENDMODE_BLEND);
    SDL_Vertex vertices[4];
    for (int i = 0; i < 4; ++i) {
        vertices[i] = {
            {float(NearestPixel(corners[i].x)), float(NearestPixel(corners[i].y))}, ToSdl(ToArgb(tint)), {}};
    }
    FillTriangles(vertices);
}

void CopyingDrawer::FillTriangles(const SDL_Vertex (&corners)[4]) {
    // Two triangles that share the diagonal from corner 0 to corner 2. The corners must therefore
    // follow one another around the outline; in crossed order the triangles would overlap and
    // leave a part empty. Without a texture, SDL blends them by the renderer's draw mode, which
    // both callers set beforehand.
    constexpr int Triangles[] = {0, 1, 2, 0, 2, 3};
    SDL_RenderGeometry(_renderer, nullptr, corners, 4, Triangles, 6);
}

}  // namespace engine
