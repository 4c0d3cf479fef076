#pragma once

#include "core/Engine.h"
#include "events/looks/EventSkinTemplate.h"

namespace engine {
class Text;
}

namespace game {

class CostButton;

/// A landmark that can dress up for the season.
class PopupSkinEventElement : public Component {
 public:
    /// The player wants it, and has enough for it.
    Signal<> OnClick;

    void Setup(const EventSkinTemplate& season, const SkinElementTemplate& element);
    /// It is the player's now.
    void Celebrate();
    /// The landmark's look of the season, as large as the place allows.
    static void ShowLook(const EventSkinTemplate& season, const BeautifyObjectData& landmark,
                         SceneObject& place);

 private:
    Ref<SceneObject> _icon;
    Ref<Text> _title;
    Ref<CostButton> _button;
    BOOST_DESCRIBE_CLASS(PopupSkinEventElement, (Component), (), (), (_icon, _title, _button))
};

}  // namespace game
