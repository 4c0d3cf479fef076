#pragma once

#include <string>

#include "core/net/NetworkRequest.h"

/// Leaderboards are at "users/NAME", those with pools at "users/pools/NAME".
namespace game {

/// A row, as the server sends it.
struct LeaderboardRequestUserData {
    std::string Id;  // decimal
    std::int32_t Score = 0;
    std::int32_t Ranking = 0;

    static constexpr std::string_view JsonNames[] = {"memberId", "score", "ranking"};
    BOOST_DESCRIBE_CLASS(LeaderboardRequestUserData, (), (Id, Score, Ranking), (), ())
};

/// Reads a row, or a list of them.
template <class T>
class ReadRankingRequest : public RequestFor<T> {
 public:
    explicit ReadRankingRequest(const std::string& path)
        : RequestFor<T>(NetworkRequest::Form{.ServerAPI = "ranking", .Method = path}) {}

    /// The server says so: nobody has points there, or not this player.
    bool FoundNothing() const { return _foundNothing; }
    void RequestFailed(const NetworkResponse& response) override {
        _foundNothing = response.StatusCode == 404;
        RequestFor<T>::RequestFailed(response);
    }

 private:
    bool _foundNothing = false;
};

/// The server adds the points to those that the player has.
class IncreaseScoreRequest : public NetworkRequest {
 public:
    IncreaseScoreRequest(const std::string& path, std::int32_t points)
        : NetworkRequest(Form{.RequestOperator = RequestOperator::Post,
                              .ServerAPI = "ranking",
                              .Method = path,
                              .Body = std::to_string(points)}) {}
};

}  // namespace game
