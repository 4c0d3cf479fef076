#include "players/leaderboards/LeaderboardService.h"

#include <algorithm>
#include <charconv>

#include "core/net/NetworkService.h"
#include "core/net/profiles/ProfileRequests.h"
#include "core/services/GetService.h"
#include "engine/base/Finally.h"
#include "engine/describe/Register.h"
#include "players/leaderboards/RankingRequests.h"

namespace game {

REGISTER(LeaderboardService);

namespace {

const std::string Plain = "users/", Pools = "users/pools/";

/// None when the server sends something else than a player's number.
std::optional<LeaderboardUserData> Read(const LeaderboardRequestUserData& row) {
    LeaderboardUserData player{.Score = row.Score, .Ranking = row.Ranking};
    const char* end = row.Id.data() + row.Id.size();
    auto result = std::from_chars(row.Id.data(), end, player.Id);
    if (result.ec != std::errc() || result.ptr != end) return {};
    return player;
}

LeaderboardError ErrorOf(const NetworkResponse& response) {
    return response.StatusCode == 404 ? LeaderboardError::NothingThere : LeaderboardError::Failed;
}

auto Find(std::vector<LeaderboardUserData>& players, std::int32_t id) {
    return std::ranges::find(players, id, &LeaderboardUserData::Id);
}

}  // namespace

void LeaderboardService::GetPoolUserScore(const std::string& leaderboardId) {
    ReadOwn(Pools + leaderboardId, WithoutData::IsError);
}
void LeaderboardService::GetPoolTop100Users(const std::string& leaderboardId) {
    ReadList(Pools + leaderboardId + "/top100", WithoutData::IsError);
}
void LeaderboardService::GetPoolUsersAround(const std::string& leaderboardId) {
    ReadList(Pools + leaderboardId + "/around", WithoutData::IsSilent);
}
void LeaderboardService::GetUserScore(const std::string& leaderboardId) {
    ReadOwn(Plain + leaderboardId, WithoutData::IsSilent);
}
void LeaderboardService::GetTop100Users(const std::string& leaderboardId) {
    ReadList(Plain + leaderboardId + "/top100", WithoutData::IsSilent);
}
void LeaderboardService::GetUsersAround(const std::string& leaderboardId) {
    ReadList(Plain + leaderboardId + "/around", WithoutData::IsSilent);
}
void LeaderboardService::IncreasePoolUserScore(const std::string& leaderboardId, std::int32_t score) {
    Increase(Pools + leaderboardId, score);
}
void LeaderboardService::IncreaseUserScore(const std::string& leaderboardId, std::int32_t score) {
    Increase(Plain + leaderboardId, score);
}

void LeaderboardService::SettlePoolUserScore(const std::string& leaderboardId, std::int32_t score,
                                             Callback<std::optional<LeaderboardUserData>> settled) {
    StartRoutine(Settle(Pools + leaderboardId, score, std::move(settled)));
}

/// One at a time: two that read the same row would both send what it lacks. It reads before it sends, so
/// points whose answer got lost don't count twice. Those that are still on their way arrive before its
/// question.
Routine LeaderboardService::Settle(std::string path, std::int32_t score,
                                   Callback<std::optional<LeaderboardUserData>> settled) {
    co_await Until{[this] { return !_isSettling; }};
    _isSettling = true;
    Finally over = [this] { _isSettling = false; };
    std::optional<LeaderboardUserData> own;
    Shared<IncreaseScoreRequest> rest;
    for (;;) {
        auto read = MakeShared<ReadRankingRequest<LeaderboardRequestUserData>>(path);
        GetService<NetworkService>().SendRequest(read);
        co_await read;
        own.reset();
        if (read->Succeeded()) own = Read(read->Result());
        if (read->FoundNothing()) own.emplace();
        if (!own || own->Score >= score) break;
        if (rest) {
            if (!rest->Succeeded()) own.reset();  // the place would be too low
            break;
        }
        rest = MakeShared<IncreaseScoreRequest>(path, score - own->Score);
        GetService<NetworkService>().SendRequest(rest);
        co_await rest;
    }
    if (own) own->UserData = GetService<NetworkService>().UserData();
    settled(own);
}

void LeaderboardService::ReadOwn(const std::string& path, WithoutData withoutData) {
    auto read = MakeShared<ReadRankingRequest<LeaderboardRequestUserData>>(path);
    read->OnSuccess.Add(this, [this, read] { OnOwnUserDataRecieved(read->Result()); });
    read->OnError.Add(this, [this, withoutData](const NetworkResponse& response) {
        const LeaderboardError error = ErrorOf(response);
        if (error == LeaderboardError::Failed || withoutData == WithoutData::IsError)
            UserDataError.Raise(error);
    });
    GetService<NetworkService>().SendRequest(read);
}

void LeaderboardService::ReadList(const std::string& path, WithoutData withoutData) {
    auto read = MakeShared<ReadRankingRequest<std::vector<LeaderboardRequestUserData>>>(path);
    read->OnSuccess.Add(this, [this, read] { OnMultipleUserDataRecieved(read->Result()); });
    read->OnError.Add(this, [this, withoutData](const NetworkResponse& response) {
        const LeaderboardError error = ErrorOf(response);
        if (error == LeaderboardError::Failed || withoutData == WithoutData::IsError)
            MultipleUserDataError.Raise(error);
    });
    GetService<NetworkService>().SendRequest(read);
}

void LeaderboardService::Increase(const std::string& path, std::int32_t score) {
    if (score <= 0) return;
    auto increase = MakeShared<IncreaseScoreRequest>(path, score);
    increase->OnError.Add(this, [](const NetworkResponse& response) {
        Log::Error("[LeaderboardService] IncreaseUserScore Error - ", response.StatusCode);
    });
    GetService<NetworkService>().SendRequest(increase);
}

void LeaderboardService::OnOwnUserDataRecieved(const LeaderboardRequestUserData& row) {
    auto player = Read(row);
    if (!player) return void(UserDataError.Raise(LeaderboardError::Failed));
    player->UserData = GetService<NetworkService>().UserData();
    UserDataReady.Raise(*player);
}

void LeaderboardService::OnMultipleUserDataRecieved(const std::vector<LeaderboardRequestUserData>& rows) {
    std::vector<LeaderboardUserData> players;
    std::vector<std::int32_t> ids;
    for (auto& row : rows) {
        auto player = Read(row);
        if (!player || Find(players, player->Id) != players.end()) continue;
        players.push_back(*player);
        ids.push_back(player->Id);
    }
    if (players.empty())
        return void(MultipleUserDataError.Raise(rows.empty() ? LeaderboardError::NothingThere
                                                             : LeaderboardError::Failed));

    auto names = MakeShared<GetMultipleUserMetadataRequest>(ids);
    names->OnSuccess.Add(this, [this, names, players]() mutable {
        for (auto& profile : names->Result()) {
            if (auto player = Find(players, profile.UserId); player != players.end())
                player->UserData = profile;
        }
        MultipleUserDataReady.Raise(players);
    });
    names->OnError.Add(this, [](const NetworkResponse& response) {
        Log::Error("[LeaderboardService] GetUserNamesByIds Error - ", response.StatusCode);
    });
    GetService<NetworkService>().SendRequest(names);
}

}  // namespace game
