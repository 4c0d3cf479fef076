#include "engine/base/Contains.h"
#include "engine/ui/Text.h"
#include "events/advent/EventChristmasCalendar.h"
#include "events/advent/EventChristmasCalendarPresent.h"
#include "events/advent/PopupChristmasCalendarMissedDay.h"
#include "events/core/EventService.h"
#include "park/camera/BeautifyCamera.h"
#include "park/map/BiomeService.h"
#include "park/popups/PopupLevelUp.h"
#include "story/scenes/CutsceneMarkerHelper.h"
#include "support/Reach.h"
#include "support/Scenes.h"
#include "support/StartedGame.h"
#include "trials/EventSwitches.h"
#include "ui/popup/PopupService.h"
#include "ui/popups/PopupEventReward.h"

using namespace game;

namespace {

/// The advent calendar at noon of the 12th of December, in the first place of the park.
struct AdventTest : StartedGame {
    explicit AdventTest(std::string scene = "Events") : StartedGame(std::move(scene)) {
        game.Now = {2026, 12, 12, 12};
        Restart();
        GetService<EventSwitches>().Offer("ChristmasCalendar");
        game.Seconds(3);
    }

    static EventChristmasCalendar& Calendar() {
        return *GetService<EventService>().GetEventOfType<EventChristmasCalendar>();
    }
    static PopupService& Popups() { return GetService<PopupService>(); }
    static std::size_t CountPresents() {
        return GetService<BiomeService>().ParkWorld().AllInChildren<EventChristmasCalendarPresent>().size();
    }

