#pragma once

#include "core/services/Service.h"

namespace game {

/// Owns the canvases and the heads-up displays, and shows those of the game's state.
class UIService : public Service {
 private:
    BOOST_DESCRIBE_CLASS(UIService, (Service), (), (), ())
};

}  // namespace game
