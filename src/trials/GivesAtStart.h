#pragma once

#include <string>

#include "core/Engine.h"
#include "core/items/ItemId.h"
#include "engine/base/Map.h"
#include "engine/scene/Component.h"

namespace game {

/// Begins a test scene with a player who has got further: who owns something, and has done things so often.
class GivesAtStart : public Component {
 public:
    void Created() override;

 private:
    void Give();

    Map<ItemId, std::int32_t> _items;
    Map<std::string, std::int32_t> _statistics;
    BOOST_DESCRIBE_CLASS(GivesAtStart, (Component), (), (), (_items, _statistics))
};

}  // namespace game
