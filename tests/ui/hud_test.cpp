#include "app/hud/LevelRing.h"
#include "app/hud/ResourceViewModel.h"
#include "app/hud/TopHUD.h"
#include "core/items/CreditItem.h"
#include "core/items/InventoryService.h"
#include "core/process/ProcessService.h"
#include "core/statistics/StatisticService.h"
#include "engine/ui/Text.h"
#include "park/service/BeautifyService.h"
#include "support/BetweenTicks.h"
#include "support/StartedGame.h"
#include "ui/popup/PopupService.h"
#include "ui/UIService.h"

using namespace game;

namespace {

struct Hud : StartedGame {
    std::string Seen(std::string_view text) const { return game.Get<Text>(text).Content(); }
    /// What the counters show, such as "Coin 0 Energy 100".
    std::string Counters() const {
        std::string all;
        for (auto& counter : GetService<UIService>().Hud<TopHUD>().ResourceViewModels()) {
            const std::string& item = counter->Identifier();
            all += (all.empty() ? "" : " ") + item + " " + Seen(item + "/number");
        }
        return all;
    }
    int Number(const std::string& item) const { return std::stoi(Seen(item + "/number")); }
};

TEST_F(Hud, ShowsANewPlayerTheFirstCurrencies) {
    EXPECT_EQ(Counters(), "Coin 0 Energy 0 Diamond 0");
    game.Seconds(1.1);
    EXPECT_EQ(Counters(), "Coin 0 Energy 100 Diamond 200");
    EXPECT_LT(game.PlaceOf("Energy").x, game.PlaceOf("Coin").x) << "what players look for most stands first";
    EXPECT_EQ(Seen("Energy/time/label"), "Full");
    EXPECT_FALSE(game.TryFind("Coin/time") || game.TryFind("Diamond/time"));
}

TEST_F(Hud, CountsOnlyWhatThePlayerHasAStackOf) {
    RestartWith(R"("Diamond":)", R"("Pearl":)");
    game.Seconds(1.1);
    EXPECT_EQ(Counters(), "Coin 0 Energy 100");
    EXPECT_FALSE(GetService<UIService>().Hud<TopHUD>().FindCounter("Diamond"));
}

TEST_F(Hud, CountsFromTheOldNumberToTheNewOneWhateverTicks) {
    game.Seconds(1.1);
    int ticks = 0;
    auto& processes = GetService<ProcessService>();
    processes.OnTick.Add(&processes, [&] { ++ticks; });
    game.Until([&] { return ticks == 1; });
    game.Seconds(0.5);  // so that the next tick comes while it counts

    CreditItem("Energy", 500);
    int before = 100, steps = 0;
    game.Until(
        [&] {
            int now = Number("Energy");
            EXPECT_GE(now, before);
            EXPECT_LT(now - before, 50);
            steps += now != before;
            before = now;
            return now == 600;
        },
        1.1);
    EXPECT_EQ(before, 600);
    EXPECT_GT(steps, 30);
    EXPECT_EQ(ticks, 2);
}

TEST_F(Hud, CountsDownToTheNextEnergy) {
    game.Seconds(1.1);
    GetService<InventoryService>().DecreaseInventoryItemStackable("Energy", 2);
    const auto time = [this] { return Seen("Energy/time/label"); };
    EXPECT_EQ(time(), "02:00");
    game.Seconds(30);
    EXPECT_EQ(Seen("Energy/number"), "98");
    EXPECT_EQ(time().substr(0, 4), "01:3");
    EXPECT_TRUE(game.Until([&] { return time() == "02:00"; }, 93));
    EXPECT_TRUE(game.Until([&] { return time() != "02:00"; }));
    EXPECT_EQ(time(), "01:59");
    EXPECT_EQ(Seen("Energy/number"), "99");
    game.Seconds(123);
    EXPECT_EQ(Seen("Energy/number"), "100");
    EXPECT_EQ(time(), "Full");
}

TEST_F(Hud, EndlessEnergyShowsAllItsMinutes) {
    game.Seconds(1.1);
    CreditItem("EndlessEnergy", 91);
    game.Seconds(1.1);
    EXPECT_TRUE(game.TryFind("Energy/endless"));
    EXPECT_FALSE(game.TryFind("Energy/number"));
    EXPECT_EQ(Seen("Energy/time/label").substr(0, 4), "91:0");

    game.Now = game.Now + TimeSpan::FromMinutes(91);
    game.Seconds(1.1);
    EXPECT_FALSE(game.TryFind("Energy/endless"));
    EXPECT_EQ(Seen("Energy/number"), "100");
    EXPECT_EQ(Seen("Energy/time/label"), "Full");
}

TEST_F(Hud, LeadsToTheSettingsAndToMoreEnergy) {
    game.Seconds(1.1);
    auto& popups = GetService<PopupService>();
    Vector3 scale = game.Find("Coin").Scale();
    game.Press("Coin");
    EXPECT_EQ(game.Find("Coin").Scale(), scale) << "it does not look like a button";
    game.Lift();
    EXPECT_FALSE(popups.IsAnyPopupOpen());
    for (auto [button, popup] : {std::pair{"settingsButton", "PopupSettings"},
                                 {"Energy", "PopupRefillEnergy"},
                                 {"levelButton", "PopupLevelPreview"},
                                 {"avatar", "PopupAvatar"}}) {
        game.Tap(button);
        EXPECT_TRUE(game.TryFind(popup));
        popups.CloseAllPopup();
        game.Seconds(1);
    }
}

TEST_F(Hud, IsBackBehindAPopupThatLeaves) {
    game.Seconds(1.1);
    auto& popups = GetService<PopupService>();
    auto& park = GetService<BeautifyService>();
    for (const std::string popup : {"PopupUpgradeBeautifyObject", "PopupLevelPreview", "PopupCalendarMission",
                                    "PopupRefillEnergy", "PopupMergeInventory", "PopupRating"}) {
        SCOPED_TRACE(popup);
        const bool isStage = popup == "PopupUpgradeBeautifyObject";
        isStage ? park.OpenBeautifyUpgradePopup(*park.FindNextStage()) : void(popups.OpenPopup(popup));
        game.Seconds(1);
        EXPECT_FALSE(GetService<UIService>().GetInactiveCanvasNames().empty());
        popups.CloseAllPopup();
        game.Frames();
        EXPECT_TRUE(game.TryFind(popup) && GetService<UIService>().GetInactiveCanvasNames().empty());
        EXPECT_FALSE(game.TryFind("purse")) << "what the player has is seen twice";
        game.Seconds(1);
    }
}

TEST_F(Hud, BesidePricesPlayersReadAtOnceWhatTheyHave) {
    game.Seconds(1.1);
    GetService<PopupService>().OpenPopup("PopupRefillEnergy");
    game.Frames();
    std::string all;
    for (auto* counter : game.Find("PopupRefillEnergy").AllInChildren<ResourceViewModel>())
        all += counter->Object().GetInChildren<Text>()->Content() + " ";
    EXPECT_EQ(all, "100 200 ");
}

TEST_F(Hud, TheShopOpensForGoodWithTheFirstBuild) {
    GetService<StatisticService>().IncreaseStatistic("merge", 1);
    game.Seconds(1);
    EXPECT_FALSE(game.TryFind("shopButton")) << "there is enough to learn";
    GetService<StatisticService>().IncreaseStatistic("Obstacle_Stump", 1);
    game.Seconds(1);
    EXPECT_EQ(game.Find("shopButton").LocalScale(), Vector3(1, 1, 1));
    Restart();
    EXPECT_TRUE(game.TryFind("shopButton"));
}

TEST_F(Hud, TheRingFillsWithExperience) {
    auto& ring = game.Get<LevelRing>("levelRing");
    EXPECT_EQ(Seen("level"), "1");
    for (auto [gained, share] : {std::pair{8, 0.4f}, {2, 0.5f}, {14, 1.0f}}) {
        CreditItem("BeautifyXp", gained);
        game.Seconds(1);
        EXPECT_FLOAT_EQ(ring.Share(), share);
    }
}

TEST_F(Hud, TheParkAtRestAllocatesNothingBetweenTicks) {
    game.Seconds(3);
    EXPECT_EQ(AllocationsBetweenTicks(game), 0);
}

}  // namespace
