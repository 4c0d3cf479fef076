#include "engine/app/App.h"
#include "engine/content/Content.h"
#include "runner/run/PlayerController.h"
#include "runner/run/RunTheme.h"
#include "runner/RunTest.h"

using namespace game;

namespace {

/// What runs bring, of each animal once, through one landscape after another. They fail when authors have
/// made the way unfair or dull, or something in vain that players pay for: content/runner/sections.json has a
/// table of what decides on it.
struct RunReachTest : RunTest {
    struct Result {
        int Runs = 0, SeenEnd = 0, Fallen = 0, FullBags = 0;
        double Hits = 0, Metres = 0, Worth = 0;
    };

    int Ways = 0;  // others for each number

    Result Play(RunPlayer::Manner manner, std::int32_t stamina, std::int32_t hearts, std::int32_t bag) {
        Start.Trained[AbilityType::Shoe] = stamina;
        Start.Trained[AbilityType::Health] = hearts;
        Start.Trained[AbilityType::Inventory] = bag;
        const auto themes = App::Content().All<RunTheme>();
        Result result;
        for (auto& animal : App::Content().All<SelectableAnimal>()) {
            const int number = ++result.Runs;
            Start.Tracks = {themes[(number + Ways) % themes.size()]->Track};
            Start.Events.clear();
            if (number % 2) Start.Events = {EventType::Halloween, EventType::Christmas};
            Start.Animal = animal->Identifier();
            auto& run = Begin(number + 6 * Ways);
            result.Hits += PlayRun(Phone, run, manner);
            const auto& runner = run.Player();
            result.SeenEnd += 10 * runner.PlayerDistance() >= 9 * runner.PlayerDistanceMax();
            result.Fallen += run.HowItEnded() == RunEnd::Fallen;
            result.FullBags += run.HowItEnded() == RunEnd::BagFull;
            result.Metres += runner.PlayerDistance();
            for (auto& [item, count] : runner.PlayerInventory()) result.Worth += item->GetScore() * count;
        }
        return result;
    }
};

TEST_F(RunReachTest, FourOfFiveCarefulRunsSeeTheLastTenthOfTheirWay) {
    Result all;
    for (std::int32_t level : {1, 2, 3, 5}) {
        Ways = level;
        const Result result = Play(RunPlayer::Manner::Careful, level, level, level);
        EXPECT_GE(result.SeenEnd, result.Runs / 2) << "on level " << level;
        all.Runs += result.Runs;
        all.SeenEnd += result.SeenEnd;
        all.Fallen += result.Fallen;
        all.FullBags += result.FullBags;
        all.Hits += result.Hits;
        all.Metres += result.Metres;
    }
    EXPECT_GE(all.SeenEnd, all.Runs * 4 / 5) << "a full bag, or obstacles, end runs too early";
    EXPECT_LE(all.Fallen, all.Runs / 8);
    EXPECT_GE(all.FullBags, all.Runs / 12) << "nobody needs a larger bag";
    EXPECT_GE(all.Hits / all.Metres, 1 / 800.0) << "nobody has to look where they run";
    EXPECT_LE(all.Hits / all.Metres, 1 / 150.0);
}

TEST_F(RunReachTest, WhatAnimalsLearnPaysOff) {
    const Result untrained = Play(RunPlayer::Manner::Careful, 1, 1, 1);
    const Result stamina = Play(RunPlayer::Manner::Careful, 3, 1, 1);
    EXPECT_GT(stamina.Worth, 1.05 * untrained.Worth);
    EXPECT_GT(Play(RunPlayer::Manner::Careful, 3, 1, 3).Worth, 1.2 * stamina.Worth) << "for a larger bag";
    // Hearts are for those who look away.
    const Result hasty = Play(RunPlayer::Manner::Hasty, 3, 1, 3);
    EXPECT_GT(hasty.Fallen, 0);
    EXPECT_GT(Play(RunPlayer::Manner::Hasty, 3, 3, 3).Metres, 1.1 * hasty.Metres);
}

/// Nobody has seen a run before, nor looks where they run.
TEST_F(RunReachTest, AFirstRunBeginsCalmlyAndEndsWell) {
    Start.Level = 1;
    Start.Animal = App::Content().All<SelectableAnimal>().front()->Identifier();
    for (std::int32_t way = 1; way <= 12; ++way) {
        auto& run = Begin(way);
        double firstHit = 100;
        run.Player().PlayerHealthUpdated.Add(
            &run, [&] { firstHit = std::min(firstHit, run.Moment() - run.StartMoment()); });
        PlayRun(Phone, run, RunPlayer::Manner::Hasty);
        EXPECT_GT(firstHit, 5) << "way " << way;
        EXPECT_GE(run.Player().PlayerDistance(), 65) << "way " << way;
        EXPECT_GE(run.Player().PlayerItemCount(), 5) << "way " << way;

        auto& straight = Begin(way);
        EXPECT_TRUE(Phone.Until([&] { return straight.SinceEnd() > 0; }, 60));
        EXPECT_GT(straight.Player().PlayerDistance(), 20) << "way " << way << ", without a finger";
    }
}

}  // namespace
