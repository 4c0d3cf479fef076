#pragma once

#include "core/Engine.h"
#include "engine/scene/Component.h"
#include "ui/ScreenClaim.h"

namespace game {

/// Sweeps every `SweepMarker` that the finger touches or passes, however fast it is. From the first one on
/// until it is lifted, the finger moves nothing in the park.
///
/// It sits below the park's camera, and so rests while the park isn't seen.
class SweepingFinger : public Component {
 public:
    void EveryFrame() override;
    void Deactivated() override { _stroke = {}; }

 private:
    void SweepAt(Vector2 place);

    BOOST_DESCRIBE_CLASS(SweepingFinger, (Component), (), (), ())

    Vector2 _last;  // where the finger was in the last frame
    ScreenClaim _stroke;
};

}  // namespace game
