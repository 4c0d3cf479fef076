#include "park/care/SweepingFinger.h"

#include <algorithm>
#include <cmath>

#include "core/services/GetService.h"
#include "engine/app/App.h"
#include "engine/describe/Register.h"
#include "engine/input/Pointer.h"
#include "engine/ui/Interface.h"
#include "park/camera/BeautifyCamera.h"
#include "park/care/SweepMarker.h"
#include "park/service/BeautifyService.h"

namespace game {

REGISTER(SweepingFinger);

namespace {

/// Half as wide as a marker, in canvas units.
constexpr float Step = 45;

bool ParkIsBusy() {
    auto& camera = BeautifyCamera::Instance;
    return (camera && camera->CameraMoving()) || GetService<BeautifyService>().Beautifying();
}

}  // namespace

void SweepingFinger::EveryFrame() {
    const Pointer& pointer = App::Pointer();
    // Where the finger is lifted, the park doesn't take it for a tap.
    if (!pointer.Held() && !pointer.Released()) _stroke = {};
    if (!pointer.Held()) return;
    const Vector2 to = pointer.Position(), from = pointer.Pressed() ? to : _last;
    _last = to;
    if (pointer.Touches().size() > 1 || ParkIsBusy()) return;  // two fingers zoom
    const float steps = std::max(1.0f, std::ceil((to - from).Length() / Step));
    for (float step = 1; step <= steps; ++step) SweepAt(from + (to - from) * (step / steps));
}

void SweepingFinger::SweepAt(Vector2 place) {
    for (auto& hit : App::Interface().HitsAt(place)) {
        auto* marker = hit.Object->GetInParents<SweepMarker>();
        if (!marker) return;  // something else covers what lies below
        if (!hit.Interactable) continue;
        if (!_stroke) _stroke = {this, {.LocksWorld = true}};
        marker->Sweep();
    }
}

}  // namespace game
