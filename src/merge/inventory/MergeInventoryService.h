#pragma once

#include "core/services/InitializableService.h"

namespace game {

/// The slots in which players put things of the board aside.
class MergeInventoryService : public InitializableService {
 public:
    InitializePriority Priority() const override { return InitializePriority::Init; }

    /// No slot is free.
    bool IsFull() const { return true; }

 private:
    BOOST_DESCRIBE_CLASS(MergeInventoryService, (InitializableService), (), (), ())
};

}  // namespace game
