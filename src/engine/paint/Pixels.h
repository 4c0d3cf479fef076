#pragma once

#include <algorithm>
#include <cstdint>
#include <vector>

namespace engine {

/// Colours as the game's textures have them: 0xAARRGGBB. Pictures, tints and files speak RGBA.
using Argb = std::uint32_t;

constexpr Argb MakeArgb(unsigned r, unsigned g, unsigned b, unsigned a) {
    return a << 24 | r << 16 | g << 8 | b;
}

/// The share of a byte: 255 leaves the value as it is.
constexpr unsigned Share(unsigned value, unsigned part) { return (value * part + 127) / 255; }

constexpr Argb Premultiplied(Argb color) {
    unsigned a = color >> 24;
    return MakeArgb(Share(color >> 16 & 255, a), Share(color >> 8 & 255, a), Share(color & 255, a), a);
}

/// The colour that was drawn, when what was drawn on transparent ground is read back: there it has come out
/// darker.
constexpr Argb Unmultiplied(Argb color) {
    const unsigned a = color >> 24;
    if (a == 0) return color;
    auto part = [&](unsigned value) { return std::min((value * 255 + a / 2) / a, 255u); };
    return MakeArgb(part(color >> 16 & 255), part(color >> 8 & 255), part(color & 255), a);
}

/// Both premultiplied.
constexpr Argb Tinted(Argb color, Argb tint) {
    return MakeArgb(Share(color >> 16 & 255, tint >> 16 & 255), Share(color >> 8 & 255, tint >> 8 & 255),
                    Share(color & 255, tint & 255), Share(color >> 24, tint >> 24));
}

/// The same brightness without its colour, a little paler, as disabled things look.
constexpr Argb Greyed(Argb color) {
    unsigned light = ((color >> 16 & 255) * 77 + (color >> 8 & 255) * 151 + (color & 255) * 28) >> 8;
    return (color & 0xFF000000) | light * 0x010101;
}

inline Argb ReadRgba(const std::uint8_t* pixel) { return MakeArgb(pixel[0], pixel[1], pixel[2], pixel[3]); }

/// Pixels in memory, row by row. Where they can be transparent, their colours are premultiplied.
struct PixelImage {
    int Width = 0, Height = 0;
    std::vector<Argb> Pixels;

    static PixelImage OfSize(int width, int height) {
        return {width, height, std::vector<Argb>(static_cast<std::size_t>(width) * height)};
    }
    Argb* Row(int y) { return Pixels.data() + static_cast<std::size_t>(y) * Width; }
    const Argb* Row(int y) const { return Pixels.data() + static_cast<std::size_t>(y) * Width; }
};

}  // namespace engine
