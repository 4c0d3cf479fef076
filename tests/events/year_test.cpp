#include <random>

#include "core/items/InventoryService.h"
#include "core/statistics/StatisticService.h"
#include "engine/app/App.h"
#include "engine/scene/World.h"
#include "events/core/EventService.h"
#include "park/map/BiomeService.h"
#include "support/StartedGame.h"
#include "trials/TrialEvent.h"
#include "ui/input/InputService.h"
#include "ui/popup/PopupService.h"
#include "ui/UIService.h"

using namespace game;

namespace {

/// Somebody who plays for a year and agrees to whatever events ask. How events take turns and rest is worked
/// out here once more, in plain words.
struct YearTest : StartedGame {
    YearTest() : StartedGame("Year") { Watch(); }

    static EventService& Events() { return GetService<EventService>(); }
    static StatisticService& Statistics() { return GetService<StatisticService>(); }
    void Watch() {
        auto& root = App::World().Root();
        Events().OnEventStarted.Add(&root, [this](IEvent& event) { Started(event.EventSettings()); });
        GetService<PopupService>().OnPopupOpened.Add(&root, [this] { ++Popups[game.Now.Date()]; });
        Events().OnEventEnded.Add(&root, [this](IEvent& event) {
            Ended(event.EventSettings());
            Tickets += dynamic_cast<TrialEvent*>(&event) != nullptr;
        });
    }

    void Started(const EventSettings& event) {
        SCOPED_TRACE(event.Identifier() + " starts at " + game.Now.ToText());
        EXPECT_TRUE(IsDue(event));
        Ends[event.Identifier()] = event.RunAt(game.Now)->End;
        Running.insert(event.Category());
        if (++Runs[event.Identifier()] == 1) ++NewOn[game.Now.Date()];
    }
    void Ended(const EventSettings& event) {
        SCOPED_TRACE(event.Identifier() + " ends at " + game.Now.ToText());
        EXPECT_GE(game.Now, Ends[event.Identifier()]);
        Ends.erase(event.Identifier());
        Running.erase(event.Category());
        Rests[event.Category()] = game.Now + TimeSpan::FromDays(event.EventCooldownInDays);
    }
    bool IsDue(const EventSettings& event) {
        return !Running.contains(event.Category()) && Rests[event.Category()] <= game.Now &&
               Statistics().GetStatisticAmount(event.EventUnlockStatisticName) >=
                   event.EventUnlockStatisticAmount &&
               event.RunAt(game.Now);
    }

    double Between(double low, double high) { return std::uniform_real_distribution(low, high)(_chance); }
    void BeginDay(DateTime day) {
        game.Now = day + TimeSpan::FromHours(Between(7, 23));
        Play(1);
    }
    /// Mostly every day or every second, sometimes not for weeks.
    int DaysAway() { return static_cast<int>(_chance() % 12 == 0 ? Between(7, 40) : Between(1, 3)); }
    void Interrupt() {
        switch (_chance() % 5) {
            case 0:
                return Travel();
            case 1:
                game.Minimise();
                return game.Restore(TimeSpan::FromMinutes(Between(0, 30)));
            case 2:
                Restart(TimeSpan::FromMinutes(Between(0, 30)));
                return Watch();
        }
    }
    static void Travel() {
        auto& biomes = GetService<BiomeService>();
        if (biomes.IsLoading()) return;
        const bool isAtHome = biomes.BiomeType() == BiomeType::Starter;
        biomes.StartBiomeChange(isAtHome ? BiomeType::Savannah : BiomeType::Starter);
    }
    /// With a merge now and then. Whatever opens is closed soon.
    void Play(double seconds) {
        constexpr double Frame = 0.25;
        for (double passed = 0; passed < seconds; passed += Frame) {
            game.Frame(Frame);
            if (_chance() % 4 == 0) Statistics().IncreaseStatistic("merge", 1);
            if (_chance() % 3 == 0) GetService<PopupService>().CloseAllPopup();
        }
    }
    /// Until nothing more opens.
    void Settle() {
        constexpr int Most = 300, Quiet = 12;  // frames
        for (int i = 0, quiet = 0; i < Most && quiet < Quiet; ++i) {
            Play(0.1);
            const bool isBusy =
                GetService<PopupService>().IsAnyPopupOpen() || Events().IsAnyEventStartingOrEnding();
            quiet = isBusy ? 0 : quiet + 1;
        }
    }

