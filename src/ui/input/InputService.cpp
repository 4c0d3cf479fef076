#include "ui/input/InputService.h"

#include <algorithm>

#include "core/services/GetService.h"
#include "engine/app/App.h"
#include "engine/base/Clock.h"
#include "engine/base/Contains.h"
#include "engine/base/Guarded.h"
#include "engine/describe/Register.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Canvas.h"
#include "engine/input/Picking.h"
#include "engine/input/Pointer.h"
#include "engine/input/TouchShape.h"
#include "engine/ui/Group.h"
#include "engine/ui/Interface.h"
#include "ui/UIService.h"

namespace game {

REGISTER(InputService);

namespace {

/// What a notch of the mouse wheel counts for, as if two fingers had gone that much farther apart.
constexpr float WheelStep = 100;

constexpr float LongAgo = std::numeric_limits<float>::infinity();

/// Beside the picture a finger reaches only what fills the screen, such as a popup.
Vector2 OnScreen(Vector2 place) { return IsOnScreen(place) ? place : ScreenSize / 2; }

template <class T>
std::vector<Ref<T>> PartsOf(const Ref<SceneObject>& thing) {
    std::vector<Ref<T>> parts;
    if (!thing) return parts;
    for (T* part : thing->All<T>()) parts.emplace_back(part);
    return parts;
}

/// Tells all that are still there, also when one of them throws. The list is a copy, because the drag that it
/// belongs to may end meanwhile.
template <class T>
void Tell(std::vector<Ref<T>> parts, void (T::*what)()) {
    for (auto& part : parts) {
        if (part) Guarded(*part, [&] { ((*part).*what)(); });
    }
}

}  // namespace

void InputService::EveryFrame() {
    const Pointer& pointer = App::Pointer();
    const bool touches = pointer.Held() || pointer.Released();
    if (!touches) {
        _sinceTap += App::Clock().Delta();
        _zooming = false;
    }
    if (!_inputMode || (!touches && pointer.Wheel() == 0)) return;

    // The interface has had its turn already, and a button may have taken away what it lay on.
    const bool wasUnderInterface = pointer.Released() && _underInterface;
    // A thumb may have begun to carry something before the other one was lifted.
    const bool begins = pointer.Pressed() && !_zooming;
    const Vector2 place = begins ? pointer.Touches().front().Start : pointer.Position();
    _underInterface = wasUnderInterface || IsUnderInterface(place);
    _blocked = _underInterface && Settings().BlockedByUI;
    _thing = _blocked ? nullptr : ThingAt(place);

    // A finger that comes down while input is off may still be there when it is on again.
    if (pointer.Pressed()) Press(place);
    if (!InputAllowed()) return StopGestures();
    if (pointer.Pressed()) Tell(PartsOf<ITouchable>(_thing), &ITouchable::Touch);
    if (pointer.Held() && !pointer.Pressed()) Hold();
    if (pointer.Released()) Release();
    if (pointer.Wheel() != 0 && Settings().Zoom && CanMoveWorld()) OnZoom.Raise(pointer.Wheel() * WheelStep);
}

/// Markers over its things keep taps from it, but neither the wheel nor a finger that drags it along.
bool InputService::CanMoveWorld() const {
    if (!_blocked) return true;
    auto* markers = GetService<UIService>().CanvasEntries().Find(CanvasName::Display);
    if (!markers) return false;
    return std::ranges::all_of(
        App::Interface().HitsAt(OnScreen(MousePosition())),
        [&](const Interface::Hit& hit) { return &hit.Canvas->Object() == &(*markers)->Object(); });
}

bool InputService::IsUnderInterface(Vector2 place) const {
    // Canvases in the world, such as the bar over a thing, leave the touch to the thing, unless the mode
    // wants it otherwise.
    auto& inWorld = _inputMode->GraphicRaycasters();
    auto hits = App::Interface().HitsAt(OnScreen(place));
    return std::any_of(hits.begin(), hits.end(), [&](const Interface::Hit& hit) {
        return !hit.Canvas->InWorld() || Contains(inWorld, hit.Canvas);
    });
}

SceneObject* InputService::ThingAt(Vector2 place) const {
    if (!Settings().Raycast) return nullptr;
    return App::Picking().Top(place, _inputMode->Camera(), Settings().RaycastLayer);
}

Vector2 InputService::MousePosition() const { return App::Pointer().Position(); }

bool InputService::HasSlid() const {
    constexpr float Trembling = 30;
    return (MousePosition() - _pressPosition).Length() > Trembling;
}

bool InputService::WorldRunsOn() const {
    const auto* brain = _inputMode ? _inputMode->CameraBrain() : nullptr;
    return brain && brain->RunsOn();
}

void InputService::Press(Vector2 place) {
    _pressPosition = _holdPosition = place;
    _pressDuration = 0;
    _pressedThing = _thing;
    _holdsWorld = CanMoveWorld();
    _stopsWorld = WorldRunsOn();
    _hasDragged = false;
    _hasTwo = false;
}

void InputService::Hold() {
    _pressDuration += App::Clock().Delta();
    const bool hadTwo = std::exchange(_hasTwo, false);
    auto touches = App::Pointer().Touches();
    if (Settings().Zoom && touches.size() == 2) {
        _hasTwo = true;
        if (!CanMoveWorld()) return;
        _zooming = true;
        const float apartBefore = (touches[0].Before - touches[1].Before).Length();
        return OnZoom.Raise((touches[0].Position - touches[1].Position).Length() - apartBefore);
    }
    if (hadTwo) {  // the other finger is gone, and this one far from where it began
        EndDrag();
        Press(MousePosition());
    }
    // The way onto the interface still counts: in a slow frame it may be all there is of a flick.
    if (!CanMoveWorld() && IsUnderInterface(touches.front().Before)) return;
    if (!std::exchange(_holdsWorld, true)) _holdPosition = MousePosition();
    Drag();
}

void InputService::Drag() {
    const float distance = (MousePosition() - _pressPosition).Length();
    if (!Settings().Drag || _pressDuration < Settings().DragDelay || distance < Settings().DragMinDistance)
        return;
    _hasDragged |= HasSlid();  // or a trembling finger could not tap twice
    if (_dragging) {
        OnDrag.Raise(MousePosition());
        return Tell(_dragged, &IDragable::Drag);
    }
    _dragging = true;
    // What the finger went down on, for a quick finger is elsewhere by now.
    _dragged = PartsOf<IDragable>(_pressedThing);
    OnDragStart.Raise(MousePosition());
    Tell(_dragged, &IDragable::StartDrag);
}

void InputService::EndDrag() {
    if (!std::exchange(_dragging, false)) return;
    Tell(std::exchange(_dragged, {}), &IDragable::EndDrag);
    OnDragEnd.Raise(MousePosition());
}

void InputService::Release() {
    if (!(_thing == _pressedThing)) {
        // A finger that has slid onto a thing did not mean it, but a trembling one may slip off what it taps.
        const bool isTap = _pressedThing && !HasSlid() && _pressedThing->Need<TouchShape>().TakesPart();
        _thing = isTap ? _pressedThing : nullptr;
    }
    Tap();
    EndDrag();
    // Even where touches go through interface, nobody selects what lies behind it. And what has been tapped
    // may be out of reach by now.
    if (!_thing || _underInterface || _zooming || !_thing->Need<TouchShape>().TakesPart()) return;
    if (auto* selectable = _thing->Get<ISelectable>()) ForceSelect(*selectable);
}

void InputService::Tap() {
    const bool isShort =
        _pressDuration < Settings().ClickDelay && App::Pointer().MayTap() && !_zooming && !_stopsWorld;
    if (_blocked) {
        _sinceTap = LongAgo;
        if (isShort && Settings().Click) OnUIClick.Raise(MousePosition());
        return;
    }
    // Quick taps on two things are no double click on the second, nor is what follows a drag.
    const bool isTap = isShort && !_hasDragged;
    const bool isDouble = isTap && _sinceTap <= Settings().DoubleClickDelay && _thing == _tappedThing;
    _sinceTap = isTap ? 0 : LongAgo;
    _tappedThing = _thing;
    if (isShort && Settings().Click) {
        Tell(PartsOf<IClickable>(_thing), &IClickable::Click);
        OnClick.Raise(MousePosition());
    }
    if (isDouble && Settings().DoubleClick) {
        Tell(PartsOf<IDoubleClickable>(_thing), &IDoubleClickable::DoubleClick);
        OnDoubleClick.Raise(MousePosition());
    }
}

void InputService::ForceSelect(ISelectable& selectable) {
    if (!_inputMode || !Settings().Select) return;
    const bool isNew = !(_selected == &selectable);
    if (isNew) {
        Deselect();
        _selected = selectable;
        selectable.OnForceDeselect.Add(this, &InputService::ForceDeselect);
    }
    Guarded(selectable, [&] { selectable.Select(); });
    if (isNew) OnSelectionChanged.Raise();
    if (_selected == &selectable) OnSelect.Raise(MousePosition());
}

void InputService::ForceDeselect() {
    if (!_selected) return;
    Deselect();
    OnSelectionChanged.Raise();
}

void InputService::Deselect() {
    auto selected = std::exchange(_selected, nullptr);
    if (!selected) return;
    selected->OnForceDeselect.Remove(this, &InputService::ForceDeselect);
    Guarded(*selected, [&] { selected->Deselect(); });
}

bool InputService::InputAllowed() const { return _isOn && !GetService<UIService>().Screen().LocksWorld; }

void InputService::DeactivateInput() {
    _isOn = false;
    StopGestures();
}

void InputService::StopGestures() {
    _hasTwo = false;
    EndDrag();
}

void InputService::RegisterInputMode(game::InputMode& mode) {
    Ref<game::InputMode>& known = _inputModes[mode.Identifier()];
    if (known) return;
    known = mode;
    if (!(_camera == &mode.Camera())) mode.Camera().SetActive(false);
}

void InputService::DeRegisterInputMode(const std::string& identifier) { _inputModes.Remove(identifier); }

void InputService::ChangeInputMode(const std::string& identifier) {
    auto* known = _inputModes.Find(identifier);
    if (!known || !*known) return;
    _usualMode = *known;
    FollowMode();
}

void InputService::FollowMode() {
    auto* claimed = _inputModes.Find(GetService<UIService>().Screen().InputMode);
    Ref<game::InputMode> next = claimed && *claimed ? *claimed : _usualMode;
    if (!next || next == _inputMode) return;
    Ref<Camera> camera = next->Camera();
    EndDrag();
    _pressedThing = nullptr;  // a finger that stays down has nothing in the new mode
    if (_camera && !(_camera == camera)) _camera->SetActive(false);
    _inputMode = next;
    _camera = camera;
    _camera->SetActive(true);
    OnInputModeChanged.Raise(next->Identifier());
}

void InputService::LateInFrame() {
    FollowMode();
    if (!_inputMode) return;
    if (CameraBrain* brain = _inputMode->CameraBrain()) Guarded(*brain, [&] { brain->ManualUpdate(); });
    OnCameraUpdated.Raise();
}

}  // namespace game
