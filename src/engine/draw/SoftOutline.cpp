#include "engine/draw/SoftOutline.h"

#include <algorithm>
#include <array>
#include <cmath>

namespace engine {
namespace {

constexpr std::array CellWeights{1, 4, 6, 4, 1};  // of a cell, on itself and two cells each way
constexpr int Reach = 2, Whole = 256;
// Half of the whole would let paths of two cells shrink at their ends.
constexpr float Edge = 0.4f * Whole, WellInside = 0.45f * Whole;
constexpr float Radius = 0.5f, Step = 0.2f;

Vector2 Between(Vector2 a, Vector2 b, float share) { return a + (b - a) * share; }
Vector2 OfLength(Vector2 way, float length) { return way * (length / std::max(way.Length(), 1e-6f)); }

}  // namespace

SoftOutline::SoftOutline(const std::vector<Vector2Int>& cells) {
    if (cells.empty()) return;
    Vector2Int high = _low = cells.front();
    for (Vector2Int cell : cells) {
        _low = {std::min(_low.x, cell.x), std::min(_low.y, cell.y)};
        high = {std::max(high.x, cell.x), std::max(high.y, cell.y)};
    }
    _low = _low - Vector2Int{Reach, Reach};
    _width = high.x + Reach + 1 - _low.x, _height = high.y + Reach + 1 - _low.y;
    _weights.resize(std::size_t(_width) * _height);
    for (Vector2Int cell : cells)
        for (int x = 0; x < 5; ++x)
            for (int y = 0; y < 5; ++y)
                _weights[(cell.x - Reach + x - _low.x) * _height + cell.y - Reach + y - _low.y] +=
                    CellWeights[x] * CellWeights[y];
    // Alone, or side by side in a row, they would be too light to be seen.
    for (Vector2Int cell : cells) {
        auto& weight = _weights[(cell.x - _low.x) * _height + cell.y - _low.y];
        weight = std::max<std::uint16_t>(weight, Whole / 2);
    }

    _inside.resize(_weights.size());
    for (int x = 0; x < _width; ++x) {
        for (int y = 0; y < _height; ++y) {
            const Vector2Int cell = _low + Vector2Int{x, y};
            AddPieces(cell);
            if (_weights[x * _height + y] < Edge) continue;
            bool isInside[3][3];
            for (int i = 0; i < 9; ++i)
                isInside[i / 3][i % 3] =
                    WeightAt({cell.x + 0.5f * (i / 3), cell.y + 0.5f * (i % 3)}) > WellInside;
            for (int i = 0; i < 4; ++i) {
                const int a = i / 2, b = i % 2;
                if (isInside[a][b] && isInside[a + 1][b] && isInside[a][b + 1] && isInside[a + 1][b + 1])
                    _inside[x * _height + y] |= 1 << i;
            }
        }
    }
}

int SoftOutline::Weight(Vector2Int cell) const {
    const int x = cell.x - _low.x, y = cell.y - _low.y;
    return x < 0 || y < 0 || x >= _width || y >= _height ? 0 : _weights[x * _height + y];
}

std::uint8_t SoftOutline::QuartersInside(Vector2Int cell) const {
    const int x = cell.x - _low.x, y = cell.y - _low.y;
    return x < 0 || y < 0 || x >= _width || y >= _height ? std::uint8_t(Outside) : _inside[x * _height + y];
}

float SoftOutline::WeightAt(Vector2 place) const {
    const Vector2 from{std::floor(place.x - 0.5f), std::floor(place.y - 0.5f)};
    const Vector2 share = place - from - Vector2{0.5f, 0.5f};
    const Vector2Int cell{int(from.x), int(from.y)};
    auto along = [&](int x) {
        return Weight(cell + Vector2Int{x, 0}) * (1 - share.y) + Weight(cell + Vector2Int{x, 1}) * share.y;
    };
    return along(0) * (1 - share.x) + along(1) * share.x;
}

Vector2 SoftOutline::Slope(Vector2Int cell) const {
    return {float(Weight(cell + Vector2Int{1, 0}) - Weight(cell - Vector2Int{1, 0})),
            float(Weight(cell + Vector2Int{0, 1}) - Weight(cell - Vector2Int{0, 1}))};
}

/// Where the outline runs between the middles of two neighbours.
SoftOutline::Crossing SoftOutline::Cross(Vector2Int from, Vector2Int to) const {
    const float a = Weight(from) - Edge, b = Weight(to) - Edge, share = a / (a - b);
    return {Between(from.Middle(), to.Middle(), share), OfLength(Between(Slope(from), Slope(to), share), 1)};
}

/// Adds what runs between the middles of the four cells that meet at the lowest corner of this one.
void SoftOutline::AddPieces(Vector2Int corner) {
    const std::array around{corner - Vector2Int{1, 1}, corner - Vector2Int{1, 0}, corner,
                            corner - Vector2Int{0, 1}};
    auto isIn = [&](int i) { return Weight(around[i % 4]) > Edge; };
    const std::uint32_t chance =
        (std::uint32_t(corner.x) * 0x9E3779B1u ^ std::uint32_t(corner.y) * 0x85EBCA77u) * 0xC2B2AE3Du;
    for (int first = 0; first < 4; ++first) {
        if (!isIn(first) || isIn(first + 3)) continue;
        int last = first;
        while (isIn(last + 1)) ++last;
        AddPieces(Cross(around[(first + 3) % 4], around[first]),
                  Cross(around[last % 4], around[(last + 1) % 4]), chance);
    }
}

/// A bend that leaves both crossings at right angles to the way inwards.
void SoftOutline::AddPieces(const Crossing& from, const Crossing& to, std::uint32_t chance) {
    const Vector2 way = to.At - from.At;
    const float length = way.Length();
    auto along = [&](Vector2 inwards) {
        const Vector2 side{-inwards.y, inwards.x};
        return side * (side.x * way.x + side.y * way.y > 0 ? length : -length);
    };
    const Vector2 begin = along(from.Inwards), end = along(to.Inwards);
    const int count = std::max(1, int(std::lround(length / Step)));
    for (int i = 0; i < count; ++i) {
        const float t = float(i) / count, t2 = t * t, t3 = t2 * t;
        const Vector2 at = from.At * (2 * t3 - 3 * t2 + 1) + begin * (t3 - 2 * t2 + t) +
                           to.At * (3 * t2 - 2 * t3) + end * (t3 - t2);
        _pieces.push_back(
            {at + OfLength(Between(from.Inwards, to.Inwards, t), Radius), at, i == 0 ? chance >> 8 : 0});
    }
}

}  // namespace engine
