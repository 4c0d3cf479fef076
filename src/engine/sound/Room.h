#pragma once

#include <array>
#include <vector>

namespace engine {

/// Passes frequencies below the given one and softens those above it.
class LowPass {
 public:
    explicit LowPass(float hertz);
    float Pass(float sample) {
        constexpr float tiny = 1e-18f;  // processors are slow with even smaller numbers, as after a note
        _first = _first * _keep + (sample + tiny) * _take;
        return _second = _second * _keep + _first * _take;
    }

 private:
    float _keep, _take, _first = 0, _second = 0;
};

struct Stereo {
    float Left, Right;
};

/// A sound that comes back a few times, from either side in turn.
class Echo {
 public:
    explicit Echo(float seconds);
    Stereo Pass(float sample);

 private:
    std::vector<Stereo> _line;
    std::size_t _at = 0;
};

/// The soft reverberation of a bright, small hall: eight delays of different lengths that feed one another.
class Reverb {
 public:
    static constexpr float Seconds = 1.4f;  // until it has faded by 60 decibels

    Reverb();
    Stereo Pass(float sample);

 private:
    using Lines = std::array<float, 8>;

    std::vector<Lines> _past;  // a ring
    std::size_t _now = 0;
    Lines _feedback, _damped{};
};

}  // namespace engine
