#pragma once

#include <vector>

#include "engine/sound/SoundRecipe.h"

namespace engine {

/// One take of a recipe, its notes read and found playable: what a `Performance` plays from.
struct Score {
    struct Note {
        std::size_t Start;  // in frames
        float Seconds;
        float Pitch;  // in semitones, A4 is 69
    };

    SoundRecipe Recipe;
    std::vector<std::vector<Note>> Parts;  // what each layer plays, the first note first
    std::size_t Frames = 0;                // of a loop: one round

    /// Throws std::invalid_argument, saying what and where, when it can't be played.
    explicit Score(SoundRecipe take);
};

}  // namespace engine
