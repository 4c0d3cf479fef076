#pragma once

#include <boost/describe/enum.hpp>
#include <cstdint>

namespace game {

/// How far a stage of a park object is: it can be paid for, it is paid for, it is built.
enum class BeautifyState : std::int32_t { Locked = 0, Unlocked = 1, Upgraded = 2, Finished = 3 };
BOOST_DESCRIBE_ENUM(BeautifyState, Locked, Unlocked, Upgraded, Finished)

}  // namespace game
