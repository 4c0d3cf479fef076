#pragma once

#include <boost/describe/enum.hpp>
#include <cstdint>

namespace game {

/// The parts of the park's world.
enum class BiomeType : std::int32_t {
    None = 0,
    Starter = 1,
    Savannah = 2,
    Snow = 3,
    Forest = 4,
    Tropical = 5,
    Guild = 6,
    AlpacaRun = 7,  // the runner's track
};
BOOST_DESCRIBE_ENUM(BiomeType, None, Starter, Savannah, Snow, Forest, Tropical, Guild, AlpacaRun)

}  // namespace game
