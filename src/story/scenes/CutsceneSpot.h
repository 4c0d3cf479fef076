#pragma once

#include <boost/describe/class.hpp>

#include "engine/base/Vector.h"

namespace game {

/// Where somebody of the cast stands. Content writes it as [6, 5.5, 90].
struct CutsceneSpot {
    float X = 0, Z = 0;  // cells from the middle of the place
    float Heading = 0;   // see `Figure`
    BOOST_DESCRIBE_CLASS(CutsceneSpot, (), (X, Z, Heading), (), ())

    engine::Vector3 Position() const { return {X, 0, Z}; }
};

}  // namespace game
