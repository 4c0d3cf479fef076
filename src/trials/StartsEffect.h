#pragma once

#include <string>

#include "core/Engine.h"
#include "engine/draw/Picture.h"
#include "engine/scene/Component.h"

namespace game {

class Till;

/// A button of a test scene that shows an effect at a thing of the world. Icons, of which there may be many,
/// fly from there to the till.
class StartsEffect : public Component {
 public:
    void Created() override;

 private:
    void Start();

    std::string _effect;
    bool _inWorld = false;
    Ref<SceneObject> _at;
    Sprite _icon;
    std::int32_t _icons = 0;
    Optional<Till> _till;
    std::string _text;  // for those that show one
    BOOST_DESCRIBE_CLASS(StartsEffect, (Component), (), (),
                         (_effect, _inWorld, _at, _icon, _icons, _till, _text))
};

}  // namespace game