    /// Misses days and whole weeks, travels, minimises and quits anywhere.
    void ComeAndGo(DateTime day, DateTime end) {
        Statistics().SetStatistic("JeepStation", 1);
        for (; day < end; day = day + TimeSpan::FromDays(DaysAway())) {
            BeginDay(day);
            for (int i = 0; i < 3; ++i) {
                Play(Between(0, 8));
                Interrupt();
            }
            Settle();
            ExpectWhatTheCalendarSays();
            ASSERT_FALSE(HasFailure());
        }
    }

    void ExpectWhatTheCalendarSays() {
        SCOPED_TRACE(game.Now.ToText());
        for (auto& [identifier, event] : Events().Events()) {
            EXPECT_FALSE(IsDue(*event->Settings)) << identifier;
            EXPECT_EQ(Events().IsActive(*event), Ends.contains(identifier)) << identifier;
            if (Ends.contains(identifier)) EXPECT_LT(game.Now, Ends[identifier]) << identifier;
        }
        EXPECT_EQ(GetService<InventoryService>().GetInventoryItemStackableAmount("Ticket"), Tickets);
        EXPECT_FALSE(Events().IsAnyEventStartingOrEnding());
        EXPECT_TRUE(GetService<InputService>().InputAllowed());
        EXPECT_TRUE(GetService<UIService>().GetInactiveCanvasNames().empty());
    }

    std::map<std::string, DateTime> Ends;   // of the events that run
    std::set<std::string> Running;          // their categories
    std::map<std::string, DateTime> Rests;  // until when each category does
    std::map<std::string, int> Runs;
    std::map<DateTime, int> NewOn;   // how many events came for the first time
    std::map<DateTime, int> Popups;  // that opened by themselves
    int Tickets = 0;                 // that the trial events have paid

 private:
    std::mt19937 _chance{24};
};

TEST_F(YearTest, WhoPlaysEveryDayHasWhatIsPlanned) {
    int quietDays = 0;
    for (int day = 0; day < 365; ++day) {
        if (day == 60) Statistics().SetStatistic("JeepStation", 1);
        BeginDay(DateTime(2026, 1, 1) + TimeSpan::FromDays(day));
        Settle();
        ExpectWhatTheCalendarSays();
        quietDays += !Running.contains("SpinEvent") && !Running.contains("MergeMadness");
        ASSERT_FALSE(HasFailure());
    }
    EXPECT_NEAR(Runs["MergeMadness"], 21, 2);
    EXPECT_NEAR(Runs["WheelOfFortune"], 21, 2);
    EXPECT_NEAR(Runs["SlotMachine"], 21, 2);
    EXPECT_EQ(Runs["BattlePass"], 12);
    EXPECT_EQ(Runs["SkinEvent"], 3);
    EXPECT_EQ(Runs["AlpacaRun"], 12);
    EXPECT_EQ(Runs["ChristmasCalendar"], 1);
    EXPECT_LT(quietDays, 365 * 3 / 7) << "without a rush or a machine";
    for (auto& [day, count] : NewOn) EXPECT_EQ(count, 1) << "new on " << day.ToText();

    std::string crowded;
    for (auto& [day, count] : Popups)
        if (count > 3) crowded += day.ToText() + ": " + std::to_string(count) + " popups\n";
    EXPECT_LT(std::ranges::count(crowded, '\n'), 365 / 15) << "seldom more than three, but there are\n"
                                                           << crowded;
}

TEST_F(YearTest, WhoComesAndGoesUntilSummerFindsEverythingInOrder) {
    ComeAndGo({2026, 1, 1}, {2026, 7, 1});
    EXPECT_GT(Runs["MergeMadness"], 2);
}

TEST_F(YearTest, WhoComesAndGoesUntilNewYearFindsEverythingInOrder) {
    ComeAndGo({2026, 7, 1}, {2027, 1, 1});
    EXPECT_GT(Runs["MergeMadness"], 2);
    EXPECT_EQ(Runs["ChristmasCalendar"], 1);
}

}  // namespace
