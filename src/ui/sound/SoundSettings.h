#pragma once

#include <boost/describe/class.hpp>

#include "core/Engine.h"
#include "engine/sound/SoundFade.h"

namespace game {

/// How one sound is to play.
struct SoundSettings {
    bool Loop = false;  // it then goes on for good, as music does
    float Volume = 1;
    float Pitch = 1;         // also the speed; -1 plays backwards; music keeps its own
    float StereoPan = 0;     // from -1, left, to 1, right
    SoundFade Fade;          // with the distance of its place from the middle of the screen
    Vector3 Place;           // in the world
    float Delay = 0;         // in seconds, for what would begin together with others and drown them
    bool RetryPlay = false;  // plays later when it can't play now
    BOOST_DESCRIBE_CLASS(SoundSettings, (), (Loop, Volume, Pitch, StereoPan, Fade, Place, Delay, RetryPlay),
                         (), ())
};

}  // namespace game
