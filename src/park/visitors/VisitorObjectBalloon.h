#pragma once

#include "park/visitors/VisitorObject.h"

namespace game {

/// A balloon, which floats above its visitor and follows a little later.
class VisitorObjectBalloon : public VisitorObject {
 public:
    void Setup(const Visitor& visitor) override;
    void Tick(const Visitor& visitor, float seconds) override;

 private:
    void Follow(const Visitor& visitor, Vector3 anchor, float seconds);
    void Bob(Vector3 anchor, float seconds);
    void Place(const Visitor& visitor);

    Optional<SceneObject> _string;         // one unit long, from the balloon down to its visitor's hand
    float _maxDistance = 1;                // it lets its visitor go so far ahead
    float _minHeight = 2, _maxHeight = 4;  // above the ground
    BOOST_DESCRIBE_CLASS(VisitorObjectBalloon, (VisitorObject), (), (),
                         (_string, _maxDistance, _minHeight, _maxHeight))

    Vector3 _place;
    float _height = 0;
    float _followed = 0;  // seconds; in the first one it gathers speed
};

}  // namespace game
