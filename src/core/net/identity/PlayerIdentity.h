#pragma once

#include <cstdint>
#include <string>

namespace game {

/// Who the player is to the server, as this device remembers it from one game to the next. The refresh token
/// opens the account: it lies in a file of its own that only its owner can read, and is never logged.
struct PlayerIdentity {
    std::int32_t UserId = -1;
    std::string SupportId;
    std::string RefreshToken;

    void Load();
    void SetIds(std::int32_t userId, const std::string& supportId);
    /// False when it could not be kept for the next game.
    bool SetRefreshToken(const std::string& token);
};

}  // namespace game
