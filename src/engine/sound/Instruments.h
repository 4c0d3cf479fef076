#pragma once

#include <cstdint>
#include <filesystem>
#include <map>
#include <vector>

#include "engine/sound/SoundRecipe.h"

namespace engine {

/// A note of an instrument as it was recorded, mono and as loud as its file can hold.
struct RecordedNote {
    int Pitch = 0;  // in semitones, A4 is 69
    std::vector<std::int16_t> Samples;
};

/// Recordings of real instruments, a file for each of some notes; the build makes them. Those in between are
/// played from the nearest one, a little faster or slower. One is made for each sound that is rendered and
/// reads what that needs.
class Instruments {
 public:
    explicit Instruments(std::filesystem::path folder) : _folder(std::move(folder)) {}

    /// Empty when there is none.
    const RecordedNote& Nearest(Waveform instrument, float pitch);

 private:
    std::filesystem::path _folder;
    std::map<std::pair<Waveform, int>, RecordedNote> _notes;
};

std::filesystem::path FileOfNote(const std::filesystem::path& folder, Waveform instrument, int pitch);

}  // namespace engine
