#pragma once

#include "core/Engine.h"
#include "core/items/CountedItem.h"
#include "engine/scene/Component.h"

namespace engine {
class Image;
class Text;
}  // namespace engine

namespace game {

/// A reward in `PopupEventReward`: an empty place until `Show` makes the reward pop into it.
class EventRewardEntry : public Component {
 public:
    void Setup(const EventItem& reward, bool hideContent);
    void Show();

 private:
    Ref<SceneObject> _rewardContent;
    Ref<Image> _rewardImage;
    Ref<Text> _amountText;
    BOOST_DESCRIBE_CLASS(EventRewardEntry, (Component), (), (), (_rewardContent, _rewardImage, _amountText))
};

}  // namespace game
