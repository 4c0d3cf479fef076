#pragma once

#include "engine/scene/Component.h"

namespace engine {

class Camera;

/// Makes what lies below it interface: measured in canvas units, drawn over the world, and laid out by
/// rectangles. A canvas fills the view of the interface camera and follows it, so that its elements have
/// places in the world that a thing from the board can fly to. One "in the world" stays where its object is
/// and lies among the world's things.
class Canvas : public Component {
 public:
    /// Higher canvases lie over lower ones. Below another canvas it counts only where it overrides that
    /// one's.
    int SortingOrder() const { return _sortingOrder; }
    void SetSortingOrder(int order);
    bool OverridesSorting() const { return _overrideSorting; }
    void SetOverrideSorting(bool overrides);
    bool InWorld() const { return _inWorld; }
    /// It is drawn, and touched, by its own sorting order.
    bool StandsAlone() const { return _overrideSorting || IsOutermost(); }

    /// What belongs to a canvas lies flat before the camera, in the world too: where a point of it shows on
    /// the screen, and which point of it lies there.
    Vector2 ToScreen(const Camera& camera, Vector3 point) const;
    Vector3 FromScreen(const Camera& camera, Vector2 screen) const;
    /// How large it is there: the whole of it is as far away as its own place.
    float UnitsPerScreenUnit(const Camera& camera) const;

    /// Puts it into the camera's view, when it is one that fills it.
    void FillView(const Camera& camera);

    void Created() override;
    void Activated() override;
    void Deactivated() override;
    void ShapeDrawing(Drawing& drawing) const override;

 private:
    bool IsOutermost() const;
    Vector3 Root() const;

    int _sortingOrder = 0;
    bool _overrideSorting = false;
    bool _inWorld = false;
    BOOST_DESCRIBE_CLASS(Canvas, (Component), (), (), (_sortingOrder, _overrideSorting, _inWorld))
};

}  // namespace engine
