#pragma once

#include <boost/describe.hpp>
#include <memory>
#include <string>
#include <vector>

namespace engine {

/// A sound ready to be played: stereo samples, left and right in turn.
struct AudioClip {
    static constexpr int Rate = 44'100;

    std::string Name;
    std::vector<float> Samples;

    float Length() const { return static_cast<float>(Samples.size() / 2) / Rate; }
};

}  // namespace engine
