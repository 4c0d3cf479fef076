#include "app/hud/LevelRing.h"
#include "core/GameManager.h"
#include "core/items/CreditItem.h"
#include "core/statistics/StatisticService.h"
#include "engine/app/App.h"
#include "engine/draw/Stage.h"
#include "engine/scene/World.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "merge/StartedBoard.h"
#include "park/camera/BeautifyCamera.h"
#include "park/displays/BeautifyDisplay.h"
#include "park/map/BiomeService.h"
#include "park/objects/BeautifyObject.h"
#include "park/objects/BeautifyObjectVisual.h"
#include "park/service/BeautifyService.h"
#include "park/skins/BeautifyObjectSkin.h"
#include "ui/popup/PopupService.h"
#include "ui/UIService.h"

using namespace game;

namespace {

/// A park whose things are paid for in different ways, and 1,250 coins.
struct StagePopup : StartedGame {
    StagePopup() : StartedGame("ParkStages") { game.Seconds(1); }

    static BeautifyService& Park() { return GetService<BeautifyService>(); }
    static int StagesOf(const std::string& thing) { return Park().VisualLevelOf(thing); }
    std::string TextOf(const std::string& what) {
        auto* object = game.TryFind(what);
        return object ? object->Need<engine::Text>().Content() : "";
    }
    static BeautifyDisplay* MarkerOf(const std::string& thing) {
        for (auto* marker : App::World().Root().AllInChildren<BeautifyDisplay>())
            if (&marker->Data().BeautifyObjectVisual->BeautifyObject() == Park().FindObject(thing))
                return marker;
        return nullptr;
    }
    void TapMarkerOf(const std::string& thing) {
        auto* marker = MarkerOf(thing);
        ASSERT_TRUE(marker) << thing;
        BeautifyCamera::Instance->MoveTo(marker->Data().BeautifyObjectVisual->Position(), true, 0, 0, true);
        game.Frames(2);
        game.Tap(game.PlaceOf(marker->Object()) + Vector2{0, 100});
        game.Seconds(1);
    }
    void PressButton() {
        game.Tap("PopupUpgradeBeautifyObject/button");
        game.Seconds(1);
    }
    void CollectLevel() {
        ASSERT_TRUE(game.Until([this] { return game.TryFind("collectButton"); }));
        game.Seconds(3);
        game.Tap("collectButton");
        game.Seconds(1);
    }
    void ExpectAllIsSeen() {
        EXPECT_FALSE(GetService<PopupService>().IsAnyPopupOpen());
        EXPECT_FALSE(Park().Beautifying());
        EXPECT_TRUE(GetService<UIService>().GetInactiveCanvasNames().empty());
    }
};

TEST_F(StagePopup, ItTellsWhatAStageTakesAndWhatComesNext) {
    const struct {
        const char *Thing, *Header, *Price, *Button;
    } cases[] = {
        {"TrialHut", "You need", "1,250/350", "Build"},
        {"TrialCastle", "You need", "1,250/20,000", "Merge more"},
        {"TrialWheel", "Everything is here!", "", "Build"},
    };
    for (auto& [thing, header, price, button] : cases) {
        SCOPED_TRACE(thing);
        TapMarkerOf(thing);
        EXPECT_EQ(TextOf("neededItemHeaderText"), header);
        EXPECT_EQ(TextOf("StagePrice/label"), price);
        EXPECT_EQ(TextOf("PopupUpgradeBeautifyObject/button/label"), button);
        game.Tap("closeButton");
        game.Seconds(1);
        ExpectAllIsSeen();
        Park().ShowNextStage("TrialPond");
        game.Seconds(1);
    }
    EXPECT_FALSE(MarkerOf("TrialGarden")) << "it is locked";
}

TEST_F(StagePopup, AMarkerStaysGreenUnderAFingerThatMovesTheParkFromThere) {
    auto& marker = MarkerOf("TrialTent")->Button().Object();
    Park().ShowNextStage("TrialTent");
    game.Seconds(1);
    game.Drag(marker, game.PlaceOf(marker) + Vector2{300, 0});
    EXPECT_EQ(marker.Need<Image>().Sprite().Name(), "Marker_Green");
}

TEST_F(StagePopup, ItsStageIsSeenAboveItFromAnyDistance) {
    for (float zoom : {25.0f, 50.0f}) {
        SCOPED_TRACE(zoom);
        BeautifyCamera::Instance->SetZoom(zoom);
        TapMarkerOf("TrialPond");
        EXPECT_GT(game.PlaceOf("pond").y, game.PlaceOf("PopupUpgradeBeautifyObject/ribbon").y + 100);
        game.Tap("closeButton");
        game.Seconds(1);
    }
}

TEST_F(StagePopup, ItGoesWithItsStageWhenASceneTakesThePlayerElsewhere) {
    TapMarkerOf("TrialHut");
    GetService<BiomeService>().StartBiomeChange(BiomeType::Savannah);
    EXPECT_TRUE(game.Until([] { return GetService<BiomeService>().BiomeType() == BiomeType::Savannah; }));
    ExpectAllIsSeen();
}

TEST_F(StagePopup, WhoPaysSeesItBeingBuiltAndTheParkRise) {
    TapMarkerOf("TrialHut");
    PressButton();
    EXPECT_TRUE(Park().Beautifying());
    EXPECT_EQ(Owned("Coin"), 900);
    CollectLevel();
    ExpectAllIsSeen();
    EXPECT_EQ(Park().BeautifyLevel(), 2);
    EXPECT_EQ(Owned("BeautifyXp"), 20) << "of 40";
    EXPECT_EQ(StagesOf("TrialHut"), 2);
    EXPECT_TRUE(MarkerOf("TrialHut") && MarkerOf("TrialGarden")) << "more has opened";
    EXPECT_TRUE(game.TryFind("buttonMap"));

    game.Tap("levelButton");
    game.Seconds(1);
    EXPECT_EQ(TextOf("PopupLevelPreview/title"), "Park level 2");
    EXPECT_EQ(TextOf("levelProgressText"), "20/40");
}

TEST_F(StagePopup, AStageMayAskForSomethingToBeDoneInAPopupOfItsOwn) {
    EXPECT_FALSE(game.TryFind("garden/stage2/bush"));
    GetService<StatisticService>().SetStatistic("TrialHut", 1);
    game.Seconds(0.5);
    EXPECT_TRUE(game.TryFind("garden/stage2/bush")) << "it comes as the stage opens";
    Park().ShowNextStage("TrialGarden");
    game.Seconds(1);
    auto press = [&] {
        TapMarkerOf("TrialGarden");
        game.Tap("PopupTrialGarden/button");
        game.Seconds(1);
    };
    press();
    EXPECT_EQ(GameManager::Instance->GameState(), GameState::MergeGrid) << "coins alone won't do";
    GetService<StatisticService>().SetStatistic("merge_Plant", 3);
    game.Tap("buttonBeautify");
    game.Seconds(1);
    press();
    EXPECT_EQ(Owned("Coin"), 1240);
    game.Seconds(6);
    EXPECT_EQ(StagesOf("TrialGarden"), 2);
    EXPECT_FALSE(game.TryFind("garden/stage2/bush"));
}

TEST_F(StagePopup, WhatBuildsItselfTakesNothingFromWhoIsOnTheBoard) {
    game.Tap("buttonMerge");
    game.Seconds(2);
    GetService<StatisticService>().SetStatistic("TrialParade", 1);
    game.Seconds(1);
    EXPECT_TRUE(Park().Beautifying());
    EXPECT_TRUE(GetService<UIService>().GetInactiveCanvasNames().empty());
    // Back in the park, where buttons would do nothing until it stands, there are none.
    game.Tap("buttonBeautify");
    game.Seconds(0.5);
    EXPECT_TRUE(Park().Beautifying());
    EXPECT_TRUE(GetService<UIService>().GetActiveCanvasNames().empty());
    game.Seconds(6);
    EXPECT_TRUE(GetService<UIService>().GetInactiveCanvasNames().empty());
    EXPECT_EQ(StagesOf("TrialArch"), 2);
}

TEST_F(StagePopup, ALookMayPutItselfOnWithAShowOfItsOwn) {
    GetService<StatisticService>().SetStatistic("merge", 9);
    game.Seconds(3);
    EXPECT_TRUE(game.TryFind("TrialLookShow"));
    auto& camera = *BeautifyCamera::Instance;
    const Vector3 shown = camera.LooksAt();
    game.Seconds(1.5);
    ExpectAllIsSeen();
    EXPECT_FALSE(game.TryFind("TrialLookShow"));
    camera.MoveTo(game.Find("statue").Position() + Vector3{0, 0, 3}, true, 0, 0, true);
    EXPECT_LT((camera.LooksAt() - shown).Length(), 0.01);

    auto& looks = game.Find("statue").Need<BeautifyObjectSkin>();
    EXPECT_FALSE(looks.WaitsForSkin()) << "one that has a price doesn't come by itself";
    EXPECT_TRUE(looks.UnlockSkin(2));
    EXPECT_TRUE(game.TryFind("TrialLookShow"));
    game.Seconds(3.5);
    EXPECT_FALSE(game.TryFind("TrialLookShow"));
}

TEST_F(StagePopup, WhoLacksCoinsIsLedToTheBoard) {
    TapMarkerOf("TrialCastle");
    PressButton();
    EXPECT_EQ(GameManager::Instance->GameState(), GameState::MergeGrid);
    EXPECT_EQ(Owned("Coin"), 1250);
    ExpectAllIsSeen();
}

/// A finger that is on its way to the board builds nothing.
TEST_F(StagePopup, WhatTheButtonSaysAndDoesChangeTogether) {
    const std::string label = "PopupUpgradeBeautifyObject/button/label";
    TapMarkerOf("TrialCastle");
    game.Press("PopupUpgradeBeautifyObject/button");
    CreditItem("Coin", 20'000);
    game.Frames();
    EXPECT_EQ(TextOf(label), "Build");
    EXPECT_EQ(TextOf("StagePrice/label"), "21,250/20,000");
    game.Lift();
    game.TapOn("PopupUpgradeBeautifyObject/button", 4);
    EXPECT_EQ(Owned("Coin"), 21'250);
    game.Seconds(1);
    PressButton();
    EXPECT_EQ(Owned("Coin"), 1'250);
    EXPECT_TRUE(Park().Beautifying());
}

/// It was paid for, but the game ended before it was built.
TEST_F(StagePopup, WhatIsPaidForIsBuiltForNothing) {
    TapMarkerOf("TrialWheel");
    PressButton();
    EXPECT_TRUE(game.Until([] { return StagesOf("TrialWheel") == 2; }));
    TapMarkerOf("TrialTent");
    EXPECT_FALSE(game.TryFind("PopupUpgradeBeautifyObject")) << "quests have paid for it";
    EXPECT_TRUE(game.Until([] { return StagesOf("TrialTent") == 2; }));
    EXPECT_EQ(Owned("Coin"), 1250);
}

TEST_F(StagePopup, ThingsOfTheBoardAreDeliveredFromHere) {
    auto put = [](const std::string& thing) {
        auto& board = GetService<MergeGridService>();
        StartedBoard::Put(thing, board.Grid().FreeCells().at(0));
    };
    auto hasTick = [] { return MarkerOf("TrialPond")->Button().Object().Find("tick")->Active(); };
    TapMarkerOf("TrialPond");
    EXPECT_EQ(TextOf("PopupUpgradeBeautifyObject/button/label"), "Merge more");
    EXPECT_EQ(TextOf("neededItemHeaderText"), "Jonas asks for this (1/2)");
    game.Tap("closeButton");
    game.Seconds(1);
    EXPECT_FALSE(hasTick());

    put("wood_2");
    put("plant_1");
    put("plant_1");
    game.Frames();
    EXPECT_TRUE(hasTick()) << "a look at the park tells where something can be delivered";
    game.Tap("BeautifyHUDQuestSeriesViewModel");
    game.Seconds(1);
    EXPECT_EQ(TextOf("PopupUpgradeBeautifyObject/button/label"), "Deliver");
    PressButton();
    EXPECT_EQ(TextOf("nameText"), "Potted tree") << "somebody else's wish";
    EXPECT_FALSE(hasTick());
    put("plant_3");
    game.Tap("closeButton");
    game.Seconds(1);
    game.Tap("BeautifyHUDQuestSeriesViewModel");
    game.Seconds(1);
    EXPECT_EQ(TextOf("PopupUpgradeBeautifyObject/button/label"), "Build");
    PressButton();
    EXPECT_TRUE(Park().Beautifying());
    EXPECT_TRUE(game.Until([] { return StagesOf("TrialPond") == 2; }));
    game.Seconds(1);
    ExpectAllIsSeen();
    EXPECT_FALSE(game.TryFind("BeautifyHUDQuestSeriesViewModel"));
}

TEST(HighestParkLevel, SaysThatItIs) {
    Game game("LivingPark");
    ASSERT_TRUE(game.Until(HasStarted));
    game.Seconds(3);
    EXPECT_EQ(game.Get<LevelRing>("levelRing").Share(), 1);
    game.Tap("levelButton");
    game.Seconds(1);
    EXPECT_TRUE(game.TryFind("highestText"));
    EXPECT_FALSE(game.TryFind("levelProgressSlider") || game.TryFind("LevelRewards"));
}

}  // namespace
