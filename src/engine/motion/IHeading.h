#pragma once

#include "engine/base/Vector.h"

namespace engine {

/// Something on an object that knows which way it looks over the park's ground, and shows it. A `Timeline`
/// turns it; objects without one are mirrored.
class IHeading {
 public:
    virtual ~IHeading() = default;

    virtual float Heading() const = 0;  // degrees about the upright axis
    virtual void SetHeading(float degrees) = 0;
    /// To that way over the ground; the height doesn't count. No farther than so many degrees.
    virtual void TurnTowards(Vector3 way, float mostDegrees = 360) = 0;
};

}  // namespace engine
