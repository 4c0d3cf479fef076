#include "engine/motion/AnimationClip.h"

#include "engine/describe/Register.h"

namespace engine {

REGISTER(AnimationClip);

float AnimationClip::Length() const {
    float length = 0;
    auto reach = [&](const auto& points) {
        if (!points.empty()) length = std::max(length, points.back().Time);
    };
    for (auto& [name, tracks] : Tracks) {
        for (auto* curve : {&tracks.X, &tracks.Y, &tracks.Rotation, &tracks.Scale, &tracks.ScaleX,
                            &tracks.ScaleY, &tracks.CameraSize, &tracks.Alpha}) {
            reach(*curve);
        }
        reach(tracks.Color);
        reach(tracks.Active);
    }
    return length;
}

}  // namespace engine
