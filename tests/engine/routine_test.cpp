#include <gtest/gtest.h>

#include "engine/base/Finally.h"
#include "engine/base/Log.h"
#include "engine/routine/Routines.h"

using namespace engine;

namespace {

/// Writes down the course of its routines.
struct Worker : Owner {
    std::string Course;
    bool Open = false;

    Routine Work() {
        Finally end = [this] { Course += "."; };
        Course += "a";
        co_await NextFrame();
        Course += "b";
        co_await Seconds(1);
        Course += "c";
        co_await Until{[this] { return Open; }};
        Course += "d";
        co_await EndOfFrame();
        Course += "e";
    }
    Routine Help(Shared<Worker> helper) {
        Finally end = [this] { Course += "!"; };
        bool finished = co_await helper->Work();
        Course += finished ? "+" : "-";
        co_await NextFrame();
        Course += "=";
    }
    Routine Fail() {
        co_await NextFrame();
        throw std::runtime_error("broken");
    }
    Routine HelpFailing() {
        try {
            co_await Fail();
        } catch (const std::exception& e) {
            Course += e.what();
        }
    }
    Routine StopMyself() {
        co_await NextFrame();
        Course += "1";
        Self.Stop();
        Course += "2";
        co_await NextFrame();
        Course += "3";
    }
    Routine StopMyselfWhileWaiting() {
        co_await Until{[this, name = std::string(50, 'x')] {
            Self.Stop();
            Course += name[0];
            return Course.size() > 3;
        }};
        Course += "never";
    }
    RoutineHandle Self;
};

struct Loop {
    Clock Time;
    Routines All{Time};
    void Frame(float seconds = 0.25f) {
        Time.Advance(seconds, {});
        All.RunFrame();
        All.RunEndOfFrame();
    }
};

TEST(Routine, GoesOnStepByStep) {
    Loop loop;
    Worker worker;
    loop.Frame();
    RoutineHandle handle = loop.All.Start(worker, worker.Work());
    EXPECT_EQ(worker.Course, "a") << "the first step runs at once";
    loop.Frame();
    EXPECT_EQ(worker.Course, "ab");
    for (int i = 0; i < 3; ++i) loop.Frame();
    EXPECT_EQ(worker.Course, "ab");
    loop.Frame();
    EXPECT_EQ(worker.Course, "abc");
    worker.Open = true;
    loop.Frame();
    EXPECT_EQ(worker.Course, "abcde.");
    EXPECT_TRUE(handle.Finished());
}

TEST(Routine, EndsWithItsRunnerAndWithTheObjectItBelongsTo) {
    Loop loop;
    Worker runner;
    auto helper = MakeShared<Worker>();
    loop.All.Start(runner, runner.Help(helper));
    loop.Frame();
    EXPECT_EQ(helper->Course, "ab");
    loop.All.ObjectGone(*helper);
    EXPECT_EQ(helper->Course, "ab.") << "its guards run before it is freed";
    loop.Frame();
    EXPECT_EQ(runner.Course, "-") << "the waiting one learns that it did not end well, and goes on";
    loop.All.StopAll(runner);
    EXPECT_EQ(runner.Course, "-!");
    loop.Frame();
    EXPECT_EQ(runner.Course, "-!");
}

TEST(Routine, KeepsAPlainObjectAlive) {
    Loop loop;
    Worker runner;
    auto helper = MakeShared<Worker>();
    Ref<Worker> seen = helper.Get();
    loop.All.Start(runner, helper->Work());
    helper = {};
    EXPECT_TRUE(seen);
    loop.All.StopAll(runner);
    loop.Frame();
    EXPECT_FALSE(seen);
}

TEST(Routine, ErrorsReachTheWaitingOneAndElseTheLog) {
    Loop loop;
    Worker worker;
    std::string logged;
    auto before = Log::SetSink([&](Log::Level, std::string_view line) { logged += line; });
    loop.All.Start(worker, worker.HelpFailing());
    loop.Frame();
    EXPECT_EQ(worker.Course, "broken");
    EXPECT_EQ(logged, "");
    loop.All.Start(worker, worker.Fail());
    loop.Frame();
    EXPECT_EQ(logged, "[Worker] broken");
    Log::SetSink(before);
}

TEST(Routine, StoppedFromWithinItEndsAfterTheStep) {
    Loop loop;
    Worker worker;
    worker.Self = loop.All.Start(worker, worker.StopMyself());
    loop.Frame();
    loop.Frame();
    EXPECT_EQ(worker.Course, "12");
    worker.Self = loop.All.Start(worker, worker.StopMyselfWhileWaiting());
    loop.Frame();
    EXPECT_EQ(worker.Course, "12xx");
}

}  // namespace
