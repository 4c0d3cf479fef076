#include <algorithm>
#include <set>

#include "core/GameManager.h"
#include "core/items/InventoryService.h"
#include "core/statistics/StatisticService.h"
#include "engine/scene/Area.h"
#include "engine/scene/World.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Text.h"
#include "events/core/EventService.h"
#include "events/looks/EventBaseSkinEvent.h"
#include "events/looks/PopupSkinEventElement.h"
#include "events/looks/SeasonProgress.h"
#include "merge/StartedBoard.h"
#include "park/objects/BeautifyObject.h"
#include "park/service/BeautifyService.h"
#include "park/skins/BeautifyObjectSkin.h"
#include "story/scenes/CutsceneService.h"
#include "support/StartedGame.h"
#include "trials/EventSwitches.h"
#include "ui/effects/BaseEffect.h"
#include "ui/popup/PopupService.h"

using namespace game;

namespace {

EventBaseSkinEvent& Season() { return *GetService<EventService>().GetEventOfType<EventBaseSkinEvent>(); }
bool IsScenePlaying() { return GetService<CutsceneService>().CutscenePlaying(); }

/// The autumn, which lasts until the frost, for who has collected enough for all of its looks.
struct SeasonTest : StartedGame {
    SeasonTest() : StartedGame("Seasons") {
        game.Seconds(1);
        GetService<EventSwitches>().Offer("SkinEvent");
        EXPECT_TRUE(game.Until([&] { return game.TryFind("PopupSkinEventStart"); }));
        game.Seconds(1);
        game.Tap("startButton");
        EXPECT_TRUE(game.Until([&] { return game.TryFind("PopupSkinEvent"); }));
        game.Seconds(1);
    }

