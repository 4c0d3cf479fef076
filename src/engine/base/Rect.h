#pragma once

#include "engine/base/Vector.h"

namespace engine {

/// An upright rectangle; x and y are its lower left corner.
struct Rect {
    float x = 0, y = 0, width = 0, height = 0;

    constexpr float Right() const { return x + width; }
    constexpr float Top() const { return y + height; }
    constexpr Vector2 Size() const { return {width, height}; }
    constexpr Vector2 Center() const { return {x + width / 2, y + height / 2}; }
    constexpr bool Contains(Vector2 p) const { return p.x >= x && p.x < Right() && p.y >= y && p.y < Top(); }
    constexpr bool operator==(const Rect&) const = default;
};

constexpr Rect Overlap(const Rect& a, const Rect& b) {
    float x = a.x > b.x ? a.x : b.x, y = a.y > b.y ? a.y : b.y;
    float right = a.Right() < b.Right() ? a.Right() : b.Right(), top = a.Top() < b.Top() ? a.Top() : b.Top();
    return {x, y, right > x ? right - x : 0, top > y ? top - y : 0};
}

}  // namespace engine
