#pragma once

#include <optional>

#include "engine/base/Signal.h"
#include "engine/scene/Component.h"
#include "engine/ui/Touches.h"

namespace engine {

class Area;

/// A window onto a larger content, which follows the finger, swings on, and springs back at its ends. Put a
/// Mask on the same object, so that only the window shows.
class ScrollView : public Component, public virtual IDragTarget, public virtual IWheelTarget {
 public:
    enum class Ends { Elastic, Clamped, Open };
    BOOST_DESCRIBE_NESTED_ENUM(Ends, Elastic, Clamped, Open)

    Signal<> OnScrolled;

    Area& Content() const { return *_content; }
    Area& Window() const;
    bool Horizontal() const { return _horizontal; }
    bool Vertical() const { return _vertical; }
    Ends Movement() const { return _movement; }

    /// Makes the window as high as what lies in it, but no higher than that: beyond, it scrolls.
    void FitHeight(float highest);

    /// (0, 0) shows the content's lower left corner, (1, 1) its upper right one. Where the content is no
    /// larger than the window there is nothing to scroll: it rests there, whatever the new position says.
    Vector2 NormalizedPosition() const;
    void SetNormalizedPosition(Vector2 position);
    /// Its last entry is in view, or all but: the lowest one, and that furthest to the right. Always so where
    /// there is nothing to scroll, which `NormalizedPosition` can't tell from the beginning.
    bool IsAtEnd() const;
    /// All of this part of the content is in view.
    bool Shows(const Area& part) const;
    /// Swings to where this part of the content is seen, unless it is already, or a finger comes between.
    void Reveal(const Area& part);
    /// The same at once, and with no room around it.
    void Show(const Area& part);
    void StopMoving();
    bool Stop() override;

    void Created() override;
    void EveryFrame() override;
    bool Covers(Vector3 point) const override;
    bool TakesDrag(Vector2 direction) const override;
    void StartDrag(const Touch&) override;
    void Drag(const Touch& touch) override;
    void EndDrag(const Touch&) override { _dragged = false; }
    void Turn(float steps) override;

 private:
    Vector2 Hidden() const;  // how much larger the content is than the window
    Vector2 Offset() const;  // of the content's lower left corner from the window's
    Vector2 Beyond(Vector2 offset) const;
    void SetOffset(Vector2 offset);
    Vector2 OffsetThatShows(const Area& part, float margin) const;

    Ref<Area> _content;
    bool _horizontal = false, _vertical = true;
    Ends _movement = Ends::Elastic;
    BOOST_DESCRIBE_CLASS(ScrollView, (Component), (), (), (_content, _horizontal, _vertical, _movement))

    bool _dragged = false;
    Vector2 _speed;                // canvas units a second
    std::optional<Vector2> _goal;  // the offset that it swings to
};

}  // namespace engine
