#include "runner/run/AlpacaRunScannerDisplay.h"

#include <cmath>
#include <numbers>

#include "core/localization/Loca.h"
#include "core/services/GetService.h"
#include "engine/describe/Register.h"
#include "engine/draw/Camera.h"
#include "engine/motion/Tween.h"
#include "engine/ui/Text.h"
#include "ui/input/InputService.h"

namespace game {

REGISTER(AlpacaRunScannerDisplay);

namespace {

constexpr Vector3 AboveRunner{0, 3.6f, 0};

}  // namespace

void AlpacaRunScannerDisplay::Created() {
    Tween(_arrowRect).PunchScale({-0.2f, 0.2f}, 0.75, 2, 1, Ease::InOutExpo).Repeat();
}

void AlpacaRunScannerDisplay::UpdateItemDistance(std::int32_t metres) {
    _distance->SetText(Loca::Metres(metres));
}

/// The arrow points from the runner, and not from the middle of the screen: finds beside it lie below that.
void AlpacaRunScannerDisplay::UpdatePosition() {
    const bool points = PlayerTransform && Target();
    _arrowRect->SetActive(points);
    _distance->SetActive(points);
    const InputMode* mode = GetService<InputService>().InputMode();
    if (!PlayerTransform || !mode) return;
    const Camera& camera = mode->Camera();
    const Vector2 marker = camera.WorldToScreen(PlayerTransform->Position() + AboveRunner).xy();
    Object().SetLocalPosition(Vector3(marker - ScreenSize / 2));
    if (!points) return;
    const Vector2 way = camera.WorldToScreen(Target()->Position()).xy() - marker;
    _arrowRect->SetLocalRotation(-std::atan2(way.x, way.y) * 180 / std::numbers::pi_v<float>);
}

}  // namespace game
