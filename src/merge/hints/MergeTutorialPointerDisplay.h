#pragma once

#include <vector>

#include "engine/motion/Animation.h"
#include "engine/motion/Tween.h"
#include "ui/display/Display.h"

namespace game {

struct TutorialPointerDisplayData {
    /// Leads from the display's target to these, again and again. Without any it points at the target.
    std::vector<Ref<SceneObject>> AdditionalTargets;
    bool Mirror = false;  // it comes from the left
};

/// A hand that shows the player what to touch, and where to take it. It stays until it is removed, also when
/// what it points at has gone: that is up to whoever opened it.
class MergeTutorialPointerDisplay : public Display<TutorialPointerDisplayData> {
 public:
    /// Carries a thing to the storage, again and again; the two jump a little. `speed` is in seconds for each
    /// unit of the way.
    void StartInventoryAnimation(float speed, Ref<SceneObject> from, Ref<SceneObject> to);

    void Deactivated() override { _jump.Finish(); }

 private:
    using Way = std::vector<Ref<SceneObject>>;  // from the first to the last

    void Refresh() override;
    void UpdatePosition() override;
    void Appear() override {}  // with its clips
    Tween Disappear() override;

    void Start(Routine animation);
    Routine Point();
    Routine Lead(Way way, float speed, bool jumps);
    void Jump(SceneObject& target);

    Ref<Animation> _pointerAnimation;
    float _speedPerDistance = 0.2f;  // in seconds for each unit
    BOOST_DESCRIBE_CLASS(MergeTutorialPointerDisplay, (BaseDisplay), (), (),
                         (_pointerAnimation, _speedPerDistance))

    RoutineHandle _animation;
    bool _leads = false;  // and finds its place itself
    Tween _jump;
};

}  // namespace game
