#include "engine/draw/TileMap.h"

#include <algorithm>
#include <cmath>
#include <stdexcept>
#include <utility>

#include "engine/describe/Register.h"
#include "engine/draw/Drawing.h"

namespace engine {

BOOST_DESCRIBE_STRUCT(TileArea, (), (From, Rows, Size))
BOOST_DESCRIBE_STRUCT(SoftEdge, (), (Piece, Below, Strewn, On))
REGISTER(TileMap);

namespace {

Vector2Int Floor(Vector2 cells) {
    // Far away from all tiles the exact cell does not matter, but the number must exist.
    constexpr float farthest = 1e9f;
    return {static_cast<int>(std::floor(std::clamp(cells.x, -farthest, farthest))),
            static_cast<int>(std::floor(std::clamp(cells.y, -farthest, farthest)))};
}

/// Whether anybody can have meant an area of this size, at this place.
bool IsSensible(const TileArea& area) {
    constexpr int largest = 1000, farthest = 1'000'000;
    return std::max(area.Size.x, area.Size.y) <= largest &&
           std::max(std::abs(float(area.From.x)), std::abs(float(area.From.y))) <= farthest;
}

/// The cells as they appear on the screen.
struct Grid {
    Vector2 X, Y;  // the ways from a cell to the next ones

    Vector2 Place(Vector2 cells) const { return X * cells.x + Y * cells.y; }
    Vector2 CellSize() const { return {std::abs(X.x) + std::abs(Y.x), std::abs(X.y) + std::abs(Y.y)}; }
    /// The lowest and the highest cell that can lie in the rectangle.
    std::pair<Vector2Int, Vector2Int> CellsAround(const Rect& area) const {
        float turn = X.x * Y.y - X.y * Y.x;
        Vector2 low{INFINITY, INFINITY}, high = -low;
        for (Vector2 corner : {Vector2{area.x, area.y}, Vector2{area.Right(), area.y},
                               Vector2{area.x, area.Top()}, Vector2{area.Right(), area.Top()}}) {
            Vector2 cell{(corner.x * Y.y - corner.y * Y.x) / turn, (corner.y * X.x - corner.x * X.y) / turn};
            low = {std::min(low.x, cell.x), std::min(low.y, cell.y)};
            high = {std::max(high.x, cell.x), std::max(high.y, cell.y)};
        }
        return {Floor(low), Floor(high)};
    }
};

}  // namespace

std::uint64_t TileMap::Key(Vector2Int cell) {
    return std::uint64_t{static_cast<std::uint32_t>(cell.x)} << 32 | static_cast<std::uint32_t>(cell.y);
}

Sprite TileMap::Tile(Vector2Int cell) const {
    auto found = _cells.find(Key(cell));
    return found == _cells.end() ? Sprite() : found->second;
}

void TileMap::SetTile(Vector2Int cell, const Sprite& tile) {
    if (tile == Tile(cell)) return;
    _outlinesAreOld = true;
    if (!tile) {
        _cells.erase(Key(cell));
        return Changed();
    }
    if (_cells.empty()) _low = _high = cell;
    _low = {std::min(_low.x, cell.x), std::min(_low.y, cell.y)};
    _high = {std::max(_high.x, cell.x), std::max(_high.y, cell.y)};
    _cells[Key(cell)] = tile;
    Changed();
}

void TileMap::Clear() {
    _cells.clear();
    _outlinesAreOld = true;
    Changed();
}

/// The way from the object's place across so many cells, in its own units.
Vector3 TileMap::Across(Vector2 cells) const {
    cells = cells * _cellSize;
    return _lies == Lies::OnGround ? Vector3(cells.x, 0, cells.y) : Vector3(cells);
}

Sprite TileMap::TileFor(const std::string& letter, Vector2Int cell) const {
    const auto* tiles = _tiles.Find(letter);
    if (!tiles || tiles->empty()) return {};
    const int count = static_cast<int>(tiles->size());
    return (*tiles)[((cell.x + cell.y) % count + count) % count];
}

Vector2Int TileMap::CellAt(Vector3 worldPoint) const {
    Vector3 point = Object().ToLocal(worldPoint) / _cellSize;
    return Floor({point.x, _lies == Lies::OnGround ? point.z : point.y});
}

Vector3 TileMap::CenterOf(Vector2Int cell) const { return Object().ToWorld(Across(cell.Middle())); }

void TileMap::Created() {
    for (const TileArea& area : _areas) Paint(area);
}

void TileMap::Paint(const TileArea& area) {
    const auto& rows = area.Rows;
    if (rows.empty() || !IsSensible(area)) return;
    int height = area.Size.y > 0 ? area.Size.y : static_cast<int>(rows.size());
    for (int down = 0; down < height; ++down) {
        const std::string& row = rows[down % rows.size()];
        int width = row.empty() ? 0 : area.Size.x > 0 ? area.Size.x : static_cast<int>(row.size());
        for (int right = 0; right < width; ++right) {
            Vector2Int cell =
                area.From + (_lies == Lies::OnGround ? Vector2Int{down, right} : Vector2Int{right, -down});
            if (Sprite tile = TileFor(std::string(1, row[right % row.size()]), cell)) SetTile(cell, tile);
        }
    }
}

void TileMap::CheckContent() const {
    for (auto& [letter, edge] : _soft) {
        if (!_tiles.Contains(letter) || (!edge.On.empty() && !_tiles.Contains(edge.On)))
            throw std::invalid_argument("there is no tile for the soft edge of '" + letter + "'");
    }
    for (const TileArea& area : _areas) {
        if (!IsSensible(area)) throw std::invalid_argument("an area is too large or too far away");
        for (const std::string& row : area.Rows) {
            for (char letter : row) {
                if (letter != ' ' && !_tiles.Contains(std::string(1, letter))) {
                    throw std::invalid_argument("there is no tile for the letter '" + std::string(1, letter) +
                                                "'");
                }
            }
        }
    }
}

/// What of the map is drawn, and where.
struct TileMap::View {
    Drawing& Drawing;
    Grid Cells;
    Vector2 Size;  // of a cell
    Rect Seen;
    Vector2Int Low, High;

