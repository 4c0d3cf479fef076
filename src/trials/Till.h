#pragma once

#include <string>

#include "core/Engine.h"
#include "engine/draw/Picture.h"
#include "engine/scene/Component.h"

namespace engine {
class Text;
}

namespace game {

/// A counter of a test scene that icons fly to: each one lands in a burst and counts.
class Till : public Component {
 public:
    /// One after another, from a place of the screen.
    void Receive(int amount, Vector2 from, const std::string& effect, Sprite icon);

 private:
    Routine Fly(int amount, Vector2 from, std::string effect, Sprite icon);
    void Landed();

    Ref<SceneObject> _icon;
    Ref<Text> _number;
    BOOST_DESCRIBE_CLASS(Till, (Component), (), (), (_icon, _number))

    int _amount = 0;
};

}  // namespace game
