#pragma once

#include "core/Engine.h"
#include "engine/scene/Component.h"

namespace game {

/// Gives touches to the run: the `InputMode` on its object is the current one from `Setup` until the place of
/// the run is gone.
class AlpacaRunInput : public Component {
 public:
    void Setup();
    void Destroyed() override;

 private:
    BOOST_DESCRIBE_CLASS(AlpacaRunInput, (Component), (), (), ())

    bool _isRegistered = false;
};

}  // namespace game