    /// The look that a landmark has on.
    static std::string LookOf(const char* landmark) {
        auto& skins = GetService<BeautifyService>().FindObject(landmark)->Need<BeautifyObjectSkin>();
        return skins.Skins()[skins.ActualSkin()].SkinName;
    }
    bool IsRunning() const { return GetService<EventService>().IsActive(Season()); }
    void Buy() {
        game.Tap("SkinEventElement/button");
        EXPECT_TRUE(game.Until(IsScenePlaying));
        EXPECT_FALSE(GetService<PopupService>().IsAnyPopupOpen());
        EXPECT_TRUE(game.TryFind("PopupSkinEvent")) << "it melts into the scene";
    }
    void WatchScene() {
        EXPECT_TRUE(game.Until([] { return !IsScenePlaying(); }, 20));
        game.Seconds(1);
    }
    /// What the choice of the fountain's looks says of those that it doesn't have yet.
    std::set<std::string> WaysToLooks() {
        auto& park = GetService<BeautifyService>();
        park.OnBeautifySkinClicked.Raise(*park.FindObject("Fountain"));
        game.Seconds(1);
        std::set<std::string> ways;
        for (auto* text : game.Find("PopupUnlockBeautifyObjectSkin").AllInChildren<Text>())
            if (text->Name() == "neededText") ways.insert(text->Content());
        GetService<PopupService>().CloseAllPopup();
        game.Seconds(1);
        return ways;
    }
};

TEST(FirstSeasonTest, BeginsWithItsFirstLeaves) {
    Game game("FirstRush");
    game.Until(HasStarted);
    GetService<EventSwitches>().Offer("SkinEvent");
    ASSERT_TRUE(game.Until([&] { return game.TryFind("PopupSkinEventStart"); }));
    game.Seconds(1);
    game.Tap("startButton");
    EXPECT_TRUE(game.Until(IsScenePlaying, 2));
    EXPECT_TRUE(game.Until([&] { return game.TryFind("PopupSkinEvent"); }, 15));
    EXPECT_TRUE(GetService<CutsceneService>().IsPlayedAlready("Season_Harvest"));
}

TEST_F(SeasonTest, WhoDressesAllLandmarksSeesOneMoreChange) {
    Buy();
    EXPECT_EQ(LookOf("IceCreamKiosk"), "Harvest");
    EXPECT_EQ(Owned("Season_Harvest"), 480);
    game.Seconds(1);
    Restart();  // nobody has seen it yet
    auto blue = [&] { return game.ColorAt(game.PlaceOf("IceCreamKiosk") + Vector2{0, 120}).b; };
    float orange = 0;
    EXPECT_TRUE(game.Until([&] { return IsScenePlaying() || (orange = blue(), false); }));
    EXPECT_NEAR(blue(), orange, 0.2f) << "the cover comes softly";
    WatchScene();
    EXPECT_TRUE(IsRunning());
    EXPECT_EQ(LookOf("IceCreamKiosk"), "Harvest");
    for (auto* landmark : {"Fountain", "Stable", "Greenhouse", "FerrisWheel"}) {
        EXPECT_EQ(LookOf("Carousel"), "Default");
        Season().OpenEventPopup();
        game.Seconds(1);
        // With which the fountain wants to show off another look at the same time.
        GetService<StatisticService>().SetStatistic("ChristmasCalendar_Collected_24", 1);
        Buy();
        EXPECT_EQ(LookOf(landmark), "Harvest");
        WatchScene();
    }
    EXPECT_EQ(LookOf("Carousel"), "Harvest");
    EXPECT_TRUE(game.Until([&] { return game.TryFind("PopupSkinEventEnd"); }));
    EXPECT_FALSE(Season().CanBeOffered()) << "there is nothing left to dress";
    EXPECT_EQ(Owned("Season_Harvest"), 2 * 520 - 510) << "the scene gives some at each start";
}

TEST_F(SeasonTest, ALookMayHaveASceneOfItsOwn) {
    auto& looks = const_cast<EventSkinTemplate&>(*Season().CurrentTemplate()).ElementConfig;
    looks[0].Cutscene = Season().Seasons[2]->Cutscene;
    auto isPlayed = [] { return GetService<CutsceneService>().IsPlayedAlready("Season_Summer"); };
    Buy();
    EXPECT_FALSE(isPlayed());
    EXPECT_TRUE(game.Until(isPlayed, 40));
}

TEST_F(SeasonTest, HoweverManyLooksThereAreAllCanBeReached) {
    auto& looks = const_cast<EventSkinTemplate&>(*Season().CurrentTemplate()).ElementConfig;
    for (int i = 0; i < 3; ++i) looks.push_back(SkinElementTemplate(looks.back()));
    game.Tap("closeButton");
    game.Seconds(1);
    Season().OpenEventPopup();
    game.Seconds(1);
    const auto& list = game.Get<ScrollView>("sheet/looks");
    const auto& last = *list.Object().AllInChildren<PopupSkinEventElement>().back();
    EXPECT_FALSE(list.Shows(last.Need<Area>()));
    game.Drag(list.Object(), game.Find("finalReward"));
    game.Seconds(1);
    EXPECT_TRUE(list.Shows(last.Need<Area>()));
}

TEST_F(SeasonTest, WhatWishesPayFliesToItsCard) {
    game.Tap("closeButton");
    game.Seconds(1);
    game.Tap("buttonMerge");
    game.Seconds(1);
    StartedBoard::Board().SpawnMergeObject(StartedBoard::Kind("plant_5"), MergeObjectState::Free);
    game.Seconds(0.5);
    game.Tap("buttonSubmit");
    auto hasLanded = [&] {
        const auto effects = App::World().Root().AllInChildren<BaseEffect>();
        return std::ranges::any_of(effects, [&](auto* effect) {
            return effect->Name() == "Effect_GoldExplode_UI" &&
                   game.Get<Area>("SkinEventCard").Contains(effect->Position());
        });
    };
    EXPECT_TRUE(game.Until(hasLanded, 5));
}

TEST_F(SeasonTest, ItsWindowMeltsAwayWithTheParkForWhoGoesToCollect) {
    ASSERT_EQ(GameManager::Instance->GameState(), GameState::Beautify);
    game.Tap("PopupSkinEvent/playButton");
    EXPECT_EQ(GameManager::Instance->GameState(), GameState::MergeGrid);
    EXPECT_FALSE(game.TryFind("PopupSkinEvent")) << "or it would be seen twice";
}

TEST_F(SeasonTest, NothingIsSoldTwiceOrForTooLittle) {
    const auto& kiosk = Season().CurrentTemplate()->ElementConfig[0];
    EXPECT_TRUE(Season().BuySkin(kiosk));
    EXPECT_FALSE(Season().BuySkin(kiosk));
    GetService<InventoryService>().DecreaseInventoryItemStackable("Season_Harvest", 470);
    EXPECT_FALSE(Season().BuySkin(Season().CurrentTemplate()->ElementConfig[1]));
    EXPECT_EQ(Owned("Season_Harvest"), 10);
    EXPECT_EQ(Season().CountPurchasable(), 0);
}

TEST_F(SeasonTest, WhoHasItsWindowOpenAtItsEndCanStillBuy) {
    GetService<EventSwitches>().End("SkinEvent");
    game.Now = {2026, 1, 9};  // the frost has begun meanwhile
    game.Seconds(2);
    EXPECT_FALSE(IsRunning());
    game.Tap("SkinEventElement/button");
    EXPECT_TRUE(game.Until(IsScenePlaying));
    EXPECT_EQ(LookOf("IceCreamKiosk"), "Harvest");
    WatchScene();
    EXPECT_TRUE(game.Until([&] { return game.TryFind("PopupSkinEventEnd"); }));
}

TEST_F(SeasonTest, WhatCanNotBeShownCountsAsSeen) {
    GetService<BeautifyService>().FindObject("IceCreamKiosk")->Object().Destroy();
    game.Tap("SkinEventElement/button");
    EXPECT_TRUE(game.Until([] { return !GetService<PopupService>().IsAnyPopupOpen(); }));
    game.Seconds(3);
    EXPECT_FALSE(SeasonProgress(Season().CurrentTemplate()).NextToUnveil());
    Season().OpenEventPopup();
    game.Seconds(1);
    Buy();
    game.Seconds(1);
    EXPECT_TRUE(game.TryFind("Unveiling/cosy")) << "the next one is shown";
}

TEST_F(SeasonTest, LandmarksShowItsLookUntilItIsOver) {
    GetService<PopupService>().CloseAllPopup();
    game.Seconds(1);
    EXPECT_TRUE(WaysToLooks().contains("From the Harvest feast"));
    EXPECT_FALSE(WaysToLooks().contains("From the Frost fair"));
    GetService<EventSwitches>().End("SkinEvent");
    game.Seconds(3);
    GetService<PopupService>().CloseAllPopup();
    game.Seconds(1);
    EXPECT_FALSE(WaysToLooks().contains("From the Harvest feast"));
}

}  // namespace
