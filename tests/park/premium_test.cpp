#include "core/GameManager.h"
#include "core/items/CreditItem.h"
#include "core/items/InventoryService.h"
#include "core/statistics/StatisticService.h"
#include "engine/app/App.h"
#include "engine/content/Content.h"
#include "engine/ui/Button.h"
#include "engine/ui/Group.h"
#include "park/map/BiomeService.h"
#include "park/objects/BeautifyObject.h"
#include "park/premium/PopupBeautifyObjectPreview.h"
#include "park/service/BeautifyService.h"
#include "support/StartedGame.h"
#include "ui/adverts/AdMediationService.h"
#include "ui/adverts/IAdNetwork.h"
#include "ui/input/InputService.h"
#include "ui/popup/PopupGate.h"
#include "ui/popup/PopupService.h"
#include "ui/UIService.h"

using namespace game;

namespace {

/// The castle sleeps until somebody pays 450 diamonds, or watches 3 adverts. The player has 1,000 diamonds.
struct Premium : StartedGame {
    Premium() : StartedGame("Premium") { game.Seconds(3); }

    static BeautifyService& Park() { return GetService<BeautifyService>(); }
    static int Counted(const char* what) { return GetService<StatisticService>().GetStatisticAmount(what); }
    static bool IsOpen() { return GetService<PopupService>().CheckPopupOpen<PopupBeautifyObjectPreview>(); }
    bool IsAwake(const std::string& object) const { return game.TryFind(object + "/preview/model"); }

