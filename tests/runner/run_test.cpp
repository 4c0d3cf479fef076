#include <gtest/gtest.h>

#include "animals/dressing/CustomizationService.h"
#include "core/services/GetService.h"
#include "engine/draw/Camera.h"
#include "engine/input/Pointer.h"
#include "runner/run/PlayerController.h"
#include "runner/run/TrackGenerator.h"
#include "runner/RunPlayer.h"
#include "support/Game.h"
#include "trials/StartsRun.h"

using namespace game;

namespace {

struct RunTest : testing::Test {
    Game Phone{"Gallop", "", 36};
    StartsRun& Start = Phone.Get<StartsRun>("run");

    RunTest() {
        EXPECT_TRUE(Phone.Until([&] { return Start.HasRun(); }, 20));
    }

    /// Begins a run on the way of that seed.
    AlpacaRunHelper& Begin(std::int32_t seed) {
        Start.Seed = seed;
        Start.Begin();
        Phone.Frames(3);  // the last place goes first
        return Start.Run();
    }
    static bool IsOver(const AlpacaRunHelper& run) { return run.SinceEnd() > 0; }
};

TEST_F(RunTest, WhoeverSeesTheWayReachesItsEnd) {
    int fallen = 0, all = 0, hits = 0, finds = 0;
    for (auto track : {TrackType::Starter, TrackType::Savanna}) {
        for (const char* animal : {"Lulu", "Wanda", "Selma", "Hugo", "Otto", "Rufus"}) {
            for (int level : {1, 4}) {
                Start.Tracks = {track};
                Start.Animal = animal;
                Start.Level = level;
                auto& run = Begin(100 + all);
                const int hearts = run.Player().PlayerHealth();
                RunPlayer player(run, Phone.Get<Camera>("runCamera"));
                Vector2 finger{540, 480};
                App::Pointer().Press(finger);
                while (!IsOver(run) && run.Moment() < 240) {
                    finger.x += player.Steer(Game::FrameSeconds);
                    App::Pointer().Move(finger);
                    Phone.Frames();
                }
                App::Pointer().LiftAll();
                ++all;
                fallen += run.HowItEnded() == RunEnd::Fallen;
                hits += hearts - run.Player().PlayerHealth();
                finds += run.Player().PlayerItemCount();
                std::printf("%s %s %d: %d after %d m; hits %d/%d, finds %d/%d\n", NameOf(track).c_str(), animal, level, (int)run.HowItEnded(),
                            run.Player().PlayerDistance(), hearts - run.Player().PlayerHealth(), hearts, run.Player().PlayerItemCount(), run.Player().PlayerInventoryCap());
            }
        }
    }
    std::printf("fallen %d of %d, hits %d, finds %d\n", fallen, all, hits, finds);
    EXPECT_LE(fallen * 8, all);
}

/// What a finger found and hit.
struct Course {
    std::vector<std::string> Finds;
    std::int32_t Hearts = 0, Metres = 0;
    bool operator==(const Course&) const = default;
};

TEST_F(RunTest, ASlowPhonePlaysTheSameRun) {
    Start.Level = 3;
    for (std::int32_t seed : {1, 2, 3}) {
        std::vector<Course> courses;
        for (double frames : {120, 30, 15}) {
            auto& run = Begin(seed);
            App::Pointer().Press({540, 480});
            while (!IsOver(run) && run.Moment() < 60) {
                // The finger is where it is at the frame's end.
                const double then = run.Moment() + 1 / frames;
                App::Pointer().Move({540 + 220 * static_cast<float>(std::sin(then * 1.3)), 480});
                Phone.Frame(1 / frames);
            }
            App::Pointer().LiftAll();
            Course course{{}, run.Player().PlayerHealth(), run.Player().PlayerDistance()};
            for (auto& [item, count] : run.Player().PlayerInventory())
                course.Finds.push_back(item->Identifier() + std::to_string(count));
            courses.push_back(course);
        }
        for (auto& course : courses) {
            EXPECT_EQ(course.Finds, courses[0].Finds) << seed;
            EXPECT_EQ(course.Hearts, courses[0].Hearts) << seed;
            EXPECT_EQ(course.Metres, courses[0].Metres) << seed;
        }
    }
}

}  // namespace
