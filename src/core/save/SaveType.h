#pragma once

#include <cstdint>

namespace game {

/// Why the game is being saved.
enum class SaveType : std::int32_t {
    Default = 0,  // time has passed, or somebody asked for it
    Quit = 1,
    Pause = 2,  // also when the window loses the focus
};

}  // namespace game
