#include "park/camera/CameraSpan.h"

#include <cmath>

namespace game {

namespace {

constexpr float FarthestBeyond = 2;      // cells
constexpr float GlideSeconds = 0.32f;    // until a third of the speed is left
constexpr float SpringSeconds = 0.11f;   // the same for the way back
constexpr float SlowestGlide = 0.05f;    // cells a second
constexpr float SmallestBeyond = 0.01f;  // cells

}  // namespace

float CameraSpan::Pulled(float place) const {
    const float beyond = place - Nearest(place);
    return Nearest(place) + beyond * FarthestBeyond / (std::abs(beyond) + FarthestBeyond);
}

void CameraSpan::Glide(float& place, float& speed, float seconds) const {
    const float end = Nearest(place), beyond = place - end;
    if (beyond == 0) {
        const float left = std::exp(-seconds / GlideSeconds);
        place += speed * GlideSeconds * (1 - left);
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
