#pragma once

#include <algorithm>

#include "engine/base/Rect.h"
#include "engine/draw/Camera.h"

namespace engine {

/// How the virtual screen lies in a window: in the middle, as large as fits. Pixels count from the top left
/// corner, units from the screen's lower left one.
class ScreenFit {
 public:
    explicit ScreenFit(Vector2 pixels)
        : _scale(std::min(pixels.x / ScreenSize.x, pixels.y / ScreenSize.y)),
          _corner{(pixels.x - ScreenSize.x * _scale) / 2, (pixels.y + ScreenSize.y * _scale) / 2} {}

    float PixelsPerUnit() const { return _scale; }
    Vector2 ToPixels(Vector2 units) const {
        return {_corner.x + units.x * _scale, _corner.y - units.y * _scale};
    }
    Vector2 ToUnits(Vector2 pixels) const {
        return {(pixels.x - _corner.x) / _scale, (_corner.y - pixels.y) / _scale};
    }
    /// The whole virtual screen, in pixels.
    Rect Pixels() const {
        return {_corner.x, _corner.y - ScreenSize.y * _scale, ScreenSize.x * _scale, ScreenSize.y * _scale};
    }

 private:
    float _scale;
    Vector2 _corner;
};

}  // namespace engine
