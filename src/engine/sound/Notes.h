#pragma once

#include <string>
#include <vector>

namespace engine {

/// A melody as it is written in `SoundLayer::Notes`, read.
struct Melody {
    struct Note {
        float Start, Length;  // in steps
        float Pitch;          // in semitones above C-1, so that A4 is 69
    };
    std::vector<Note> Notes;
    float Length = 0;

    /// Throws std::invalid_argument with the word that is no note.
    static Melody Read(const std::vector<std::string>& lines);
};

}  // namespace engine
