#pragma once

#include <boost/json/array.hpp>
#include <boost/json/object.hpp>
#include <cstdint>
#include <string>

#include "engine/base/Vector.h"

namespace game {

// How content writes what the tables of the places name.

inline boost::json::array List(engine::Vector2 vector) { return {vector.x, vector.y}; }
inline boost::json::array List(engine::Vector3 vector) { return {vector.x, vector.y, vector.z}; }

/// Where something stands on the ground.
inline boost::json::array On(engine::Vector2 cell) { return {cell.x, 0, cell.y}; }

inline boost::json::object Counted(const std::string& item, std::int32_t amount) {
    return {{"ItemIdentifier", item}, {"ItemAmount", amount}};
}

}  // namespace game
