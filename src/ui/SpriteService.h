#pragma once

#include "core/services/Service.h"

namespace game {

/// Finds sprites by name for those that know one only while the game runs.
class SpriteService : public Service {
 private:
    BOOST_DESCRIBE_CLASS(SpriteService, (Service), (), (), ())
};

}  // namespace game
