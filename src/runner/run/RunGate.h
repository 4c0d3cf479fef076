#pragma once

#include <vector>

#include "core/Engine.h"
#include "engine/scene/Component.h"

namespace game {

/// A gate over the way. The eye looks past it from the right, so its left post is nearer, and what hangs
/// between them tilts.
class RunGate : public Component {
 public:
    void LateInFrame() override;

 private:
    std::vector<Ref<SceneObject>> _hanging;
    BOOST_DESCRIBE_CLASS(RunGate, (Component), (), (), (_hanging))
};

/// The end of the way: a ribbon to run through, and behind it friends from the park, who cheer.
class FinishLine : public Component {
 public:
    void Created() override;
    void EveryFrame() override;

 private:
    Ref<SceneObject> _ribbonLeft, _ribbonRight;
    std::vector<Ref<SceneObject>> _friends;  // where they stand
    BOOST_DESCRIBE_CLASS(FinishLine, (Component), (), (), (_ribbonLeft, _ribbonRight, _friends))

    float _torn = 0;  // share of it
};

}  // namespace game
