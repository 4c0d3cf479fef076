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
    _middleHeld = _mayTap = false;
    _coming.clear();
    for (Touch& touch : _touches) {
        touch.InGesture = 1;  // it taps nothing, for nobody has let go
        Release(touch.Position, touch.Id);
    }
}

void Pointer::BeginFrame(float seconds) {
    for (Touch& touch : _touches) touch.Before = touch.Position;
    const bool hasJustBegun = _pressed;
    _pressed = !_held && !_touches.empty();  // a finger that was down beside the pointer, which has gone
    _held = _held || _pressed;
    _released = false;
    _wheel = std::exchange(_comingWheel, 0);
    std::swap(_strokes, _comingStrokes);
    _comingStrokes.clear();
    for (Event& event : _coming) event.Waited += std::min(seconds, 0.1f);  // taps in a long hitch still count
    TakeTouches(hasJustBegun);
    if (_held) _position = _touches.front().Position;
    TellTapsFromGestures(seconds);
}

/// Who taps on in one place faster than the phone can follow loses some of these taps. Else the last ones
/// would come long after the finger has stopped, and press what has come meanwhile.
bool Pointer::IsOneTooMany(std::size_t press) const {
    constexpr float LongestWait = 0.4f;  // seconds
    constexpr float Nearby = 100;        // canvas units
    return _coming[press].Waited > LongestWait &&
           std::any_of(_coming.begin() + press + 1, _coming.end(), [&](const Event& next) {
               return next.What == Event::Press && (next.At - _coming[press].At).Length() < Nearby;
           });
}

/// What follows the pointer's press or release waits for the next frame. So does any release far from where
/// the finger was seen: in a slow frame a flick would begin elsewhere, or be a tap.
void Pointer::TakeTouches(bool hasJustBegun) {
    constexpr float Trembling = 24;  // canvas units
    std::size_t taken = 0;
    for (; taken < _coming.size() && !_pressed && !_released; ++taken) {
        const Event& event = _coming[taken];
        auto touch = Find(event.Id);
        if (event.What == Event::Press) {
            if (touch != _touches.end() || IsOneTooMany(taken)) continue;
            _touches.push_back({event.Id, event.At});
            if (!_held) _pressed = _held = true;
        } else if (touch == _touches.end()) {
            if (_touches.empty()) _position = event.At;  // a mouse that only passes
        } else {
            const bool isPointer = touch == _touches.begin();
            const Vector2 seen = isPointer && hasJustBegun ? touch->Start : touch->Before;
            touch->Position = event.At;
            if (event.What == Event::Move) continue;
            if ((event.At - seen).Length() > Trembling) break;
            if (isPointer) {
                _position = event.At;
                _held = false;
                _released = true;
            }
            _touches.erase(touch);
        }
    }
    _coming.erase(_coming.begin(), _coming.begin() + taken);
}

/// Two thumbs tap in turn, and one may tap while the other one carries something. Fingers that slide beside
/// each other for longer zoom or swipe, also when one of them rests. One that has long waited for the other
/// to be lifted taps nothing: it may not know what has come up there meanwhile.
void Pointer::TellTapsFromGestures(float seconds) {
    constexpr float Slide = 45;                                  // canvas units
    constexpr float LongestOverlap = 0.1f, LongestWait = 0.25f;  // seconds
    const float overlap = std::min(seconds, 0.04f);  // in a slow frame they may have met for a moment only
    auto slides = [](const Touch& touch) { return (touch.Position - touch.Start).Length() >= Slide; };
    if (_touches.size() > 1 && std::ranges::any_of(_touches, slides)) {
        for (Touch& touch : _touches) touch.InGesture += slides(touch) ? LongestOverlap : overlap;
    }
    for (std::size_t i = 1; i < _touches.size(); ++i) _touches[i].Waited += overlap;
    if (_held) _mayTap = _touches.front().InGesture < LongestOverlap && _touches.front().Waited < LongestWait;
}

}  // namespace engine
