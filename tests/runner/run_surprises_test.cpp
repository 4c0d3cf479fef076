#include <set>

#include "engine/content/Content.h"
#include "engine/motion/Animation.h"
#include "engine/scene/Instantiate.h"
#include "runner/run/PlayerController.h"
#include "runner/run/Surprises.h"
#include "runner/RunTest.h"

using namespace game;

namespace {

/// Fruits that are on their way down, or lie below the tree.
std::size_t Fruits(const SceneObject& tree, bool dropped) {
    std::size_t count = 0;
    for (std::size_t i = 0; i < tree.ChildCount(); ++i)
        count += tree.Child(i).Name().starts_with("fruit") && tree.Child(i).Active() == dropped;
    return count;
}

TEST_F(RunTest, ATreeDropsSomeOfItsFruitsAndTheOthersNeverCome) {
    auto& run = Begin(1);
    std::set<std::size_t> counts;
    for (int i = 0; i < 12; ++i) {
        auto& tree = Instantiate(App::Content().GetPrefab<SceneObject>("RunDroppingTree"), run.Object());
        EXPECT_EQ(Fruits(tree, false), 6u);
        tree.AllInChildren<TriggerRandomObjectHelper>().at(0)->RunnerEntered(run.Player(), run.Moment());
        Phone.Seconds(3);
        EXPECT_EQ(Fruits(tree, false), 0u);
        counts.insert(Fruits(tree, true));
        for (std::size_t child = 0; child < tree.ChildCount(); ++child)
            EXPECT_NEAR(tree.Child(child).Position().y, tree.Position().y, 0.01) << "on the ground";
    }
    EXPECT_GE(*counts.begin(), 3u);
    EXPECT_LE(*counts.rbegin(), 6u);
    EXPECT_GT(counts.size(), 1u);
}

TEST_F(RunTest, ParcelsFallWhenTheSledgeIsThereAndLieLongBeforeTheRunnerIs) {
    auto& run = Begin(1);
    Phone.Until([&] { return run.IsGameRunning(); }, 10);
    auto& parcels = Instantiate(App::Content().GetPrefab<SceneObject>("RunParcels"), run.Object());
    const Vector3 place = run.Player().Position() + Vector3{3, 0, 50};
    parcels.SetPosition(place);
    const auto runnerIsBefore = [&](float units) {
        return Phone.Until([&] { return place.z - run.Player().Position().z < units; }, 5);
    };
    Phone.Frames();
    EXPECT_EQ(parcels.LocalScale().x, 0) << "nobody sees them yet";
    EXPECT_TRUE(runnerIsBefore(32));
    EXPECT_GT(parcels.Position().y, place.y + 2);
    EXPECT_TRUE(runnerIsBefore(24)) << "two seconds";
    EXPECT_EQ(parcels.Position().y, place.y);
    EXPECT_EQ(parcels.LocalScale().x, 1);
}

TEST_F(RunTest, BirdsFlyUpWhenTheRunnerComes) {
    auto& run = Begin(1);
    auto& birds = Instantiate(App::Content().GetPrefab<SceneObject>("RunBirds"), run.Object());
    auto& flock = *birds.AllInChildren<Animation>().at(0);
    Phone.Frames(5);
    EXPECT_FALSE(flock.Playing());
    birds.AllInChildren<TriggerAnimation>().at(0)->RunnerEntered(run.Player(), run.Moment());
    Phone.Seconds(1);
    EXPECT_GT(flock.Object().Child(0).Position().y, birds.Position().y + 3);
}

}  // namespace
