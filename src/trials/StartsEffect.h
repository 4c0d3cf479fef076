#pragma once

#include <string>

#include "core/Engine.h"
#include "engine/paint/Picture.h"
#include "engine/scene/Component.h"

namespace game {

/// A button of a test scene that shows an effect at a thing of the world, or lets an icon fly from there to
/// another one.
class StartsEffect : public Component {
 public:
    void Created() override;

 private:
    void Start();
    Vector3 OnCanvas(const SceneObject& thing) const;

    std::string _effect;
    bool _inWorld = false;
    Ref<SceneObject> _at;
    Optional<SceneObject> _to;
    OrNone<Sprite> _icon;
    std::string _text;  // for those that show one
    BOOST_DESCRIBE_CLASS(StartsEffect, (Component), (), (), (_effect, _inWorld, _at, _to, _icon, _text))
};

}  // namespace game
