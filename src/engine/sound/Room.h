#pragma once

#include <array>
#include <vector>

namespace engine {

/// Passes frequencies below the given one and softens those above it.
class LowPass {
 public:
    explicit LowPass(float hertz);
    float Pass(float sample) {
        _first += (sample - _first) * _share;
        return _second += (_first - _second) * _share;
    }

 private:
    float _share, _first = 0, _second = 0;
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
    static constexpr float Seconds = 1.4f;

    Reverb();
    Stereo Pass(float sample);

 private:
    struct Line {
        std::vector<float> Samples;
        std::size_t At = 0;
        float Feedback = 0, Damped = 0;
    };
    std::array<Line, 8> _lines;
};

}  // namespace engine
