#pragma once

#include <string>

#include "engine/base/Color.h"
#include "engine/base/Map.h"
#include "engine/motion/Curve.h"

namespace engine {

/// How one object moves in a clip; what has no points is left alone. Place, turn and scale are relative to
/// where the object rests, so one clip serves popups of all kinds: x and y are added, scales are factors, and
/// so is the size of what a camera sees.
struct ClipTracks {
    struct Switch {  // content writes it as [time, true]
        float Time = 0;
        bool On = true;
        BOOST_DESCRIBE_CLASS(Switch, (), (Time, On), (), ())
    };

    Curve X, Y, Rotation;
    Curve Scale, ScaleX, ScaleY;
    Curve CameraSize;
    Curve Alpha;
    std::vector<CurvePoint<engine::Color>> Color;
    std::vector<Switch> Active;
    BOOST_DESCRIBE_CLASS(ClipTracks, (),
                         (X, Y, Rotation, Scale, ScaleX, ScaleY, CameraSize, Alpha, Color, Active), (), ())
};

/// A short movement that authors make, played by the components `Animation` and `Timeline`:
///
///     "Popup_Open": { "Tracks": { "panel": { "Scale": [[0, 0.7, "Linear"], [0.2, 1, "OutBack"]] } } }
///
/// Tracks are named after the objects below the animation that they move; "." is its own object.
struct AnimationClip {
    Map<std::string, ClipTracks> Tracks;
    bool Loop = false;
    bool Calm = false;  // so small and slow that 20 pictures a second are enough
    BOOST_DESCRIBE_CLASS(AnimationClip, (), (Tracks, Loop, Calm), (), ())

    /// In seconds: up to the last point of all.
    float Length() const;
};

}  // namespace engine
