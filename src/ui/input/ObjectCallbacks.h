#pragma once

#include "core/Engine.h"
#include "engine/base/Signal.h"

namespace game {

// What components of a thing in the world implement to take part in touches. The thing also needs a
// `TouchShape`, and the current `InputMode` must look for its layer and count such touches. Pictures that
// only decorate the screen say `"touchable": false`, or they keep touches from the world. `./play Touches`
// shows it.

/// Answers a finger that comes down on it at once, before it is known what the finger wants.
class ITouchable {
 public:
    virtual ~ITouchable() = default;
    virtual void Touch() = 0;
};

class IClickable {
 public:
    virtual ~IClickable() = default;
    virtual void Click() = 0;
};

/// Both taps of a double click are clicks, too. So a thing whose click opens a popup gets no double clicks:
/// the second tap meets the popup.
class IDoubleClickable {
 public:
    virtual ~IDoubleClickable() = default;
    virtual void DoubleClick() = 0;
};

/// What a finger took hold of gets all three, wherever the finger goes meanwhile.
class IDragable {
 public:
    virtual ~IDragable() = default;
    virtual void StartDrag() = 0;
    virtual void Drag() = 0;
    virtual void EndDrag() = 0;
};

/// One thing at a time is selected: a tap on another one deselects it.
class ISelectable {
 public:
    virtual ~ISelectable() = default;
    /// To be raised, with itself, when it must not stay selected, as when its object goes away.
    Signal<ISelectable&> OnForceDeselect;
    virtual void Select() = 0;
    virtual void Deselect() = 0;
};

}  // namespace game
