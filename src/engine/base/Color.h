#pragma once

#include "engine/base/Vector.h"

namespace engine {

/// A colour and its opacity, each part from 0 to 1. Content writes it as "#RRGGBB" or "#RRGGBBAA".
struct Color {
    float r = 1, g = 1, b = 1, a = 1;

    constexpr Color operator*(const Color& o) const { return {r * o.r, g * o.g, b * o.b, a * o.a}; }
    constexpr bool operator==(const Color&) const = default;
    constexpr Color WithAlpha(float alpha) const { return {r, g, b, alpha}; }

    static constexpr Color White() { return {}; }
    static constexpr Color Black() { return {0, 0, 0, 1}; }
    static constexpr Color Clear() { return {0, 0, 0, 0}; }
};

constexpr Color Lerp(const Color& a, const Color& b, float share) {
    return {Lerp(a.r, b.r, share), Lerp(a.g, b.g, share), Lerp(a.b, b.b, share), Lerp(a.a, b.a, share)};
}

}  // namespace engine
