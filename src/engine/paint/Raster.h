#pragma once

#include <SDL.h>

#include <vector>

#include "engine/base/Rect.h"
#include "engine/paint/Painter.h"
#include "engine/paint/Pixels.h"

namespace engine {

/// A part of some pixels, to be drawn larger, smaller or turned. The part may begin and end between pixels;
/// nothing outside of `Bounds` is looked at, but for one clear pixel all around, by which edges that are
/// turned become soft.
struct PixelPart {
    const PixelImage* Pixels = nullptr;
    Rect Part;  // y down, as the pixels
    SDL_Rect Bounds = {};
    bool FlipX = false, FlipY = false;
};

/// Draws upon pixels in memory, and does there what a graphics card would do. All colours are premultiplied.
class Raster {
 public:
    explicit Raster(PixelImage& target) : _target(target) {}

    /// Nothing outside of it is drawn. It lies within the target.
    void SetClip(const SDL_Rect& clip) { _clip = clip; }

    void Fill(const SDL_Rect& place, Argb color);
    /// Between corners, of which each is seen from all others. Neighbours with common ones meet exactly.
    void Fill(const QuadCorners& corners, Argb color);
    /// A part of the picture as large as it is, with its top left corner there.
    void Copy(const PixelImage& picture, const SDL_Rect& part, int x, int y, Argb tint, bool isOpaque);
    void Stretch(const PixelPart& part, const SDL_Rect& place, Argb tint);
    /// Around its centre, clockwise.
    void Turn(const PixelPart& part, Vector2 center, Vector2 size, float degrees, Argb tint);

 private:
    struct Point {  // of a line: a pixel, and how much of the next one is seen there, in 256ths
        int Pixel = 0, Share = 0;
    };
    static Point PointAt(int at, int length, float from, float size, int low, int high, bool isFlipped);
    const Argb* Between(const PixelPart& part, Point row, int left, int right);

    PixelImage& _target;
    SDL_Rect _clip = {0, 0, _target.Width, _target.Height};
    std::vector<Point> _columns;
    std::vector<Argb> _mixed, _row;  // kept, to take no memory in each frame
};

}  // namespace engine
