#include "engine/app/App.h"
#include "engine/input/Pointer.h"
#include "runner/run/PlayerController.h"
#include "runner/RunTest.h"

using namespace game;

namespace {

TEST_F(RunTest, ASlowPhonePlaysTheSameRun) {
    Start.Level = 3;
    std::int32_t hits = 0, finds = 0;
    for (std::int32_t way = 1; way <= 9; ++way) {
        std::vector<std::string> courses;
        for (double frames : {120, 60, 30, 15}) {
            auto& run = Begin(way);
            const std::int32_t hearts = run.Player().PlayerHealth();
            App::Pointer().Press({540, 480});
            while (run.SinceEnd() <= 0 && run.Moment() < 60) {
                const double then = run.Moment() + 1 / frames;  // where the finger is at the frame's end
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
        for (auto& course : courses) EXPECT_EQ(course, courses[0]) << "way " << way;
    }
    EXPECT_GT(hits, 30);
    EXPECT_GT(finds, 10);
}

}  // namespace
