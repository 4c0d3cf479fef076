#pragma once

#include <boost/describe/enum.hpp>
#include <cstdint>

namespace game {

/// What a visitor has room for.
enum class VisitorObjectType : std::int32_t { RightHand = 0, LeftHand = 1, Balloon = 2, Head = 3 };
BOOST_DESCRIBE_ENUM(VisitorObjectType, RightHand, LeftHand, Balloon, Head)

}  // namespace game
