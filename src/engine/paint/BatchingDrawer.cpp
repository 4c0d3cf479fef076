#include "engine/paint/BatchingDrawer.h"

#include "engine/paint/AtlasFiles.h"
#include "engine/paint/Pixels.h"
#include "engine/text/GlyphPages.h"

namespace engine {
namespace {

/// Things move in steps of an eighth of a pixel: smooth to the eye, and neighbours still share their edges.
float FinePixel(float edge) { return static_cast<float>(NearestPixel(edge * 8)) / 8; }

SDL_Color ColorOf(const Quad& quad) {
    const Argb color = TintOf(quad);
    return {Uint8(color >> 16), Uint8(color >> 8), Uint8(color), Uint8(color >> 24)};
}

}  // namespace

SDL_BlendMode BatchingDrawer::PremultipliedBlending() {
    return SDL_ComposeCustomBlendMode(SDL_BLENDFACTOR_ONE, SDL_BLENDFACTOR_ONE_MINUS_SRC_ALPHA,
                                      SDL_BLENDOPERATION_ADD, SDL_BLENDFACTOR_ONE,
                                      SDL_BLENDFACTOR_ONE_MINUS_SRC_ALPHA, SDL_BLENDOPERATION_ADD);
}

void BatchingDrawer::Draw(std::span<const Quad> quads, std::span<const Rect> clips,
                          std::span<const QuadCorners> corners) {
    Vector2Int size;
    SDL_GetRendererOutputSize(_renderer, &size.x, &size.y);
    Clipping clipping(size, clips);
    SDL_SetRenderDrawBlendMode(_renderer, PremultipliedBlending());
    for (const Quad& quad : quads) {
        if ((quad.Tint & 255) == 0) continue;
        if (clipping.Differs(quad.Clip)) {
            Flush();
            clipping.Use(quad.Clip);
            SDL_RenderSetClipRect(_renderer, &clipping.Visible);
        }
        if (!clipping.Shows(quad)) continue;
        Place place = Find(quad);
        if (place.Texture != _batch) Flush();
        _batch = place.Texture;
        if (quad.Corners < 0) {
            Add(quad, place);
        } else {
            for (Vector2 corner : corners[quad.Corners])
                _corners.push_back({{corner.x, corner.y}, ColorOf(quad), {}});
        }
    }
    Flush();
    SDL_RenderSetClipRect(_renderer, nullptr);
}

BatchingDrawer::Place BatchingDrawer::Find(const Quad& quad) {
    Place place;
    if (const Picture* picture = quad.Picture) {
        const int level = LevelFor(quad, AtlasLevels - 1);
        place.Scale = std::ldexp(1.0f, -level);
        const PictureSheets::Place found = _pictures.Find(*picture, level, quad.Grey);
        place.Texture = found.Texture;
        place.X = found.X;
        place.Y = found.Y;
    } else if (quad.Part.Page) {
        place.Texture = quad.Part.Page->Texture;
        place.X = quad.Part.X;
        place.Y = quad.Part.Y;
    }
    if (place.Texture) {
        int width = 0, height = 0;
        SDL_QueryTexture(place.Texture, nullptr, nullptr, &width, &height);
        place.TextureWidth = width;
        place.TextureHeight = height;
    }
    return place;
}

void BatchingDrawer::Add(const Quad& quad, const Place& place) {
    const Rect source = quad.Picture ? SourceOf(*quad.Picture, quad.Source)
                                     : Rect{0, 0, float(quad.Part.Width), float(quad.Part.Height)};
    float left = (place.X + source.x * place.Scale) / place.TextureWidth;
    float top = (place.Y + source.y * place.Scale) / place.TextureHeight;
    float right = left + source.width * place.Scale / place.TextureWidth;
    float bottom = top + source.height * place.Scale / place.TextureHeight;
    if (quad.FlipX) std::swap(left, right);
    if (quad.FlipY) std::swap(top, bottom);

    SDL_Color tint = ColorOf(quad);
    float x = quad.Width / 2, y = quad.Height / 2;
    if (quad.Degrees == 0) {
        float x0 = FinePixel(quad.X - x), x1 = FinePixel(quad.X + x);
        float y0 = FinePixel(quad.Y - y), y1 = FinePixel(quad.Y + y);
        _corners.insert(_corners.end(), {{{x0, y0}, tint, {left, top}},
                                         {{x1, y0}, tint, {right, top}},
                                         {{x1, y1}, tint, {right, bottom}},
                                         {{x0, y1}, tint, {left, bottom}}});
        return;
    }
    Vector2 a = Turned({x, y}, quad.Degrees), b = Turned({x, -y}, quad.Degrees);
    _corners.insert(_corners.end(), {{{quad.X - a.x, quad.Y - a.y}, tint, {left, top}},
                                     {{quad.X + b.x, quad.Y + b.y}, tint, {right, top}},
                                     {{quad.X + a.x, quad.Y + a.y}, tint, {right, bottom}},
                                     {{quad.X - b.x, quad.Y - b.y}, tint, {left, bottom}}});
}

void BatchingDrawer::Flush() {
    if (_corners.empty()) return;
    std::size_t quads = _corners.size() / 4;
    for (int first = static_cast<int>(_triangles.size() / 6) * 4; _triangles.size() < quads * 6; first += 4) {
        for (int corner : {0, 1, 2, 0, 2, 3}) _triangles.push_back(first + corner);
    }
    SDL_RenderGeometry(_renderer, _batch, _corners.data(), static_cast<int>(_corners.size()),
                       _triangles.data(), static_cast<int>(quads * 6));
    _corners.clear();
}

}  // namespace engine
