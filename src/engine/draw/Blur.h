#pragma once

#include <vector>

#include "engine/draw/Pixels.h"

namespace engine {

/// Opaque pixels in memory, row by row.
struct PixelImage {
    int Width = 0, Height = 0;
    std::vector<Argb> Pixels;
};

/// A small, strongly blurred copy of a screen, equally soft whatever the screen's size. Stretched back over
/// the screen it shows no steps.
PixelImage Blurred(const PixelImage& screen);

}  // namespace engine
