#include <random>
#include <set>

#include "engine/ui/Button.h"
#include "park/map/BiomeService.h"
#include "players/leaderboards/LeaderboardService.h"
#include "runner/RaceTest.h"
#include "support/Server.h"

using namespace game;

namespace {

/// Five players of one server, who take turns: only one game runs at a time.
struct RaceMonthTest : testing::Test {
    static constexpr int Players = 5;

    RaceMonthTest() {
        for (int i = 0; i < Players; ++i) {
            games.push_back(std::make_unique<Game>("Race", server.Uri()));
            EXPECT_TRUE(games.back()->Until(HasStarted, 60));
            auto& statistics = GetService<StatisticService>();
            for (const char* count : {"AlpacaRun_FirstStart", "Cutscene_Arrival"})
                statistics.SetStatistic(count, 1);
            games.back()->Quit();
        }
    }

    Game& Start(int player, DateTime moment, bool isOffline) {
        Game& game = *games[player];
        game.ServerUri = isOffline ? "" : server.Uri();
        game.Restart(moment - game.Now);
        EXPECT_TRUE(game.Until(HasStarted, 60));
        GetService<StatisticService>().SetStatistic("OpenTarrowin", 100);
        return game;
    }
    /// One run, which may be cut off in the middle, or in front of what it has brought.
    void Run(Game& game) {
        if (!TheRace().StartRun({.Animal = "Lulu"})) return;
        game.Until([] { return !GetService<BiomeService>().IsLoading(); });
        game.Seconds(1);
        if (chance() % 5 == 0) return;
        TheRace().FinishRun({{RaceTest::Item("Apple"), static_cast<std::int32_t>(1 + chance() % 9)}});
        if (chance() % 4 == 0) return;
        TheRace().ReturnFromRun();
        game.Seconds(3);
    }
    /// Others may come first.
    template <class Popup>
    void WaitFor(Game& game) {
        EXPECT_TRUE(game.Until([] {
            if (RaceTest::IsOpen<Popup>()) return true;
            GetService<PopupService>().CloseAllPopup();
            return false;
        }));
    }
    void SayGoodbye(Game& game) {
        WaitFor<PopupAlpacaRunEventEnd>(game);
        EXPECT_TRUE(game.Until([&] { return game.Get<engine::Button>("endButton").Interactable(); }));
        game.Seconds(0.5);
        game.Tap("endButton");
        game.Seconds(1);
        EXPECT_FALSE(RaceTest::IsOpen<PopupAlpacaRunEventEnd>());
    }
    /// What the server says; none without points there.
    std::int32_t AskForRank(Game& game) {
        std::optional<std::int32_t> rank;
        engine::Owner listener;
        auto& leaderboards = GetService<LeaderboardService>();
        leaderboards.UserDataReady.Add(&listener,
                                       [&](const LeaderboardUserData& own) { rank = own.Ranking; });
        leaderboards.UserDataError.Add(&listener, [&](LeaderboardError error) {
            EXPECT_EQ(error, LeaderboardError::NothingThere);
            rank = 0;
        });
        leaderboards.GetPoolUserScore(TheRace().EventData().CurrentLeaderboardId);
        EXPECT_TRUE(game.Until([&] { return rank.has_value(); }));
        return rank.value_or(-1);
    }

    Server server;
    std::vector<std::unique_ptr<Game>> games;
    std::mt19937 chance{5};
};

TEST_F(RaceMonthTest, EverybodyGetsWhatTheirPlaceGivesAndIsCalledAgain) {
    const DateTime first(2027, 1, 8, 9), over(2027, 1, 18, 9), next(2027, 2, 8, 9);
    for (int day : {0, 4, 9}) {
        for (int player = 0; player < Players; ++player) {
            const bool isOffline = day == 4 && player % 2;
            Game& game = Start(player, first + TimeSpan::FromDays(day), isOffline);
            EXPECT_TRUE(AnswerCall(game)) << "player " << player << " on day " << day;
            for (int runs = 0; runs < 2; ++runs) Run(game);
            game.Quit();
        }
    }

    std::set<std::int32_t> ranks;
    for (int player = 0; player < Players; ++player) {
        SCOPED_TRACE(testing::Message() << "player " << player);
        // Without the server there is no place, and the goodbye comes again. So it does for who leaves early.
        Game& game = Start(player, over, true);
        SayGoodbye(game);
        Start(player, over, false);
        WaitFor<PopupAlpacaRunEventEnd>(game);
        game.Quit();

        Start(player, over, false);
        const std::int32_t rank = AskForRank(game), before = Owned("Diamond");
        EXPECT_TRUE(ranks.insert(rank).second) << "two players have rank " << rank;
        SayGoodbye(game);
        EXPECT_FALSE(RaceTest::IsOn());
        std::int32_t due = 0;
        for (auto& item : TheRace().GetLeaderboardRankRewards(rank))
            if (item.ItemIdentifier == "Diamond") due += item.ItemAmount;
        EXPECT_EQ(Owned("Diamond") - before, due);
        game.Quit();
    }
    EXPECT_EQ(ranks, (std::set<std::int32_t>{1, 2, 3, 4, 5}));

    for (int player = 0; player < Players; ++player) {
        Game& game = Start(player, next, false);
        WaitFor<PopupAlpacaRunEventStart>(game);
        EXPECT_TRUE(AnswerCall(game));
        game.Quit();
    }
}

}  // namespace
