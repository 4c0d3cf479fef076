#include "park/displays/ShowNextDisplay.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "core/services/GetService.h"
#include "engine/describe/Register.h"
#include "engine/draw/Camera.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "park/camera/BeautifyCamera.h"
#include "park/service/BeautifyService.h"
#include "ui/input/InputService.h"
#include "ui/sound/SoundService.h"

namespace game {

REGISTER(ShowNextDisplay);

void ShowNextDisplay::Created() {
    _button->OnClicked.Add(this, &ShowNextDisplay::Press);
    _button->SetActive(false);
}

void ShowNextDisplay::Refresh() { _icon->SetSprite(Data().Icon); }

void ShowNextDisplay::UpdatePosition() {
    const InputMode* mode = GetService<InputService>().InputMode();
    if (!Target() || !mode || !Object().Active()) return;
    const Vector3 place = mode->Camera().WorldToScreen(TargetPosition());
    const Vector2 way{place.x / ScreenSize.x - 0.5f, place.y / ScreenSize.y - 0.5f};  // from the middle
    // Half the marker is enough at the sides. It stands above its place, and at the top a bar lies over it.
    const bool isMarkerSeen = std::abs(way.x) <= 0.57f && way.y >= -0.5f && way.y <= 0.33f;
    if (isMarkerSeen) return _button->SetActive(false);

    const float angle = std::atan2(way.x, way.y);
    _arrow->SetLocalRotation(-angle * 180 / std::numbers::pi_v<float>);
    // Between the columns of buttons beside the park, which may reach far down, and above the one that leads
    // to the board.
    const Vector2 edge{std::clamp(std::sin(angle) / 2, -0.19f, 0.19f),
                       std::clamp(std::cos(angle) / 2, -0.3f, 0.25f)};
    Object().SetLocalPosition(Vector3(edge * ScreenSize));
    if (!_button->Object().Active()) PopIn();
}

void ShowNextDisplay::PopIn() {
    _button->SetActive(true);
    StopTweens(_button);
    _button->Object().SetLocalScale(0);
    Tween(_button).Scale(1.2f, 0.25).Scale(1, 0.25);
}

void ShowNextDisplay::Press() {
    auto& camera = BeautifyCamera::Instance;
    if (!Target() || !camera || camera->CameraMoving() || GetService<BeautifyService>().Beautifying()) return;
    camera->MoveTo(TargetPosition(), false, 0.5, 2, true);
    GetService<SoundService>().PlaySound("Effects", "Swish12");
}

}  // namespace game
