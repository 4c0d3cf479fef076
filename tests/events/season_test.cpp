#include "core/items/InventoryService.h"
#include "core/statistics/StatisticService.h"
#include "engine/ui/Text.h"
#include "events/core/EventService.h"
#include "events/looks/EventBaseSkinEvent.h"
#include "park/objects/BeautifyObject.h"
#include "park/service/BeautifyService.h"
#include "park/skins/BeautifyObjectSkin.h"
#include "support/StartedGame.h"
#include "trials/EventSwitches.h"
#include "ui/popup/PopupService.h"

using namespace game;

namespace {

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

    static EventBaseSkinEvent& Season() {
        return *GetService<EventService>().GetEventOfType<EventBaseSkinEvent>();
    }
    static int Owned(const char* item) {
        return GetService<InventoryService>().GetInventoryItemStackableAmount(item);
    }
    /// The look that a landmark has on.
    static std::string LookOf(const char* landmark) {
        auto& skins = GetService<BeautifyService>().FindObject(landmark)->Need<BeautifyObjectSkin>();
        return skins.Skins()[skins.ActualSkin()].SkinName;
    }
    bool IsRunning() const { return GetService<EventService>().IsActive(Season()); }
    void Buy() {
        game.Tap("SkinEventElement/button");
        game.Seconds(2);
        EXPECT_TRUE(game.Until([] { return !GetService<PopupService>().IsAnyPopupOpen(); }));
    }
};

TEST_F(SeasonTest, WhoDressesAllLandmarksSeesOneMoreChange) {
    Buy();
    EXPECT_EQ(LookOf("IceCreamKiosk"), "Harvest");
    EXPECT_EQ(Owned("Season_Harvest"), 480);
    game.Seconds(4);
    Restart();
    game.Seconds(1);
    EXPECT_TRUE(IsRunning());
    EXPECT_EQ(LookOf("IceCreamKiosk"), "Harvest");
    for (auto* landmark : {"Fountain", "Stable", "Greenhouse", "FerrisWheel"}) {
        EXPECT_EQ(LookOf("Carousel"), "Default");
        Season().OpenEventPopup();
        game.Seconds(1);
        Buy();
        EXPECT_EQ(LookOf(landmark), "Harvest");
        game.Seconds(4);
    }
    EXPECT_TRUE(game.Until([] { return LookOf("Carousel") == "Harvest"; }, 10));
    EXPECT_TRUE(game.Until([&] { return game.TryFind("PopupSkinEventEnd"); }, 20));
    EXPECT_FALSE(Season().CanBeOffered()) << "there is nothing left to dress";
    EXPECT_EQ(Owned("Season_Harvest"), 2 * 520 - 510) << "the scene gives some at each start";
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

}  // namespace
