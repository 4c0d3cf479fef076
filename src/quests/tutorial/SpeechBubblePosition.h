#pragma once

#include <boost/describe/enum.hpp>
#include <cstdint>

namespace game {

/// Where on the screen a tutorial's words stand.
enum class SpeechBubblePosition : std::int32_t { Top = 0, MidHigh = 1, Mid = 2, MidLow = 3, Bottom = 4 };
BOOST_DESCRIBE_ENUM(SpeechBubblePosition, Top, MidHigh, Mid, MidLow, Bottom)

}  // namespace game
