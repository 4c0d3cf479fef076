#include "runner/run/TriggerBox.h"

#include <algorithm>
#include <cmath>

namespace game {
namespace {

/// Cuts off the part of the way that lies outside, in one direction. False when none is left.
bool Cut(Passage& passage, float half, float from, float to) {
    const float way = to - from;
    if (std::abs(way) < 1e-6f) return std::abs(from) < half;
    const float one = (-half - from) / way, other = (half - from) / way;
    passage.In = std::max(passage.In, std::min(one, other));
    passage.Out = std::min(passage.Out, std::max(one, other));
    return passage.In < passage.Out;
}

}  // namespace

std::optional<Passage> PassageThrough(Vector2 half, Vector2 from, Vector2 to) {
    Passage passage;
    if (!Cut(passage, half.x, from.x, to.x) || !Cut(passage, half.y, from.y, to.y)) return {};
    return passage;
}

}  // namespace game
