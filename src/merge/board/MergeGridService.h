#pragma once

#include "core/services/InitializableService.h"

namespace game {

/// The rules of the merge board: what lies where, and what becomes of it.
class MergeGridService : public InitializableService {
 public:
    InitializePriority Priority() const override { return InitializePriority::Init; }

 private:
    BOOST_DESCRIBE_CLASS(MergeGridService, (InitializableService), (), (), ())
};

}  // namespace game
