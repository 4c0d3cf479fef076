#pragma once

#include <SDL.h>

#include <cmath>
#include <span>

#include "engine/base/Rect.h"
#include "engine/draw/Painter.h"

namespace engine {

/// One way of putting quads onto a renderer. The painter owns the one that fits its renderer.
class QuadDrawer {
 public:
    virtual ~QuadDrawer() = default;
    virtual void Draw(std::span<const Quad> quads, std::span<const Rect> clips) = 0;
    /// A frame is complete: the time to drop pictures that are out of use.
    virtual void EndFrame() {}
    /// The graphics device has lost its textures: they are made anew when next needed.
    virtual void Forget() {}
};

/// Rounds an edge, so that neighbours meet without gap or overlap wherever they lie. Layouts often end at
/// half a pixel, where two sums that should be equal may round apart; the odd offset keeps clear of that.
inline float NearestPixel(float edge) {
    return std::floor(edge + 0.502f);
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
        int left = static_cast<int>(NearestPixel(r.x)), top = static_cast<int>(NearestPixel(r.y));
        SDL_Rect wanted = {left, top, static_cast<int>(NearestPixel(r.Right())) - left,
                           static_cast<int>(NearestPixel(r.Top())) - top};
        if (!SDL_IntersectRect(&wanted, &_target, &Visible)) Visible = {};
        SDL_RenderSetClipRect(_renderer, &Visible);
    }
    bool Shows(float left, float top, float right, float bottom) const {
        return left < Visible.x + Visible.w && top < Visible.y + Visible.h && right > Visible.x &&
               bottom > Visible.y;
    }

    SDL_Rect Visible;

 private:
    SDL_Renderer* _renderer;
    std::span<const Rect> _clips;
    SDL_Rect _target = {};
    std::int16_t _current = -1;
};

}  // namespace engine
