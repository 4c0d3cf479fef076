#include "engine/sound/Room.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "engine/sound/Sound.h"

namespace engine {

LowPass::LowPass(float hertz)
    : _keep(std::exp(-2 * std::numbers::pi_v<float> * hertz / Sound::Rate)), _take(1 - _keep) {}

Echo::Echo(float seconds) : _line(std::max(1, static_cast<int>(seconds * Sound::Rate))) {}

Stereo Echo::Pass(float sample) {
    constexpr float again = 0.4f;
    Stereo heard = _line[_at];
    _line[_at] = {sample + heard.Right * again, heard.Left * again};
    if (++_at == _line.size()) _at = 0;
    return heard;
}

namespace {

constexpr std::size_t Delays[] = {887, 1109, 1361, 1627, 1931, 2213, 2539, 2887};  // no common factors
constexpr std::size_t Past = 4096;

}  // namespace

Reverb::Reverb() : _past(Past) {
    for (std::size_t i = 0; i < _feedback.size(); ++i) {
        _feedback[i] = std::pow(0.001f, static_cast<float>(Delays[i]) / (Seconds * Sound::Rate));
    }
}

Stereo Reverb::Pass(float sample) {
    Lines heard;
    for (std::size_t i = 0; i < heard.size(); ++i) heard[i] = _past[(_now - Delays[i]) % Past][i];
    float sum = 0;
    for (std::size_t i = 0; i < heard.size(); ++i) {
        _damped[i] = _damped[i] * 0.4f + heard[i] * 0.6f;
        heard[i] = _damped[i] * _feedback[i];
        sum += heard[i];
    }
    Lines& now = _past[_now++ % Past];
    for (std::size_t i = 0; i < heard.size(); ++i)
        now[i] = heard[i] - sum * 0.25f + (i % 2 ? sample : -sample);
    return {(heard[0] - heard[3] + heard[4] - heard[7]) * 0.35f,
            (heard[1] - heard[2] + heard[5] - heard[6]) * 0.35f};
}

}  // namespace engine
