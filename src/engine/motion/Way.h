#pragma once

#include <vector>

#include "engine/scene/Component.h"

namespace engine {

/// A way over the park's ground, for those whom a `Timeline` leads. It is smooth and passes the points that
/// its author gives, as x and z from its object's place:
///
///     { "name": "throughTheGate", "Way": { "points": [[0, -6], [0.5, 0], [4, 1]] } }
class Way : public Component {
 public:
    struct Place {
        Vector3 Position;
        Vector3 Forward;          // the way goes on there;
        bool ToTheRight = false;  // as seen on the screen
    };
    /// The place after this share of its length, so that whoever follows it goes evenly fast.
    Place At(float share) const;

    /// Throws when it leads nowhere.
    void CheckContent() const;

 private:
    std::vector<Vector2> _points;
    BOOST_DESCRIBE_CLASS(Way, (Component), (), (), (_points))

    /// Points so close together that the way is straight between them.
    struct Step {
        Vector2 Point;
        float Distance = 0;  // from the start
        bool ToTheRight = false;
    };
    const std::vector<Step>& Steps() const;

    mutable std::vector<Step> _steps;
};

}  // namespace engine
