#pragma once

#include <boost/describe/class.hpp>
#include <cstdint>
#include <string>

#include "core/Engine.h"
#include "engine/paint/Picture.h"
#include "engine/scene/Template.h"
#include "park/data/BiomeType.h"

namespace game {

/// What authors say of a biome: a part of the park's world, of which one is there at a time.
struct BiomeData {
    game::BiomeType BiomeType = game::BiomeType::None;
    Template<SceneObject> BiomeScene;  // its ground and all that stands on it
    OrNone<Sprite> Icon;               // of the way there
    OrNone<Sprite> LogoSprite;         // shown while it loads

    // What opens the way there
    std::string UnlockStatisticName;
    std::int32_t UnlockStatisticValue = 0;

    BOOST_DESCRIBE_CLASS(BiomeData, (),
                         (BiomeType, BiomeScene, Icon, LogoSprite, UnlockStatisticName, UnlockStatisticValue),
                         (), ())
    static constexpr std::string_view Needed[] = {"BiomeType"};

    void CheckContent() const;
};

/// For the content check: the place of that kind. Throws when authors have made none.
Shared<const BiomeData> MadeBiome(BiomeType type);

}  // namespace game
