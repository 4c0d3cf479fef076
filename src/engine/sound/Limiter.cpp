#include "engine/sound/Limiter.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace engine {

void Limiter::Pass(Block& block) {
    constexpr float ceiling = 0.95f;
    constexpr float recovery = 0.004f;  // a block; from half to full takes 0.2 seconds

    float peak = 0;
    for (float sample : block) peak = std::max(peak, std::abs(sample));
    float allowed = peak > ceiling ? ceiling / peak : 1;

    // The gain moves in a straight line between block ends that fit both neighbours, so it fits in between.
    float end = std::min({_allowed, allowed, _gain + recovery});
    float step = (end - _gain) / Delay;
    std::swap(block, _waiting);
    for (int i = 0; i < Delay; ++i) {
        block[i * 2] *= _gain + step * i;
        block[i * 2 + 1] *= _gain + step * i;
    }
    _allowed = allowed;
    _gain = end;
}

}  // namespace engine
