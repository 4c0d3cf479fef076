/*
 * Works out a rectangle from its parent's and its own anchors, pivot, position and size. The
 * setters store their value and call Refresh, which goes on to the children when the rectangle
 * itself has changed.
 */
#include "engine/scene/Area.h"

#include "engine/describe/Register.h"

namespace engine {

REGISTER(Area);

namespace {

/// Where no rectangle lies above, the whole virtual screen stands in.
constexpr Rect Screen{-540, -1170, 1080, 2340};

}  // namespace

Rect Area::ParentBounds() const {
    SceneObject* parent = Object().Parent();
    return parent && parent->Area() ? parent->Area()->Bounds() : Screen;
}

void Area::SetAnchors(Vector2 from, Vector2 to) {
    _anchor = from;
    _anchorTo = to;
    Refresh();
}
void Area::SetAnchoredPosition(Vector2 position) {
    _position = position;
    Refresh();
}
void Area::SetSize(Vector2 size) {
    // The stretch is taken off because Refresh adds it again: with anchors 0 and 1 in a parent
    // 1080 wide, a size of 1000 is stored as -80.
    _size = size - (AnchorTo() - _anchor) * ParentBounds().Size();
    Refresh();
}

void Area::Refresh() {
    Rect parent = ParentBounds();
    Vector2 from = Vector2{parent.x, parent.y} + _anchor * parent.Size();
    Vector2 stretch = (AnchorTo() - _anchor) * parent.Size();
    Vector2 size = stretch + _size;
    Vector2 place = from + stretch * _pivot + _position;

    SceneObject& object = Object();
    if (place != object._position.xy()) {
        object._position = Vector3(place, object._position.z);
        object.Moved();
    }
    Rect bounds{-size.x * _pivot.x, -size.y * _pivot.y, size.x, size.y};
    // _placed lets the first call with unchanged bounds through to the children once.
    if (bounds == _bounds && std::exchange(_placed, true)) return;
    _bounds = bounds;
    object.Moved();
    for (auto& child : object._children) child->RefreshAreas();
}

}  // namespace engine
