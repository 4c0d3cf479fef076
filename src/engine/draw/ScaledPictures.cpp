#include "engine/draw/ScaledPictures.h"

#include <algorithm>
#include <bit>
#include <cmath>
#include <optional>

#include "engine/draw/AtlasFiles.h"
#include "engine/draw/Resample.h"

namespace engine {
namespace {

constexpr std::size_t Budget = 48 << 20;

/// The part of the picture on the smallest level that is still at least as large as it will be drawn.
PixelArea FindArea(const Atlas& atlas, const Picture& picture, Rect source, int width, int height) {
    if (source.width <= 0 || source.height <= 0) {
        source = {0, 0, static_cast<float>(picture.Width), static_cast<float>(picture.Height)};
    }
    float smaller = std::min(source.width / width, source.height / height);
    int level = smaller < 2 ? 0 : std::min(std::ilogb(smaller), AtlasLevels - 1);
    float scale = std::ldexp(1.0f, -level);
    const Atlas::Level& pixels = atlas.Unpack(picture, level);
    return {.Rgba = pixels.Pixels.data(),
            .Stride = pixels.Width,
            .Part = {source.x * scale, source.y * scale, source.width * scale, source.height * scale},
            .Right = pixels.Width,
            .Bottom = pixels.Height};
}

/// The colour of an area that has only one, like the middle of a panel; such an area needs no texture.
std::optional<Argb> OnlyColor(const PixelArea& area) {
    int left = std::max(area.Left, static_cast<int>(area.Part.x));
    int top = std::max(area.Top, static_cast<int>(area.Part.y));
    int right = std::min(area.Right, static_cast<int>(std::ceil(area.Part.Right())));
    int bottom = std::min(area.Bottom, static_cast<int>(std::ceil(area.Part.Top())));
    auto pixel = [&](int x, int y) {
        return ReadRgba(area.Rgba + (static_cast<std::size_t>(y) * area.Stride + x) * 4);
    };
    for (int y = top; y < bottom; ++y) {
        for (int x = left; x < right; ++x) {
            if (pixel(x, y) != pixel(left, top)) return {};
        }
    }
    return pixel(left, top);
}

void Flip(Argb* pixels, int stride, int width, int height, bool x, bool y) {
    for (int row = 0; x && row < height; ++row)
        std::reverse(pixels + row * stride, pixels + row * stride + width);
    for (int row = 0; y && row < height / 2; ++row) {
        std::swap_ranges(pixels + row * stride, pixels + row * stride + width,
                         pixels + (height - 1 - row) * stride);
    }
}

}  // namespace

std::size_t ScaledPictures::Hash::operator()(const Key& key) const {
    std::uint64_t hash = reinterpret_cast<std::uintptr_t>(key.Picture) >> 4;
    auto mix = [&](std::uint64_t value) { hash = (hash ^ value) * 0x9E3779B97F4A7C15u, hash ^= hash >> 32; };
    mix(std::uint64_t(key.Width) << 32 | std::uint32_t(key.Height) << 3 | key.FlipX << 2 | key.FlipY << 1 |
        key.Grey);
    mix(std::uint64_t(std::bit_cast<std::uint32_t>(key.Source.x)) << 32 |
        std::bit_cast<std::uint32_t>(key.Source.y));
    mix(std::uint64_t(std::bit_cast<std::uint32_t>(key.Source.width)) << 32 |
        std::bit_cast<std::uint32_t>(key.Source.height));
    return hash;
}

const ScaledPictures::Version& ScaledPictures::Find(const Quad& quad, int width, int height) {
    Key key = {quad.Picture, quad.Source, width, height, quad.FlipX, quad.FlipY, quad.Grey};
    if (_asked == _lastFound.size()) _lastFound.push_back(nullptr);
    Versions::value_type*& found = _lastFound[_asked++];
    if (!found || found->first != key) {
        auto [place, isNew] = _versions.try_emplace(key);
        found = &*place;
        if (isNew) {
            found->second = Make(key);
            _bytes += found->second.Bytes;
            _new.push_back(key);
        }
    }
    found->second.LastFrame = _frame;
    return found->second;
}

ScaledPictures::Version ScaledPictures::Make(const Key& key) {
    Version version;
    PixelArea area = FindArea(_atlas, *key.Picture, key.Source, key.Width, key.Height);
    if (std::optional<Argb> color = OnlyColor(area)) {
        version.Color = key.Grey ? Greyed(*color) : *color;
        return version;
    }
    version.Texture = SDL_CreateTexture(_renderer, SDL_PIXELFORMAT_ARGB8888, SDL_TEXTUREACCESS_STREAMING,
                                        key.Width, key.Height);
    void* memory = nullptr;
    int pitch = 0;
    if (!version.Texture || SDL_LockTexture(version.Texture, nullptr, &memory, &pitch) != 0) return version;
    version.Bytes = static_cast<std::size_t>(pitch) * key.Height;
    Argb* pixels = static_cast<Argb*>(memory);
    int stride = pitch / 4;
    Resample(area, key.Width, key.Height, pixels, stride);
    Flip(pixels, stride, key.Width, key.Height, key.FlipX, key.FlipY);
    version.Opaque = true;
    for (int y = 0; y < key.Height; ++y) {
        for (Argb* pixel = pixels + y * stride; pixel != pixels + y * stride + key.Width; ++pixel) {
            if (key.Grey) *pixel = Greyed(*pixel);
            version.Opaque &= *pixel >> 24 == 255;
        }
    }
    SDL_UnlockTexture(version.Texture);
    SDL_SetTextureBlendMode(version.Texture, SDL_BLENDMODE_BLEND);
    return version;
}

void ScaledPictures::Remove(Versions::iterator version) {
    _bytes -= version->second.Bytes;
    if (version->second.Texture) SDL_DestroyTexture(version->second.Texture);
    _versions.erase(version);
    std::fill(_lastFound.begin(), _lastFound.end(), nullptr);
}

void ScaledPictures::EndFrame() {
    for (std::size_t i = 0; i < _newBefore; ++i) {
        auto version = _versions.find(_new[i]);
        if (version != _versions.end() && version->second.LastFrame != _frame) Remove(version);
    }
    _new.erase(_new.begin(), _new.begin() + _newBefore);
    _newBefore = _new.size();
    if (_bytes > Budget) KeepBudget();
    _asked = 0;
    ++_frame;
}

void ScaledPictures::KeepBudget() {
    std::vector<std::pair<std::uint32_t, Versions::iterator>> unused;
    for (auto version = _versions.begin(); version != _versions.end(); ++version) {
        if (version->second.LastFrame != _frame) unused.emplace_back(version->second.LastFrame, version);
    }
    std::sort(unused.begin(), unused.end(), [](auto& a, auto& b) { return a.first < b.first; });
    for (auto& [frame, version] : unused) {
        if (_bytes <= Budget * 3 / 4) return;
        Remove(version);
    }
}

void ScaledPictures::Clear() {
    for (auto& [key, version] : _versions) {
        if (version.Texture) SDL_DestroyTexture(version.Texture);
    }
    _versions.clear();
    _lastFound.clear();
    _new.clear();
    _newBefore = _bytes = _asked = 0;
}

}  // namespace engine
