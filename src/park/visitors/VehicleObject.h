#pragma once

#include "engine/motion/Way.h"
#include "engine/scene/Component.h"

namespace game {

/// Comes by now and then: it drives from one end of its way to the other, where nobody can see it rest, and
/// begins anew. Visitors wait for it at each `VehicleCheckpoint`.
class VehicleObject : public engine::Component {
 public:
    void EveryFrame() override;

 private:
    engine::Ref<engine::Way> _way;
    float _seconds = 100;  // from one time to the next; it drives for a third of them
    BOOST_DESCRIBE_CLASS(VehicleObject, (Component), (), (), (_way, _seconds))
};

}  // namespace game
