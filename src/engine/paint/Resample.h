#pragma once

#include <cstdint>

#include "engine/base/Rect.h"
#include "engine/paint/Pixels.h"

namespace engine {

/// A part of some pixels, counted from their top left corner. It may begin and end between pixels; nothing
/// outside of the bounds is looked at.
struct PixelArea {
    const std::uint8_t* Rgba = nullptr;
    int Stride = 0;  // pixels from one row to the next
    Rect Part;
    int Left = 0, Top = 0, Right = 0, Bottom = 0;
};

/// Fills the target (`stride` pixels from row to row) with the area, smoothly made smaller or larger. The
/// result's colours are premultiplied.
void Resample(const PixelArea& area, int width, int height, Argb* target, int stride);

}  // namespace engine
