#pragma once

#include <cstdint>
#include <optional>

#include "core/net/profiles/UserData.h"

namespace game {

/// A player on a leaderboard.
struct LeaderboardUserData {
    std::int32_t Id = 0;
    std::optional<game::UserData> UserData;  // none when the server knows no profile
    std::int32_t Score = 0;
    std::int32_t Ranking = 0;  // 1 is the first
};

}  // namespace game