    void Wake(const char* object = "Castle") {
        Park().OnBeautifyPreview.Raise(*Park().FindObject(object));
        game.Seconds(8);  // until the last of its buttons is there
        ASSERT_TRUE(IsOpen());
    }
    void Begin() {
        EXPECT_TRUE(game.Until([&] { return game.Get<Button>("buyButtonVideo").Interactable(); }));
        game.Tap("buyButtonVideo");
    }
    void Watch() {
        Begin();
        game.Seconds(4);
    }
    void Travel(BiomeType biome) {
        GetService<BiomeService>().StartBiomeChange(biome);
        ASSERT_TRUE(game.Until([&] {
            return GetService<BiomeService>().BiomeType() == biome && !game.TryFind("loadingScreen");
        }));
        game.Seconds(2);
    }
    void ExpectThatThePlayerCanGoOn() {
        game.Seconds(2);
        EXPECT_FALSE(IsOpen());
        EXPECT_FALSE(IsAwake("Castle") || IsAwake("DragonNest") || game.TryFind("Preview_Night"));
        EXPECT_TRUE(GetService<UIService>().GetInactiveCanvasNames().empty());
        EXPECT_TRUE(GetService<InputService>().InputAllowed() && GetService<PopupGate>().IsOpen());
    }
    void ExpectThatTheCastleWasBoughtOnce(int diamonds) {
        game.Seconds(6);
        for (bool isRestarted : {false, true}) {
            SCOPED_TRACE(isRestarted);
            EXPECT_EQ(Owned("Diamond"), diamonds);
            EXPECT_EQ(Owned("CastleAdverts") + Owned("CastlePart1") + Owned("CastlePart2"), 0);
            EXPECT_EQ(Counted("Preview_Buy_Castle"), 1);
            EXPECT_EQ(Counted("Castle"), 1) << "its second stage is built";
            EXPECT_EQ(Park().VisualLevelOf("Castle"), 2);
            Park().OnBeautifyPreview.Raise(*Park().FindObject("Castle"));
            ExpectThatThePlayerCanGoOn();
            if (!isRestarted) Restart(), game.Seconds(3);
        }
    }
};

TEST_F(Premium, DiamondsBuyTheCastleOnce) {
    Wake();
    EXPECT_TRUE(IsAwake("Castle") && IsAwake("DragonNest"));
    game.Tap("buyButtonInventory");
    ExpectThatTheCastleWasBoughtOnce(550);
    EXPECT_TRUE(game.TryFind("Castle/stage2/look"));
}

TEST_F(Premium, WhoeverLacksDiamondsIsLedToTheShopAndKeepsThem) {
    GetService<InventoryService>().DecreaseInventoryItemStackable("Diamond", 551);
    Wake();
    game.Tap("buyButtonInventory");
    game.Seconds(1);
    EXPECT_EQ(Owned("Diamond"), 449);
    game.Tap("PopupShop/closeButton");
    game.Seconds(1);
    CreditItem("Diamond", 1);
    game.Tap("buyButtonInventory");
    ExpectThatTheCastleWasBoughtOnce(0);
}

/// Which are watched: three tickets would be a castle for 25 diamonds.
TEST_F(Premium, ThreeAdvertsBuyTheCastleWhateverBecomesOfOthers) {
    CreditItem("AdCoin", 3);
    Wake();
    Watch();
    EXPECT_EQ(Owned("CastleAdverts"), 1);
    game.Tap("closeButton");
    ExpectThatThePlayerCanGoOn();
    Restart();
    game.Seconds(3);
    Wake();

    auto& network = GetService<AdMediationService>().Need<IAdNetwork>();
    const std::pair<const char*, std::function<void()>> faults[] = {
        {"it can't start", [&] { network.OnShowFailed.Raise("Preview_Castle", "no network"); }},
        {"its reward never comes", [&] { network.OnClosed.Raise("Preview_Castle"); }},
    };
    for (auto& [what, happens] : faults) {
        SCOPED_TRACE(what);
        Begin();
        game.Frames(2);
        game.Find("StandInAdvert").Destroy();
        happens();
        game.Frames(2);
        EXPECT_TRUE(game.Get<Group>("PopupBeautifyObjectPreview").Interactable()) << "the player can go on";
        EXPECT_EQ(Owned("CastleAdverts"), 1);
    }
    Watch();
    EXPECT_TRUE(IsOpen());
    Watch();
    EXPECT_EQ(Owned("AdCoin"), 3);
    ExpectThatTheCastleWasBoughtOnce(1000);
}

TEST_F(Premium, ThePreviewCanEndAtAnyMoment) {
    const std::pair<const char*, std::function<void()>> ends[] = {
        {"closed", [] { GetService<PopupService>().CloseAllPopup(); }},
        {"the player travels", [&] { Travel(BiomeType::Savannah), Travel(BiomeType::Starter); }},
        {"the game ends", [&] { Restart(), game.Seconds(3); }},
    };
    for (auto& [what, happens] : ends) {
        for (double after : {0.0, 0.2, 0.7, 2.0, 4.0}) {
            SCOPED_TRACE(what + std::string(" after ") + std::to_string(after));
            Park().OnBeautifyPreview.Raise(*Park().FindObject("Castle"));
            game.Seconds(after);
            happens();
            ExpectThatThePlayerCanGoOn();
            EXPECT_TRUE(game.TryFind("Castle/stage1/look")) << "it sleeps again";
        }
    }
}

TEST_F(Premium, TheInterfaceMeltsIntoThePreviewAndBack) {
    auto counter = [&] { return game.ColorAt("323,2240").r; };
    EXPECT_GT(counter(), 0.9f);
    Park().OnBeautifyPreview.Raise(*Park().FindObject("Castle"));
    game.Frames();
    EXPECT_GT(counter(), 0.8f);
    game.Seconds(8);
    const float night = counter();
    EXPECT_LT(night, 0.4f);
    game.Tap("closeButton");
    EXPECT_LT(counter(), night + 0.3f);
    game.Seconds(1);
    EXPECT_GT(counter(), 0.9f);
}

TEST_F(Premium, WhatWasPaidForIsBuiltAfterARestartInTheSameMoment) {
    Wake();
    game.Tap("buyButtonInventory");
    game.Frames();
    Restart();
    game.Seconds(3);
    ExpectThatTheCastleWasBoughtOnce(550);
}

TEST_F(Premium, TheFirstPreviewOpensByItselfOnceWhenThePlayerSeesThePark) {
    GameManager::Instance->StartGameState(GameState::MergeGrid);
    game.Seconds(2);
    GetService<StatisticService>().IncreaseStatistic("FerrisWheel", 1);
    game.Seconds(3);
    EXPECT_FALSE(IsOpen()) << "the player is on the board";
    EXPECT_EQ(Counted("Preview_Shown_Castle"), 0);
    GameManager::Instance->StartGameState(GameState::Beautify);
    game.Seconds(3);
    EXPECT_TRUE(IsOpen());
    EXPECT_EQ(Counted("Preview_Shown_Castle"), 1);
    GetService<PopupService>().CloseAllPopup();
    ExpectThatThePlayerCanGoOn();

    Travel(BiomeType::Savannah);
    EXPECT_FALSE(game.TryFind("BeautifyDisplayPreview")) << "its marker goes with its place";
    Travel(BiomeType::Starter);
    EXPECT_TRUE(game.TryFind("BeautifyDisplayPreview"));
    EXPECT_FALSE(IsOpen());
}

TEST_F(Premium, OneWithoutAnIconWaitsForOthersToOfferItInItsOwnPopup) {
    auto& castle = *Park().FindObject("Castle");
    auto& preview = *castle.BeautifyObjectData()->BeautifyObjectPreviewData;
    preview.PreviewDisplayIcon = {};
    preview.PreviewPopupPrefab = App::Content().GetPrefab("PopupTrialCastle");
    GetService<StatisticService>().IncreaseStatistic("FerrisWheel", 1);
    game.Seconds(3);
    EXPECT_FALSE(game.TryFind("BeautifyDisplayPreview") || IsOpen());
    Park().OnBeautifyPreview.Raise(castle);
    game.Seconds(8);
    game.Tap("PopupTrialCastle/buyButtonInventory");
    ExpectThatTheCastleWasBoughtOnce(550);
}

}  // namespace
