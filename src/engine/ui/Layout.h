#pragma once

#include "engine/paint/Picture.h"
#include "engine/scene/Component.h"

namespace engine {

BOOST_DESCRIBE_STRUCT(Border, (), (Left, Bottom, Right, Top))

/// Puts the active children of its object in their places, one after another; they keep their sizes. It does
/// so before each picture that shows something new, and on demand. With `glide` those that are seen already
/// take a moment to get to a new place.
class Layout : public Component {
 public:
    /// Arranges now, those below first: for whoever measures before the next picture.
    void Arrange();
    /// Brings all layouts of a tree up to date.
    static void ArrangeAll(const SceneObject& tree);

    void Activated() override;
    void LateInFrame() override;

 protected:
    enum class Side { Start, Middle, End };
    BOOST_DESCRIBE_NESTED_ENUM(Side, Start, Middle, End)

    /// Places the children in a rectangle that is `_padding` smaller than the own one; returns the size that
    /// they take.
    virtual Vector2 Place(const std::vector<Area*>& children, const Rect& room) = 0;
    /// Lets texts that fit their rectangles to themselves do so, as far as the width allows.
    virtual void FitTexts(const std::vector<Area*>& children, float width);
    static void Put(Area& child, Vector2 lowerLeft);

    float _spacing = 0;
    Border _padding;
    Side _align = Side::Middle;  // along the way of the children
    bool _fit = false;           // the own rectangle becomes as large as the content
    float _glide = 0;            // seconds until most of the way is done
    BOOST_DESCRIBE_CLASS(Layout, (Component), (), (_spacing, _padding, _align, _fit, _glide), ())

 private:
    bool Glide();

    std::uint64_t _seen = 0;
    std::vector<std::pair<Ref<SceneObject>, Vector3>> _seenAt;      // where the last picture showed them,
    std::vector<std::pair<Ref<SceneObject>, Vector3>> _seenBefore;  // and the one before that
    std::vector<Area*> _children;                                   // only while it arranges them
};

/// From left to right.
class Row : public Layout {
    Vector2 Place(const std::vector<Area*>& children, const Rect& room) override;
    void FitTexts(const std::vector<Area*>& children, float width) override;
    BOOST_DESCRIBE_CLASS(Row, (Layout), (), (), ())
};

/// From the top down. One that `closesUp` leaves less space between them, or none, when there are many.
class Column : public Layout {
    Vector2 Place(const std::vector<Area*>& children, const Rect& room) override;
    bool _closesUp = false;
    BOOST_DESCRIBE_CLASS(Column, (Layout), (), (), (_closesUp))
};

/// In lines of `columns` equal cells, from the top left. Aligned to the start, it keeps the width of a full
/// line, so that short grids stand below long ones.
class Grid : public Layout {
    Vector2 Place(const std::vector<Area*>& children, const Rect& room) override;
    int _columns = 3;
    Vector2 _cell{200, 200};
    BOOST_DESCRIBE_CLASS(Grid, (Layout), (), (), (_columns, _cell))
};

}  // namespace engine
