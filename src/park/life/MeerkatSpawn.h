#pragma once

#include "core/Engine.h"
#include "engine/motion/Animation.h"
#include "engine/scene/Component.h"

namespace game {

/// A small animal that comes out of a burrow, looks around for a while, and is gone again. `MeerkatSpawner`
/// says where and when.
class MeerkatSpawn : public Component {
 public:
    /// It has disappeared.
    Signal<MeerkatSpawn&> Finished;

    void Created() override;

    bool IsAnimating() const { return _figure->Active(); }
    /// Where it comes out, or did last.
    const Ref<SceneObject>& ActualTransform() const { return _actualTransform; }
    void StartAnimating(SceneObject& spot);

 private:
    Routine Peep();

    Ref<SceneObject> _figure;  // seen only while it is out; moves by itself
    Ref<Animation> _meerkatAnimation;
    float _minWaitTime = 5, _maxWaitTime = 10;  // seconds
    BOOST_DESCRIBE_CLASS(MeerkatSpawn, (Component), (), (),
                         (_figure, _meerkatAnimation, _minWaitTime, _maxWaitTime))

    Ref<SceneObject> _actualTransform;
};

}  // namespace game
