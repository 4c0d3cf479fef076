#include "park/camera/CameraSpan.h"

#include <cmath>

namespace game {

namespace {

constexpr float SpringSeconds = 0.11f;   // until a third of the speed is left on the way back
constexpr float SlowestGlide = 0.05f;    // cells a second
constexpr float SmallestBeyond = 0.01f;  // cells

}  // namespace

CameraSpan CameraSpan::With(float place) const {
    const float beyond = std::abs(place - Nearest(place));
    return {std::min(Low, place), std::max(High, place), std::max(Give - beyond, 0.0f)};
}

float CameraSpan::Pulled(float place) const {
    const float end = Nearest(place), beyond = place - end;
    return beyond == 0 ? place : end + beyond * Give / (std::abs(beyond) + Give);
}

void CameraSpan::Glide(float& place, float& speed, float seconds, float glideSeconds) const {
    const float end = Nearest(place), beyond = place - end;
    if (beyond == 0) {
        const float left = std::exp(-seconds / glideSeconds);
        place += speed * glideSeconds * (1 - left);
        speed = std::abs(speed) < SlowestGlide ? 0 : speed * left;
        return;
    }
    // A spring that comes to rest at the end without swinging over it.
    const float pull = speed + beyond / SpringSeconds, left = std::exp(-seconds / SpringSeconds);
    place = end + (beyond + pull * seconds) * left;
    speed = (speed - pull * seconds / SpringSeconds) * left;
    if (std::abs(place - end) > SmallestBeyond || std::abs(speed) > SlowestGlide) return;
    place = end;
    speed = 0;
}

}  // namespace game
