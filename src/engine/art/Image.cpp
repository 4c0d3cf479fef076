#include "engine/art/Image.h"

#include <SDL_image.h>

#include <algorithm>
#include <memory>
#include <stdexcept>

namespace engine::art {
namespace {

constexpr float ShadowAlpha = 0.14f;
/// Pixels below this alpha lend their colour from their neighbours. It lies above the alpha of shadows.
constexpr int Faint = 48;

struct FreeSurface {
    void operator()(SDL_Surface* surface) const { SDL_FreeSurface(surface); }
};
using Surface = std::unique_ptr<SDL_Surface, FreeSurface>;

Image FromSurface(Surface loaded) {
    if (!loaded) throw std::runtime_error(IMG_GetError());
    Surface rgba(SDL_ConvertSurfaceFormat(loaded.get(), SDL_PIXELFORMAT_RGBA32, 0));
    if (!rgba) throw std::runtime_error(SDL_GetError());
    Image image(rgba->w, rgba->h);
    auto* rows = static_cast<const std::uint8_t*>(rgba->pixels);
    for (int y = 0; y < image.Height; ++y)
        std::copy_n(rows + std::size_t(y) * rgba->pitch, 4 * image.Width, image.At(0, y));
    return image;
}

/// The mean of the pixels to both sides, `reach` each way, along rows (step 1) or columns (step width).
std::vector<float> Smeared(const std::vector<float>& values, int width, int height, int reach, bool rows) {
    std::vector<float> result(values.size());
    int lines = rows ? height : width, length = rows ? width : height;
    int step = rows ? 1 : width, lineStep = rows ? width : 1;
    for (int line = 0; line < lines; ++line) {
        const float* from = &values[line * lineStep];
        float sum = 0;
        for (int i = -reach; i < length; ++i) {
            if (i + reach < length) sum += from[(i + reach) * step];
            if (i - reach - 1 >= 0) sum -= from[(i - reach - 1) * step];
            if (i >= 0) result[line * lineStep + i * step] = sum / (2 * reach + 1);
        }
    }
    return result;
}

}  // namespace

Image LoadImage(const std::filesystem::path& file) {
    // Else threads that load their first pictures would set up the formats at the same time.
    [[maybe_unused]] static const int formats = IMG_Init(IMG_INIT_PNG | IMG_INIT_WEBP);
    return FromSurface(Surface(IMG_Load(file.c_str())));
}

Image DrawShape(const std::string& svg) {
    SDL_RWops* source = SDL_RWFromConstMem(svg.data(), static_cast<int>(svg.size()));
    Surface surface(IMG_LoadSVG_RW(source));
    SDL_RWclose(source);
    return FromSurface(std::move(surface));
}

PixelRect VisiblePart(const Image& image, int step) {
    int left = image.Width, right = 0, top = image.Height, bottom = 0;
    for (int y = 0; y < image.Height; ++y)
        for (int x = 0; x < image.Width; ++x) {
            if (image.At(x, y)[3] == 0) continue;
            left = std::min(left, x), right = std::max(right, x + 1);
            top = std::min(top, y), bottom = std::max(bottom, y + 1);
        }
    if (right == 0) return {};
    left = left / step * step, top = top / step * step;
    right = (right + step - 1) / step * step, bottom = (bottom + step - 1) / step * step;
    return {left, top, right - left, bottom - top};
}

Image Cut(const Image& image, const PixelRect& part) {
    Image result(part.Width, part.Height);
    for (int y = 0; y < part.Height; ++y)
        std::copy_n(image.At(part.X, part.Y + y), 4 * part.Width, result.At(0, y));
    return result;
}

bool IsOpaque(const Image& image) {
    for (std::size_t i = 3; i < image.Pixels.size(); i += 4)
        if (image.Pixels[i] != 255) return false;
    return true;
}

Image WithShadow(const Image& image, int down) {
    int margin = 2 * down;
    Image result(image.Width + 2 * margin, image.Height + 2 * margin);
    std::vector<float> shadow(std::size_t(result.Width) * result.Height);
    for (int y = 0; y < image.Height; ++y)
        for (int x = 0; x < image.Width; ++x)
            shadow[(y + margin + down) * result.Width + x + margin] = image.At(x, y)[3] * ShadowAlpha;
    int reach = std::max(1, down / 4);
    for (bool rows : {true, false, true, false})
        shadow = Smeared(shadow, result.Width, result.Height, reach, rows);

    for (int y = 0; y < result.Height; ++y)
        for (int x = 0; x < result.Width; ++x) result.At(x, y)[3] = std::lround(shadow[y * result.Width + x]);
    for (int y = 0; y < image.Height; ++y)
        for (int x = 0; x < image.Width; ++x) {
            const std::uint8_t* above = image.At(x, y);
            std::uint8_t* pixel = result.At(x + margin, y + margin);
            float alpha = above[3] + pixel[3] * (255 - above[3]) / 255.f;
            if (alpha == 0) continue;
            for (int c = 0; c < 3; ++c) pixel[c] = std::lround(above[c] * above[3] / alpha);
            pixel[3] = std::lround(alpha);
        }
    return result;
}

void PutOn(Image& picture, const Image& thing, const PixelRect& place) {
    constexpr int Points = 4;  // of the thing, each way, for a pixel
    for (int y = 0; y < place.Height; ++y)
        for (int x = 0; x < place.Width; ++x) {
            unsigned sum[4] = {};
            for (int i = 0; i < Points * Points; ++i) {
                const std::uint8_t* from =
                    thing.At((x * Points + i % Points) * thing.Width / (place.Width * Points),
                             (y * Points + i / Points) * thing.Height / (place.Height * Points));
                for (int c = 0; c < 3; ++c) sum[c] += from[c] * from[3];
                sum[3] += from[3];
            }
            std::uint8_t* pixel = picture.At(place.X + x, place.Y + y);
            const float covered = sum[3] / (255.f * Points * Points), below = pixel[3] * (1 - covered);
            const float alpha = 255 * covered + below;
            if (sum[3] == 0) continue;
            for (int c = 0; c < 3; ++c)
                pixel[c] = std::lround((255 * covered * sum[c] / sum[3] + below * pixel[c]) / alpha);
            pixel[3] = std::lround(alpha);
        }
}

Image Dyed(Image image, const Color& face, const Color& edge) {
    auto brightness = [](const std::uint8_t* pixel) {
        return (0.3f * pixel[0] + 0.59f * pixel[1] + 0.11f * pixel[2]) / 255;
    };
    std::vector<float> seen;
    for (std::size_t i = 0; i < image.Pixels.size(); i += 4)
        if (image.Pixels[i + 3] > 127) seen.push_back(brightness(&image.Pixels[i]));
    if (seen.empty()) return image;
    std::ranges::sort(seen);
    const float darkest = seen[seen.size() / 50], lightest = seen[seen.size() - 1 - seen.size() / 50];
    const float middle =
        std::clamp(seen[seen.size() / 2], Lerp(darkest, lightest, 0.35f), Lerp(darkest, lightest, 0.65f));
    const Color shade = Lerp(edge, {0.27f, 0.08f, 0.35f}, 0.2f), light = Lerp(face, Color::White(), 0.5f);
    for (std::size_t i = 0; i < image.Pixels.size(); i += 4) {
        std::uint8_t* pixel = &image.Pixels[i];
        const float bright = std::clamp(brightness(pixel), darkest, lightest);
        const Color color = bright < middle
                                ? Lerp(shade, face, (bright - darkest) / (middle - darkest))
                                : Lerp(face, light, (bright - middle) / std::max(lightest - middle, 0.01f));
        pixel[0] = std::lround(255 * color.r), pixel[1] = std::lround(255 * color.g);
        pixel[2] = std::lround(255 * color.b);
    }
    return image;
}

Image Halved(const Image& image) {
    Image result(image.Width / 2, image.Height / 2);
    for (int y = 0; y < result.Height; ++y)
        for (int x = 0; x < result.Width; ++x) {
            unsigned sum[4] = {};
            for (int i = 0; i < 4; ++i) {
                const std::uint8_t* from = image.At(2 * x + i % 2, 2 * y + i / 2);
                for (int c = 0; c < 3; ++c) sum[c] += from[c] * from[3];
                sum[3] += from[3];
            }
            if (sum[3] == 0) continue;
            std::uint8_t* pixel = result.At(x, y);
            for (int c = 0; c < 3; ++c) pixel[c] = (sum[c] + sum[3] / 2) / sum[3];
            pixel[3] = (sum[3] + 2) / 4;
        }
    return result;
}

void SpreadColors(Image& image) {
    const Image before = image;
    for (int y = 0; y < image.Height; ++y)
        for (int x = 0; x < image.Width; ++x) {
            std::uint8_t* pixel = image.At(x, y);
            if (pixel[3] >= Faint) continue;
            unsigned sum[4] = {};
            for (int ny = std::max(0, y - 1); ny < std::min(image.Height, y + 2); ++ny)
                for (int nx = std::max(0, x - 1); nx < std::min(image.Width, x + 2); ++nx) {
                    const std::uint8_t* from = before.At(nx, ny);
                    for (int c = 0; c < 3; ++c) sum[c] += from[c] * from[3];
                    sum[3] += from[3];
                }
            for (int c = 0; c < 3; ++c) pixel[c] = sum[3] ? sum[c] / sum[3] : 0;
        }
}

}  // namespace engine::art
