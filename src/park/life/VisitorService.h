#pragma once

#include "core/services/InitializableService.h"

namespace game {

/// The people who walk through the park.
class VisitorService : public InitializableService {
 public:
    InitializePriority Priority() const override { return InitializePriority::PostInit; }

 private:
    BOOST_DESCRIBE_CLASS(VisitorService, (InitializableService), (), (), ())
};

}  // namespace game
