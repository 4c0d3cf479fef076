#pragma once

#include <vector>

#include "engine/draw/Painter.h"

namespace engine {

/// Turns a whole picture, empty margin included, into quads for the painter: none, one, or nine when the
/// picture is a nine-part. `whole` says how it is to be drawn; its centre and size are those of the whole
/// picture. `scale` is the pixels of the target per unit of the picture, which the corners of a nine-part
/// keep.
void AddPicture(const Quad& whole, float scale, std::vector<Quad>& quads);

}  // namespace engine
