#include "core/GameManager.h"
#include "core/statistics/StatisticService.h"
#include "engine/base/Contains.h"
#include "engine/base/Random.h"
#include "engine/draw/Stage.h"
#include "engine/input/Pointer.h"
#include "engine/scene/World.h"
#include "engine/ui/Button.h"
#include "events/core/EventService.h"
#include "park/objects/BeautifyObject.h"
#include "park/service/BeautifyService.h"
#include "shop/store/IAPService.h"
#include "support/Scenes.h"
#include "support/StartedGame.h"
#include "support/Story.h"
#include "trials/EventSwitches.h"
#include "trials/TrialEvent.h"
#include "ui/popup/PopupGate.h"
#include "ui/popup/PopupService.h"
#include "ui/popup/Turn.h"
#include "ui/popups/PopupStandard.h"
#include "ui/UIService.h"

using namespace game;

namespace {

SceneObject& Owner() { return App::World().Root(); }

struct GateTest : StartedGame {
    std::string Opened;

    GateTest() : StartedGame("Playground") {}

    Callback<> Opens(const std::string& name) {
        return {&Owner(), [this, name] { Opened += name; }};
    }
    std::string TakeOpened() { return std::exchange(Opened, ""); }
};

TEST_F(GateTest, HoldsPopupsUntilTheStartHasSettled) {
    GetService<PopupGate>().Open(Opens("a"));
    game.Seconds(0.45);
    GetService<PopupGate>().Open(Opens("b"));
    EXPECT_EQ(Opened, "");
    game.Seconds(0.35);
    EXPECT_EQ(Opened, "ab");
}

TEST_F(GateTest, HoldsPopupsWhileThePlayerWatchesSomethingElse) {
    auto& house = Owner().Add<BeautifyObject>();
    auto build = [&](bool is) {
        auto& park = GetService<BeautifyService>();
        is ? park.StartBuild(house) : park.EndBuild(house);
    };
    const std::pair<const char*, std::function<void(bool)>> cases[] = {
        {"a story", [](bool is) { is ? TellStory() : EndStory(); }},
        {"a cutscene", [](bool is) { is ? PlayScene() : EndScene(); }},
        {"a building", build},
    };
    auto& gate = GetService<PopupGate>();
    game.Seconds(1);
    for (auto& [what, set] : cases) {
        SCOPED_TRACE(what);
        gate.Open(Opens("a"));
        EXPECT_EQ(TakeOpened(), "a") << "at once";
        set(true);
        gate.Open(Opens("b"));
        gate.Open({&Owner(), [] { throw std::runtime_error("It can't be shown"); }});
        gate.Open({&Owner(), [&, &set = set] {
                       set(true);  // as a popup that begins a story does
                       gate.Open(Opens("later"));
                   }});
        gate.Open(Opens("c"));
        game.Seconds(1);
        EXPECT_EQ(TakeOpened(), "");
        set(false);
        game.Frames();
        gate.Open(Opens("early"));
        game.Seconds(0.3);
        EXPECT_EQ(TakeOpened(), "earlybc");
        game.Seconds(1);
        EXPECT_EQ(TakeOpened(), "");
        set(false);
        game.Seconds(0.3);
        EXPECT_EQ(TakeOpened(), "later");
    }
}

TEST_F(GateTest, OfThePopupsThatSellOnlyTheBestIsHeld) {
    const std::pair<std::vector<std::string>, std::string> cases[] = {
        {{"PopupDailyOffer", "PopupStarterPack", "PopupOfferSummer"}, "PopupOfferSummer"},
        {{"PopupDailyOffer", "PopupStarterPack"}, "PopupStarterPack"},
        {{"PopupCoins", "PopupDailyOffer"}, "PopupDailyOffer"},
        {{"PopupCoins", "PopupDiamonds"}, "PopupCoins"},
    };
    auto& gate = GetService<PopupGate>();
    for (auto& [held, expected] : cases) {
        TellStory();
        for (auto& name : held) gate.OpenPayment(name, Opens(name));
        EndStory();
        game.Seconds(1);
        EXPECT_EQ(TakeOpened(), expected);
    }
}

/// Whoever is in line shows a popup when their turn comes.
struct InLine : Component {
    void Want(ByItself what) { StartRoutine(Show(what)); }
    Routine Show(ByItself what) {
        const Turn turn(what);
        co_await Until{[&] { return turn.HasCome(); }};
        Shown.push_back(what);
        GetService<PopupService>().OpenPopup<PopupStandard>();
    }
    bool IsNever() const { return false; }
    std::vector<ByItself> Shown;
};

TEST_F(GateTest, WhatComesByItselfComesOneAfterAnotherBeforeTheNextMarkerCanBeTapped) {
    using enum ByItself;
    auto& line = Owner().Add<InLine>();
    auto isMarkerSeen = [] { return !Contains(GetService<UIService>().Screen().Hides, CanvasName::Display); };
    GameManager::Instance->GoTo(GameState::Beautify);
    game.Seconds(1);
    ScreenClaim stars(&Owner(), {.HoldsPopups = true});
    const Turn busy(Rewards, &line, &InLine::IsNever);  // holds up nobody
    for (ByItself what : {Rating, Dialogue, Looks, Level}) line.Want(what);
    GetService<PopupGate>().Open(Opens("event"));
    game.Seconds(1);
    EXPECT_FALSE(isMarkerSeen());
    EXPECT_TRUE(line.Shown.empty());
    stars = {};
    for (std::size_t shown = 1; shown <= 4; ++shown) {
        game.Seconds(0.5);
        EXPECT_EQ(line.Shown.size(), shown);
        EXPECT_EQ(Opened, shown < 4 ? "" : "event") << "it stacks with none";
        GetService<PopupService>().CloseAllPopup();
        game.Frames();
    }
    EXPECT_EQ(line.Shown, (std::vector{Looks, Level, Dialogue, Rating}));
    game.Frames();
    EXPECT_TRUE(isMarkerSeen());
}

/// The game with three events. The race ends when its end popup is closed, the hunt has none.
struct EventPopupsTest : StartedGame {
    const std::vector<std::string> All{"Egg hunt", "Big race", "Summer party"};

