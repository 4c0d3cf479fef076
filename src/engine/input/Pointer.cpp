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

void Pointer::BeginFrame() {
    _pressed = !_held && !_touches.empty();  // a finger that was down beside the pointer, which has gone
    _held = _held || _pressed;
    _released = false;
    _wheel = std::exchange(_comingWheel, 0);
    std::swap(_strokes, _comingStrokes);
    _comingStrokes.clear();

    std::size_t taken = 0;
    for (; taken < _coming.size(); ++taken) {
        const Event& event = _coming[taken];
        // A press and a release of the pointer never fall into one frame.
        if (event.What != Event::Move && (_pressed || _released)) break;
        auto touch = Find(event.Id);
        if (event.What == Event::Press) {
            if (touch != _touches.end()) continue;
            _touches.push_back({event.Id, event.At});
            if (!_held) _pressed = _held = true;
        } else if (touch == _touches.end()) {
            if (event.What == Event::Move && _touches.empty())
                _position = event.At;  // a mouse that only passes
        } else if (event.What == Event::Move) {
            touch->Position = event.At;
        } else {
            if (touch == _touches.begin()) {
                _position = event.At;
                _held = false;
                _released = true;
            }
            _touches.erase(touch);
        }
    }
    _coming.erase(_coming.begin(), _coming.begin() + taken);
    if (_held) _position = _touches.front().Position;
}

}  // namespace engine
