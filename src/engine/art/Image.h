#pragma once

#include <cstdint>
#include <filesystem>
#include <string>
#include <vector>

#include "engine/base/Color.h"

namespace engine::art {

/// A picture while it is being packed: RGBA, 8 bits each, not premultiplied, rows from the top.
struct Image {
    int Width = 0, Height = 0;
    std::vector<std::uint8_t> Pixels;

    Image() = default;
    Image(int width, int height) : Width(width), Height(height), Pixels(4 * std::size_t(width) * height) {}
    std::uint8_t* At(int x, int y) { return &Pixels[4 * (std::size_t(y) * Width + x)]; }
    const std::uint8_t* At(int x, int y) const { return &Pixels[4 * (std::size_t(y) * Width + x)]; }
};

/// A rectangle of pixels, from the top left corner.
struct PixelRect {
    int X = 0, Y = 0, Width = 0, Height = 0;
};

/// Reads a picture file of any usual format. Throws when that fails.
Image LoadImage(const std::filesystem::path& file);
/// Draws an SVG at its own size. Throws when there is nothing to draw.
Image DrawShape(const std::string& svg);

/// The smallest rectangle, on a grid of the given step, that holds all visible pixels.
PixelRect VisiblePart(const Image& image, int step);
Image Cut(const Image& image, const PixelRect& part);
bool IsOpaque(const Image& image);
/// The picture above its own soft shadow, which lies so many pixels lower; a margin of twice as much is added
/// on all sides.
Image WithShadow(const Image& image, int down);

/// Lays a thing on a picture, made so much smaller that it fills the place.
void PutOn(Image& picture, const Image& thing, const PixelRect& place);

/// The same thing in one colour, as if it were painted or dyed: what is light or dark stays so. `edge` is the
/// colour in the shade.
Image Dyed(Image image, const Color& face, const Color& edge);

/// The picture at half its size. Transparent pixels do not darken their neighbours.
Image Halved(const Image& image);
/// Gives faint pixels the colour of the strong ones next to them. Where an edge is smoothed, the colours of
/// both sides are mixed: black shadows and empty pixels would draw a dark line around everything.
void SpreadColors(Image& image);

}  // namespace engine::art
