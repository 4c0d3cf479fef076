#include "engine/app/App.h"
#include "engine/content/Content.h"
#include "engine/input/Pointer.h"
#include "runner/run/PlayerController.h"
#include "runner/run/RunTheme.h"
#include "runner/RunTest.h"

using namespace game;

namespace {

/// Fails when the way has become unfair, or dull. Each animal runs through every landscape, and each time
/// another one is a beginner, or already far out in the fog.
TEST_F(RunTest, WhoeverSeesTheWayBringsHomeAFullBag) {
    const struct { std::int32_t Level, FirstMetre; } cases[] = {{1, 0}, {4, 0}, {6, 200}};
    int runs = 0, fallen = 0, full = 0, fromTheStart = 0;
    double hits = 0, metres = 0, share = 0;
    for (auto& theme : App::Content().All<RunTheme>()) {
        for (auto& animal : App::Content().All<SelectableAnimal>()) {
            const auto& [level, firstMetre] = cases[(runs + runs / 6) % 3];
            Start.Tracks = {theme->Track};
            Start.Events.clear();
            if (runs % 2) Start.Events = {EventType::Halloween, EventType::Christmas};
            Start.Animal = animal->Identifier();
            Start.Level = level;
            Start.FirstMetre = firstMetre;
            auto& run = Begin(++runs);
            hits += PlayRun(Phone, run);
            fallen += run.HowItEnded() == RunEnd::Fallen;
            full += run.HowItEnded() == RunEnd::BagFull;
            metres += run.Player().PlayerDistance() - firstMetre;
            if (firstMetre > 0) continue;
            ++fromTheStart;
            share += static_cast<double>(run.Player().PlayerDistance()) / run.Player().PlayerDistanceMax();
        }
    }
    EXPECT_LE(fallen, runs / 12);
    EXPECT_GE(full, runs / 5);
    EXPECT_GT(hits, 0) << "nobody has to look where they run";
    EXPECT_LT(hits / metres, 1 / 150.0);
    EXPECT_NEAR(share / fromTheStart, 0.92, 0.07) << "else stamina, or the bag, would be trained in vain";
}

TEST_F(RunTest, ASlowPhonePlaysTheSameRun) {
    Start.Level = 3;
    std::int32_t hits = 0, finds = 0;
    // On way 6 the runner grazes a corner, for which 15 frames a second are too few.
    for (std::int32_t way : {1, 2, 3, 4, 5, 7}) {
        std::vector<std::string> courses;
        for (double frames : {120, 30, 15}) {
            auto& run = Begin(way);
            const std::int32_t hearts = run.Player().PlayerHealth();
            App::Pointer().Press({540, 480});
            while (run.SinceEnd() <= 0 && run.Moment() < 60) {
                const double then =
                    run.Moment() + 1 / frames;  // the finger is where it is at the frame's end
                App::Pointer().Move({540 + 220 * static_cast<float>(std::sin(then * 1.3)), 480});
                Phone.Frame(1 / frames);
            }
            App::Pointer().LiftAll();
            std::string course = std::to_string(run.Player().PlayerDistance()) + "m";
            for (auto& [item, count] : run.Player().PlayerInventory())
                course += " " + item->Identifier() + std::to_string(count);
            courses.push_back(course);
            hits += hearts - run.Player().PlayerHealth();
            finds += run.Player().PlayerItemCount();
        }
        EXPECT_EQ(courses[1], courses[0]) << "way " << way;
        EXPECT_EQ(courses[2], courses[0]) << "way " << way;
    }
    EXPECT_GT(hits, 30);
    EXPECT_GT(finds, 10);
}

}  // namespace
