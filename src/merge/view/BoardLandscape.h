#pragma once

#include "core/Engine.h"
#include "engine/scene/Component.h"

namespace game {

/// The landscape above the board. It takes the place of the row of wishes while a popup or a scene has sent
/// that away.
class BoardLandscape : public Component {
 public:
    void LateInFrame() override;

 private:
    Ref<SceneObject> _things;
    BOOST_DESCRIBE_CLASS(BoardLandscape, (Component), (), (), (_things))
};

}  // namespace game
