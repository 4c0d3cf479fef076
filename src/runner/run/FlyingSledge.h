#pragma once

#include "core/Engine.h"
#include "engine/scene/Component.h"

namespace game {

/// In December a sledge flies ahead of the runner, from side to side, and parcels fall from it on the way.
class FlyingSledge : public Component {
 public:
    static constexpr float Ahead = 34, Height = 8;

    void Started() override;
    void EveryFrame() override;

 private:
    float _way = 0;  // so far it goes, from where it lies in the section
    BOOST_DESCRIBE_CLASS(FlyingSledge, (Component), (), (), (_way))

    Vector3 _from;
};

/// Lets an obstacle fall on its place when the sledge gets there. Nobody sees it before.
class FallingParcel : public Component {
 public:
    void Started() override { Object().SetLocalScale(0); }
    void EveryFrame() override;

 private:
    Ref<SceneObject> _shadow;  // which stays on the ground
    BOOST_DESCRIBE_CLASS(FallingParcel, (Component), (), (), (_shadow))

    bool _lies = false;
};

}  // namespace game
