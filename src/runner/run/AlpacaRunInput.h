#pragma once

#include "core/Engine.h"
#include "engine/scene/Component.h"

namespace game {

/// Lets touches get to the run: the `InputMode` on its object is there from `Setup` until the place of the
/// run is gone. Whoever starts a run holds a `ScreenClaim` that asks for it, and keeps everything else away.
class AlpacaRunInput : public Component {
 public:
    void Setup();
    void Destroyed() override;

 private:
    BOOST_DESCRIBE_CLASS(AlpacaRunInput, (Component), (), (), ())

    bool _isRegistered = false;
};

}  // namespace game
