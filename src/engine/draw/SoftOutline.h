#pragma once

#include <cstdint>
#include <vector>

#include "engine/base/Vector.h"

namespace engine {

/// The outline of some cells of a tile map, as smooth as a trodden path: steps of one or two cells become
/// bends. It is made of round pieces, each as wide as a cell, whose middles this class finds; what lies
/// further inside is told by quarters of cells. Places are counted in cells.
///
/// Every cell weighs on those around it, the nearer the more, and the outline runs where the weight has
/// fallen to a share of what it is inside. So whoever adds or clears a cell moves it only within two cells.
class SoftOutline {
 public:
    struct Piece {
        Vector2 At, OnOutline;
        std::uint32_t Chance;  // the same whenever a piece lies there
    };
    enum : std::uint8_t { Outside = 0, Inside = 15 };

    SoftOutline() = default;
    explicit SoftOutline(const std::vector<Vector2Int>& cells);

    const std::vector<Piece>& Pieces() const { return _pieces; }
    /// Which quarters of a cell lie wholly inside: a bit each, first along y, then along x.
    std::uint8_t QuartersInside(Vector2Int cell) const;

 private:
    struct Crossing {
        Vector2 At, Inwards;
    };

    int Weight(Vector2Int cell) const;
    float WeightAt(Vector2 place) const;
    Vector2 Slope(Vector2Int cell) const;
    Crossing Cross(Vector2Int from, Vector2Int to) const;
    void AddPieces(Vector2Int corner);
    void AddPieces(const Crossing& from, const Crossing& to, std::uint32_t chance);

    Vector2Int _low;
    int _width = 0, _height = 0;
    std::vector<std::uint16_t> _weights;
    std::vector<std::uint8_t> _inside;
    std::vector<Piece> _pieces;
};

}  // namespace engine
