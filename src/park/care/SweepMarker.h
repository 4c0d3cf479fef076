#pragma once

#include "ui/display/Display.h"

namespace game {

struct SweepMarkerData {
    Callback<> OnSwept;
};

/// Asks the player to look after something in the park, such as a withered plant. A finger that comes by does
/// it: `SweepingFinger` finds what lies under it, and tells the marker. What then happens is up to whoever
/// opened it; each kind has a prefab of its own:
///
///     GetService<DisplayService>().InitDisplay<SweepMarker>(
///         "GarbageDisplay", {.DisplayTarget = Object()}, {{this, &GarbageObject::Clean}});
class SweepMarker : public Display<SweepMarkerData> {
 public:
    /// From here on it answers no touches, and is gone in a moment.
    void Sweep();

 private:
    BOOST_DESCRIBE_CLASS(SweepMarker, (BaseDisplay), (), (), ())

    bool _isSwept = false;
};

}  // namespace game
