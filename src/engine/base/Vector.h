#pragma once

#include <cmath>

namespace engine {

/// Points, directions and sizes. y is up everywhere: in the world and on canvases.
struct Vector2 {
    float x = 0, y = 0;

    constexpr Vector2 operator+(Vector2 o) const { return {x + o.x, y + o.y}; }
    constexpr Vector2 operator-(Vector2 o) const { return {x - o.x, y - o.y}; }
    constexpr Vector2 operator-() const { return {-x, -y}; }
    constexpr Vector2 operator*(float f) const { return {x * f, y * f}; }
    constexpr Vector2 operator*(Vector2 o) const { return {x * o.x, y * o.y}; }
    constexpr Vector2 operator/(float f) const { return {x / f, y / f}; }
    constexpr Vector2& operator+=(Vector2 o) { return *this = *this + o; }
    constexpr Vector2& operator-=(Vector2 o) { return *this = *this - o; }
    constexpr bool operator==(const Vector2&) const = default;
    float Length() const { return std::hypot(x, y); }
};

struct Vector3 {
    float x = 0, y = 0, z = 0;

    constexpr Vector3() = default;
    constexpr Vector3(float x, float y, float z = 0) : x(x), y(y), z(z) {}
    constexpr explicit Vector3(Vector2 v, float z = 0) : x(v.x), y(v.y), z(z) {}

    constexpr Vector2 xy() const { return {x, y}; }
    constexpr Vector3 operator+(Vector3 o) const { return {x + o.x, y + o.y, z + o.z}; }
    constexpr Vector3 operator-(Vector3 o) const { return {x - o.x, y - o.y, z - o.z}; }
    constexpr Vector3 operator-() const { return {-x, -y, -z}; }
    constexpr Vector3 operator*(float f) const { return {x * f, y * f, z * f}; }
    constexpr Vector3 operator*(Vector3 o) const { return {x * o.x, y * o.y, z * o.z}; }
    constexpr Vector3 operator/(float f) const { return {x / f, y / f, z / f}; }
    constexpr Vector3& operator+=(Vector3 o) { return *this = *this + o; }
    constexpr Vector3& operator-=(Vector3 o) { return *this = *this - o; }
    constexpr bool operator==(const Vector3&) const = default;
    float Length() const { return std::hypot(x, y, z); }
};

/// A cell of a board or a tile map.
struct Vector2Int {
    int x = 0, y = 0;

    constexpr Vector2Int operator+(Vector2Int o) const { return {x + o.x, y + o.y}; }
    constexpr Vector2Int operator-(Vector2Int o) const { return {x - o.x, y - o.y}; }
    constexpr auto operator<=>(const Vector2Int&) const = default;
    constexpr Vector2 Middle() const { return {x + 0.5f, y + 0.5f}; }
};

constexpr float Dot(Vector3 a, Vector3 b) { return a.x * b.x + a.y * b.y + a.z * b.z; }

/// The value `share` of the way from a to b; shares outside 0 to 1 go beyond them.
constexpr float Lerp(float a, float b, float share) { return a + (b - a) * share; }
constexpr Vector2 Lerp(Vector2 a, Vector2 b, float share) { return a + (b - a) * share; }
constexpr Vector3 Lerp(Vector3 a, Vector3 b, float share) { return a + (b - a) * share; }

/// The direction with length 1, or zero where there is hardly any length to keep.
inline Vector3 Normalized(Vector3 v) {
    float length = v.Length();
    return length > 0.00001f ? v / length : Vector3{};
}

/// The point that far from a on the way to b, and no farther than b.
inline Vector3 MovedTowards(Vector3 a, Vector3 b, float distance) {
    const float length = (b - a).Length();
    return length <= distance ? b : a + (b - a) * (distance / length);
}

/// The vector turned counter-clockwise.
inline Vector2 Turned(Vector2 v, float degrees) {
    if (degrees == 0) return v;
    float radians = degrees * 0.017453292519943295f;
    float c = std::cos(radians), s = std::sin(radians);
    return {v.x * c - v.y * s, v.x * s + v.y * c};
}

}  // namespace engine
