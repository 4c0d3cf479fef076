#include "engine/motion/Ease.h"

#include <cmath>
#include <numbers>

namespace engine {
namespace {

constexpr float Pi = std::numbers::pi_v<float>;

/// The height over the ground of a ball that is let go at 1 and bounces three times, upside down.
float OutBounce(float x) {
    struct Arc {
        float End, Middle, Top;
    };
    for (Arc arc : {Arc{1, 0, 0}, Arc{2, 1.5f, 0.75f}, Arc{2.5f, 2.25f, 0.9375f}}) {
        float t = x - arc.Middle / 2.75f;
        if (x < arc.End / 2.75f) return 7.5625f * t * t + arc.Top;
    }
    float t = x - 2.625f / 2.75f;
    return 7.5625f * t * t + 0.984375f;
}

/// The slow start of each kind, in the order of the enumeration; the other two forms mirror it.
float In(int kind, float x) {
    switch (kind) {
        case 0:
            return 1 - std::cos(x * Pi / 2);
        case 1:
            return x * x;
        case 2:
            return x * x * x;
        case 3:
            return x * x * x * x;
        case 4:
            return x * x * x * x * x;
        case 5:
            return std::exp2(10 * (x - 1));
        case 6:
            return x * x * (2.70158f * x - 1.70158f);
        case 7:
            return -std::exp2(10 * (x - 1)) * std::sin((x - 1.075f) * 2 * Pi / 0.3f);
        default:
            return 1 - OutBounce(1 - x);
    }
}

}  // namespace

float Eased(Ease ease, float share) {
    if (share <= 0) return 0;
    if (share >= 1) return 1;
    if (ease == Ease::Linear) return share;
    int place = static_cast<int>(ease) - 1, kind = place / 3;
    switch (place % 3) {
        case 0:
            return In(kind, share);
        case 1:
            return 1 - In(kind, 1 - share);
        default:
            return share < 0.5f ? In(kind, 2 * share) / 2 : 1 - In(kind, 2 - 2 * share) / 2;
    }
}

}  // namespace engine
