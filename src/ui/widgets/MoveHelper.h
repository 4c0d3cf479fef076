#pragma once

#include "core/Engine.h"
#include "engine/scene/Component.h"

namespace game {

/// Keeps its object where the camera is that the player looks through, whichever input mode is current.
class MoveHelper : public Component {
 public:
    void Started() override;

 private:
    void Follow();

    BOOST_DESCRIBE_CLASS(MoveHelper, (Component), (), (), ())
};

}  // namespace game
