#pragma once

#include <boost/json/array.hpp>

#include "engine/base/Vector.h"

namespace game {

/// Where a prefab says that something stands on the ground.
inline boost::json::array On(engine::Vector2 cell) { return {cell.x, 0, cell.y}; }

}  // namespace game
