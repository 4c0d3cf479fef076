#pragma once

#include "core/Engine.h"
#include "core/items/CountedItem.h"
#include "engine/base/Signal.h"
#include "engine/scene/Component.h"

namespace engine {
class Image;
class Text;
}  // namespace engine

namespace game {

/// Something that a level of an animal gives. A tap asks what it is.
class AnimalViewRewardEntryRewardEntry : public Component {
 public:
    Signal<AnimalViewRewardEntryRewardEntry&> OnSelect;

    void Setup(const EventItem& reward);
    /// For what is no item.
    void Setup(const Sprite& icon, std::string description);
    const std::string& Description() const { return _description; }

 private:
    Ref<Image> _rewardIconImage;
    Ref<Text> _rewardAmountText;
    BOOST_DESCRIBE_CLASS(AnimalViewRewardEntryRewardEntry, (Component), (), (),
                         (_rewardIconImage, _rewardAmountText))

    std::string _description;
};

}  // namespace game
