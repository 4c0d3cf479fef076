#pragma once

#include "core/services/InitializableService.h"

namespace game {

/// Lets the phone answer a touch with a short tremble. It has nothing to start.
class HapticService : public InitializableService {
 public:
    /// None of the stages, so nobody starts it.
    InitializePriority Priority() const override { return static_cast<InitializePriority>(110); }

 private:
    BOOST_DESCRIBE_CLASS(HapticService, (InitializableService), (), (), ())
};

}  // namespace game
