#pragma once

#include "core/Engine.h"
#include "engine/scene/Component.h"

namespace game {

/// Makes the button on its object lead to the animals. It is seen once the first one has come, and marked
/// while one of them has something for the player.
class AnimalButton : public Component {
 public:
    void Created() override;
    void Activated() override { _isOutdated = true; }
    /// Things are counted all the time, and most often while nobody sees the mark.
    void LateInFrame() override;

 private:
    void ShowIfUnlocked();

    Ref<SceneObject> _exclamation;
    BOOST_DESCRIBE_CLASS(AnimalButton, (Component), (), (), (_exclamation))

    bool _isOutdated = true;
};

}  // namespace game
