#pragma once

#include <vector>

#include "engine/scene/Template.h"
#include "ui/input/CameraBrain.h"
#include "ui/input/ObjectCallbacks.h"

namespace engine {
class Camera;
}

namespace game {

/// The ground of a test scene: drags push it about, two fingers or the wheel bring it nearer, and a flower
/// grows where it is tapped.
class Meadow : public CameraBrain, public virtual IClickable, public virtual IDragable {
 public:
    void Started() override;
    void ManualUpdate() override;

    void Click() override;
    void StartDrag() override;
    void Drag() override;
    void EndDrag() override;

 private:
    void Zoom(float fingersApart);

    Ref<Camera> _camera;
    std::vector<Template<SceneObject>> _flowers;
    BOOST_DESCRIBE_CLASS(Meadow, (CameraBrain), (), (), (_camera, _flowers))

    std::vector<Ref<SceneObject>> _grown;  // the oldest first
    Vector3 _held;                         // the point of the ground that stays under the finger
    Vector3 _glide;                        // in units a second
    float _size = 0;                       // what the camera zooms to
};

}  // namespace game
