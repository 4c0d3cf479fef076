#include "engine/input/Pointer.h"

#include <algorithm>

namespace engine {

std::vector<Pointer::Touch>::iterator Pointer::Find(int id) {
    return std::find_if(_touches.begin(), _touches.end(), [&](const Touch& touch) { return touch.Id == id; });
}

bool Pointer::Struck(Key key) const {
    return std::find(_strokes.begin(), _strokes.end(), Stroke(key)) != _strokes.end();
}

void Pointer::LiftAll() {
    _middleHeld = false;
    for (const Touch& touch : _touches) Release(touch.Position, touch.Id);
    for (const Event& event : std::vector(_coming)) {
        if (event.What == Event::Press) Release(event.At, event.Id);  // its own end will not be heard of
    }
}

void Pointer::BeginFrame(float seconds) {
    const Vector2 seen = _pressed ? _touches.front().Start : _position;  // a press counts where it began
    _pressed = !_held && !_touches.empty();  // a finger that was down beside the pointer, which has gone
    _held = _held || _pressed;
    _released = false;
    _wheel = std::exchange(_comingWheel, 0);
    std::swap(_strokes, _comingStrokes);
    _comingStrokes.clear();
    TakeTouches(seen);
    if (_held) _position = _touches.front().Position;
    TellTapsFromGestures(seconds);
}

/// What follows a press or a release waits for the next frame. So does a release far from where the pointer
/// was seen: a flick in a slow frame would begin elsewhere, or be a tap.
void Pointer::TakeTouches(Vector2 seen) {
    constexpr float Trembling = 24;  // canvas units
    std::size_t taken = 0;
    for (; taken < _coming.size() && !_pressed && !_released; ++taken) {
        const Event& event = _coming[taken];
        auto touch = Find(event.Id);
        if (event.What == Event::Press) {
            if (touch != _touches.end()) continue;
            _touches.push_back({event.Id, event.At});
            if (!_held) _pressed = _held = true;
        } else if (touch == _touches.end()) {
            if (_touches.empty()) _position = event.At;  // a mouse that only passes
        } else if (event.What == Event::Move) {
            touch->Position = event.At;
        } else if (touch != _touches.begin()) {
            TellTapsFromGestures(0);  // in a slow frame it may have come, slid and gone
            _touches.erase(touch);
        } else if ((event.At - seen).Length() > Trembling) {
            touch->Position = event.At;
            break;
        } else {
            _position = event.At;
            _held = false;
            _released = true;
            _touches.erase(touch);
        }
    }
    _coming.erase(_coming.begin(), _coming.begin() + taken);
}

/// Two thumbs tap in turn, and one may tap while the other one carries something. Fingers that slide beside
/// each other for longer zoom or swipe, also when one of them rests.
void Pointer::TellTapsFromGestures(float seconds) {
    constexpr float Slide = 45, LongestTap = 0.16f;  // canvas units, seconds
    auto slides = [](const Touch& touch) { return (touch.Position - touch.Start).Length() >= Slide; };
    if (_touches.size() > 1 && std::ranges::any_of(_touches, slides)) {
        for (Touch& touch : _touches) touch.InGesture += slides(touch) ? LongestTap : seconds;
    }
    if (_held) _mayTap = _touches.front().InGesture < LongestTap;
}

}  // namespace engine
