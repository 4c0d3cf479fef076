#pragma once

#include <SDL.h>

#include <algorithm>
#include <span>

#include "engine/base/Rect.h"
#include "engine/draw/Painter.h"

namespace engine {

/// One way of putting quads onto a renderer. The painter owns the one that fits its renderer.
class QuadDrawer {
 public:
    virtual ~QuadDrawer() = default;
    virtual void Draw(std::span<const Quad> quads, std::span<const Rect> clips,
                      std::span<const QuadCorners> corners) = 0;
    /// A frame is complete: the time to drop pictures that are out of use.
    virtual void EndFrame() {}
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

/// Tells the renderer of a quad's clip when it differs from the one before, and of none in the end.
class Clipping {
 public:
    Clipping(SDL_Renderer* renderer, std::span<const Rect> clips) : _renderer(renderer), _clips(clips) {
        SDL_GetRendererOutputSize(renderer, &_target.w, &_target.h);
        Visible = _target;
    }
    ~Clipping() { Use(-1); }

    bool Differs(std::int16_t clip) const { return clip != _current; }
    void Use(std::int16_t clip) {
        if (clip == _current) return;
        _current = clip;
        Visible = _target;
        if (clip < 0 || static_cast<std::size_t>(clip) >= _clips.size()) {
            SDL_RenderSetClipRect(_renderer, nullptr);
            return;
        }
        const Rect& r = _clips[clip];
        int left = NearestPixel(r.x), top = NearestPixel(r.y);
        SDL_Rect wanted = {left, top, NearestPixel(r.Right()) - left, NearestPixel(r.Top()) - top};
        if (!SDL_IntersectRect(&wanted, &_target, &Visible)) Visible = {};
        SDL_RenderSetClipRect(_renderer, &Visible);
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
    SDL_Renderer* _renderer;
    std::span<const Rect> _clips;
    SDL_Rect _target = {};
    std::int16_t _current = -1;
};

}  // namespace engine
