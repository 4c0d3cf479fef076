#pragma once

namespace game {

/// Of this version: it goes up with whatever players get, and tells the support what they have.
inline constexpr const char* BuildNumber = "178";

}  // namespace game
