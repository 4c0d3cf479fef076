#pragma once

#include "core/services/InitializableService.h"

namespace game {

/// Players who have joined forces, with their chat.
class GuildService : public InitializableService {
 public:
    InitializePriority Priority() const override { return InitializePriority::PostInit; }

 private:
    BOOST_DESCRIBE_CLASS(GuildService, (InitializableService), (), (), ())
};

}  // namespace game
