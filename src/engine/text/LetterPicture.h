#pragma once

#include <cstdint>
#include <vector>

#include "engine/paint/Pixels.h"

namespace engine {

/// A letter as a picture, and where it lies from the pen, which stands at the start of the letter on the line
/// it is written on (y down).
struct LetterPicture {
    int Left = 0, Top = 0, Width = 0, Height = 0;
    std::vector<std::uint8_t> Cover;  // how much of each pixel the letter covers, in whatever colour
    std::vector<Argb> Colors;         // instead of it, for a letter with colours of its own; premultiplied
};

}  // namespace engine
