#pragma once

#include <string>

#include "core/Engine.h"
#include "core/items/CountedItem.h"
#include "engine/paint/Picture.h"
#include "engine/scene/Component.h"

namespace engine {
class Image;
class Text;
}  // namespace engine

namespace game {

/// Something that the park gives, in the rows of its popups: a picture, and how much of it.
class LevelUpRewardEntry : public Component {
 public:
    void Setup(const std::string& text, const Sprite& icon);
    void Setup(const BeautifyItem& reward);

    /// Only its place is seen until it pops in.
    void Hide();
    void PopIn();

 private:
    Ref<SceneObject> _contentObject;
    Ref<Image> _rewardIcon;
    Ref<Text> _rewardText;
    BOOST_DESCRIBE_CLASS(LevelUpRewardEntry, (Component), (), (), (_contentObject, _rewardIcon, _rewardText))
};

}  // namespace game
