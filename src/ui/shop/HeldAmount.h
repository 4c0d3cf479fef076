#pragma once

#include "core/Engine.h"
#include "core/items/ItemId.h"
#include "engine/scene/Component.h"

namespace game {

/// Has the text on its object say how many of an item the player has, and keeps up with that.
class HeldAmount : public Component {
 public:
    void Created() override;

 private:
    void Refresh();

    ItemId _item;
    BOOST_DESCRIBE_CLASS(HeldAmount, (Component), (), (), (_item))
};

}  // namespace game
