#pragma once

#include "core/services/Service.h"

namespace game {

/// Lets garbage gather in the park while players are away.
class GarbageService : public Service {
 private:
    BOOST_DESCRIBE_CLASS(GarbageService, (Service), (), (), ())
};

}  // namespace game
