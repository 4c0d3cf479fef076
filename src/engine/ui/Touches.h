#pragma once

#include "engine/base/Vector.h"

namespace engine {

/// A finger on the interface.
struct Touch {
    Vector2 Screen;  // canvas units from the screen's lower left corner
    Vector3 World;   // the same place in the world of the canvas
    Vector3 Start;   // where in it the finger came down
    Vector2 Moved;   // since the last frame, in canvas units
};

/// Something that can be pressed, such as a button. It gets what its children are touched with, too.
class IPressable {
 public:
    virtual ~IPressable() = default;
    virtual void Press(const Touch& touch) = 0;
    /// The finger is gone: `inside` says that it was still on the thing, so that this was a tap. A drag that
    /// begins elsewhere, as in a list that scrolls, ends the press likewise, outside.
    virtual void Release(const Touch& touch, bool inside) = 0;
};

/// Something that follows the finger, such as a slider or a list that scrolls.
class IDragTarget {
 public:
    virtual ~IDragTarget() = default;
    /// A finger comes down on it, or on something in it. Says whether that has stopped it: then it is no tap.
    virtual bool Stop() { return false; }
    /// Whether a drag in this direction is for it; else the thing around it may take it.
    virtual bool TakesDrag(Vector2 direction) const = 0;
    virtual void StartDrag(const Touch& touch) = 0;
    virtual void Drag(const Touch& touch) = 0;
    virtual void EndDrag(const Touch& touch) = 0;
};

/// Something that the mouse wheel moves.
class IWheelTarget {
 public:
    virtual ~IWheelTarget() = default;
    virtual void Turn(float steps) = 0;
};

/// Something that is typed into. It is asked until another place is touched.
class ITypeTarget {
 public:
    virtual ~ITypeTarget() = default;
    virtual void StartTyping() = 0;
    virtual void EndTyping() = 0;
};

}  // namespace engine
