#include "runner/run/RunnerSteering.h"

#include <utility>

#include "core/services/GetService.h"
#include "engine/app/App.h"
#include "engine/describe/Register.h"
#include "engine/draw/Camera.h"
#include "engine/input/Pointer.h"
#include "runner/run/AlpacaRunHelper.h"
#include "runner/run/PlayerController.h"
#include "ui/input/InputService.h"

namespace game {

REGISTER(RunnerSteering);

void RunnerSteering::Begin() {
    auto& input = GetService<InputService>();
    input.OnInputModeChanged.Add(this, &RunnerSteering::InputModeChanged);
    AlpacaRunHelper::Instance->GameOver.Add(this, [this] {
        GetService<InputService>().OnInputModeChanged.Remove(this, &RunnerSteering::InputModeChanged);
        _whileSteering.reset();
    });
}

void RunnerSteering::InputModeChanged(const std::string& identifier) {
    _whileSteering.reset();
    _dragStarted = false;
    if (identifier != AlpacaRunHelper::Instance->Need<InputMode>().Identifier()) return;
    _whileSteering = std::make_unique<Owner>();
    auto& input = GetService<InputService>();
    // In a slow frame a finger is elsewhere by the time that its stroke is known to be one.
    input.OnDragStart.Add(_whileSteering.get(), [this](Vector2 finger) {
        _dragStarted = true;
        Drag(finger);
    });
    input.OnDrag.Add(_whileSteering.get(), [this](Vector2 finger) {
        if (_dragStarted) Drag(finger);
    });
    input.OnDragEnd.Add(_whileSteering.get(), [this] { _dragStarted = false; });
}

void RunnerSteering::EveryFrame() {
    if (_whileSteering && App::Pointer().Pressed()) _lastFinger = App::Pointer().Position();
}

/// Both places are seen through the same camera: it trembles when the runner is hit, and would shake it
/// aside.
void RunnerSteering::Drag(Vector2 finger) {
    constexpr float Steering = 1.6f;  // ways of the runner for one of the finger
    const float way = Beside(finger) - Beside(std::exchange(_lastFinger, finger));
    auto& runner = Need<PlayerController>();
    runner.MoveAside(runner.Aside() + way * Steering);
}

/// On the ground a finger that drifts upwards would push the runner aside. So it counts on an upright plane
/// across the way, which goes along with the runner.
float RunnerSteering::Beside(Vector2 finger) const {
    return GetService<InputService>().InputMode()->Camera().ScreenToWorld(finger, Position().z).x;
}

}  // namespace game
