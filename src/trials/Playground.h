#pragma once

#include "core/Engine.h"
#include "core/items/ItemId.h"
#include "engine/base/Map.h"
#include "engine/scene/Component.h"

namespace game {

/// Begins a test scene that is the whole game and a piece of world: once all services have started, it gives
/// the player something to spend, and lets touches reach the world through the mode on its object.
class Playground : public Component {
 public:
    void Created() override;

 private:
    void Begin();

    Map<ItemId, std::int32_t> _items;
    BOOST_DESCRIBE_CLASS(Playground, (Component), (), (), (_items))
};

}  // namespace game
