#pragma once

#include "engine/text/LetterPicture.h"

struct FT_Outline_;

namespace engine {

/// Adds to a letter's picture, which has room for it, the rim of this width in pixels around its shape. The
/// rim is as wide everywhere, also in narrow corners and where parts of the shape overlap.
void AddRim(LetterPicture& letter, const FT_Outline_& shape, float width);

}  // namespace engine
