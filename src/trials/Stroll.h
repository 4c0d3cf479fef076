#pragma once

#include <vector>

#include "engine/scene/Template.h"
#include "ui/input/CameraBrain.h"

namespace engine {
class Camera;
}

namespace game {

/// Goes along a way without end, for trying out a camera that looks ahead. All below its object stands beside
/// the way or on it, and comes back over the hill when it has been passed. A finger leads the walker to the
/// left and right, and the way bends on and on.
class Stroll : public CameraBrain {
 public:
    void Started() override;
    void ManualUpdate() override;

 private:
    void Plant(const std::vector<Template<SceneObject>>& kinds, float scale, int count, float nearest,
               float farthest);
    void Lead(Vector2 finger);
    float Beside(Vector2 finger) const;

    Ref<Camera> _camera;
    Ref<SceneObject> _walker;
    std::vector<Template<SceneObject>> _trees, _flowers;  // planted at random
    BOOST_DESCRIBE_CLASS(Stroll, (CameraBrain), (), (), (_camera, _walker, _trees, _flowers))

    float _bend = 0;  // of the way, as its author wants it
    float _gone = 0, _grip = 0;
};

}  // namespace game
