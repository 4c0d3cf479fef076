#pragma once

#include "core/services/InitializableService.h"

namespace game {

/// Reminds players who are away of what waits for them.
class NotificationService : public InitializableService {
 public:
    InitializePriority Priority() const override { return InitializePriority::Init; }

 private:
    BOOST_DESCRIBE_CLASS(NotificationService, (InitializableService), (), (), ())
};

}  // namespace game
