#pragma once

#include "core/Engine.h"
#include "engine/scene/Component.h"
#include "merge/objects/QuestObjective.h"

namespace engine {
class Button;
class Image;
class Text;
}  // namespace engine

namespace game {

/// A thing of the board that a stage takes: what it is, how many lie there, and a button that explains it.
class PopupUpgradeBeautifyObjectMission : public Component {
 public:
    /// Called once.
    void Setup(const QuestObjective& objective);

 private:
    Ref<Image> _itemIcon;
    Ref<Text> _nameText, _levelText, _amountText;
    Ref<SceneObject> _fulfilled;  // shown while all of it is there
    Ref<Button> _infoButton;
    BOOST_DESCRIBE_CLASS(PopupUpgradeBeautifyObjectMission, (Component), (), (),
                         (_itemIcon, _nameText, _levelText, _amountText, _fulfilled, _infoButton))
};

}  // namespace game
