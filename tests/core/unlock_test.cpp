#include "core/unlock/UnlockService.h"

#include "core/statistics/StatisticService.h"
#include "engine/describe/Json.h"
#include "support/StartedGame.h"

using namespace game;

namespace {

struct Feature : Owner, UnlockAble {
    int Unlocks = 0;

    Feature(const char* statistic, std::int32_t amount) {
        FromJson("{\"unlockedBy\":\"" + std::string(statistic) +
                     "\",\"unlockAmount\":" + std::to_string(amount) + "}",
                 *this);
    }
    void Unlock() override {
        ++Unlocks;
        throw std::runtime_error("a feature that fails stops no other");
    }
    BOOST_DESCRIBE_CLASS(Feature, (UnlockAble), (), (), ())
};

struct UnlockTest : StartedGame {
    StatisticService& Statistics = GetService<StatisticService>();
};

TEST_F(UnlockTest, OpensWhenTheStatisticReachesTheAmount) {
    Feature merging("merge", 5), building("build", 1), alsoMerging("merge", 6);
    std::vector<UnlockAble*> told;
    GetService<UnlockService>().OnUnlock.Add(&merging,
                                             [&](UnlockAble& feature) { told.push_back(&feature); });
    Statistics.SetStatistic("build", 10);
    for (Feature* feature : {&merging, &merging, &building, &alsoMerging}) {
        GetService<UnlockService>().Register(*feature);
    }
    Statistics.SetStatistic("merge", 4);
    EXPECT_TRUE(told.empty()) << "not even what has been reached already, but by another statistic";
    Statistics.IncreaseStatistic("merge", 3);
    Statistics.IncreaseStatistic("merge", 3);
    EXPECT_EQ(told, (std::vector<UnlockAble*>{&merging, &alsoMerging}));
    EXPECT_EQ(merging.Unlocks, 1);
    EXPECT_TRUE(merging.IsUnlocked());
    EXPECT_FALSE(building.IsUnlocked());
}

TEST_F(UnlockTest, FindsOpenWhatWasReachedBefore) {
    Statistics.SetStatistic("merge", 5);
    game.Restart();
    Feature reached("merge", 5), open("merge", 6), absent("build", 0);
    for (Feature* feature : {&reached, &open, &absent}) GetService<UnlockService>().Register(*feature);
    WaitForStart();
    EXPECT_TRUE(reached.IsUnlocked());
    EXPECT_EQ(reached.Unlocks, 0) << "that is for play";
    EXPECT_FALSE(open.IsUnlocked());
    EXPECT_FALSE(absent.IsUnlocked()) << "a statistic that nobody has raised is not 0";
}

}  // namespace
