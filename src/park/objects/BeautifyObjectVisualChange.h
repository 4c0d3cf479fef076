#pragma once

#include <string>
#include <vector>

#include "core/Engine.h"
#include "engine/paint/Picture.h"
#include "engine/scene/Component.h"
#include "park/data/BeautifyState.h"

namespace engine {
class TileMap;
}

namespace game {

/// A cell of the ground, and the tile that it gets.
struct ChangedTile {
    Ref<TileMap> Tilemap;
    Vector2Int Cell;
    Sprite Tile;

    void Lay() const;
    Vector3 Position() const;
};

/// What changes around a park object when one of its stages is built, or gets into another state before that:
/// tiles of a rectangle of the ground, such as a path, or whether a thing is there:
///
///     "changes": [{ "Tilemap": "path", "Tile": "p", "From": [2, 0], "Size": [1, 5] },
///                 { "Object": "weeds", "Active": false, "TriggerBeautifyState": "Unlocked" }]
struct BeautifyObjectVisualChange {
    BeautifyState TriggerBeautifyState = BeautifyState::Finished;
    Optional<TileMap> Tilemap;
    std::string Tile;        // a letter of the map; none clears the cells
    Vector2Int From;         // cells in x and z
    Vector2Int Size{1, 1};   // a negative one leads from there to lower cells
    bool OnlyTiles = false;  // cells without one stay so, as beyond the edge of the ground
    Optional<SceneObject> Object;
    bool Active = true;
    BOOST_DESCRIBE_CLASS(BeautifyObjectVisualChange, (),
                         (TriggerBeautifyState, Tilemap, Tile, From, Size, OnlyTiles, Object, Active), (), ())

    /// The cells where something else lies by now.
    std::vector<ChangedTile> Tiles() const;
    void SwitchObject() const;
};

}  // namespace game
