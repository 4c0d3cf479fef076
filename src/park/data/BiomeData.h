#pragma once

#include <boost/describe/class.hpp>
#include <cstdint>
#include <string>

#include "core/Engine.h"
#include "engine/draw/Picture.h"
#include "engine/scene/Template.h"
#include "park/data/BiomeType.h"

namespace game {

/// What authors say of a biome: a part of the park's world, of which one is there at a time.
struct BiomeData {
    game::BiomeType BiomeType = game::BiomeType::None;
    Template<SceneObject> BiomeScene;  // its ground and all that stands on it
    Sprite Icon;                       // of the way there
    Sprite LogoSprite;                 // shown while it loads

    // The world map, in cells from its lower left corner
    bool ShowOnWorldMap = false;
    Sprite LogoLineSprite;  // on the button that leads there
    Sprite WorldMapSprite;
    Vector2Int PositionOnWorldMap, SizeOnWorldMap;
    Vector2Int PointerOnWorldMap;  // where the button, or the sign that it is locked, lies
    Vector2Int PinOnWorldMap;      // the mark of where the player is; from there, in canvas units
    float PinRotation = 0;

    // What opens the way there
    std::string UnlockStatisticName;
    std::int32_t UnlockStatisticValue = 0;

    BOOST_DESCRIBE_CLASS(BiomeData, (),
                         (BiomeType, BiomeScene, Icon, LogoSprite, ShowOnWorldMap, LogoLineSprite,
                          WorldMapSprite, PositionOnWorldMap, SizeOnWorldMap, PointerOnWorldMap, PinOnWorldMap,
                          PinRotation, UnlockStatisticName, UnlockStatisticValue),
                         (), ())
};

}  // namespace game
