#pragma once

#include <string>

#include "core/Engine.h"
#include "engine/motion/Tween.h"
#include "engine/scene/Component.h"
#include "engine/ui/Touches.h"

namespace game {

class BaseDisplay;

/// What a display follows, and where it is seen.
struct BaseDisplayData {
    Ref<SceneObject> DisplayTarget;
    bool IsWorldSpace = false;  // stands in the world, not on the screen
    bool IsStatic = false;      // finds its place itself
    bool GoesWithTarget = false;
    Vector3 DisplayOffset;  // from the target, in the world's units
    Callback<BaseDisplay&> OnDisplayFinished;
};

/// A marker that belongs to a thing of the world and stays with it on the screen. Displays derive from
/// `Display`. It is seen while the input mode is current that its prefab names; once its target is gone, it
/// stays where it was until somebody removes it, unless it goes with that.
///
/// A finger that drags the world takes its markers along. So it would still be on the one where it came down:
/// that is no tap. Nor is a touch that stops the world.
class BaseDisplay : public Component, public virtual IDragTarget {
 public:
    /// Only DisplayService calls it, once.
    void Initialize(BaseDisplayData data);

    const Ref<SceneObject>& Target() const { return _place.DisplayTarget; }
    /// Follows another thing from now on, or none.
    void SetTarget(Ref<SceneObject> target) { _place.DisplayTarget = std::move(target); }
    /// The point of the world that it marks.
    Vector3 TargetPosition() const { return Target()->Position() + _place.DisplayOffset; }

    /// Those of all others lie over it, however near it is.
    bool LiesBehind() const { return _liesBehind; }

    /// Tells whoever opened it, and goes. Asking again changes nothing; a display that goes with its parent
    /// tells it, too.
    void Remove();
    void Destroyed() override;

    bool Stop() override;
    bool TakesDrag(Vector2) const override;
    void StartDrag(const Touch&) override {}
    void Drag(const Touch&) override {}
    void EndDrag(const Touch&) override {}

    static constexpr std::string_view Needed[] = {"inputMode"};

 protected:
    /// Shows the data, whenever that is new.
    virtual void Refresh() {}
    /// Called in each frame, once the camera has moved.
    virtual void UpdatePosition();
    /// How it comes and goes; by default it grows and shrinks. It is gone when what `Disappear` returns is
    /// over.
    virtual void Appear();
    virtual Tween Disappear();

 private:
    void InputModeChanged(const std::string& identifier) { SetActive(identifier == _inputMode); }
    void TellFinished();

    std::string _inputMode;  // its identifier
    Vector3 _offset;         // from the target's position, for all displays of the prefab
    bool _liesBehind = false;
    BOOST_DESCRIBE_CLASS(BaseDisplay, (Component), (), (), (_inputMode, _offset, _liesBehind))

    BaseDisplayData _place;
    bool _isShown = false;
};

}  // namespace game
