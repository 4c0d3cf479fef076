#include "engine/draw/BatchingDrawer.h"

#include <algorithm>
#include <cmath>

#include "engine/draw/Pixels.h"

namespace engine {
namespace {

/// Things move in steps of an eighth of a pixel: smooth to the eye, and neighbours still share their edges.
float FinePixel(float edge) { return static_cast<float>(NearestPixel(edge * 8)) / 8; }

SDL_Color TintOf(const Quad& quad) {
    Argb color = Premultiplied(quad.Tint >> 8 | quad.Tint << 24);
    return {Uint8(color >> 16), Uint8(color >> 8), Uint8(color), Uint8(color >> 24)};
}

}  // namespace

SDL_BlendMode BatchingDrawer::PremultipliedBlending() {
    return SDL_ComposeCustomBlendMode(SDL_BLENDFACTOR_ONE, SDL_BLENDFACTOR_ONE_MINUS_SRC_ALPHA,
                                      SDL_BLENDOPERATION_ADD, SDL_BLENDFACTOR_ONE,
                                      SDL_BLENDFACTOR_ONE_MINUS_SRC_ALPHA, SDL_BLENDOPERATION_ADD);
}

void BatchingDrawer::Draw(std::span<const Quad> quads, std::span<const Rect> clips) {
    Clipping clipping(_renderer, clips);
    SDL_SetRenderDrawBlendMode(_renderer, PremultipliedBlending());
    for (const Quad& quad : quads) {
        if ((quad.Tint & 255) == 0) continue;
        if (clipping.Differs(quad.Clip)) {
            Flush();
            clipping.Use(quad.Clip);
        }
        if (!clipping.Shows(quad)) continue;
        Place place = Find(quad);
        if (place.Texture != _batch) Flush();
        _batch = place.Texture;
        Add(quad, place);
    }
    Flush();
}

BatchingDrawer::Place BatchingDrawer::Find(const Quad& quad) {
    Place place;
    if (const Picture* picture = quad.Picture) {
        float width = quad.Source.width > 0 ? quad.Source.width : picture->Width;
        float height = quad.Source.height > 0 ? quad.Source.height : picture->Height;
        // A picture may be drawn a little larger than its level before the next larger one looks better.
        float smaller = std::min(width / quad.Width, height / quad.Height) * 1.2f;
        int levels = static_cast<int>(_atlas.Page(picture->Page).size());
        int level = smaller < 2 ? 0 : std::min(std::ilogb(smaller), levels - 1);
        place.Scale = std::ldexp(1.0f, -level);
        place.Texture = quad.Grey ? GreyTexture(*picture, level) : PageTexture(picture->Page, level);
        place.X = quad.Grey ? 0 : picture->X * place.Scale;
        place.Y = quad.Grey ? 0 : picture->Y * place.Scale;
    } else {
        place.Texture = quad.Part.Texture;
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

SDL_Texture* BatchingDrawer::PageTexture(int page, int level) {
    const Atlas::Level& pixels = _atlas.Page(page)[level];
    SDL_Texture*& texture = _textures[{pixels.Pixels, level}];
    if (!texture) texture = Upload(pixels, {0, 0, pixels.Width, pixels.Height}, false);
    return texture;
}

SDL_Texture* BatchingDrawer::GreyTexture(const Picture& picture, int level) {
    SDL_Texture*& texture = _textures[{&picture, level}];
    if (texture) return texture;
    const Atlas::Level& pixels = _atlas.Page(picture.Page)[level];
    int left = picture.X >> level, top = picture.Y >> level;
    int width = std::clamp(picture.Width >> level, 1, pixels.Width - left);
    int height = std::clamp(picture.Height >> level, 1, pixels.Height - top);
    return texture = Upload(pixels, {left, top, width, height}, true);
}

SDL_Texture* BatchingDrawer::Upload(const Atlas::Level& page, SDL_Rect part, bool grey) {
    SDL_Texture* texture =
        SDL_CreateTexture(_renderer, SDL_PIXELFORMAT_ARGB8888, SDL_TEXTUREACCESS_STATIC, part.w, part.h);
    if (!texture) return nullptr;
    constexpr int RowsAtOnce = 64;
    std::vector<Argb> pixels(static_cast<std::size_t>(part.w) * RowsAtOnce);
    for (int from = 0; from < part.h; from += RowsAtOnce) {
        SDL_Rect rows = {0, from, part.w, std::min(RowsAtOnce, part.h - from)};
        Argb* out = pixels.data();
        for (int y = 0; y < rows.h; ++y) {
            const std::uint8_t* in =
                page.Pixels + (static_cast<std::size_t>(part.y + from + y) * page.Width + part.x) * 4;
            for (int x = 0; x < part.w; ++x, in += 4) {
                Argb color = Premultiplied(ReadRgba(in));
                *out++ = grey ? Greyed(color) : color;
            }
        }
        SDL_UpdateTexture(texture, &rows, pixels.data(), part.w * 4);
    }
    SDL_SetTextureBlendMode(texture, PremultipliedBlending());
    SDL_SetTextureScaleMode(texture, SDL_ScaleModeLinear);
    return texture;
}

void BatchingDrawer::Add(const Quad& quad, const Place& place) {
    Rect source = quad.Source;
    if (!quad.Picture) {
        source = {0, 0, float(quad.Part.Width), float(quad.Part.Height)};
    } else if (source.width <= 0 || source.height <= 0) {
        source = {0, 0, float(quad.Picture->Width), float(quad.Picture->Height)};
    }
    float left = (place.X + source.x * place.Scale) / place.TextureWidth;
    float top = (place.Y + source.y * place.Scale) / place.TextureHeight;
    float right = left + source.width * place.Scale / place.TextureWidth;
    float bottom = top + source.height * place.Scale / place.TextureHeight;
    if (quad.FlipX) std::swap(left, right);
    if (quad.FlipY) std::swap(top, bottom);

    SDL_Color tint = TintOf(quad);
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

void BatchingDrawer::Forget() {
    for (auto& [key, texture] : _textures) {
        if (texture) SDL_DestroyTexture(texture);
    }
    _textures.clear();
}

}  // namespace engine
