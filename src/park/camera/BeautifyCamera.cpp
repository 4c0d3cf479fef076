#include "park/camera/BeautifyCamera.h"

#include <algorithm>
#include <cmath>
#include <stdexcept>

#include "core/services/GetService.h"
#include "engine/app/App.h"
#include "engine/base/Clock.h"
#include "engine/describe/Register.h"
#include "engine/draw/Camera.h"
#include "engine/input/Pointer.h"
#include "engine/motion/Ease.h"
#include "park/camera/BeautifyCameraHelper.h"
#include "park/map/BiomeService.h"
#include "ui/input/InputService.h"
#include "ui/ScreenClaim.h"

namespace game {

REGISTER(BeautifyCamera);

Ref<BeautifyCamera> BeautifyCamera::Instance;

void BeautifyCamera::CheckContent() const {
    if (_minZoom <= 0 || _defaultZoom < _minZoom || _defaultZoom > _maxZoom)
        throw std::runtime_error("defaultZoom must lie between minZoom, which is above 0, and maxZoom");
}

void BeautifyCamera::Created() {
    Instance = this;
    _sizePerZoom = _camera->OrthographicSize() / _defaultZoom;
    ResetZoom();
    GetService<BiomeService>().OnBiomeLoaded.Add(this, &BeautifyCamera::EnterBiome);
    auto& input = GetService<InputService>();
    input.OnZoom.Add(this, &BeautifyCamera::ZoomBy);
    input.OnInputModeChanged.Add(this, &BeautifyCamera::RestWhileElsewhere);
}

bool BeautifyCamera::IsCurrent() const {
    return GetService<InputService>().InputMode()->CameraBrain() == this;
}

void BeautifyCamera::RestWhileElsewhere() {
    if (IsCurrent()) return;
    _flight.Stop();
    Rest();
}

/// A finger that is still down takes hold anew.
void BeautifyCamera::StandStill() {
    _gliding = false;
    _speed = {};
    _grip = {};
}

void BeautifyCamera::Rest() {
    StandStill();
    SetZoom(_framing ? std::exchange(_framing, std::nullopt)->PlayersZoom : _wantedZoom);
}

void BeautifyCamera::EnterBiome() {
    _flight.Stop();  // it led to a place that is gone
    MoveToBiomeCameraPosition(true);
}

void BeautifyCamera::MoveToBiomeCameraPosition(bool immediate) {
    if (auto& biome = BeautifyCameraHelper::Instance) {
        MoveTo(biome->StartingPosition(), immediate, 0.5, 2, true);
    }
}

void BeautifyCamera::MoveTo(Vector3 position, bool immediate, float seconds, float multiplier, bool offset) {
    if (CameraMoving()) return;
    Rest();
    position.y = 0;
    if (offset) position += _moveToOffset;
    if (immediate) return SetPosition(position);
    _flight = StartRoutine(Lead(position, seconds, multiplier));
}

/// The player sees where before anything else comes.
Routine BeautifyCamera::Lead(Vector3 to, float seconds, float multiplier) {
    ScreenClaim screen(this, {.HoldsPopups = true});
    co_await Fly(to, _zoom, seconds, multiplier);
}

Routine BeautifyCamera::Fly(Vector3 to, float zoom, float seconds, float multiplier) {
    ScreenClaim screen(this, {.LocksWorld = true});
    const Vector3 from = _camera->Position();
    const float zoomFrom = _zoom;
    for (float passed = 0; passed <= seconds; passed += App::Clock().Delta()) {
        const float share = Eased(Ease::InOutSine, std::min(passed * multiplier, 1.0f));
        SetPosition(Lerp(from, to, share));
        ShowZoom(Lerp(zoomFrom, zoom, share));
        co_await NextFrame();
    }
    SetPosition(to);
    ShowZoom(zoom);
}

void BeautifyCamera::Frame(Vector3 place, Vector3 below, float zoom) {
    const float own = _framing ? _framing->PlayersZoom : _wantedZoom;
    if (zoom <= 0) zoom = own;
    if (_framing && _framing->Place == place && zoom == _wantedZoom) return;  // it is there, or on its way
    _framing = {place, below, own};
    FlyToFrame(*_framing, zoom);
}

void BeautifyCamera::EndFrame() {
    const auto framing = std::exchange(_framing, std::nullopt);
    if (framing && _wantedZoom != framing->PlayersZoom) FlyToFrame(*framing, framing->PlayersZoom);
}

void BeautifyCamera::FlyToFrame(const Framing& framing, float zoom) {
    StandStill();
    _flight.Stop();
    _wantedZoom = zoom;
    const Vector3 middle = framing.Place + _moveToOffset + framing.Below * (zoom / _defaultZoom);
    _flight = StartRoutine(Fly({middle.x, 0, middle.z}, zoom, 0.5, 2));
}

Vector3 BeautifyCamera::LooksAt() const { return _camera->Position(); }

void BeautifyCamera::SetPosition(Vector3 position) { _camera->Object().SetPosition(position); }

void BeautifyCamera::SetZoom(float zoom) {
    _wantedZoom = zoom;
    ShowZoom(zoom);
}

/// What lies before the camera, such as the haze, grows with what it sees.
void BeautifyCamera::ShowZoom(float zoom) {
    _zoom = zoom;
    _camera->SetOrthographicSize(_sizePerZoom * zoom);
    _camera->Object().SetLocalScale(zoom / _defaultZoom);
}

void BeautifyCamera::ZoomBy(float fingersApart) {
    if (CameraMoving() || !IsCurrent()) return;
    _wantedZoom = std::clamp(_wantedZoom - _zoomSpeed * fingersApart, _minZoom, _maxZoom);
}

/// What is under the fingers, or the mouse, stays there. Fingers have it at once; the wheel's steps are
/// smoothed.
void BeautifyCamera::FollowZoom() {
    constexpr float WheelSeconds = 0.07f, SmallestStep = 0.02f;
    const float left = (_zoom - _wantedZoom) * std::exp(-App::Clock().Delta() / WheelSeconds);
    const bool isThere = _grip.Fingers != 0 || std::abs(left) < SmallestStep;
    const Vector3 before = _camera->ScreenToGround(Finger());
    ShowZoom(isThere ? _wantedZoom : _wantedZoom + left);
    SetPosition(_camera->Position() + before - _camera->ScreenToGround(Finger()));
    _gliding = true;  // back, where this has led beyond an end
}

/// The input service has made gestures of this frame's touches, and nothing has been drawn yet.
void BeautifyCamera::ManualUpdate() {
    if (CameraMoving()) return;
    const std::size_t fingers = App::Pointer().Touches().size();
    const bool isNew = fingers != _grip.Fingers ||
                       (fingers != 0 && _grip.Start != GetService<InputService>().HoldPosition());
    if (isNew) fingers == 0 ? LetGo() : TakeHold(fingers);
    if (_zoom != _wantedZoom) FollowZoom();
    if (fingers == 0) {
        if (_gliding) Glide();
    } else if (Pulls()) {
        Follow();
    } else {
        _speed = {};
    }
}

bool BeautifyCamera::RunsOn() const {
    constexpr float Visible = 4;  // cells a second
    return _gliding && _grip.Fingers == 0 && _speed.Length() > Visible;
}

Vector2 BeautifyCamera::Finger() const {
    auto touches = App::Pointer().Touches();
    return touches.size() == 2 ? (touches[0].Position + touches[1].Position) / 2 : App::Pointer().Position();
}

bool BeautifyCamera::Pulls() const {
    auto& input = GetService<InputService>();
    return input.InputAllowed() && (input.Dragging() || (input.Zooming() && _grip.Fingers == 2));
}

void BeautifyCamera::TakeHold(std::size_t fingers) {
    const Vector3 place = _camera->Position();
    auto& biome = BeautifyCameraHelper::Instance;
    _grip = {fingers, GetService<InputService>().HoldPosition(), _camera->ScreenToGround(Finger()), place};
    _grip.AlongX = (biome ? biome->AlongX() : CameraSpan{place.x, place.x}).With(place.x);
    _grip.AlongZ = (biome ? biome->AlongZ() : CameraSpan{place.z, place.z}).With(place.z);
    _speed = {};
}

void BeautifyCamera::Follow() {
    const Vector3 before = _camera->Position();
    const Vector3 underFinger = before + _grip.Ground - _camera->ScreenToGround(Finger());
    const Vector3 pulledTo = Lerp(_grip.Camera, underFinger, _dragSpeed);
    SetPosition({_grip.AlongX.Pulled(pulledTo.x), 0, _grip.AlongZ.Pulled(pulledTo.z)});
    _gliding = true;
    const float seconds = App::Clock().Delta();
    if (seconds > 0) _speed = Lerp(_speed, (_camera->Position() - before) / seconds, 0.5f);
}

void BeautifyCamera::LetGo() {
    _grip = {};
    auto& input = GetService<InputService>();
    const bool glides = !input.Zooming() && input.PressDuration() > _dampingPressThreshold;
    _speed = _speed * (glides ? _dampingSpeed : 0);
}

void BeautifyCamera::Glide() {
    auto& biome = BeautifyCameraHelper::Instance;
    if (!biome) return;
    const float seconds = App::Clock().Delta();
    Vector3 place = _camera->Position();
    biome->AlongX().Glide(place.x, _speed.x, seconds, _dampingDuration);
    biome->AlongZ().Glide(place.z, _speed.z, seconds, _dampingDuration);
    _gliding = !(place == _camera->Position());
    SetPosition(place);
}

}  // namespace game
