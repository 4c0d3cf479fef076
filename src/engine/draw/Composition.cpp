/*
 * Collects the quads of a picture in a form that can be compared with another. Begin sets the
 * lists that quads refer to, and Add keeps the visible quads and renumbers their clips and
 * corners. An opaque quad over the whole screen empties what came before, the mark of the blur
 * included.
 */
#include "engine/draw/Composition.h"

#include <algorithm>

namespace engine {
namespace {

/// Of a pixel: sums that should be equal may round apart.
constexpr float Tolerance = 0.05f;

/// The upright rectangle around the quad.
Rect Around(const Quad& quad) {
    Vector2 size{quad.Width, quad.Height};
    // Width plus height is at least the diagonal, so the square holds the quad at any angle: 30 by
    // 40 gives 70, with a diagonal of 50.
    if (quad.Degrees != 0) size = {size.x + size.y, size.x + size.y};
    return {quad.X - size.x / 2, quad.Y - size.y / 2, size.x, size.y};
}

bool Contains(const Rect& outer, const Rect& inner) {
    return outer.x <= inner.x + Tolerance && outer.y <= inner.y + Tolerance &&
           outer.Right() >= inner.Right() - Tolerance && outer.Top() >= inner.Top() - Tolerance;
}

bool IsOpaque(const Quad& quad) {
    return quad.Corners < 0 && quad.Degrees == 0 && (quad.Tint & 255) == 255 && !quad.Part.Page &&
           (!quad.Picture || quad.Picture->Opaque);
}

}  // namespace

void Composition::Begin(std::span<const Rect> clips, std::span<const QuadCorners> corners) {
    // Spans, not copies: the caller's lists must stay alive and unmoved while quads are added.
    _allClips = clips;
    _allCorners = corners;
    DropAll();
}

void Composition::DropAll() {
    _quads.clear();
    _clips.clear();
    _corners.clear();
    _places.assign(_allClips.size(), -1);
    _blurred = _blurredCorners = 0;
}

void Composition::Add(const Quad& quad) {
    Rect seen = Overlap(Around(quad), _allClips[quad.Clip]);
    if (seen.width <= 0 || seen.height <= 0 || (quad.Tint & 255) == 0) return;
    if (Covers(quad)) DropAll();
    std::int16_t& place = _places[quad.Clip];
    // Clips are numbered by first use: quads with clips 5, 0 and 5 get 0, 1 and 0. So the
    // numbering does not depend on clips that no kept quad uses.
    if (place < 0) {
        place = static_cast<std::int16_t>(_clips.size());
        _clips.push_back(_allClips[quad.Clip]);
    }
    _quads.push_back(quad);
    _quads.back().Clip = place;
    if (quad.Corners < 0) return;
    _quads.back().Corners = static_cast<std::int16_t>(_corners.size());
    _corners.push_back(_allCorners[quad.Corners]);
}

bool Composition::Covers(const Quad& quad) const {
    // Relies on the first clip being the screen, so the list must not be empty.
    const Rect& screen = _allClips[0];
    return IsOpaque(quad) && Contains(Around(quad), screen) && Contains(_allClips[quad.Clip], screen);
}

bool Composition::SharpLooksLike(const Composition& other) const {
    // Blurred and sharp quads share one list of clips, so a clip that differs behind the blur
    // counts as a difference too.
    return std::ranges::equal(SharpQuads(), other.SharpQuads()) && _clips == other._clips &&
           std::ranges::equal(Corners().subspan(_blurredCorners),
                              other.Corners().subspan(other._blurredCorners));
}

bool Composition::operator==(const Composition& other) const {
    return _blurred == other._blurred && _quads == other._quads && _clips == other._clips &&
           _corners == other._corners;
}

}  // namespace engine
