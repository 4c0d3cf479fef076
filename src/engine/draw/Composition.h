#pragma once

#include <cstddef>
#include <cstdint>
#include <span>
#include <vector>

#include "engine/paint/Painter.h"

namespace engine {

/// What a picture of the screen is made of, in the order of drawing. It leaves out what nobody sees: quads
/// beside the screen, outside of their clip, or behind an opaque one that covers everything. So two equal
/// ones look the same, whatever went on behind the scenes.
class Composition {
 public:
    /// `clips` and `corners` are those that the quads refer to. The first clip is the whole screen.
    void Begin(std::span<const Rect> clips, std::span<const QuadCorners> corners);
    void Add(const Quad& quad);
    /// All that has been added so far lies behind the blur.
    void BlurSoFar() {
        _blurred = _quads.size();
        _blurredCorners = _corners.size();
    }

    std::span<const Quad> Quads() const { return _quads; }
    std::span<const Quad> BlurredQuads() const { return Quads().first(_blurred); }
    std::span<const Quad> SharpQuads() const { return Quads().subspan(_blurred); }
    std::span<const Rect> Clips() const { return _clips; }
    std::span<const QuadCorners> Corners() const { return _corners; }
    bool SharpLooksLike(const Composition& other) const;
    bool operator==(const Composition& other) const;

 private:
    bool Covers(const Quad& quad) const;
    void DropAll();

    std::span<const Rect> _allClips;
    std::span<const QuadCorners> _allCorners;
    std::vector<std::int16_t> _places;  // of all clips among those in use, or -1
    std::vector<Rect> _clips;
    std::vector<QuadCorners> _corners;
    std::vector<Quad> _quads;
    std::size_t _blurred = 0, _blurredCorners = 0;
};

}  // namespace engine
