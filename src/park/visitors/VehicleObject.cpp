#include "park/visitors/VehicleObject.h"

#include <cmath>

#include "core/Engine.h"
#include "engine/app/App.h"
#include "engine/base/Clock.h"
#include "engine/describe/Register.h"

namespace game {

REGISTER(VehicleObject);

void VehicleObject::EveryFrame() {
    if (!App::Clock().IsCalmStep()) return;
    const double share = std::fmod(3 * App::Clock().GameSeconds() / _seconds, 3.0);
    Object().SetPosition(_way->At(static_cast<float>(share)).Position);
}

}  // namespace game
