#include "park/map/BiomeService.h"
#include "players/leaderboards/LeaderboardService.h"
#include "runner/RaceTest.h"
#include "support/Server.h"
#include "trials/EventSwitches.h"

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

/// Also for who closes the game in front of the result, and, at the next start, for who had no connection.
TEST(RunRankingTest, ARunCountsOnceAmongAllPlayers) {
    Server server;
    Game game("Events", server.Uri());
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
    for (const std::string how : {"returns", "quits", "is offline"}) {
        if (how == "is offline") restart("");
        EXPECT_TRUE(TheRace().StartRun({.Animal = "Lulu"}));
        EXPECT_TRUE(game.Until([] { return !GetService<BiomeService>().IsLoading(); }));
        game.Seconds(1);
        TheRace().FinishRun({{App::Content().Get<CollectibleItem>("Apple"), 3}});
        if (how == "returns") {
            game.Minimise();
            game.Restore();
            TheRace().ReturnFromRun();
        } else {
            restart(server.Uri());
        }
        game.Seconds(4);
        EXPECT_EQ(PointsOnTheServer(game), points += 30) << how;
    }
}

/// Whoever is still offline when the next race opens.
TEST(RunRankingTest, APrizeThatNobodyCouldNameComesInTheNextRace) {
    Server server;
    Game game("Race", server.Uri());
    const auto visit = [&](DateTime moment, const std::string& uri) {
        game.ServerUri = uri;
        game.Restart(moment - game.Now);
        EXPECT_TRUE(game.Until(HasStarted));
        GetService<StatisticService>().SetStatistic("OpenTarrowin", 100);
    };
    visit({2027, 1, 8}, server.Uri());
    EXPECT_TRUE(AnswerCall(game));
    RaceTest::SetOwned(EventAlpacaRun::ScoreItemId, 30);
    visit({2027, 2, 8}, "");
    EXPECT_TRUE(game.Until([] {
        GetService<PopupService>().CloseAllPopup();  // others come first
        return !RaceTest::IsOn();
    }));
    const EventItem prize = TheRace().GetLeaderboardRankRewards(1).front();
    const std::int32_t before = RaceTest::Owned(prize.ItemIdentifier);
    visit({2027, 2, 9}, server.Uri());
    EXPECT_TRUE(AnswerCall(game));
    EXPECT_TRUE(game.Until([&] { return RaceTest::Owned(prize.ItemIdentifier) > before; }));
    game.Restart();
    EXPECT_TRUE(game.Until(HasStarted));
    game.Seconds(2);
    EXPECT_EQ(RaceTest::Owned(prize.ItemIdentifier), before + prize.ItemAmount) << "once";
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
        EXPECT_TRUE(game.Until([] { return !RaceTest::IsOn(); }));
        owned.push_back(RaceTest::Owned(TheRace().GetLeaderboardRankRewards(1).front().ItemIdentifier));
    }
    EXPECT_GT(owned[0], 0);
    EXPECT_EQ(owned[1], owned[0]);
    EXPECT_EQ(owned[2], owned[0]);
}

}  // namespace
