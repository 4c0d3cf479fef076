#pragma once

#include "engine/motion/Way.h"
#include "engine/scene/Component.h"

namespace game {

/// Drives from one end of its way to the other and back, and rests a little at either. Visitors wait for it
/// at each `VehicleCheckpoint`.
class VehicleObject : public engine::Component {
 public:
    void EveryFrame() override;

 private:
    engine::Ref<engine::Way> _way;
    float _seconds = 60;  // from one time to the next; it drives for a third of them
    BOOST_DESCRIBE_CLASS(VehicleObject, (Component), (), (), (_way, _seconds))
};

}  // namespace game
