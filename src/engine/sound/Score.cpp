#include "engine/sound/Score.h"

#include <algorithm>
#include <cmath>
#include <stdexcept>
#include <utility>

#include "engine/sound/Notes.h"
#include "engine/sound/Room.h"
#include "engine/sound/Tone.h"

namespace engine {
namespace {

constexpr float Longest = 600;  // seconds

Melody ReadMelody(const SoundLayer& layer) {
    if (!(layer.Step >= 0.01f)) throw std::invalid_argument("Step is not 0.01 or more");
    if (!(layer.Start >= 0)) throw std::invalid_argument("Start is before the beginning");
    return Melody::Read(layer.Notes);
}

/// In seconds, until the last note and what the room adds to it are hardly heard any more.
float LengthOf(const SoundLayer& layer, const Melody& melody, float beat) {
    constexpr float quiet = 50;  // decibels down
    float room = 0;
    if (layer.Reverb > 0) room = Reverb::Seconds * (quiet + 20 * std::log10(layer.Reverb)) / 60;
    if (layer.Echo > 0) room += beat * 4;
    float end = 0;
    for (auto& note : melody.Notes) {
        float start = (layer.Start + note.Start * layer.Step) * beat;
        float held = layer.Sustain > 0 ? note.Length * layer.Step * beat : 0;
        end = std::max(end, start + std::max(held + room, ToneLength(layer, held)));
    }
    return layer.Looseness > 0 ? end + 0.05f : end;
}

/// In a loop, a melody that is shorter begins anew until the round is over.
std::vector<Score::Note> PartOf(const SoundLayer& layer, const Melody& melody, float beat, float loopBeats) {
    std::vector<Score::Note> part;
    const float round = melody.Length * layer.Step;
    for (float start = layer.Start;; start += round) {
        for (auto& note : melody.Notes) {
            const float at = start + note.Start * layer.Step;
            if (loopBeats > 0 && at >= loopBeats) break;
            part.push_back({static_cast<std::size_t>(at * beat * Sound::Rate),
                            note.Length * layer.Step * beat, note.Pitch});
        }
        if (round <= 0 || start + round >= loopBeats) return part;
    }
}

}  // namespace

Score::Score(SoundRecipe take) : Recipe(std::move(take)) {
    if (!(Recipe.Tempo >= 1 && Recipe.Tempo <= 1000)) {
        throw std::invalid_argument("Tempo is not from 1 to 1000");
    }
    const float beat = 60 / Recipe.Tempo, loop = Recipe.LoopBeats * beat;
    float length = 0;
    for (auto& layer : Recipe.Layers) {
        try {
            const Melody melody = ReadMelody(layer);
            length = std::max(length, LengthOf(layer, melody, beat));
            if (length <= Longest && loop <= Longest) {
                Parts.push_back(PartOf(layer, melody, beat, Recipe.LoopBeats));
            }
        } catch (const std::invalid_argument& e) {
            throw std::invalid_argument("Layers[" + std::to_string(Parts.size()) + "]: " + e.what());
        }
    }
    if (!(length > 0 && length <= Longest && loop <= Longest)) {
        throw std::invalid_argument("It lasts no time, or longer than ten minutes");
    }
    Frames = static_cast<std::size_t>(std::ceil((loop > 0 ? loop : length) * Sound::Rate));
}

}  // namespace engine
