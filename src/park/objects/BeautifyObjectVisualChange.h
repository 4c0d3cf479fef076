#pragma once

#include <string>

#include "core/Engine.h"
#include "engine/scene/Component.h"

namespace engine {
class TileMap;
}

namespace game {

/// What changes around a park object when one of its stages is built: tiles of a rectangle of the ground,
/// such as a path, or whether a thing is there:
///
///     "changes": [{ "Tilemap": "path", "Tile": "p", "From": [2, 0], "Size": [1, 5] },
///                 { "Object": "weeds", "Active": false }]
struct BeautifyObjectVisualChange {
    Optional<TileMap> Tilemap;
    std::string Tile;  // a letter of the map; none clears the cells
    Vector2Int From;   // cells in x and z
    Vector2Int Size{1, 1};
    Optional<SceneObject> Object;
    bool Active = true;
    BOOST_DESCRIBE_CLASS(BeautifyObjectVisualChange, (), (Tilemap, Tile, From, Size, Object, Active), (), ())

    void Make() const;
};

}  // namespace game
