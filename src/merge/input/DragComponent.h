#pragma once

#include "engine/scene/Component.h"
#include "ui/input/ObjectCallbacks.h"

namespace game {

/// Lets a thing of the board be carried by the finger. It stays in its place until the finger has really gone
/// away from it, so that a tap with a trembling finger moves nothing.
class DragComponent : public Component, public virtual IDragable {
 public:
    Signal<> OnDragStart;
    Signal<> OnDrag;                      // it has moved
    Signal<bool /*hasMoved*/> OnDragEnd;  // once for every start

    void StartDrag() override;
    void Drag() override {}  // it follows in every frame, also over buttons
    void EndDrag() override;
    void EveryFrame() override { Follow(); }
    void Deactivated() override;

    /// The point of the board under the finger.
    static Vector3 PlaceUnderFinger();
    /// Holds it there, over everything on the board.
    void HoldAt(Vector3 place);

 private:
    BOOST_DESCRIBE_CLASS(DragComponent, (Component), (), (), ())

    void Follow();

    bool _isDragging = false, _isMoving = false;
};

}  // namespace game
