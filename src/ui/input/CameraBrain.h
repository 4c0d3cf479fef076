#pragma once

#include "core/Engine.h"
#include "engine/scene/Component.h"

namespace game {

/// Moves the camera of an input mode. It does so when InputService says, after everything else has moved in a
/// frame and before the displays follow.
class CameraBrain : public Component {
 public:
    virtual void ManualUpdate() = 0;
    /// It still runs on from a flick: a finger that comes down now only means to stop it.
    virtual bool RunsOn() const { return false; }

 private:
    BOOST_DESCRIBE_CLASS(CameraBrain, (Component), (), (), ())
};

}  // namespace game
