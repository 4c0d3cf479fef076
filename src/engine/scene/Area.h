#pragma once

#include "engine/base/Rect.h"
#include "engine/scene/Component.h"

namespace engine {

/// The rectangle of an interface element, in canvas units, held in place by its parent's rectangle.
///
/// Its anchor is a point of the parent, from (0, 0), the lower left corner, to (1, 1). `Position` is how far
/// its own pivot lies from there. With a second anchor, `AnchorTo`, it stretches between the two, and `Size`
/// is what is added to the stretch: an element 20 units inside its parent on all sides has anchors (0, 0) and
/// (1, 1) and the size (-40, -40).
class Area : public Component {
 public:
    Vector2 AnchorTo() const { return _anchorTo.value_or(_anchor); }
    void SetAnchors(Vector2 from, Vector2 to);
    Vector2 Pivot() const { return _pivot; }
    Vector2 AnchoredPosition() const { return _position; }
    void SetAnchoredPosition(Vector2 position);
    /// The rectangle's real size, the stretch included.
    Vector2 Size() const { return _bounds.Size(); }
    void SetSize(Vector2 size);

    /// The rectangle around its object's own position.
    Rect Bounds() const { return _bounds; }
    Vector3 WorldCenter() const { return Object().ToWorld(Vector3(_bounds.Center())); }
    bool Contains(Vector3 worldPoint) const { return _bounds.Contains(Object().ToLocal(worldPoint).xy()); }

    /// Places it anew, and those below it, after the parent's rectangle has changed.
    void Refresh();

 private:
    friend class SceneObject;
    BOOST_DESCRIBE_CLASS(Area, (Component), (), (), (_anchor, _anchorTo, _pivot, _position, _size))

    Rect ParentBounds() const;
    void FollowMove(Vector2 by) { _position += by; }

    Vector2 _anchor{0.5f, 0.5f};
    std::optional<Vector2> _anchorTo;
    Vector2 _pivot{0.5f, 0.5f};
    Vector2 _position;
    Vector2 _size{100, 100};
    Rect _bounds;
    bool _placed = false;
};

}  // namespace engine
