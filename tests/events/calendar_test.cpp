#include "core/items/CreditItem.h"
#include "core/items/InventoryService.h"
#include "core/statistics/StatisticService.h"
#include "engine/app/App.h"
#include "engine/app/Files.h"
#include "engine/app/Notifications.h"
#include "engine/base/Clock.h"
#include "engine/scene/World.h"
#include "events/core/AnnounceService.h"
#include "events/core/EventService.h"
#include "shop/offers/OfferService.h"
#include "support/StartedGame.h"

using namespace game;

namespace {

/// Events that come by the calendar. The test answers for the player.
struct CalendarTest : StartedGame {
    CalendarTest() : StartedGame("TrialYear") { Hear(); }

    static EventService& Events() { return GetService<EventService>(); }
    void Hear() {
        auto& root = App::World().Root();
        Events().OnEventCanStart.Add(
            &root, [this](IEvent& event) { _offered += event.EventSettings().Identifier(); });
        Events().OnEventCanEnd.Add(&root,
                                   [this](IEvent& event) { _over = event.EventSettings().Identifier(); });
    }
    /// Plays for a second at that moment, and counts something. What is offered meanwhile, and what is over.
    std::string PlayAt(DateTime moment) {
        game.Now = moment;
        _offered = _over = "";
        GetService<StatisticService>().IncreaseStatistic("visits", 1);
        game.Seconds(1.1);
        return _offered + (_over.empty() ? "" : _over + " is over");
    }
    void End(const std::string& identifier) { Events().Events().At(identifier)->EndEvent(); }

