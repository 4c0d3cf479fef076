#include "core/statistics/StatisticService.h"
#include "engine/app/App.h"
#include "engine/scene/World.h"
#include "events/core/EventService.h"
#include "events/park/EventObjectComponent.h"
#include "events/park/EventObjectDisplay.h"
#include "park/map/BiomeService.h"
#include "support/StartedGame.h"
#include "trials/EventSwitches.h"
#include "ui/popup/PopupService.h"

using namespace game;

namespace {

struct EventObjectsTest : StartedGame {
    explicit EventObjectsTest(const char* scene = "Events") : StartedGame(scene) {}

    void Begin(const char* event) {
        GetService<EventSwitches>().Offer(event);
        game.Seconds(1);
        CloseAll();
        game.Seconds(3);
        CloseAll();
        ASSERT_FALSE(GetService<EventService>().ActiveEvents().empty());
    }
    void End(const char* event) {
        GetService<EventSwitches>().End(event);
        game.Seconds(2);
        CloseAll();
    }
    void CloseAll() {
        GetService<PopupService>().CloseAllPopup();
        game.Seconds(1);
    }
    void Travel(BiomeType place) {
        GetService<BiomeService>().StartBiomeChange(place);
        ASSERT_TRUE(game.Until([&] {
            return GetService<BiomeService>().BiomeType() == place && !game.TryFind("loadingScreen");
        }));
        game.Seconds(2);
    }
    static std::size_t CountObjects() {
        return App::World().Root().AllInChildren<EventObjectComponent>().size();
    }
    static std::size_t CountMarkers() {
        return App::World().Root().AllInChildren<EventObjectDisplay>().size();
    }
    void ExpectBooths(std::size_t count) {
        EXPECT_EQ(CountObjects(), count);
        EXPECT_EQ(CountMarkers(), count);
    }
};

TEST_F(EventObjectsTest, ABoothStandsInEveryPlaceWhileItsEventRuns) {
    ExpectBooths(0);
    Begin("SlotMachine");
    ExpectBooths(1);
    for (auto place : {BiomeType::Savannah, BiomeType::Snow, BiomeType::Starter}) {
        Travel(place);
        ExpectBooths(1);
    }
    Restart();
    game.Seconds(3);
    ExpectBooths(1);
    End("SlotMachine");
    ExpectBooths(0);
}

/// Its booth waits for a count, and three seconds more.
struct AwaitedObjectTest : EventObjectsTest {
    AwaitedObjectTest() : EventObjectsTest("EventObjects") {}
    static void Count() { GetService<StatisticService>().SetStatistic("fair_opened", 0); }
};

TEST_F(AwaitedObjectTest, ABoothMayWaitForACountAndSomeTime) {
    Begin("MergeMadness");
    ExpectBooths(0);
    Count();
    game.Seconds(2);
    ExpectBooths(0);
    game.Seconds(2);
    ExpectBooths(1);
}

TEST_F(AwaitedObjectTest, AnEventThatEndsMeanwhileGetsNone) {
    Begin("MergeMadness");
    Count();
    GetService<EventSwitches>().End("MergeMadness");
    game.Seconds(5);
    ExpectBooths(0);
}

}  // namespace
