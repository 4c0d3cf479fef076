#include "core/process/ProcessService.h"

#include "core/save/SaveService.h"
#include "support/StartedGame.h"

using namespace game;

namespace {

ProcessService& Processes() { return GetService<ProcessService>(); }

struct ProcessTest : StartedGame {
    std::string Told;
    int Ticks = 0;

    ProcessTest() {
        Processes().OnTick.Add(&Processes(), [this] { ++Ticks; });
    }

    /// A process that says what happens to it.
    ProcessData Telling(const std::string& name) {
        return {.OnProcessUpdated = {&Processes(),
                                     [this, name](TimeSpan left) {
                                         Told +=
                                             name + std::to_string(std::lround(left.TotalSeconds())) + " ";
                                     }},
                .OnProcessEnded = {&Processes(), [this, name] { Told += name + "! "; }}};
    }
    /// Runs until just after the next tick.
    std::string Tick() {
        int before = Ticks;
        game.Until([&] { return Ticks > before; }, 2);
        return std::exchange(Told, "");
    }
};

TEST_F(ProcessTest, EndsWithTheTickAfterItsTime) {
    Ticks = 0;
    game.Seconds(31);
    EXPECT_EQ(Ticks, 30) << "one every second and a frame";

    Tick();
    Processes().CreateProcess(Telling("a"), 3);
    Processes().CreateProcess(Telling("past"), game.Now - TimeSpan::FromDays(1));
    Shared<Process> paused = Processes().CreateProcess(Telling("paused"), 0);
    paused->Paused = true;
    EXPECT_EQ(Told, "") << "nothing happens at once";
    EXPECT_EQ(Tick(), "past! a2 ");
    EXPECT_EQ(Tick(), "a1 ");
    paused->Paused = false;
    EXPECT_EQ(Tick(), "paused! a! ");
    EXPECT_EQ(Tick(), "");
}

TEST_F(ProcessTest, EndsInAdvanceOnce) {
    Shared<Process> process = Processes().CreateProcess(Telling("a"), 100);
    Processes().EndProcessInAdvance(process);
    Processes().EndProcessInAdvance(process);
    Processes().EndProcessInAdvance(nullptr);
    EXPECT_EQ(Told, "a! ");
    EXPECT_EQ(Tick(), "a! ");
}

TEST_F(ProcessTest, EndsWithItsOwner) {
    auto memory = std::make_shared<int>();
    {
        Owner passing;
        Processes().CreateProcess({.OnProcessEnded = {&passing, [memory] {}}}, 100'000);
    }
    Tick();
    EXPECT_EQ(memory.use_count(), 1);
}

TEST_F(ProcessTest, OfAnIntervalHappensAgainUntilItIsClearedOrItsOwnerIsGone) {
    int times = 0;
    Shared<IntervalProcess> process;
    auto pass = [&](double seconds) {
        game.Seconds(seconds);
        return std::exchange(times, 0);
    };
    {
        Owner passing;
        process = Processes().CreateIntervalProcess({&passing, [&] { ++times; }}, 5);
        EXPECT_EQ(pass(4.9), 0);
        EXPECT_EQ(pass(10.2), 3);
        process->Paused = true;
        EXPECT_EQ(pass(20), 0);
        process->Paused = false;
        EXPECT_EQ(pass(1), 1) << "once for all that time";
        game.Now = game.Now - TimeSpan::FromDays(1);
        EXPECT_EQ(pass(5), 1) << "the player has put the clock back";
    }
    EXPECT_EQ(pass(20), 0);
    process =
        Processes().CreateIntervalProcess({&Processes(), [&] { process->OnInterval = {}, ++times; }}, 1);
    EXPECT_EQ(pass(5), 1);
}

TEST_F(ProcessTest, CallbacksMayEndAndCreateOthersAndFail) {
    Shared<Process> first = Processes().CreateProcess(Telling("first"), 0);
    Processes().CreateProcess(Telling("second"), 0);
    Processes().CreateProcess({.OnProcessEnded = {&Processes(),
                                                  [&] {
                                                      Processes().EndProcessInAdvance(first);
                                                      Processes().CreateProcess(Telling("next"), 0);
                                                      throw std::runtime_error("broken end");
                                                  }}},
                              0);
    Processes().CreateProcess(
        {.OnProcessUpdated = {&Processes(), [] { throw std::runtime_error("broken update"); }}}, 100);
    Processes().OnTick.Add(&Processes(), [] { throw std::runtime_error("broken tick"); });
    EXPECT_EQ(Tick(), "first! second! ");
    EXPECT_EQ(Tick(), "next! ");
    EXPECT_EQ(Tick(), "");
}

TEST_F(ProcessTest, TellsHowLongThePlayerWasAway) {
    std::vector<double> away;
    auto listen = [&] {
        Processes().OnTimePassed.Add(&Processes(),
                                     [&](double seconds) { away.push_back(std::round(seconds)); });
    };
    EXPECT_EQ(Processes().LastLogout(), DateTime()) << "on a first start";
    listen();
    Processes().CreateProcess(Telling("rest"), 3600);
    game.Minimise();
    DateTime left = Processes().LastLogout();
    EXPECT_EQ(left, game.Now);
    game.Restore(TimeSpan::FromMinutes(10));
    EXPECT_EQ(Told, "rest3000 ") << "or it would cost as much as before";
    GetService<SaveService>().ExternalSave();
    EXPECT_EQ(Processes().LastLogout(), left) << "only leaving counts";
    game.Seconds(2);
    EXPECT_EQ(away, std::vector<double>{600});

    away.clear();
    game.Restart(TimeSpan::FromHours(1));
    listen();
    DateTime knownWhenLoaded;
    GetService<SaveService>().OnSaveDataReady.Add(&Processes(),
                                                  [&] { knownWhenLoaded = Processes().LastLogout(); });
    WaitForStart();
    EXPECT_GT(knownWhenLoaded, left) << "services that start earlier ask for it";
    ASSERT_EQ(away.size(), 1u);
    EXPECT_NEAR(away[0], 3600, 2);
}

TEST_F(ProcessTest, TellsOfANewDay) {
    int days = 0;
    Processes().OnNewDay.Add(&Processes(), [&] { ++days; });
    game.Now = DateTime(2026, 3, 31, 23, 59, 59);
    game.Frames();
    days = 0;
    game.Seconds(3);
    EXPECT_EQ(days, 1);
}

}  // namespace
