#pragma once

#include "core/Engine.h"
#include "engine/scene/Component.h"

namespace engine {
class AudioSource;
}

namespace game {

/// The pointer above the wheel, which hangs between its pins. Each pin pushes it aside and ticks as it slips
/// past. At full speed that is twenty times a second, so it swings and sounds without a tween or one of the
/// sources that all sounds share.
class WheelPointer : public Component {
 public:
    /// The wheel has turned so far, in degrees; a pin lies halfway between two segments.
    void Follow(float from, float to, float segment);

    void EveryFrame() override;

 private:
    void Lean(float angle);

    Ref<AudioSource> _tick;
    BOOST_DESCRIBE_CLASS(WheelPointer, (Component), (), (), (_tick))

    float _angle = 0;
};

}  // namespace game
