#include "app/hud/LevelRing.h"

#include <algorithm>

#include "engine/describe/Register.h"
#include "engine/scene/SceneObject.h"

namespace game {

REGISTER(LevelRing);

void LevelRing::SetShare(float share) {
    _share = std::clamp(share, 0.0f, 1.0f);
    const float degrees = 360 * _share;
    _right->SetLocalRotation(180 - std::min(degrees, 180.0f));
    _left->SetLocalRotation(-std::max(degrees - 180, 0.0f));
    _tip->SetLocalRotation(-degrees);
}

}  // namespace game
