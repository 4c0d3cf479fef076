#pragma once

#include <vector>

#include "engine/sound/SoundRecipe.h"

namespace engine {

class Instruments;

/// One note of a layer.
struct Tone {
    float Pitch;    // in semitones, A4 is 69
    float Seconds;  // as written; it sounds until the layer's envelope has ended
    float Gain;
};

/// How long a note of the layer sounds, in seconds.
float ToneLength(const SoundLayer& layer, float written);

/// Adds the note to the samples from the given place on; what goes beyond their end begins anew at the start.
void AddTone(const SoundLayer& layer, const Tone& tone, std::size_t start, std::vector<float>& samples,
             Instruments& instruments);

}  // namespace engine
