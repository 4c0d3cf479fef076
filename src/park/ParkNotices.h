#pragma once

#include "core/services/Service.h"

namespace game {

/// What the park shows by itself: the popup of its next level, and the markers of the mission that goes on
/// there.
class ParkNotices : public Service {
 public:
    void AllRegistered() override;

 private:
    BOOST_DESCRIBE_CLASS(ParkNotices, (Service), (), (), ())
};

}  // namespace game
