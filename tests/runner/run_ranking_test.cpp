#include "core/net/push/WebSocketService.h"
#include "engine/ui/Button.h"
#include "park/map/BiomeService.h"
#include "players/leaderboards/LeaderboardService.h"
#include "runner/RaceTest.h"
#include "support/Server.h"
#include "trials/EventSwitches.h"
#include "ui/popups/PopupEventReward.h"

using namespace game;

namespace {

std::int32_t PointsOnTheServer(Game& game) {
    engine::Owner listener;
    std::int32_t points = -1;
    auto& leaderboards = GetService<LeaderboardService>();
    leaderboards.UserDataReady.Add(&listener, [&](const LeaderboardUserData& own) { points = own.Score; });
    leaderboards.UserDataError.Add(&listener, [&] { points = 0; });
    leaderboards.GetPoolUserScore(TheRace().EventData().CurrentLeaderboardId);
    EXPECT_TRUE(game.Until([&] { return points >= 0; }));
    return points;
}

/// Also for who closes the game in front of the result. Who had no connection, or no answer, has the points
/// at the next start.
TEST(RunRankingTest, ARunCountsOnceAmongAllPlayers) {
    Server server;
    Game game("Events", server.Uri());
    // A race that the switches offer is over for who starts the game again after midnight.
    game.Now = game.Now.Date() + TimeSpan::FromHours(12);
    EXPECT_TRUE(game.Until(HasStarted));
    game.Seconds(1);
    GetService<EventSwitches>().Offer("AlpacaRun");
    EXPECT_TRUE(AnswerCall(game));
    EXPECT_EQ(PointsOnTheServer(game), 0);
    const auto restart = [&](const std::string& uri) {
        game.ServerUri = uri;
        game.Restart();
        EXPECT_TRUE(game.Until(HasStarted));
        game.Seconds(1);
    };
    int points = 0;
    const struct {
        std::string How;
        std::vector<std::string> Server;
        bool IsOffline, Returns;
    } cases[] = {{"returns", {}, false, true},
                 {"quits", {}, false, false},
                 {"is offline", {}, true, true},
                 {"the server fails", {"--fail", "ranking=503"}, false, true},
                 {"answers get lost", {"--lose", "ranking/users=2"}, false, true}};
    for (auto& [how, options, isOffline, returns] : cases) {
        SCOPED_TRACE(how);
        server.Start(options);
        restart(isOffline ? "" : server.Uri());
        EXPECT_TRUE(TheRace().StartRun({.Animal = "Lulu"}));
        EXPECT_TRUE(game.Until([] { return !GetService<BiomeService>().IsLoading(); }));
        game.Seconds(1);
        TheRace().FinishRun({{App::Content().Get<CollectibleItem>("Apple"), 3}});
        if (returns) {
            game.Minimise();
            game.Restore();
            TheRace().ReturnFromRun();
            game.Seconds(4);
        }
        if (!returns || isOffline || !options.empty()) {
            server.Start();
            restart(server.Uri());
        }
        game.Seconds(2);
        EXPECT_EQ(PointsOnTheServer(game), points += 30);
    }
}

/// Without a new start, and without another run.
TEST(RunRankingTest, PointsFollowWhenTheLineIsBack) {
    Server server({"--line-lifetime", "1"});
    Game game("Events", server.Uri());
    EXPECT_TRUE(game.Until(HasStarted));
    GetService<EventSwitches>().Offer("AlpacaRun");
    EXPECT_TRUE(AnswerCall(game));
    RaceTest::SetOwned(EventAlpacaRun::ScoreItemId, 30);
    bool isBack = false;
    Owner listener;
    GetService<WebSocketService>().OnWebSocketReConnected.Add(&listener, [&] { isBack = true; });
    ASSERT_TRUE(game.Hears([&] { return isBack; }));
    game.Seconds(1);
    EXPECT_EQ(PointsOnTheServer(game), 30);
}

/// The server takes them up when the game has given up on an answer, and asks what is there.
TEST(RunRankingTest, PointsThatAreStillOnTheirWayCountOnce) {
    Server server;
    Game game("Race", server.Uri());
    EXPECT_TRUE(game.Until(HasStarted));
    const std::string race = "alpacarun_20270108";
    for (double wait : {1, 29, 31, 100}) {
        SCOPED_TRACE(wait);
        std::optional<std::int32_t> before, after;
        const auto settle = [&](std::int32_t score, std::optional<std::int32_t>& points) {
            GetService<LeaderboardService>().SettlePoolUserScore(
                race, score, {&TheRace(), [&](const std::optional<LeaderboardUserData>& own) {
                                  points = own ? own->Score : -1;
                              }});
        };
        settle(0, before);
        ASSERT_TRUE(game.Until([&] { return before.has_value(); }));
        server.Pause();
        GetService<LeaderboardService>().IncreasePoolUserScore(race, 30);
        settle(*before + 30, after);
        game.Seconds(wait);
        server.GoOn();
        settle(*before + 30, after);
        game.Seconds(5);
        EXPECT_EQ(after, *before + 30);
    }
}

/// A player who has won two races, each of them offline until the next one was open.
struct OwedPrizesTest : testing::Test {
    void Visit(DateTime moment, const std::string& uri) {
        game.ServerUri = uri;
        game.Restart(moment - game.Now);
        EXPECT_TRUE(game.Until(HasStarted));
        GetService<StatisticService>().SetStatistic("OpenTarrowin", 100);
    }
    /// Others may come first.
    bool WaitForPlace(double seconds = 10) {
        return game.Until(
            [&] {
                auto* popup = game.TryFind("PopupAlpacaRunEventEnd");
                if (popup && game.Get<engine::Button>("PopupAlpacaRunEventEnd/endButton").Interactable())
                    return true;
                if (!popup) GetService<PopupService>().CloseAllPopup();
                return false;
            },
            seconds);
    }
    void TakePrize() {
        ASSERT_TRUE(WaitForPlace());
        game.Seconds(0.5);
        game.TapOn("endButton", 2);
        game.Seconds(2);
        if (!RaceTest::IsOpen<PopupEventReward>()) return;
        game.Tap("PopupEventReward/closeButton");
        game.Seconds(1);
    }
    static std::int32_t Cups() { return Owned("merge_reward_cup_1"); }

