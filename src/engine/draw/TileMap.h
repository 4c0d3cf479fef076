#pragma once

#include <cstdint>
#include <string>
#include <unordered_map>
#include <vector>

#include "engine/base/Map.h"
#include "engine/draw/SoftOutline.h"
#include "engine/draw/WorldVisual.h"
#include "engine/paint/Picture.h"

namespace engine {

/// Tiles painted by a content author: rows of letters as one sees them on the screen, each letter a tile.
struct TileArea {
    Vector2Int From;                // the cell of the first letter
    std::vector<std::string> Rows;  // a space leaves its cell as it is
    Vector2Int Size;                // letters across and down; the rows repeat to fill it. (0, 0): as written
};

/// How tiles end where others begin: not with their cells, but along a smooth outline.
struct SoftEdge {
    Sprite Piece;                // round, as wide as a cell; many of them make the outline
    std::vector<Sprite> Below;   // lie under all of those and look out, such as a darker rim
    std::vector<Sprite> Strewn;  // here and there on the outline, such as tufts
    std::string On;              // the letter of the tiles that show beyond the outline
};

/// Ground made of tiles, one sprite a cell. It stands upright like the merge board, with cells in x and y, or
/// lies on the park's ground, with cells in x and z that the camera sees as diamonds. Cell (0, 0) begins at
/// the object's own place. Each tile fills its cell, whatever its picture's size is.
///
/// Authors paint it with letters:
///
///     "TileMap": { "lies": "OnGround", "tiles": { "g": ["Tilemaps/grass_1", "Tilemaps/grass_2"] },
///                  "areas": [{ "From": [-30, -30], "Size": [60, 60], "Rows": ["g"] }] }
///
/// A letter with several tiles takes turns, as on a chess board. Letters go to the right and rows go down as
/// seen on the screen: on the ground, whose first letter is the farthest, that is along z and along x.
/// A copy of the map begins as its author painted it.
///
/// Letters with a `soft` edge end along smooth bends, whatever steps their cells make. Only the look is soft:
/// `Tile` and `SetTile` know cells.
class TileMap : public WorldVisual {
 public:
    enum class Lies { Upright, OnGround };
    BOOST_DESCRIBE_NESTED_ENUM(Lies, Upright, OnGround)

    /// The tile in the cell, or none.
    Sprite Tile(Vector2Int cell) const;
    /// Sets a tile, or clears the cell with an empty one.
    void SetTile(Vector2Int cell, const Sprite& tile);
    void Clear();
    /// What an author's letter means in that cell; none when it means nothing.
    Sprite TileFor(const std::string& letter, Vector2Int cell) const;

    Vector2Int CellAt(Vector3 worldPoint) const;
    /// The cell's centre in the world.
    Vector3 CenterOf(Vector2Int cell) const;

    void Created() override;
    void Draw(Drawing& drawing) const override;
    /// Throws when an area has a letter without a tile.
    void CheckContent() const;

 private:
    static std::uint64_t Key(Vector2Int cell);
    Vector3 Across(Vector2 cells) const;
    void Paint(const TileArea& area);

    Lies _lies = Lies::Upright;
    float _cellSize = 1;
    Map<std::string, std::vector<Sprite>> _tiles;
    std::vector<TileArea> _areas;
    Map<std::string, SoftEdge> _soft;
    BOOST_DESCRIBE_CLASS(TileMap, (WorldVisual), (), (), (_lies, _cellSize, _tiles, _areas, _soft))

    struct Soft {
        const SoftEdge* Edge;
        const std::vector<Sprite>* Tiles;
        SoftOutline Outline;
    };
    struct View;
    void FindOutlines() const;
    void DrawSoft(const Soft& soft, const View& view) const;

    mutable std::vector<Soft> _outlines;  // made anew when they are drawn after a tile has changed
    mutable bool _outlinesAreOld = true;

    std::unordered_map<std::uint64_t, Sprite> _cells;
    Vector2Int _low, _high;  // no tile lies beyond these cells
};

}  // namespace engine
