#pragma once

#include <boost/describe/class.hpp>
#include <cstdint>
#include <string>

#include "core/Engine.h"
#include "engine/draw/Picture.h"

namespace game {

/// So many units of an inventory item, to be paid or gained. Files that read or write one also include
/// "engine/draw/SpriteSpelling.h".
struct Price {
    std::string ItemIdentifier;  // "Diamond"
    std::int32_t ItemAmount = 0;
    Sprite ItemIcon;
    bool IsGain = false;

    BOOST_DESCRIBE_CLASS(Price, (), (ItemIdentifier, ItemAmount, ItemIcon, IsGain), (), ())
};

}  // namespace game
