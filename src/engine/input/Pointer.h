#pragma once

#include <span>
#include <string>
#include <variant>
#include <vector>

#include "engine/base/Vector.h"

namespace engine {

/// Fingers on the glass, or the mouse: what is touched in this frame. Places are in canvas units from the
/// lower left corner of the screen, whatever the window's size. The first finger is the pointer; once it has
/// gone, the next one that is still down begins anew as the pointer, so that two thumbs can tap in turn.
/// Fingers that slide beside each other zoom or swipe, and tap nothing.
///
/// The window reports what happens as it comes, and tests do the same. However long a frame is, the pointer's
/// press, its way and its release are seen in a frame each, one after another, and so is the way of all
/// others. Owned by the application.
class Pointer {
 public:
    struct Touch {
        int Id = 0;
        Vector2 Start;           // where it came down
        Vector2 Before = Start;  // in the last frame
        Vector2 Position = Start;
        float InGesture = 0;  // seconds
        float Waited = 0;     // seconds, until it was the pointer
    };
    enum class Key { Backspace, Delete, Enter, Escape, Left, Right, Up, Down, Home, End };
    /// Typed letters, or a key that has none.
    using Stroke = std::variant<std::string, Key>;

    // This frame
    Vector2 Position() const { return _position; }
    bool Pressed() const { return _pressed; }    // went down in this frame
    bool Held() const { return _held; }          // is down, the frame of the press included
    bool Released() const { return _released; }  // went up in this frame
    bool MayTap() const { return _mayTap; }      // else it zooms, swipes or rests beside others
    /// All that are down, the pointer first.
    std::span<const Touch> Touches() const { return _touches; }
    /// Steps of the mouse wheel, positive upwards.
    float Wheel() const { return _wheel; }
    /// What was typed, in the order in which it came.
    std::span<const Stroke> Strokes() const { return _strokes; }
    bool Struck(Key key) const;
    /// The mouse's middle button is down. It touches nothing; `Position` tells where the mouse is.
    bool MiddleHeld() const { return _middleHeld; }

    // What happens
    void Press(Vector2 at, int id = 0) { _coming.push_back({Event::Press, id, at}); }
    void Move(Vector2 to, int id = 0) { _coming.push_back({Event::Move, id, to}); }
    void Release(Vector2 at, int id = 0) { _coming.push_back({Event::Release, id, at}); }
    void Turn(float steps) { _comingWheel += steps; }
    void HoldMiddle(bool held) { _middleHeld = held; }
    void Type(std::string_view text) { _comingStrokes.emplace_back(std::string(text)); }
    void Strike(Key key) { _comingStrokes.emplace_back(key); }
    /// Lifts all fingers, and the middle button, as when the window loses the focus. They tap nothing.
    void LiftAll();

    /// Takes over what has happened since the last frame. Called by the application.
    void BeginFrame(float seconds);

 private:
    struct Event {
        enum Kind { Press, Move, Release } What;
        int Id;
        Vector2 At;
        float Waited = 0;  // seconds
    };

    std::vector<Touch>::iterator Find(int id);
    bool IsOneTooMany(std::size_t press) const;
    void TakeTouches(bool hasJustBegun);
    void TellTapsFromGestures(float seconds);

    Vector2 _position;
    bool _pressed = false, _held = false, _released = false, _mayTap = true;
    std::vector<Touch> _touches;
    float _wheel = 0;
    bool _middleHeld = false;
    std::vector<Stroke> _strokes;

    std::vector<Event> _coming;
    float _comingWheel = 0;
    std::vector<Stroke> _comingStrokes;
};

}  // namespace engine
