#pragma once

#include "core/Engine.h"
#include "engine/draw/WorldVisual.h"

namespace engine {
class Camera;
}

namespace game {

/// A way of tiles between meadows, from under the camera that looks ahead along it up to the hill.
class WayGround : public WorldVisual {
 public:
    void Draw(Drawing& drawing) const override;

 private:
    void DrawRow(Drawing& drawing, int row, float far) const;

    Ref<Camera> _camera;
    engine::Color _grass, _darkGrass, _way, _darkWay, _edge;
    engine::Color _haze;  // which takes them over towards the hill
    BOOST_DESCRIBE_CLASS(WayGround, (WorldVisual), (), (),
                         (_camera, _grass, _darkGrass, _way, _darkWay, _edge, _haze))
};

}  // namespace game
