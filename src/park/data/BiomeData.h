#pragma once

#include <boost/describe/class.hpp>

#include "core/Engine.h"
#include "engine/draw/Picture.h"
#include "park/data/BiomeType.h"

namespace game {

/// What authors say of a part of the park's world.
struct BiomeData {
    game::BiomeType BiomeType = game::BiomeType::None;
    Sprite LogoSprite;  // shown while it loads
    BOOST_DESCRIBE_CLASS(BiomeData, (), (BiomeType, LogoSprite), (), ())
};

}  // namespace game
