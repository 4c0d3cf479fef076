#pragma once

#include <vector>

#include "core/items/CountedItem.h"
#include "engine/scene/Component.h"
#include "engine/scene/Template.h"

namespace game {

class EventRewardEntry;

/// Many gifts of the pass together, with one entry for each kind.
class BattlePassGifts : public Component {
 public:
    void Show(const std::vector<EventItem>& gifts);

 private:
    Template<EventRewardEntry> _rewardPrefab;
    BOOST_DESCRIBE_CLASS(BattlePassGifts, (Component), (), (), (_rewardPrefab))
};

}  // namespace game
