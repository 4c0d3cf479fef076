#include "park/objects/BeautifyObjectVisualChange.h"

#include "engine/draw/TileMap.h"

namespace game {

void ChangedTile::Lay() const { Tilemap->SetTile(Cell, Tile); }
Vector3 ChangedTile::Position() const { return Tilemap->CenterOf(Cell); }

std::vector<ChangedTile> BeautifyObjectVisualChange::Tiles() const {
    std::vector<ChangedTile> tiles;
    if (!Tilemap) return tiles;
    const int stepX = Size.x < 0 ? -1 : 1, stepZ = Size.y < 0 ? -1 : 1;
    for (int x = From.x; x != From.x + Size.x; x += stepX) {
        for (int z = From.y; z != From.y + Size.y; z += stepZ) {
            const Vector2Int cell{x, z};
            const Sprite before = Tilemap->Tile(cell), tile = Tilemap->TileFor(Tile, cell);
            if (OnlyTiles && !before) continue;
            if (!(tile == before)) tiles.push_back({Tilemap, cell, tile});
        }
    }
    return tiles;
}

void BeautifyObjectVisualChange::SwitchObject() const {
    if (Object) Object->SetActive(Active);
}

}  // namespace game
