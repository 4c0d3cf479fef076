#pragma once

#include <memory>
#include <string>

#include "core/Engine.h"
#include "engine/scene/Component.h"

namespace game {

/// A finger draws the runner on its object to the left and right, wherever it lies on the screen. It listens
/// while the input mode on the driver's object is the current one, and until the run is over.
class RunnerSteering : public Component {
 public:
    void Begin();

    void EveryFrame() override;

 private:
    void InputModeChanged(const std::string& identifier);
    void Drag(Vector2 finger);
    float Beside(Vector2 finger) const;

    BOOST_DESCRIBE_CLASS(RunnerSteering, (Component), (), (), ())

    std::unique_ptr<Owner> _whileSteering;  // of what it listens to
    Vector2 _lastFinger;                    // where it was
    bool _dragStarted = false;
};

}  // namespace game