    template <class Action>
    void ForEachCell(Action act) const {
        for (Vector2Int cell = Low; cell.x <= High.x; ++cell.x)
            for (cell.y = Low.y; cell.y <= High.y; ++cell.y)
                if (Seen.Contains(Cells.Place(cell.Middle()))) act(cell);
    }
    void Show(const TileMap& map, Vector2 place, const Sprite& sprite, float scale = 1) const {
        const Vector2 center = Cells.Place(place), size = Size * scale;
        if (sprite && Seen.Contains(center))
            Drawing.Picture(map.Object(), {center.x - size.x / 2, center.y - size.y / 2, size.x, size.y},
                            sprite, {.Color = map.Color()});
    }
};

void TileMap::FindOutlines() const {
    if (!std::exchange(_outlinesAreOld, false)) return;
    _outlines.clear();
    for (auto& [letter, edge] : _soft) {
        const auto* tiles = _tiles.Find(letter);
        if (!tiles) continue;
        std::vector<Vector2Int> cells;
        for (auto& [key, tile] : _cells)
            if (std::ranges::find(*tiles, tile) != tiles->end())
                cells.push_back({static_cast<int>(key >> 32), static_cast<int>(key)});
        _outlines.push_back({&edge, tiles, SoftOutline(cells)});
    }
}

void TileMap::DrawSoft(const Soft& soft, const View& view) const {
    for (auto& sprite : soft.Edge->Below)
        for (auto& piece : soft.Outline.Pieces()) view.Show(*this, piece.At, sprite);
    for (auto& piece : soft.Outline.Pieces()) view.Show(*this, piece.At, soft.Edge->Piece);
    view.ForEachCell([&](Vector2Int cell) {
        const int inside = soft.Outline.QuartersInside(cell);
        const int count = static_cast<int>(soft.Tiles->size());
        if (inside == SoftOutline::Inside)
            return view.Show(*this, cell.Middle(),
                             (*soft.Tiles)[((cell.x + cell.y) % count + count) % count]);
        for (int i = 0; i < 4; ++i)
            if (inside >> i & 1)
                view.Show(*this, {cell.x + 0.25f + 0.5f * (i / 2), cell.y + 0.25f + 0.5f * (i % 2)},
                          soft.Tiles->front(), 0.5f);
    });
    constexpr int Rarity = 5;
    const auto& strewn = soft.Edge->Strewn;
    for (auto& piece : soft.Outline.Pieces())
        if (!strewn.empty() && piece.Chance % Rarity == 1)
            view.Show(*this, piece.OnOutline, strewn[piece.Chance / Rarity % strewn.size()]);
}

void TileMap::Draw(Drawing& drawing) const {
    drawing.Order = SortingOrder();
    if (_cells.empty()) return;

    Grid grid{Across({1, 0}).xy(), Across({0, 1}).xy()};
    if (_lies == Lies::OnGround) grid = {drawing.OnView(Across({1, 0})), drawing.OnView(Across({0, 1}))};
    Vector2 size = grid.CellSize();
    Rect seen = drawing.Seen(Object());
    if (seen.width <= 0 || size.x <= 0 || size.y <= 0) return;
    seen = {seen.x - size.x / 2, seen.y - size.y / 2, seen.width + size.x, seen.height + size.y};

    auto [low, high] = grid.CellsAround(seen);
    low = {std::max(low.x, _low.x - 1), std::max(low.y, _low.y - 1)};
    high = {std::min(high.x, _high.x + 1), std::min(high.y, _high.y + 1)};
    const View view{drawing, grid, size, seen, low, high};
    FindOutlines();
    view.ForEachCell([&](Vector2Int cell) {
        Sprite tile = Tile(cell);
        if (!tile) return;
        for (auto& soft : _outlines) {
            if (soft.Outline.QuartersInside(cell) == SoftOutline::Inside) return;
            if (std::ranges::find(*soft.Tiles, tile) != soft.Tiles->end())
                tile = TileFor(soft.Edge->On, cell);
        }
        view.Show(*this, cell.Middle(), tile);
    });
    for (auto& soft : _outlines) DrawSoft(soft, view);
}

}  // namespace engine
