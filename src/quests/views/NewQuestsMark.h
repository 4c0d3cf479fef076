#pragma once

#include "core/Engine.h"
#include "engine/scene/Component.h"

namespace game {

/// Shows its sign while the player hasn't been on the board since somebody began to wish for something.
class NewQuestsMark : public Component {
 public:
    void Created() override;

 private:
    void Listen();

    Ref<SceneObject> _exclamation;
    BOOST_DESCRIBE_CLASS(NewQuestsMark, (Component), (), (), (_exclamation))
};

}  // namespace game
