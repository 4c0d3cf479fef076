#pragma once

#include <optional>
#include <string>
#include <vector>

#include "core/services/InitializableService.h"
#include "players/leaderboards/LeaderboardUserData.h"

namespace game {

struct LeaderboardRequestUserData;

/// Why a question to a leaderboard has no answer.
enum class LeaderboardError : std::int32_t {
    NothingThere,  // the server says so: nobody has points, or not this player
    Failed         // without a connection, for example: ask again later
};

/// Tells the server what players have reached, and who is ahead. A leaderboard exists as soon as somebody has
/// points on it, and its name is up to the caller: `IncreasePoolUserScore("run", 10)`. On one with pools,
/// players see the 100 of theirs. `./play Ranking` shows one.
///
/// Everybody who listens gets the answers to all questions; whoever wants only their own listens from the
/// question to the next answer. When the profiles of a list can't be read, there is none: don't wait forever.
class LeaderboardService : public InitializableService {
 public:
    /// The player's own row.
    Signal<const LeaderboardUserData&> UserDataReady;
    Signal<LeaderboardError> UserDataError;
    /// Several rows, the best first.
    Signal<const std::vector<LeaderboardUserData>&> MultipleUserDataReady;
    Signal<LeaderboardError> MultipleUserDataError;

    InitializePriority Priority() const override { return InitializePriority::Init; }

    /// A player without points is an error here, and so is a pool without players.
    void GetPoolUserScore(const std::string& leaderboardId);
    void GetPoolTop100Users(const std::string& leaderboardId);
    /// Without points there is no answer, here and in all of the following.
    void GetPoolUsersAround(const std::string& leaderboardId);
    void GetUserScore(const std::string& leaderboardId);
    void GetTop100Users(const std::string& leaderboardId);
    void GetUsersAround(const std::string& leaderboardId);

    /// Adds to the player's points. Nobody hears of it, and nothing is sent again.
    void IncreasePoolUserScore(const std::string& leaderboardId, std::int32_t score);
    void IncreaseUserScore(const std::string& leaderboardId, std::int32_t score);

    /// Sends what has not reached the server, as without a connection, so that it knows of so many points.
    /// Calls back with the player's own row, whose place is 0 without points, and with none when there is no
    /// answer. What the server has taken never counts twice, however often this is called.
    void SettlePoolUserScore(const std::string& leaderboardId, std::int32_t score,
                             Callback<std::optional<LeaderboardUserData>> settled);

 private:
    enum class WithoutData { IsError, IsSilent };

    Routine Settle(std::string path, std::int32_t score,
                   Callback<std::optional<LeaderboardUserData>> settled);
    void ReadOwn(const std::string& path, WithoutData withoutData);
    void ReadList(const std::string& path, WithoutData withoutData);
    void Increase(const std::string& path, std::int32_t score);
    void OnOwnUserDataRecieved(const LeaderboardRequestUserData& row);
    void OnMultipleUserDataRecieved(const std::vector<LeaderboardRequestUserData>& rows);

    BOOST_DESCRIBE_CLASS(LeaderboardService, (InitializableService), (), (), ())

    bool _isSettling = false;
};

}  // namespace game
