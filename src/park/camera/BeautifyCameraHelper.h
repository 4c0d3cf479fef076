#pragma once

#include "core/Engine.h"
#include "engine/scene/Component.h"
#include "park/camera/CameraSpan.h"

namespace game {

/// Says how far the camera may go in a biome, and where it stands when one arrives. There is one in each
/// biome's prefab, with numbers measured from where it lies itself.
class BeautifyCameraHelper : public Component {
 public:
    /// That of the biome which is there.
    static Ref<BeautifyCameraHelper> Instance;

    Vector3 StartingPosition() const { return _startingPosition->Position(); }
    // In the world
    CameraSpan AlongX() const;
    CameraSpan AlongZ() const;

    void Created() override { Instance = this; }

 private:
    Ref<SceneObject> _startingPosition;
    float _minXPosition = 0, _maxXPosition = 0, _minZPosition = 0, _maxZPosition = 0;
    BOOST_DESCRIBE_CLASS(BeautifyCameraHelper, (Component), (), (),
                         (_startingPosition, _minXPosition, _maxXPosition, _minZPosition, _maxZPosition))
};

}  // namespace game
