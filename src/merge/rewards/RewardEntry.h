#pragma once

#include "core/Engine.h"
#include "core/items/CountedItem.h"
#include "engine/scene/Component.h"
#include "merge/objects/MergeObjectTemplate.h"

namespace engine {
class Button;
class Image;
class Text;
}  // namespace engine

namespace game {

/// A reward in the rows of popups: its icon and how many. What the player will place on the board also has a
/// button that explains it.
class RewardEntry : public Component {
 public:
    void Setup(const CountedItem& item);

    void Created() override;

 protected:
    Image& Icon() const { return *_imageIcon; }

 private:
    void ShowInfo();

    Ref<Image> _imageIcon;
    Ref<Text> _textAmount;
    Ref<Button> _infoButton;
    BOOST_DESCRIBE_CLASS(RewardEntry, (Component), (), (), (_imageIcon, _textAmount, _infoButton))

    Shared<const MergeObjectTemplate> _thing;  // that the button explains
};

}  // namespace game
