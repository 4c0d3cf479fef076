#pragma once

#include <vector>

#include "park/visitors/VehicleObject.h"
#include "park/visitors/VisitorWaypoint.h"

namespace game {

/// Where visitors cross the way of a vehicle. They stop while it is near.
class VehicleCheckpoint : public VisitorWaypoint {
 public:
    bool IsBlocked() const override;

 private:
    std::vector<Ref<VehicleObject>> _vehicles;
    BOOST_DESCRIBE_CLASS(VehicleCheckpoint, (VisitorWaypoint), (), (), (_vehicles))
};

}  // namespace game
