#pragma once

#include "core/items/CountedItem.h"
#include "engine/scene/Component.h"

namespace engine {
class Image;
class Text;
}  // namespace engine

namespace game {

/// A reward for a place in the ranking: its picture, and how many there are of it.
class AlpacaRunLeaderboardReward : public Component {
 public:
    void SetItemData(const EventItem& item);

 private:
    Ref<Image> _rewardIcon;
    Ref<Text> _rewardAmount;
    BOOST_DESCRIBE_CLASS(AlpacaRunLeaderboardReward, (Component), (), (), (_rewardIcon, _rewardAmount))
};

}  // namespace game
