#pragma once

#include "core/services/InitializableService.h"

namespace game {

/// The animals of the park: their puzzles, levels and gifts.
class AnimalService : public InitializableService {
 public:
    InitializePriority Priority() const override { return InitializePriority::PostInit; }

 private:
    BOOST_DESCRIBE_CLASS(AnimalService, (InitializableService), (), (), ())
};

}  // namespace game
