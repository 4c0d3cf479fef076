#pragma once

#include <SDL.h>

#include <algorithm>
#include <span>

#include "engine/base/Rect.h"
#include "engine/paint/Painter.h"
#include "engine/paint/Pixels.h"

namespace engine {

/// One way of drawing quads. The painter owns the one that fits its target.
class QuadDrawer {
 public:
    virtual ~QuadDrawer() = default;
    virtual void Draw(std::span<const Quad> quads, std::span<const Rect> clips,
                      std::span<const QuadCorners> corners) = 0;
    /// A frame is complete: the time to drop pictures that are out of use.
    virtual void EndFrame() = 0;
    /// See Painter::TextureBytes.
    virtual std::size_t TextureBytes() const { return 0; }
    /// See Painter::IsRough.
    virtual bool IsRough() const { return false; }
    /// The graphics device has lost its textures: they are made anew when next needed.
    virtual void Forget() {}
};

/// Rounds an edge, so that neighbours meet without gap or overlap wherever they lie. Layouts often end at
/// half a pixel, where two sums that should be equal may round apart; the odd offset keeps clear of that.
/// (Every quad comes through here, and this is several times as fast as std::floor.)
inline int NearestPixel(float edge) {
    constexpr int Far = 1'000'000;
    double within = std::min<double>(Far, std::max<double>(-Far, edge));
    return static_cast<int>(within + (Far + 0.502)) - Far;
}

/// The quad's tint with premultiplied colours.
inline Argb TintOf(const Quad& quad) { return Premultiplied(quad.Tint >> 8 | quad.Tint << 24); }

/// The part of the picture, in its pixels, where an empty one means all of it.
inline Rect SourceOf(const Picture& picture, const Rect& source) {
    if (source.width > 0 && source.height > 0) return source;
    return {0, 0, static_cast<float>(picture.Width), static_cast<float>(picture.Height)};
}

/// The half-size level of the quad's picture that it looks best with when it is stretched. It may be drawn a
/// little larger than its level before the next larger one looks better.
inline int LevelFor(const Quad& quad, int highest) {
    const Rect source = SourceOf(*quad.Picture, quad.Source);
    const float smaller = std::min(source.width / quad.Width, source.height / quad.Height) * 1.2f;
    return smaller < 2 ? 0 : std::min(std::ilogb(smaller), highest);
}

/// Follows the clips from quad to quad.
class Clipping {
 public:
    Clipping(Vector2Int target, std::span<const Rect> clips)
        : Visible{0, 0, target.x, target.y}, _clips(clips), _target(Visible) {}

    bool Differs(std::int16_t clip) const { return clip != _current; }
    void Use(std::int16_t clip) {
        _current = clip;
        Visible = _target;
        if (clip < 0 || static_cast<std::size_t>(clip) >= _clips.size()) return;
        const Rect& r = _clips[clip];
        int left = NearestPixel(r.x), top = NearestPixel(r.y);
        SDL_Rect wanted = {left, top, NearestPixel(r.Right()) - left, NearestPixel(r.Top()) - top};
        if (!SDL_IntersectRect(&wanted, &_target, &Visible)) Visible = {};
    }
    /// Whether any of the quad can lie inside the clip.
    bool Shows(const Quad& quad) const {
        float x = quad.Width / 2 + 1, y = quad.Height / 2 + 1;
        if (quad.Degrees != 0) x = y = x + y;
        return quad.X - x < Visible.x + Visible.w && quad.Y - y < Visible.y + Visible.h &&
               quad.X + x > Visible.x && quad.Y + y > Visible.y;
    }

    SDL_Rect Visible;

 private:
    std::span<const Rect> _clips;
    SDL_Rect _target;
    std::int16_t _current = -1;
};

}  // namespace engine
