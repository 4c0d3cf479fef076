#pragma once

#include <vector>

#include "core/Engine.h"
#include "core/items/CountedItem.h"
#include "engine/scene/Component.h"

namespace game {

/// A button of a test scene that gives the player rewards and shows them.
class OpensRewards : public Component {
 public:
    void Created() override;

 private:
    void Open();

    std::vector<EventItem> _rewards;
    BOOST_DESCRIBE_CLASS(OpensRewards, (Component), (), (), (_rewards))
};

}  // namespace game
