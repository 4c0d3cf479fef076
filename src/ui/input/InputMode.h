#pragma once

#include <string>
#include <vector>

#include "core/Engine.h"
#include "engine/scene/Component.h"
#include "ui/input/CameraBrain.h"

namespace engine {
class Camera;
class Canvas;
}  // namespace engine

namespace game {

/// Which touches count in one part of the game, and how they are told apart. Times are in seconds, lengths in
/// canvas units.
struct InputSettings {
    bool Click = false, DoubleClick = false, Drag = false, Zoom = false, Select = false;
    float ClickDelay = 0.3f;                    // a click is shorter than this
    float DoubleClickDelay = 0.3f;              // the second click begins at most this long after the first
    float DragDelay = 0, DragMinDistance = 10;  // a drag has lasted and gone at least this much
    bool Raycast = true;                        // looks for the things under the finger,
    std::vector<std::int32_t> RaycastLayer;     // on these layers; none: on all
    bool BlockedByUI = true;
    BOOST_DESCRIBE_CLASS(InputSettings, (),
                         (Click, DoubleClick, Drag, Zoom, Select, ClickDelay, DoubleClickDelay, DragDelay,
                          DragMinDistance, Raycast, RaycastLayer, BlockedByUI),
                         (), ())
};

/// One part of the game as the finger knows it, such as the board or the park: what touches do there, and
/// through which camera it is seen. InputService has one of them at a time.
class InputMode : public Component {
 public:
    const std::string& Identifier() const { return _identifier; }
    const InputSettings& Settings() const { return _settings; }
    /// Changes count from the next frame on.
    InputSettings& Settings() { return _settings; }
    engine::Camera& Camera() const { return *_camera; }
    game::CameraBrain* CameraBrain() const { return _cameraBrain.Get(); }
    /// Canvases in the world that keep touches from what lies behind them. Those of the screen always do.
    const std::vector<Ref<Canvas>>& GraphicRaycasters() const { return _graphicRaycasters; }

 private:
    std::string _identifier;
    InputSettings _settings;
    Ref<engine::Camera> _camera;
    Optional<game::CameraBrain> _cameraBrain;
    std::vector<Ref<Canvas>> _graphicRaycasters;
    BOOST_DESCRIBE_CLASS(InputMode, (Component), (), (),
                         (_identifier, _settings, _camera, _cameraBrain, _graphicRaycasters))
};

}  // namespace game
