#pragma once

#include "core/services/InitializableService.h"

namespace game {

/// Tells players of an event some time before it starts.
class AnnounceService : public InitializableService {
 public:
    InitializePriority Priority() const override { return InitializePriority::PostInit; }

 private:
    BOOST_DESCRIBE_CLASS(AnnounceService, (InitializableService), (), (), ())
};

}  // namespace game
