#include "ui/display/DisplayService.h"

#include <algorithm>

#include "core/services/GetService.h"
#include "engine/describe/Register.h"
#include "engine/draw/Camera.h"
#include "ui/input/InputService.h"

namespace game {

REGISTER(DisplayService);

void DisplayService::AllRegistered() {
    auto& input = GetService<InputService>();
    input.OnCameraUpdated.Add(this, &DisplayService::CameraUpdated);
    input.OnDragEnd.Add(this, [this] { _unsorted = true; });
    input.OnInputModeChanged.Add(this, [this] { _unsorted = true; });
}

void DisplayService::CameraUpdated() {
    if (std::exchange(_unsorted, false)) SortCanvasDisplays();
}

void DisplayService::SortCanvasDisplays() {
    const InputMode* mode = GetService<InputService>().InputMode();
    if (!mode) return;
    std::vector<std::pair<std::pair<bool, float>, SceneObject*>> displays;  // by what lies over others
    for (auto* display : _canvasParent->AllInChildren<BaseDisplay>()) {
        if (!display->Target()) continue;
        const float distance = mode->Camera().DistanceOf(display->TargetPosition());
        displays.emplace_back(std::pair(!display->LiesBehind(), -distance), &display->Object());
    }
    std::stable_sort(displays.begin(), displays.end(), [](auto& a, auto& b) { return a.first < b.first; });
    for (auto& [place, object] : displays) object->SetSiblingIndex(_canvasParent->ChildCount());
}

}  // namespace game
