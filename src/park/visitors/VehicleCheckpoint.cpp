#include "park/visitors/VehicleCheckpoint.h"

#include <algorithm>

#include "engine/describe/Register.h"

namespace game {

REGISTER(VehicleCheckpoint);

bool VehicleCheckpoint::IsBlocked() const {
    constexpr float Reach = 6;  // cells: whoever is in its way can still get out of it
    return std::ranges::any_of(_vehicles, [&](auto& vehicle) {
        return vehicle->Object().ActiveInHierarchy() && (vehicle->Position() - Position()).Length() < Reach;
    });
}

}  // namespace game
