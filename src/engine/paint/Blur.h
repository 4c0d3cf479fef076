#pragma once

#include "engine/paint/Pixels.h"

namespace engine {

/// A small, strongly blurred copy of a screen, equally soft whatever the screen's size. Stretched back over
/// the screen it shows no steps.
PixelImage Blurred(const PixelImage& screen);

}  // namespace engine
