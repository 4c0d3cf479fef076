#include "core/items/InventoryService.h"
#include "support/StartedGame.h"
#include "ui/adverts/AdMediationService.h"
#include "ui/adverts/VideoButton.h"
#include "ui/popup/PopupService.h"

using namespace game;

namespace {

struct Adverts : StartedGame {
    Adverts() : StartedGame("Popups") {}
};

TEST_F(Adverts, PayOutToWhoeverWatches) {
    auto coins = [] { return GetService<InventoryService>().GetInventoryItemStackableAmount("Coin"); };
    auto closePopup = [] { GetService<PopupService>().CloseAllPopup(); };
    struct Case {
        std::string WhileItRuns;
        std::function<void()> Do;
        int Coins;
        bool StaysOpen;
    };
    const Case cases[] = {
        {"nothing", [] {}, 50, true},
        {"it is skipped", [&] { game.Tap("StandInAdvert/closeButton"); }, 0, true},
        {"the popup is closed", closePopup, 50, false},
        {"the popup is closed, and the network never answers",
         [&] {
             closePopup();
             game.Find("StandInAdvert").Destroy();
             GetService<AdMediationService>().OnRewardedVideoClosed.Raise();
             game.Seconds(4.5);
             EXPECT_TRUE(game.TryFind("PopupVideoAd")) << "the reward may still come";
         },
         0, false},
        {"the button gets another purpose",
         [&] { game.Get<VideoButton>("videoButton").SetData("Other", nullptr); }, 0, true},
    };
    for (auto& [whileItRuns, act, expectedCoins, staysOpen] : cases) {
        SCOPED_TRACE(whileItRuns);
        int before = coins();
        game.Tap("video");
        game.Seconds(0.3);
        game.Tap("videoButton");
        game.Seconds(1);
        EXPECT_TRUE(game.TryFind("StandInAdvert"));
        act();
        game.Seconds(3);
        EXPECT_FALSE(game.TryFind("StandInAdvert"));
        EXPECT_EQ(coins() - before, expectedCoins);
        EXPECT_EQ(game.TryFind("PopupVideoAd") != nullptr, staysOpen);
        closePopup();
        game.Seconds(0.5);
    }
}

}  // namespace
