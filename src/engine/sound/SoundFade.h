#pragma once

#include <algorithm>
#include <boost/describe/class.hpp>
#include <boost/describe/enum.hpp>
#include <cstdint>

namespace engine {

/// How loud a sound still is some way off. With `Logarithmic` it is half as loud at twice the distance.
enum class VolumeRolloff { Logarithmic, Linear };
BOOST_DESCRIBE_ENUM(VolumeRolloff, Logarithmic, Linear)

/// How a sound fades with the way from the middle of the screen to the place that it comes from. Distances
/// are in units of the world.
struct SoundFade {
    float SpatialBlend = 0;  // 0: it is equally near everywhere; 1: it fades, and comes from its side
    engine::VolumeRolloff VolumeRolloff = VolumeRolloff::Logarithmic;
    float MinDistance = 1;    // up to here it is as loud as can be
    float MaxDistance = 500;  // from here on it gets no quieter; with `Linear` it is silent
    std::int32_t Spread = 0;  // in degrees: 0 comes from one point, 180 from both sides alike
    float DopplerLevel = 1;   // how much higher it sounds while it comes nearer, and lower while it leaves
    BOOST_DESCRIBE_CLASS(SoundFade, (),
                         (SpatialBlend, VolumeRolloff, MinDistance, MaxDistance, Spread, DopplerLevel), (),
                         ())

    /// From 0 to 1.
    float LoudnessAt(float distance) const {
        if (distance <= MinDistance) return 1;
        return VolumeRolloff == VolumeRolloff::Linear
                   ? std::max(0.0f, (MaxDistance - distance) / (MaxDistance - MinDistance))
                   : MinDistance / std::min(distance, MaxDistance);
    }
};

}  // namespace engine
