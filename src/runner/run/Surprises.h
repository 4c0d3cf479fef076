#pragma once

#include <vector>

#include "runner/run/TriggerBox.h"

namespace engine {
class Animation;
}

namespace game {

/// Plays a clip when the runner gets there: birds fly up, a gate opens.
class TriggerAnimation : public TriggerBox {
 public:
    void RunnerEntered(PlayerController& runner, double moment) override;

 private:
    Ref<Animation> _animationComponent;
    BOOST_DESCRIBE_CLASS(TriggerAnimation, (TriggerBox), (), (), (_animationComponent))
};

/// Drops some of its objects from above when the runner gets there, one after another. They are switched off
/// until then; those that are not drawn never come.
class TriggerRandomObjectHelper : public TriggerBox {
 public:
    void RunnerEntered(PlayerController& runner, double moment) override;

 private:
    Routine Drop();

    std::int32_t MinAmount = 0, MaxAmount = 0;
    std::vector<Ref<SceneObject>> Objects;
    float Delay = 1;  // seconds, at most, between two
    BOOST_DESCRIBE_CLASS(TriggerRandomObjectHelper, (TriggerBox), (), (),
                         (MinAmount, MaxAmount, Objects, Delay))
};

}  // namespace game
