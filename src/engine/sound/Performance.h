#pragma once

#include <filesystem>
#include <optional>
#include <span>
#include <vector>

#include "engine/sound/Instruments.h"
#include "engine/sound/Room.h"
#include "engine/sound/Score.h"

namespace engine {

/// Plays a score, as much at a time as somebody asks for, and keeps no more of it than what still sounds. A
/// loop goes on for good: what rings on at the end of a round is heard at the start of the next.
class Performance {
 public:
    /// Begins at that frame. Recorded instruments are read from the folder; without it they are silent.
    Performance(Score score, std::filesystem::path instruments, std::size_t from = 0);

    /// What comes next.
    void Play(std::span<Stereo> stretch);

 private:
    /// How far a layer has come.
    struct Part {
        std::size_t Next = 0;         // of its notes
        std::size_t Round = 0;        // the frame at which the loop began anew
        std::size_t SilentAfter = 0;  // the frame at which its last note has faded
        std::uint32_t Chance = 1;
        std::vector<float> Sounding;  // a ring of all that its notes will sound like
        std::optional<LowPass> Softener;
    };
    /// One moment of the mix: what is heard, and what is sent on to be echoed.
    struct Moment {
        float Left = 0, Right = 0, ToEcho = 0, ToReverb = 0;
    };

    void PlayBlock(std::span<Stereo> block);
    void Strike(std::size_t layer, std::size_t until);
    void Mix(std::size_t layer);

    Score _score;
    Instruments _instruments;
    std::vector<Part> _parts;
    std::vector<Moment> _mix;
    std::optional<Echo> _echo;
    std::optional<Reverb> _reverb;
    std::size_t _now;  // in frames
};

}  // namespace engine
