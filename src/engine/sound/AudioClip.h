#pragma once

#include <cstddef>
#include <cstdint>
#include <string>
#include <vector>

namespace engine {

/// A sound ready to be played: stereo samples, left and right in turn. They use the whole range of their 16
/// bits, so a minute of music takes 10 MB; `Gain` brings them to the loudness meant, which may be above 1.
struct AudioClip {
    static constexpr int Rate = 44'100;

    std::string Name;
    std::vector<std::int16_t> Samples;
    float Gain = 1;

    std::size_t Frames() const { return Samples.size() / 2; }
    float Length() const { return static_cast<float>(Frames()) / Rate; }
};

}  // namespace engine
