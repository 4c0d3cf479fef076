#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>

#include "core/net/NetworkService.h"
#include "players/leaderboards/LeaderboardService.h"
#include "players/profile/PlayerProfile.h"
#include "support/Server.h"
#include "support/StartedGame.h"

using namespace game;

namespace {

LeaderboardService& Leaderboards() { return GetService<LeaderboardService>(); }

/// What the service says, a word for each answer.
struct Answers : engine::Owner {
    std::string Heard;
    std::int32_t OwnScore = 0;
    std::vector<LeaderboardUserData> Players;
};

engine::Shared<Answers> Listen() {
    auto answers = engine::MakeShared<Answers>();
    Answers* heard = answers.Get();
    Leaderboards().UserDataReady.Add(heard, [heard](const LeaderboardUserData& own) {
        heard->Heard += "own ";
        heard->OwnScore = own.Score;
    });
    Leaderboards().UserDataError.Add(heard, [heard](LeaderboardError error) {
        heard->Heard += error == LeaderboardError::NothingThere ? "no-own " : "own-failed ";
    });
    Leaderboards().MultipleUserDataReady.Add(heard, [heard](const std::vector<LeaderboardUserData>& players) {
        heard->Heard += "list ";
        heard->Players = players;
    });
    Leaderboards().MultipleUserDataError.Add(heard, [heard](LeaderboardError error) {
        heard->Heard += error == LeaderboardError::NothingThere ? "no-list " : "list-failed ";
    });
    return answers;
}

using Question = void (LeaderboardService::*)(const std::string&);

TEST(LeaderboardTest, OnlyPoolsTellThatThereIsNothing) {
    struct Case {
        Question Ask;
        std::string Empty, Failing, Full;
    };
    const Case cases[] = {
        {&LeaderboardService::GetPoolUserScore, "no-own ", "own-failed ", "own "},
        {&LeaderboardService::GetPoolTop100Users, "no-list ", "list-failed ", "list "},
        {&LeaderboardService::GetPoolUsersAround, "", "list-failed ", "list "},
        {&LeaderboardService::GetUserScore, "", "own-failed ", "own "},
        {&LeaderboardService::GetTop100Users, "", "list-failed ", "list "},
        {&LeaderboardService::GetUsersAround, "", "list-failed ", "list "},
    };
    const std::pair<std::vector<std::string>, std::string Case::*> servers[] = {
        {{}, &Case::Empty},
        {{"--fail", "ranking=500"}, &Case::Failing},
        {{"--fail", "ranking=204"}, &Case::Failing},
        {{}, &Case::Full},
    };
    for (auto& [options, expected] : servers) {
        Server server(options);
        Game game("Practised", server.Uri());
        ASSERT_TRUE(game.Until([] { return HasStarted() && GetService<NetworkService>().UserData(); }, 60));
        if (expected == &Case::Full) {
            Leaderboards().IncreasePoolUserScore("run", 3);
            Leaderboards().IncreaseUserScore("run", 3);
        }
        for (std::int32_t nothing : {0, -1}) Leaderboards().IncreasePoolUserScore("run", nothing);
        for (auto& each : cases) {
            auto answers = Listen();
            (Leaderboards().*each.Ask)("run");
            game.Seconds(0.5);
            EXPECT_EQ(answers->Heard, each.*expected) << &each - cases;
        }
    }
}

TEST(LeaderboardTest, WhatTheServerLacksIsSentOnce) {
    Server server({"--lose", "ranking/users=2"});
    Game game("Practised", server.Uri());
    ASSERT_TRUE(game.Until([] { return HasStarted() && GetService<NetworkService>().UserData(); }, 60));
    std::string heard;
    const auto settle = [&](std::int32_t points) {
        Leaderboards().SettlePoolUserScore(
            "run", points, {&Leaderboards(), [&](const std::optional<LeaderboardUserData>& own) {
                                heard += own ? std::to_string(own->Score) + " " : "none ";
                            }});
    };
    settle(20);
    Leaderboards().IncreasePoolUserScore("run", 30);  // both answers get lost, but the points are there
    game.Seconds(0.5);
    for (int i = 0; i < 3; ++i) settle(70);
    EXPECT_TRUE(game.Until([&] { return heard == "50 70 70 70 "; })) << heard;
}

/// A player of their own process. Who is closed in the middle leaves with points on the way.
int Play(const std::string& server, int player, bool isClosed) {
    Game game("Practised", server);
    if (!game.Until([] { return HasStarted() && GetService<NetworkService>().UserData(); }, 120)) return 1;
    auto renamed = GetService<PlayerProfile>().Rename("Player " + std::to_string(player));
    if (!game.Until([&] { return renamed->IsDone(); }, 60)) return 2;
    for (int round = 0; round < 10; ++round) {
        Leaderboards().IncreasePoolUserScore("run", player);
        if (round < 5) game.Seconds(0.1);
    }
    if (isClosed) return 0;
    auto answers = Listen();
    Leaderboards().GetPoolUserScore("run");
    game.Until([&] { return !answers->Heard.empty(); }, 60);
    return answers->OwnScore == 10 * player ? 0 : 3;
}

TEST(LeaderboardTest, EightGamesSideBySideAgreeOnTheRanking) {
    Server server;
    auto isClosed = [](int player) { return player % 3 == 0; };
    std::vector<pid_t> games;
    for (int player = 1; player <= 8; ++player) {
        games.push_back(fork());
        if (games.back() == 0) _exit(Play(server.Uri(), player, isClosed(player)));
    }
    for (pid_t game : games) {
        int status = -1;
        waitpid(game, &status, 0);
        EXPECT_EQ(status, 0);
    }

    Game game("Practised", server.Uri());
    ASSERT_TRUE(game.Until(HasStarted, 60));
    auto answers = Listen();
    Leaderboards().GetPoolTop100Users("run");
    ASSERT_TRUE(game.Until([&] { return !answers->Heard.empty(); }));
    ASSERT_EQ(answers->Players.size(), 8u);
    EXPECT_TRUE(std::ranges::is_sorted(answers->Players, std::greater(), &LeaderboardUserData::Score));
    for (auto& entry : answers->Players) {
        const int player = entry.UserData->UserName.back() - '0', rounds = entry.Score / player;
        EXPECT_EQ(entry.Score, rounds * player);
        EXPECT_EQ(&entry - answers->Players.data() + 1, entry.Ranking);
        EXPECT_GE(rounds, isClosed(player) ? 1 : 10);
        EXPECT_LE(rounds, 10);
    }
}

}  // namespace
