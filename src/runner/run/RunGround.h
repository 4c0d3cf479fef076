#pragma once

#include "core/Engine.h"
#include "engine/draw/WorldVisual.h"

namespace engine {
class Camera;
}

namespace game {

class FogScript;
class TrackGenerator;

/// The ground of a run, in the colours of its landscape: a way of tiles between meadows, from under the
/// camera up to the hill. It is drawn as far as it is seen, and nobody has to lay it, but sections may have
/// some of their own.
class RunGround : public WorldVisual {
 public:
    void Draw(Drawing& drawing) const override;

 private:
    struct Row;
    struct Brush;
    void DrawRow(Drawing& drawing, const Row& row) const;

    Ref<Camera> _camera;
    Ref<TrackGenerator> _trackGenerator;
    Ref<FogScript> _fogScript;
    BOOST_DESCRIBE_CLASS(RunGround, (WorldVisual), (), (), (_camera, _trackGenerator, _fogScript))
};

/// The sky and the far hills behind it.
class RunSky : public WorldVisual {
 public:
    void Draw(Drawing& drawing) const override;

 private:
    Ref<Camera> _camera;  // of the ground
    Ref<TrackGenerator> _trackGenerator;
    Ref<FogScript> _fogScript;
    BOOST_DESCRIBE_CLASS(RunSky, (WorldVisual), (), (), (_camera, _trackGenerator, _fogScript))
};

}  // namespace game
