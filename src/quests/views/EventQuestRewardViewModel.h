#pragma once

#include "core/Engine.h"
#include "core/items/CountedItem.h"
#include "engine/scene/Component.h"

namespace engine {
class Image;
class Text;
}  // namespace engine

namespace game {

/// Something that a quest pays, on its card: coins, or what an event counts in.
class EventQuestRewardViewModel : public Component {
 public:
    void Setup(const EventItem& reward);

 private:
    Ref<Image> _icon;
    Ref<Text> _amount;
    BOOST_DESCRIBE_CLASS(EventQuestRewardViewModel, (Component), (), (), (_icon, _amount))
};

}  // namespace game
