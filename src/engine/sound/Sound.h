#pragma once

#include <cstddef>
#include <cstdint>
#include <vector>

namespace engine {

/// Stereo samples, left and right in turn. They use the whole range of their 16 bits; `Gain` brings them to
/// the loudness meant, which may be above 1.
struct Sound {
    static constexpr int Rate = 44'100;

    std::vector<std::int16_t> Samples;
    float Gain = 1;

    std::size_t Frames() const { return Samples.size() / 2; }
};

}  // namespace engine
