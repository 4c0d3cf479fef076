#pragma once

#include "core/Engine.h"
#include "engine/motion/IHeading.h"
#include "engine/scene/Component.h"

namespace game {

/// Somebody who walks about in the park. They have a heading like a thing with three dimensions, but are
/// drawn from the side, so one sees only whether they look to the left or to the right. Pictures look to the
/// left.
class Figure : public Component, public virtual IHeading {
 public:
    /// Degrees about the upright axis: 0 looks along z, which leads down to the right on the screen, 90 along
    /// x, down to the left.
    float Heading() const override { return _heading; }
    void SetHeading(float degrees) override;
    void TurnTowards(Vector3 way, float mostDegrees = 360) override;

    /// One unit to where it looks, and to its right hand.
    Vector3 Forward() const;
    Vector3 Right() const;

    void Created() override { SetHeading(_heading); }

 private:
    float _heading = 0;
    Optional<SceneObject> _turned;  // what turns round; else all of it
    BOOST_DESCRIBE_CLASS(Figure, (Component), (), (), (_heading, _turned))
};

}  // namespace game
