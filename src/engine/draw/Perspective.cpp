#include "engine/draw/Perspective.h"

#include <algorithm>
#include <cmath>
#include <span>

namespace engine {
namespace {

/// Cosine and sine.
Vector2 DirectionOf(float degrees) { return Turned({1, 0}, degrees); }

/// How far the ground has sunk or led aside at z, for each unit that the author gives. It begins at the
/// object.
float Curve(float z) { return z > 0 ? z * z / 1000 : 0; }

/// As a share of z * z. Even flat ground ends somewhere.
float SinkOf(const Perspective& perspective) { return std::max(perspective.Sink, 0.0001f) / 1000; }

/// A face that is cut by up to five planes.
class Face {
 public:
    explicit Face(const std::array<Vector3, 4>& corners) : _count(4) {
        std::ranges::copy(corners, _corners.begin());
    }

    std::span<const Vector3> Corners() const { return {_corners.data(), _count}; }
    /// Keeps the part where `inside`, which changes evenly across the face, is not negative.
    template <class Inside>
    void Cut(const Inside& inside) {
        if (std::ranges::all_of(Corners(), [&](Vector3 corner) { return inside(corner) >= 0; })) return;
        const Face whole = *this;
        _count = 0;
        for (std::size_t i = 0; i < whole._count; ++i) {
            const Vector3 from = whole._corners[i], to = whole._corners[(i + 1) % whole._count];
            const float here = inside(from), there = inside(to);
            if (here >= 0) _corners[_count++] = from;
            // Always seen from the kept end, or the neighbour that shares the edge would cut it elsewhere.
            if (here >= 0 && there < 0) _corners[_count++] = Lerp(from, to, here / (here - there));
            if (here < 0 && there >= 0) _corners[_count++] = Lerp(to, from, there / (there - here));
        }
    }

 private:
    std::array<Vector3, 9> _corners;
    std::size_t _count;
};

}  // namespace

float Perspective::Hill() const {
    const float eye = Distance * DirectionOf(Turn).x;
    return std::sqrt(eye * eye + Height / SinkOf(*this)) - eye;
}

Vector3 Perspective::FromEye(Vector3 point) const {
    const Vector2 look = DirectionOf(Turn);
    const float curve = Curve(point.z);
    const float x = point.x + Bend * curve;
    float y = point.y - Height - Sink * curve;
    if (Fall != 0 && curve > 0) y -= Fall * std::max(0.0f, point.z - Hill());
    return {x * look.x - point.z * look.y, y, Distance + point.z * look.x + x * look.y};
}

Vector2 Perspective::OnScreen(Vector3 fromEye) const { return Horizon + fromEye.xy() * (Size / fromEye.z); }

Vector3 Perspective::PointAhead(Vector2 screen, float z) const {
    const Vector2 look = DirectionOf(Turn);
    const Vector2 way = (screen - Horizon) / Size;  // for each unit away from the eye
    const float away = (Distance * look.x + z) / (look.x - way.x * look.y);
    const float x = way.x * away * look.x + (away - Distance) * look.y;
    const Vector3 sunk = FromEye({0, 0, z});
    return {x - Bend * Curve(z), way.y * away - sunk.y, z};
}

Vector3 Perspective::GroundUnder(Vector2 screen) const {
    const Vector2 look = DirectionOf(Turn), way = (screen - Horizon) / Size;
    const float sink = SinkOf(*this), eye = Distance * look.x;
    // How steeply the eye looks down there, for each unit ahead. At the least it touches the hill.
    const float down = std::max(-way.y / (look.x - way.x * look.y), 2 * sink * Hill());
    const float above = Height - down * eye;  // over the object's ground
    float z = above / down;
    if (z > 0) z = 2 * above / (down + std::sqrt(std::max(0.0f, down * down - 4 * sink * above)));
    const Vector3 point = PointAhead(screen, z);
    return {point.x, 0, z};
}

void Perspective::Outline(const std::array<Vector3, 4>& points, std::vector<Vector2>& corners) const {
    constexpr float Farthest = 7000;  // from the horizon: three screens
    Face face({FromEye(points[0]), FromEye(points[1]), FromEye(points[2]), FromEye(points[3])});
    const float aside = Farthest / Size;
    face.Cut([](Vector3 p) { return p.z - Nearest; });
    face.Cut([=](Vector3 p) { return aside * p.z - p.x; });
    face.Cut([=](Vector3 p) { return aside * p.z + p.x; });
    face.Cut([=](Vector3 p) { return aside * p.z - p.y; });
    face.Cut([=](Vector3 p) { return aside * p.z + p.y; });
    corners.clear();
    for (const Vector3& corner : face.Corners()) corners.push_back(OnScreen(corner));
}

}  // namespace engine
