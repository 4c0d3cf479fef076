#pragma once

#include "core/Engine.h"
#include "engine/scene/Component.h"

namespace game {

class BaseEffect;

struct BaseEffectData {
    Vector3 StartPosition;
    double Duration = 1;  // seconds
    Callback<BaseEffect&> OnEffectFinished;
};

/// Something to be seen for a moment. Its prefab shows by itself what happens, such as with `Burst`s; those
/// that must be told more derive from this. They have a record of their own, and a `StartEffect` that takes
/// it.
class BaseEffect : public Component {
 public:
    using EffectData = BaseEffectData;

    /// Only EffectService calls it, once.
    void StartEffect(BaseEffectData data);
    /// Ends it early, in this frame.
    void End() { _end = 0; }

    /// When its time is over, everything has arrived: it tells whoever started it, and is gone.
    void LateInFrame() override;

 private:
    BOOST_DESCRIBE_CLASS(BaseEffect, (Component), (), (), ())

    double _end = 0;  // in game time
    Callback<BaseEffect&> _onFinished;
};

}  // namespace game
