#include "park/objects/BeautifyObjectVisualChange.h"

#include "engine/draw/TileMap.h"

namespace game {

void BeautifyObjectVisualChange::Make() const {
    if (Object) Object->SetActive(Active);
    if (!Tilemap) return;
    for (int x = From.x; x < From.x + Size.x; ++x)
        for (int z = From.y; z < From.y + Size.y; ++z)
            Tilemap->SetTile({x, z}, Tilemap->TileFor(Tile, {x, z}));
}

}  // namespace game
