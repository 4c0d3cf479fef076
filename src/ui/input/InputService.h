#pragma once

#include "core/services/InitializableService.h"

namespace game {

/// Turns fingers into taps and drags of what lies below them.
class InputService : public InitializableService {
 public:
    InitializePriority Priority() const override { return InitializePriority::PostInit; }

 private:
    BOOST_DESCRIBE_CLASS(InputService, (InitializableService), (), (), ())
};

}  // namespace game
