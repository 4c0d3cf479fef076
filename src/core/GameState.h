#pragma once

#include <boost/describe/enum.hpp>
#include <cstdint>

namespace game {

/// What the player is at: the merge board, the park, or the runner.
enum class GameState : std::int32_t { MergeGrid = 0, Beautify = 1, AlpacaRun = 2 };
BOOST_DESCRIBE_ENUM(GameState, MergeGrid, Beautify, AlpacaRun)

}  // namespace game
