#include "engine/draw/BatchingDrawer.h"

#include <algorithm>
#include <cmath>

#include "engine/draw/AtlasFiles.h"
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

void BatchingDrawer::Draw(std::span<const Quad> quads, std::span<const Rect> clips,
                          std::span<const QuadCorners> corners) {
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
        if (quad.Corners < 0) {
            Add(quad, place);
        } else {
            for (Vector2 corner : corners[quad.Corners])
                _corners.push_back({{corner.x, corner.y}, TintOf(quad), {}});
        }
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
        int level = smaller < 2 ? 0 : std::min(std::ilogb(smaller), AtlasLevels - 1);
        place.Scale = std::ldexp(1.0f, -level);
        place.Texture = TextureOf(*picture, level, quad.Grey);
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

SDL_Texture* BatchingDrawer::TextureOf(const Picture& picture, int level, bool grey) {
    SDL_Texture*& texture = _textures[{&picture, level, grey}];
    if (texture) return texture;
    if (grey) {
        texture = MakeTexture(picture.Width >> level, picture.Height >> level);
        Upload(picture, level, grey, texture, 0, 0, 0);
        return texture;
    }
    SDL_Texture*& page = _pages[{picture.Page, level}];
    Vector2Int size = _atlas.Pages()[picture.Page];
    if (!page) page = MakeTexture(size.x >> level, size.y >> level);
    Upload(picture, level, grey, page, picture.X >> level, picture.Y >> level, AtlasRim >> level);
    return texture = page;
}

SDL_Texture* BatchingDrawer::MakeTexture(int width, int height) {
    SDL_Texture* texture =
        SDL_CreateTexture(_renderer, SDL_PIXELFORMAT_ARGB8888, SDL_TEXTUREACCESS_STATIC, width, height);
    SDL_SetTextureBlendMode(texture, PremultipliedBlending());
    SDL_SetTextureScaleMode(texture, SDL_ScaleModeLinear);
    return texture;
}

void BatchingDrawer::Upload(const Picture& picture, int level, bool grey, SDL_Texture* texture, int x, int y,
                            int rim) {
    const Atlas::Level& from = _atlas.Unpack(picture, level);
    SDL_Rect place = {x - rim, y - rim, from.Width + 2 * rim, from.Height + 2 * rim};
    std::vector<Argb> pixels;
    pixels.reserve(static_cast<std::size_t>(place.w) * place.h);
    for (int row = -rim; row < from.Height + rim; ++row) {
        const std::uint8_t* line =
            &from.Pixels[std::size_t{4} * from.Width * std::clamp(row, 0, from.Height - 1)];
        for (int column = -rim; column < from.Width + rim; ++column) {
            Argb color = Premultiplied(ReadRgba(line + 4 * std::clamp(column, 0, from.Width - 1)));
            pixels.push_back(grey ? Greyed(color) : color);
        }
    }
    SDL_UpdateTexture(texture, &place, pixels.data(), place.w * 4);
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
        if (std::get<bool>(key)) SDL_DestroyTexture(texture);
    }
    for (auto& [key, texture] : _pages) SDL_DestroyTexture(texture);
    _textures.clear();
    _pages.clear();
}

}  // namespace engine
