#pragma once

#include "core/Engine.h"
#include "engine/scene/Component.h"

namespace game {

/// Decides how much is seen of what stands below its object: the fog swallows it, gates and the like fade as
/// the runner reaches them, or they would sweep over it, and after the run what lay on the way gives the
/// stage to the runner.
class WayShade : public Component {
 public:
    bool IsBesideWay = false;

    void ShapeDrawing(Drawing& drawing) const override;

 private:
    bool _fades = false;  // before the runner
    bool _stays = false;  // after the run
    float _inFog = 0;     // so much of it shows through any fog: the finish is to be longed for
    BOOST_DESCRIBE_CLASS(WayShade, (Component), (IsBesideWay), (), (_fades, _stays, _inFog))
};

}  // namespace game