    EventPopupsTest() : StartedGame("TrialEvents") {}

    std::string Seen() const {
        std::string names;
        for (auto* popup : Owner().AllInChildren<BasePopup>()) names += popup->Name();
        return names;
    }
    /// What is seen next; closes it like a player.
    std::string See(double seconds = 2) {
        game.Until([&] { return !Seen().empty(); }, seconds);
        std::string seen = Seen();
        game.Seconds(0.3);
        if (!seen.empty()) game.Tap(seen + "/actionButton");
        game.Seconds(0.25);
        return seen;
    }
    /// All that is seen until nothing more comes.
    std::string SeeAll(double patience = 3) {
        std::string all;
        for (std::string seen = See(patience); !seen.empty(); seen = See(patience))
            all += (all.empty() ? "" : ", ") + seen;
        return all;
    }
    void Offer(const std::vector<std::string>& events) {
        for (auto& event : events) GetService<EventSwitches>().Offer(event);
    }
    void End(const std::vector<std::string>& events) {
        for (auto& event : events) GetService<EventSwitches>().End(event);
    }
    bool IsBusy() const { return GetService<EventService>().IsAnyEventStartingOrEnding(); }
};

TEST_F(EventPopupsTest, EventsStartAndEndOneAfterAnother) {
    game.Tap("story");
    Offer(All);
    game.Seconds(2.5);
    EXPECT_EQ(Seen(), "StoryPopup") << "nobody disturbs a story";
    game.Tap("skipButton");
    game.Seconds(0.25);
    for (const char* expected : {"party start", "party event", "race start", "race event", "hunt start"}) {
        EXPECT_EQ(See(), expected);
        if (expected != std::string("hunt start")) EXPECT_TRUE(IsBusy()) << expected;
    }
    EXPECT_FALSE(IsBusy());
    EXPECT_EQ(See(), "hunt event");
    End(All);
    EXPECT_EQ(SeeAll(), "party end, race end");
    EXPECT_FALSE(IsBusy());
}

TEST_F(EventPopupsTest, OneThatThePlayerIsBusyInSaysGoodbyeLater) {
    auto& race = game.Get<TrialEvent>("race");
    race.SaysGoodbye = false;
    Offer({"Big race"});
    EXPECT_EQ(SeeAll(), "race start, race event");
    End({"Big race"});
    game.Seconds(2);
    Offer({"Summer party"});
    EXPECT_EQ(See(5), "") << "the party could start, but waits";
    race.SaysGoodbye = true;
    EXPECT_EQ(See(), "race end");
    EXPECT_EQ(See(), "party start");
}

TEST_F(EventPopupsTest, OneThatLoadsBeforeItStartsIsWaitedFor) {
    game.Get<TrialEvent>("race").LoadSeconds = 1;
    Offer(All);
    EXPECT_EQ(SeeAll(), "party start, party event, race start, race event, hunt start, hunt event");
}

TEST_F(EventPopupsTest, OneThatFailsHoldsUpNoOther) {
    // The first of them waits behind a message, and fails when its turn comes.
    const struct {
        const char *Fails, *Beginning, *End;
    } cases[] = {
        {"start", "message, hunt start, hunt event", ""},
        {"event", "message, party start, race start, hunt start, hunt event", "party end, race end"},
        {"end", "message, party start, party event, race start, race event, hunt start, hunt event", ""},
    };
    constexpr double LongestLoading = 11;
    for (auto& each : cases) {
        SCOPED_TRACE(each.Fails);
        GetService<PopupService>()
            .OpenPopup<PopupStandard>({.TextButton = "OK", .OnButtonClicked = {&Owner(), ClosePopup}})
            .Object()
            .SetName("message");
        game.Get<TrialEvent>("party").Fails = game.Get<TrialEvent>("race").Fails = each.Fails;
        Offer(All);
        game.Seconds(1);
        EXPECT_EQ(SeeAll(LongestLoading), each.Beginning);
        End(All);
        EXPECT_EQ(SeeAll(LongestLoading), each.End);
        Offer({"Egg hunt"});
        EXPECT_EQ(SeeAll(LongestLoading), "hunt start, hunt event");
        End(All);
        game.Seconds(2);
        Restart();
        SeeAll(LongestLoading);  // the goodbye that was left out
    }
}

TEST_F(EventPopupsTest, OneThatFailedIsOfferedAgainToWhoComesBack) {
    auto& race = game.Get<TrialEvent>("race");
    race.Fails = "start";
    Offer({"Big race"});
    EXPECT_EQ(SeeAll(), "");
    race.Fails = "";
    game.Minimise();
    game.Restore(TimeSpan::FromMinutes(10));
    EXPECT_EQ(SeeAll(), "race start, race event");
}

/// Somebody who taps whatever there is, while events may begin and end and stories are told at any time.
TEST_F(EventPopupsTest, NoneGetsStuckHoweverThePlayerBehaves) {
    Random chance;
    chance.Seed(1);
    auto& events = GetService<EventService>();
    std::map<std::string, int> started;
    events.OnEventStarted.Add(&Owner(),
                              [&](IEvent& event) { ++started[event.EventSettings().Identifier()]; });
    auto tapSomething = [&] {
        auto buttons = Owner().AllInChildren<Button>();
        auto place = App::Stage().PlaceOnScreen(buttons[chance.Index(buttons.size())]->Object());
        App::Pointer().Press(place.value_or(Vector2()));
        game.Frames(chance.Between(1, 10));
        game.Lift();
    };
    for (int minute = 0; minute < 5; ++minute) {
        game.Get<TrialEvent>("hunt").Fails = minute % 2 ? "start" : "";
        for (int i = 0; i < 200; ++i) {
            tapSomething();
            game.Frames(chance.Between(1, 30));
            auto& identifier = All[chance.Index(All.size())];
            events.IsActive(*events.Events().At(identifier)) ? End({identifier}) : Offer({identifier});
        }
        auto goesOn = [&] { return !IsBusy() || GetService<PopupService>().IsAnyPopupOpen(); };
        EXPECT_TRUE(game.Until(goesOn, 5)) << "nothing to tap, and still no other event may start";
    }
    EXPECT_GT(started["Summer party"], 5);
    EXPECT_GT(started["Big race"], 5);
}

/// As while an animal is dressed, or runs. Each of them used to open unseen, or in the way.
TEST_F(EventPopupsTest, NothingBeginsWhileSomebodyHoldsAll) {
    auto& popups = GetService<PopupService>();
    auto count = [](const char* name) { GetService<StatisticService>().SetStatistic(name, 1); };
    const std::pair<const char*, std::function<void()>> cases[] = {
        {"an event", [&] { Offer({"Egg hunt"}); }},
        {"an offer", [&] { count("TrialOffer_A"); }},
        {"a popup that comes with a count", [&] { count("dig"); }},
        {"the next popup in the queue",
         [&] {
             popups.OpenPopup<PopupStandard>();
             popups.OpenPopup<PopupStandard>({.Type = PopupType::NonStackable});
             popups.CloseAllPopup();
         }},
        {"a scene", PlayScene},
    };
    game.Seconds(1);
    for (auto& [what, begins] : cases) {
        SCOPED_TRACE(what);
        auto goesOn = [&] { return !Seen().empty() || GetService<CutsceneService>().CutscenePlaying(); };
        {
            const ScreenClaim elsewhere(&Owner(), {.HoldsAll = true});
            begins();
            game.Seconds(0.3);
            EXPECT_FALSE(game.Until(goesOn, 2));
        }
        EXPECT_TRUE(game.Until(goesOn, 1));
        while (game.Until(goesOn, 1)) {
            EndScene();
            popups.CloseAllPopup();
            game.Seconds(0.3);
        }
    }
}

struct OfferPopupsTest : EventPopupsTest {
    int CountPopups() {
        int count = 0;
        game.Seconds(3);
        for (; !Seen().empty(); ++count) {
            EXPECT_EQ(Seen(), "TrialOfferPopup") << "one after another";
            game.Tap("TrialOfferPopup/closeButton");
            game.Seconds(0.6);
        }
        return count;
    }
};

TEST_F(OfferPopupsTest, OffersAreShownWhenTheyBegin) {
    {
        const ScreenClaim scene(&Owner(), {.HoldsPopups = true});
        for (const char* offer : {"TrialOffer_A", "TrialOffer_B", "TrialOffer_C", "TrialOffer_D"})
            GetService<StatisticService>().SetStatistic(offer, 1);
        game.Seconds(3);
        EXPECT_EQ(Seen(), "");
    }
    EXPECT_EQ(CountPopups(), 3) << "one of them has none";

    Restart(TimeSpan::FromHours(2));
    EXPECT_EQ(CountPopups(), 0) << "the store can't be reached yet";
    GetService<IAPService>().OnIAPIInitialized.Raise();
    EXPECT_EQ(CountPopups(), 2) << "those that go on since the earlier game";
    GetService<IAPService>().OnIAPIInitialized.Raise();
    EXPECT_EQ(CountPopups(), 0);
}

}  // namespace