 private:
    std::string _offered, _over;
};

const auto Days = TimeSpan::FromDays;

TEST_F(CalendarTest, EventsOfACategoryTakeTurnsAndRestInBetween) {
    const DateTime first{2026, 2, 1, 10};
    EXPECT_EQ(PlayAt(first), "Slots");
    EXPECT_EQ(PlayAt(first), "") << "it is offered once";
    ASSERT_TRUE(Events().StartEvent("Slots"));
    EXPECT_FALSE(Events().StartEvent("Wheel")) << "its category is taken";
    EXPECT_EQ(PlayAt(first + Days(3) - TimeSpan::FromSeconds(3)), "");
    const DateTime end = first + Days(3) + TimeSpan::FromSeconds(2);
    EXPECT_EQ(PlayAt(end), "Slots is over");
    EXPECT_EQ(PlayAt(end), "Slots is over") << "until somebody ends it";
    End("Slots");
    EXPECT_EQ(PlayAt(end + Days(1.9)), "");
    EXPECT_EQ(PlayAt(end + Days(2.1)), "Wheel") << "which has started less often";
    ASSERT_TRUE(Events().StartEvent("Wheel"));
    EXPECT_EQ(PlayAt(end + Days(6)), "Wheel is over");
    End("Wheel");
    EXPECT_EQ(PlayAt(end + Days(9)), "Wheel") << "of two that started equally often the last one";
}

TEST_F(CalendarTest, WindowsComeEveryYearAndMayCrossIt) {
    const struct {
        DateTime Moment;
        bool IsRunning;
    } cases[] = {{{2026, 1, 1, 12}, true}, {{2026, 1, 5, 23, 59, 50}, true},
                 {{2026, 1, 6}, false},    {{2026, 12, 27, 23, 59, 50}, false},
                 {{2026, 12, 28}, true},   {{2027, 1, 2}, true},
                 {{2027, 1, 6}, false}};
    auto& event = *Events().Events().At("New Year");
    for (auto& each : cases) {
        PlayAt(each.Moment);
        EXPECT_EQ(Events().IsActive(event), each.IsRunning) << each.Moment.ToText();
    }
    PlayAt({2027, 12, 30});
    game.Now = {2048, 12, 30};
    Restart();
    game.Seconds(1);
    EXPECT_EQ(Events().Events().At("New Year")->EndDate(), DateTime(2049, 1, 6)) << "a run of its own";
}

TEST(WindowTest, MayComeOnceAndBeginAtAnHour) {
    EventSettings event;
    event.EventCalendarDurationEntries = {{"2027-03-28 18:00", "2027-04-02"}, {"12-24 18:00", "12-24"}};
    const struct {
        DateTime Moment;
        bool IsOpen;
    } cases[] = {{{2027, 3, 28, 17, 59}, false}, {{2027, 3, 28, 18}, true}, {{2027, 4, 2, 23, 59}, true},
                 {{2027, 4, 3}, false},          {{2028, 3, 30}, false},    {{2028, 12, 24, 17}, false},
                 {{2028, 12, 24, 18}, true},     {{2028, 12, 25}, false}};
    for (auto& each : cases)
        EXPECT_EQ(event.RunAt(each.Moment).has_value(), each.IsOpen) << each.Moment.ToText();
}

TEST(WindowTest, IsSeenComingHoweverShortItIs) {
    EventSettings event;
    event.EventCalendarDurationEntries = {{"01-01 03:00", "01-01 08:00"}};
    const struct {
        DateTime Moment;
        bool IsComing;
    } cases[] = {{{2026, 12, 31, 2, 59}, false},
                 {{2026, 12, 31, 3}, true},
                 {{2027, 1, 1, 2, 59}, true},
                 {{2027, 1, 1, 3}, false}};
    for (auto& each : cases)
        EXPECT_EQ(event.NextWindow(each.Moment, Days(1)).has_value(), each.IsComing) << each.Moment.ToText();
}

TEST(WindowTest, EndsAfterItBegins) {
    for (const EventCalendarDurationEntry& window : std::vector<EventCalendarDurationEntry>{
             {"2027-04-04", "2027-03-28"}, {"2027-03-28", "04-04"}, {"12-24 18:00", "12-24 10:00"}})
        EXPECT_ANY_THROW(window.CheckContent()) << window.EventStartDate;
}

TEST_F(CalendarTest, AnOfferThatWasLeftOpenTooLongStartsNothing) {
    PlayAt({2026, 3, 9});
    EXPECT_EQ(PlayAt({2026, 3, 12, 23}), "Blossoms");
    game.Now = {2026, 3, 13};
    game.Frames();
    EXPECT_FALSE(Events().StartEvent("Blossoms"));
    EXPECT_FALSE(Events().Events().At("Blossoms")->GetEventData());
    EXPECT_EQ(PlayAt({2026, 3, 14}), "Blossoms") << "its next window";
    ASSERT_TRUE(Events().StartEvent("Blossoms"));
    EXPECT_EQ(PlayAt({2026, 3, 16}), "Blossoms is over");
    End("Blossoms");
    EXPECT_EQ(PlayAt({2027, 3, 10}), "Blossoms");
    ASSERT_TRUE(Events().StartEvent("Blossoms"));
    EXPECT_EQ(PlayAt({2027, 3, 13}), "Blossoms is over");
    End("Blossoms");
    EXPECT_EQ(PlayAt({2027, 3, 14}), "") << "it still rests, and could not start";
}

TEST_F(CalendarTest, WhoPutsTheClockBackWaitsNoLonger) {
    const DateTime first{2026, 8, 1, 10}, earlier{2026, 2, 1, 10};
    PlayAt(first);
    ASSERT_TRUE(Events().StartEvent("Slots"));
    PlayAt(earlier);
    EXPECT_EQ(PlayAt(earlier + Days(3.1)), "Slots is over");
    PlayAt(first);
    End("Slots");
    PlayAt(earlier);
    EXPECT_EQ(PlayAt(earlier + Days(2.1)), "Wheel");
}

/// Also when the game is closed meanwhile, and however often the clock goes back and forth.
TEST_F(CalendarTest, AClockThatWasWrongChangesNoEnd) {
    const DateTime now{2026, 3, 11};
    PlayAt(now);
    auto ends = [] {
        std::string all;
        for (auto* event : {"Slots", "Blossoms"})
            all += Events().IsActive(*Events().Events().At(event))
                       ? Events().Events().At(event)->EndDate().ToText() + " "
                       : "none ";
        return all;
    };
    for (auto* event : {"Slots", "Blossoms"}) ASSERT_TRUE(Events().StartEvent(event));
    const std::string before = ends();
    for (const char* closed : {"never", "while it is wrong", "always"}) {
        // It is set by hand, and so not to the second.
        for (DateTime moment : {now - Days(100), now - Days(300), now, now + Days(0.1)}) {
            if (closed == std::string("always") || (closed != std::string("never") && moment == now)) {
                game.Now = moment;
                Restart();
                Hear();
            }
            EXPECT_EQ(PlayAt(moment), "") << closed;
        }
        EXPECT_EQ(ends(), before) << closed;
    }
    EXPECT_EQ(PlayAt(now + Days(3.1)), "Blossoms is over");
}

TEST_F(CalendarTest, ARunThatTheClockHasEndedTooSoonGoesOn) {
    PlayAt({2026, 1, 2});
    auto& event = *Events().Events().At("New Year");
    const auto run = event.GetEventData();
    for (DateTime wrong : {DateTime(2026, 2, 1), DateTime(2025, 6, 1)}) {
        PlayAt(wrong);
        PlayAt(wrong + Days(10));
        EXPECT_FALSE(Events().IsActive(event));
        PlayAt({2026, 1, 3});
        EXPECT_TRUE(Events().IsActive(event));
        EXPECT_EQ(event.GetEventData().Get(), run.Get()) << "with all that the player has in it";
        EXPECT_EQ(event.EndDate(), DateTime(2026, 1, 6));
    }
}

/// As after an update, the save knows other events than the game: one that the game has no more, one whose
/// record is of another kind than it is now, and one whose window was shorter.
TEST_F(CalendarTest, AnUpdateLeavesTheRunsOfOtherEventsAlone) {
    PlayAt({2026, 3, 11});
    for (auto* event : {"Slots", "Blossoms"}) ASSERT_TRUE(Events().StartEvent(event));
    const DateTime slotsEnd = Events().Events().At("Slots")->EndDate();
    game.Quit();
    const std::string gone =
        R"("Gone":{"$type":"Events.Gone, Game","EventIdentifier":"Gone","EventStartDate":"2026-03-10T00:00:00Z",)"
        R"("EventEndDate":"2026-03-20T00:00:00Z","Petals":[1,2,3]})";
    const std::string changed =
        R"("New Year":{"$type":"Events.Old, Game","EventStartDate":"2026-03-01T00:00:00Z",)"
        R"("EventEndDate":"2026-03-20T00:00:00Z","Turns":7})";
    std::string save = SaveText();
    auto replace = [&](const std::string& text, const std::string& by) {
        const std::size_t place = save.find(text);
        ASSERT_NE(place, save.npos) << text << " in " << save;
        save.replace(place, text.size(), by);
    };
    replace(R"("ActiveEvents":[)", R"("ActiveEvents":["Gone","New Year",)");
    replace(R"("EventData":{)", R"("EventData":{)" + gone + "," + changed + ",");
    replace("2026-03-13T00:00:00Z", "2026-03-12T00:00:00Z");
    WriteFile(SaveFile(), save);
    Restart();
    Hear();
    EXPECT_EQ(Events().ActiveEvents(), (std::vector<std::string>{"Slots", "Blossoms"}));
    EXPECT_EQ(Events().Events().At("Slots")->EndDate(), slotsEnd);
    EXPECT_EQ(Events().Events().At("Blossoms")->EndDate(), DateTime(2026, 3, 13));
    EXPECT_EQ(PlayAt({2026, 3, 12, 23}), "") << "they go on";
    EXPECT_EQ(PlayAt({2026, 3, 13}), "Blossoms is over");
    game.Quit();
    EXPECT_NE(SaveText().find(gone), std::string::npos) << SaveText();
    EXPECT_NE(SaveText().find(changed), std::string::npos) << SaveText();
    Restart();
    RestartWith(R"("ActiveEvents":["Slots")", R"("ActiveEvents":["Later")");
    EXPECT_FALSE(Events().IsActive(*Events().Events().At("Slots")));
    RestartWith(R"("Later")", R"("Slots")");
    EXPECT_TRUE(Events().IsActive(*Events().Events().At("Slots"))) << "the game has it again";
}

TEST_F(CalendarTest, WhoIsAwayHearsWhenTheNextEventMayCome) {
    auto reminder = [&] {
        DateTime moment;
        game.SetFocused(false);
        for (auto& notice : App::Notifications().Scheduled())
            if (notice.Title == "Something is going on!") moment = notice.TriggerTime;
        game.SetFocused(true);
        return moment;
    };
    PlayAt({2026, 2, 1});
    ASSERT_TRUE(Events().StartEvent("Slots"));
    EXPECT_EQ(reminder(), DateTime());
    End("Slots");
    const DateTime end = App::Clock().UtcNow() + Days(2);
    game.Seconds(1);
    EXPECT_EQ(reminder(), end);
    PlayAt(end);
    EXPECT_EQ(reminder(), DateTime());
}

TEST_F(CalendarTest, EventsAreAnnouncedWhenTheySayAtTheStart) {
    auto& announced = GetService<AnnounceService>().AnnouncedAnnounceAbles();
    ASSERT_EQ(announced.size(), 1u);
    EXPECT_EQ(announced[0]->AnnouncementData()->AnnouncementEndDateTime, DateTime(2026, 3, 10));
    game.Now = {2026, 3, 10};
    Restart();
    EXPECT_TRUE(GetService<AnnounceService>().AnnouncedAnnounceAbles().empty());
}

TEST_F(CalendarTest, FeedsCountWhatThePlayerDoes) {
    auto count = [](const char* name) {
        return GetService<StatisticService>().GetStatisticAmount(std::string("EventCount_") + name);
    };
    const int coins = count("Coins"), energy = count("Energy");
    CreditItem("Coin", 7);
    CreditItem("Energy", 7);
    GetService<InventoryService>().DecreaseInventoryItemStackable("Energy", 3);
    GetService<InventoryService>().DecreaseInventoryItemStackable("Coin", 3);
    EXPECT_EQ(count("Coins"), coins + 7);
    EXPECT_EQ(count("Riches"), coins + 7);
    EXPECT_EQ(count("Energy"), energy + 3);

    GetService<StatisticService>().SetStatistic("merge", 150);  // which opens the sale, two ticks later
    game.Seconds(3);
    auto& offers = GetService<OfferService>();
    auto& sale = *offers.Offers().At("FlashSale_Merge");
    for (int purchase = 1; purchase <= 3; ++purchase) {
        sale.OnOfferBuySuccess.Raise();
        EXPECT_EQ(count("Purchases"), purchase);
        offers.OnOfferActivate.Raise(offers.Offers().At("FlashSale_Merge"));  // it comes again
    }
}

}  // namespace