    Server server;
    Game game{"Race", server.Uri()};
};

TEST_F(OwedPrizesTest, EachComesOnceWhenTheServerIsThere) {
    Visit({2027, 1, 8}, server.Uri());
    EXPECT_TRUE(AnswerCall(game));
    for (int month : {2, 3}) {
        RaceTest::SetOwned(EventAlpacaRun::ScoreItemId, 30);
        Visit({2027, month, 8}, "");
        ASSERT_TRUE(WaitForPlace()) << "it says that nobody knows";
        EXPECT_TRUE(AnswerCall(game));
    }
    EXPECT_EQ(TheRace().EventData().OwedPrizes.Count(), 2u);
    server.Start({"--fail", "ranking=503"});
    Visit({2027, 3, 9}, server.Uri());
    EXPECT_FALSE(WaitForPlace(3));

    server.Start();
    Visit({2027, 3, 10}, server.Uri());
    ASSERT_TRUE(WaitForPlace());
    Visit({2027, 3, 10, 1}, server.Uri());  // closed in front of it
    TakePrize();
    EXPECT_EQ(Cups(), 1);
    game.Minimise();
    game.Restore(TimeSpan::FromHours(1));  // asks again, while one still waits
    TakePrize();
    EXPECT_EQ(Cups(), 2);
    EXPECT_FALSE(WaitForPlace(3));
    Visit({2027, 3, 11}, server.Uri());
    EXPECT_FALSE(WaitForPlace(3));
    EXPECT_EQ(Cups(), 2);
}

/// Nor is any server believed while the clock is a month ahead. Once it is right, the race goes on, and pays
/// when it is over.
TEST_F(OwedPrizesTest, ARaceThatGoesOnOwesNothingYet) {
    Visit({2027, 1, 8}, server.Uri());
    EXPECT_TRUE(AnswerCall(game));
    RaceTest::SetOwned(EventAlpacaRun::ScoreItemId, 30);
    Visit({2027, 2, 8}, "");
    ASSERT_TRUE(WaitForPlace());
    game.Seconds(0.5);
    game.Tap("endButton");
    ASSERT_TRUE(game.Until([] { return !RaceTest::IsOn(); }));

    Visit({2027, 1, 9}, server.Uri());
    EXPECT_FALSE(WaitForPlace(3));
    EXPECT_TRUE(AnswerCall(game));
    EXPECT_EQ(EventAlpacaRun::HeldPoints(), 30);
    EXPECT_EQ(Cups(), 0);
    Visit({2027, 1, 20}, server.Uri());
    TakePrize();
    EXPECT_EQ(Cups(), 1);
    EXPECT_FALSE(WaitForPlace(3));
}

/// "The next time you play" may also be when the game comes back from the background.
TEST_F(OwedPrizesTest, TheGoodbyeComesAgainWithThePlayer) {
    Visit({2027, 1, 8}, server.Uri());
    EXPECT_TRUE(AnswerCall(game));
    RaceTest::SetOwned(EventAlpacaRun::ScoreItemId, 30);
    server.Pause();
    game.Now = {2027, 1, 20};
    EXPECT_TRUE(WaitForPlace(15)) << "it waits for ever";
    server.GoOn();
    server.Start({"--lose", "ranking/users=2"});
    Visit({2027, 1, 20}, server.Uri());
    TakePrize();
    EXPECT_EQ(Cups(), 0);
    EXPECT_FALSE(WaitForPlace(3));
    game.Minimise();
    game.Restore(TimeSpan::FromHours(1));
    TakePrize();
    EXPECT_EQ(Cups(), 1);
    EXPECT_FALSE(RaceTest::IsOn());
}

/// Who looks at another page until the answer comes, and who has read that there is none.
TEST(RunRankingTest, WhoLooksInAgainSeesTheRanking) {
    Server server;
    Game game("Race", server.Uri());
    EXPECT_TRUE(game.Until(HasStarted));
    game.Now = {2027, 1, 9};
    game.Seconds(1.1);
    GetService<StatisticService>().SetStatistic("OpenTarrowin", 100);
    GetService<StatisticService>().SetStatistic("AlpacaRun_FirstStart", 1);
    EXPECT_TRUE(AnswerCall(game));
    for (double patience : {0.1, 11.0}) {
        SCOPED_TRACE(patience);
        ASSERT_TRUE(game.Until([&] {
            if (game.TryFind("leaderboardTab")) return true;
            GetService<PopupService>().CloseAllPopup();
            if (!GetService<PopupService>().IsAnyPopupLeaving()) TheRace().OpenEventPopup();
            return false;
        }));
        game.Seconds(1);
        server.Pause();
        game.Tap("leaderboardTab");
        game.Seconds(patience);
        EXPECT_EQ(game.TryFind("leaderboardPage/errorMessage") != nullptr, patience > 10);
        game.Tap("startTab");
        server.GoOn();
        game.Seconds(2);
        game.Tap("leaderboardTab");
        EXPECT_TRUE(game.Until([&] { return game.TryFind("unlistedPlayerContainer/playerName"); }));
        EXPECT_FALSE(game.TryFind("leaderboardPage/loadingCircle"));
        EXPECT_FALSE(game.TryFind("leaderboardPage/errorMessage"));
        EXPECT_TRUE(game.TryFind("leaderboardPage/nobody")) << "is there yet";
        GetService<PopupService>().CloseAllPopup();
        game.Seconds(1);
    }
}

/// For whoever puts the clock forward to get the prize, and back to go on.
TEST(RunRankingTest, ARacePaysOnce) {
    Server server;
    Game game("Race", server.Uri());
    EXPECT_TRUE(game.Until(HasStarted));
    const auto playAt = [&](DateTime moment) {
        game.Now = moment;
        game.Seconds(1.1);
        GetService<StatisticService>().SetStatistic("OpenTarrowin", 100 + moment.ToText()[9]);
    };
    std::vector<std::int32_t> owned;
    for (int day : {9, 10, 11}) {
        playAt({2027, 1, day});
        EXPECT_TRUE(AnswerCall(game));
        if (day == 9) RaceTest::SetOwned(EventAlpacaRun::ScoreItemId, 30);
        EXPECT_EQ(EventAlpacaRun::HeldPoints(), 30) << "it is the same race";
        if (day == 10) game.Restart();
        playAt({2027, 1, 20});
        EXPECT_TRUE(game.Until([&] {
            auto* end = game.TryFind("endButton");
            if (!end) GetService<PopupService>().CloseAllPopup();
            return end && end->Need<engine::Button>().Interactable();
        }));
        game.Seconds(0.5);
        game.Tap("endButton");
        EXPECT_EQ(RaceTest::IsOpen<PopupEventReward>(), owned.empty()) << "once, and as that goes";
        EXPECT_FALSE(RaceTest::IsOn());
        owned.push_back(Owned(TheRace().GetLeaderboardRankRewards(1).front().ItemIdentifier));
    }
    EXPECT_GT(owned[0], 0);
    EXPECT_EQ(owned[1], owned[0]);
    EXPECT_EQ(owned[2], owned[0]);
}

}  // namespace
