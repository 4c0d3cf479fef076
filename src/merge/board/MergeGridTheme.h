#pragma once

#include <boost/describe/enum.hpp>
#include <cstdint>

namespace game {

/// The boards that authors can make. The game plays on the first.
enum class MergeGridTheme : std::int32_t { Grass = 0, Tropical = 1, EastAsia = 2, Desert = 3 };
BOOST_DESCRIBE_ENUM(MergeGridTheme, Grass, Tropical, EastAsia, Desert)

}  // namespace game