    void Tap(int day) {
        const std::string present = "presents/spot" + std::to_string(day);
        BeautifyCamera::Instance->MoveTo(game.Find(present).Position(), true, 0, 1, false);
        game.Frames(2);
        game.Tap(present);
        game.Seconds(1.5);
    }
    void ExpectAllInReach() {
        for (auto place : {BiomeType::Savannah, BiomeType::Snow, BiomeType::Starter}) {
            Travel(place);
            for (std::size_t day = 1; day <= CountPresents(); ++day) {
                const std::string present = "presents/spot" + std::to_string(day);
                BeautifyCamera::Instance->MoveTo(game.Find(present).Position(), true, 0, 1, false);
                game.Frames(2);
                EXPECT_NO_THROW(MustBeInReach(game.Find(present), game.PlaceOf(present + "/number")));
                ExpectNobodyBefore(game.Find(present));
            }
        }
    }
    /// Where Hugo grazes right before a present, his back takes its taps. Those who do something together
    /// hide it, too.
    static void ExpectNobodyBefore(const SceneObject& present) {
        auto& markers = *CutsceneMarkerHelper::Instance;
        for (auto& [name, marker] : markers.Markers()) {
            std::vector<CutsceneSpot> spots;
            if (Contains(marker.AllowedCharacters, std::string("Hugo"))) spots.push_back(marker.At);
            for (auto& [who, spot] : marker.CharacterPositions) spots.push_back(spot);
            for (auto& spot : spots) {
                const Vector3 way = markers.Object().ToWorld(spot.Position()) - present.Position();
                const float aside = std::abs(way.z - way.x), ahead = way.x + way.z;
                EXPECT_FALSE(aside < 0.9f && ahead >= 0 && ahead < 1.7f)
                    << "somebody at " << name << " hides " << present.Name();
            }
        }
    }
    void CloseAll() {
        Popups().CloseAllPopup();
        game.Seconds(1);
    }
    /// Whether a tap on today's present opens it, with what lies in it.
    bool Opens(int day) {
        Tap(day);
        const bool opens = Popups().CheckPopupOpen<PopupEventReward>();
        CloseAll();
        return opens;
    }
    /// Whether a tap offers it for an advert.
    bool IsOffered(int day) {
        Tap(day);
        const bool offers = Popups().CheckPopupOpen<PopupChristmasCalendarMissedDay>();
        CloseAll();
        return offers;
    }
    void Travel(BiomeType place) {
        GetService<BiomeService>().StartBiomeChange(place);
        ASSERT_TRUE(game.Until([&] {
            return GetService<BiomeService>().BiomeType() == place && !game.TryFind("loadingScreen");
        }));
        game.Seconds(2);
    }
};

TEST_F(AdventTest, EachPlaceHasAPresentForEachDay) {
    for (auto place : {BiomeType::Savannah, BiomeType::Snow, BiomeType::Starter}) {
        Travel(place);
        EXPECT_EQ(CountPresents(), Calendar().CalendarEntries.size()) << static_cast<int>(place);
        EXPECT_TRUE(Opens(12));
    }
    EXPECT_FALSE(Opens(12)) << "it is open";
    EXPECT_FALSE(Opens(13) || IsOffered(13)) << "tomorrow";
    EXPECT_EQ(Owned("merge_reward_source_love_1"), 3);
    Restart(TimeSpan::FromHours(2));
    game.Seconds(3);
    EXPECT_EQ(CountPresents(), 24u);
    EXPECT_TRUE(game.TryFind("presents/spot12/inside"));
    EXPECT_FALSE(game.TryFind("presents/spot11/inside"));
    EXPECT_FALSE(Opens(12));
}

/// Both are there on most days, with a marker in each place.
TEST_F(AdventTest, PassAndMachinesLeaveAllPresentsInReach) {
    for (auto* event : {"BattlePass", "WheelOfFortune"}) {
        GetService<EventSwitches>().Offer(event);
        for (int popups = 0; popups < 4; ++popups) CloseAll();
        EXPECT_TRUE(GetService<EventService>().IsActive(*GetService<EventService>().Events().At(event)));
    }
    ExpectAllInReach();
}

struct AdventInFinishedPark : AdventTest {
    AdventInFinishedPark() : AdventTest("LivingEvents") {}
};

TEST_F(AdventInFinishedPark, WhatIsBuiltLeavesAllPresentsInReach) {
    game.Find("displayCanvas").SetActive(false);  // plants wither there now and then
    ExpectAllInReach();
}

TEST_F(AdventTest, AFlickThatBeginsOnAPresentOnlyMovesThePark) {
    BeautifyCamera::Instance->MoveTo(game.Find("presents/spot12").Position(), true, 0, 1, false);
    game.Frames(2);
    const Vector2 place = game.PlaceOf("presents/spot12");
    game.Drag(place, place + Vector2{200, 0}, 0.1);
    game.Seconds(1.5);
    EXPECT_FALSE(Popups().IsAnyPopupOpen());
}

TEST_F(AdventTest, AtMidnightTheNextOneCanBeOpened) {
    Calendar().CalendarEntries[12].CollectDate = DayOfYear("12-13 18:00");  // the day counts
    game.Now = {2026, 12, 12, 23, 59, 58};
    game.Seconds(4);
    EXPECT_TRUE(game.TryFind("presents/spot13/light"));
    EXPECT_FALSE(game.TryFind("presents/spot12/light"));
    EXPECT_TRUE(IsOffered(12));
    EXPECT_TRUE(Opens(13));
}

TEST_F(AdventTest, ItGoesOnInTheNewYear) {
    game.Now = {2027, 1, 5, 12};
    Restart();
    game.Seconds(3);
    EXPECT_TRUE(Opens(12));
    EXPECT_TRUE(IsOffered(1)) << "it was on the 25th of December";
    EXPECT_FALSE(Opens(13) || IsOffered(13));
}

TEST_F(AdventTest, ANewParkLevelComesAfterThePresentThatBringsIt) {
    game.Now = {2026, 12, 24, 12};
    game.Seconds(2);
    Tap(24);
    EXPECT_TRUE(Popups().CheckPopupOpen<PopupEventReward>());
    EXPECT_FALSE(Popups().CheckPopupOpen<PopupLevelUp>());
    CloseAll();
    EXPECT_TRUE(Popups().CheckPopupOpen<PopupLevelUp>());
}

TEST_F(AdventTest, WhatLiesInItCoversNothingThatThePlayerOpensMeanwhile) {
    BeautifyCamera::Instance->MoveTo(game.Find("presents/spot12").Position(), true, 0, 1, false);
    game.Frames(2);
    const std::string energy = game.Get<Text>("Energy/number").Content();
    game.Tap("presents/spot12");
    game.Seconds(0.4);
    EXPECT_EQ(game.Get<Text>("Energy/number").Content(), energy) << "the counters don't tell it either";
    game.Tap("settingsButton");
    game.Seconds(2);
    EXPECT_FALSE(Popups().CheckPopupOpen<PopupEventReward>());
    CloseAll();
    EXPECT_TRUE(Popups().CheckPopupOpen<PopupEventReward>());
}

TEST_F(AdventTest, ScenesHaveThePathsForThemselves) {
    PlayScene();
    EXPECT_TRUE(game.Until([] { return CountPresents() == 0; }));
    EndScene();
    EXPECT_TRUE(game.Until([] { return CountPresents() == 24; }));
}

TEST_F(AdventTest, AMissedDayIsPaidWithAnAdvertWhateverBecomesOfThePopup) {
    const int diamonds = Owned("Diamond");
    for (bool leaves : {false, true}) {
        SCOPED_TRACE(leaves);
        Tap(10);
        game.Tap("buyButton");
        game.Seconds(1);
        if (leaves) {
            Popups().CloseAllPopup();
            GetService<BiomeService>().ChangeBiome(BiomeType::Savannah);
        }
        game.Seconds(9);
        EXPECT_FALSE(Popups().CheckPopupOpen<PopupChristmasCalendarMissedDay>());
        EXPECT_TRUE(Popups().CheckPopupOpen<PopupEventReward>());
        CloseAll();
        EXPECT_EQ(Owned("Diamond"), diamonds + (leaves ? 4 : 2));
        if (!leaves) Travel(BiomeType::Snow);
    }
    EXPECT_FALSE(Calendar().IsClaimed(10)) << "it was one of the place that the player has left";
    Travel(BiomeType::Snow);
    EXPECT_TRUE(Calendar().IsClaimed(10));
}

TEST_F(AdventTest, AMissedDayMayCostAnythingElse) {
    Calendar().MissedDayPrice = {.OfferPriceAmount = 3};
    const int diamonds = Owned("Diamond");
    Tap(9);
    EXPECT_EQ(game.Get<Text>("buyButton/price/label").Content(), "3");
    game.Tap("buyButton");
    game.Seconds(2);
    EXPECT_TRUE(Calendar().IsClaimed(9));
    EXPECT_EQ(Owned("Diamond"), diamonds - 3);
}

TEST_F(AdventTest, WhatLiesThereAtTheEndStaysUntilThePlayerLeaves) {
    GetService<EventSwitches>().End("ChristmasCalendar");
    game.Seconds(3);
    EXPECT_FALSE(GetService<EventService>().IsActive(Calendar()));
    EXPECT_TRUE(IsOffered(11));
    Travel(BiomeType::Savannah);
    EXPECT_EQ(CountPresents(), 0u);
    // A new run that begins on the way lays them once.
    GetService<BiomeService>().StartBiomeChange(BiomeType::Starter);
    GetService<EventSwitches>().Offer("ChristmasCalendar");
    game.Seconds(12);
    EXPECT_EQ(CountPresents(), 24u);
}

}  // namespace
