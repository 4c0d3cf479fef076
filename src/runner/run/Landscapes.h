#pragma once

#include <vector>

#include "core/Engine.h"
#include "engine/base/Shared.h"
#include "runner/run/RunTheme.h"

namespace game {

/// The landscapes of a run. It leads through one after another, each as long as the others, and for some way
/// around its end a landscape mixes with the next one.
class Landscapes {
 public:
    Landscapes() = default;
    /// Between two places along the way.
    Landscapes(const std::vector<TrackType>& tracks, float from, float to);

    /// What a place has of two of them.
    struct Mix {
        const RunTheme *First, *Next;
        float Share = 0;  // of the next one

        const RunTheme& Main() const { return Share < 0.5f ? *First : *Next; }
        /// In so much fog.
        engine::Color Color(engine::Color RunColors::*part, float fog) const;
    };
    Mix At(float z) const;

 private:
    std::vector<Shared<const RunTheme>> _themes;
    float _from = 0, _length = 0;  // of each
};

}  // namespace game
