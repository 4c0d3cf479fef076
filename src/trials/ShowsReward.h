#pragma once

#include "core/Engine.h"
#include "core/items/CountedItem.h"
#include "engine/scene/Component.h"

namespace game {

/// Fills the `RewardEntry` on its object, as popups do with the rewards that they offer.
class ShowsReward : public Component {
 public:
    void Started() override;

 private:
    EventItem _reward;
    BOOST_DESCRIBE_CLASS(ShowsReward, (Component), (), (), (_reward))
};

}  // namespace game
