#include "engine/sound/Room.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "engine/sound/AudioClip.h"

namespace engine {

LowPass::LowPass(float hertz)
    : _share(1 - std::exp(-2 * std::numbers::pi_v<float> * hertz / AudioClip::Rate)) {}

Echo::Echo(float seconds) : _line(std::max(1, static_cast<int>(seconds * AudioClip::Rate))) {}

Stereo Echo::Pass(float sample) {
    constexpr float again = 0.4f;
    Stereo heard = _line[_at];
    _line[_at] = {sample + heard.Right * again, heard.Left * again};
    if (++_at == _line.size()) _at = 0;
    return heard;
}

Reverb::Reverb() {
    constexpr int lengths[] = {887, 1109, 1361, 1627, 1931, 2213, 2539, 2887};  // no common factors
    for (std::size_t i = 0; i < _lines.size(); ++i) {
        _lines[i].Samples.resize(lengths[i]);
        _lines[i].Feedback = std::pow(0.001f, static_cast<float>(lengths[i]) / (Seconds * AudioClip::Rate));
    }
}

Stereo Reverb::Pass(float sample) {
    std::array<float, 8> heard;
    float sum = 0;
    for (std::size_t i = 0; i < heard.size(); ++i) {
        Line& line = _lines[i];
        line.Damped += (line.Samples[line.At] - line.Damped) * 0.6f;
        heard[i] = line.Damped * line.Feedback;
        sum += heard[i];
    }
    for (std::size_t i = 0; i < heard.size(); ++i) {
        Line& line = _lines[i];
        line.Samples[line.At] = heard[i] - sum * 0.25f + (i % 2 ? sample : -sample);
        if (++line.At == line.Samples.size()) line.At = 0;
    }
    return {(heard[0] - heard[3] + heard[4] - heard[7]) * 0.35f,
            (heard[1] - heard[2] + heard[5] - heard[6]) * 0.35f};
}

}  // namespace engine
