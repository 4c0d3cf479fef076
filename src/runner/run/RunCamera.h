#pragma once

#include "ui/input/CameraBrain.h"

namespace engine {
class Camera;
}

namespace game {

class PlayerController;

/// Follows the runner along the way, and trembles for a moment when it is hit.
class RunCamera : public CameraBrain {
 public:
    void Created() override;
    void ManualUpdate() override;

 private:
    Ref<Camera> _camera;
    Ref<PlayerController> _target;
    BOOST_DESCRIBE_CLASS(RunCamera, (CameraBrain), (), (), (_camera, _target))

    Vector2 _horizon;  // while it is calm
    float _trembles = 0;
};

}  // namespace game
