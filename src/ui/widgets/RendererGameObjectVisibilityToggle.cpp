#include "ui/widgets/RendererGameObjectVisibilityToggle.h"

#include <algorithm>

#include "core/services/GetService.h"
#include "core/services/ServiceCore.h"
#include "engine/describe/Register.h"
#include "engine/draw/Camera.h"
#include "ui/input/InputService.h"

namespace game {

REGISTER(RendererGameObjectVisibilityToggle);

void RendererGameObjectVisibilityToggle::Started() {
    ServiceCore::Instance->WhenStarted(this, &RendererGameObjectVisibilityToggle::Begin);
}

void RendererGameObjectVisibilityToggle::Begin() {
    GetService<InputService>().OnCameraUpdated.Add(this, &RendererGameObjectVisibilityToggle::CameraUpdated);
    if (IsWatched()) Check();
}

bool RendererGameObjectVisibilityToggle::IsWatched() const {
    auto* mode = GetService<InputService>().InputMode();
    return mode && mode->Identifier() == _visibilityInputMode;
}

void RendererGameObjectVisibilityToggle::CameraUpdated() {
    if (!IsWatched()) return;
    const bool wasDragging = std::exchange(_cameraIsDragging, GetService<InputService>().Dragging());
    if (wasDragging && !_cameraIsDragging) Check();
}

void RendererGameObjectVisibilityToggle::Check() {
    const Camera& camera = GetService<InputService>().InputMode()->Camera();
    const bool visible = std::ranges::any_of(_transformsToCheckVisibility, [&](auto& thing) {
        const Vector2 place = camera.WorldToScreen(thing->Position()).xy();
        return IsOnScreen(place) && place.x > 0 && place.y > 0;  // its left and lower border count as on it
    });
    if (visible == std::exchange(_currentlyVisible, visible)) return;
    (visible ? OnBecomeVisible : OnBecomeInvisible).Raise();
}

}  // namespace game
