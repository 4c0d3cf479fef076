#include "ui/flights/RewardFlights.h"

#include "app/hud/LevelRing.h"
#include "app/hud/ResourceViewModel.h"
#include "app/hud/TopHUD.h"
#include "core/items/CreditItem.h"
#include "core/items/InventoryService.h"
#include "core/statistics/StatisticService.h"
#include "engine/describe/Json.h"
#include "engine/describe/NameOf.h"
#include "engine/describe/Register.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "park/objects/BeautifyObjectVisual.h"
#include "park/service/BeautifyService.h"
#include "quests/special/SpecialQuestService.h"
#include "support/StartedGame.h"
#include "ui/effects/FlyingSparkleEffect.h"
#include "ui/input/InputMode.h"
#include "ui/popup/PopupGate.h"
#include "ui/popup/PopupService.h"
#include "ui/popups/PopupStandard.h"
#include "ui/UIService.h"

using namespace game;

namespace {

struct Flights : StartedGame {
    Flights() : StartedGame("Flights") {}

    RewardFlights& Service() const { return GetService<RewardFlights>(); }
    std::size_t InTheAir() const {
        return game.Find("effectCanvas").AllInChildren<FlyingSparkleEffect>().size();
    }
    /// How far the nearest icon is from there.
    float Distance(const SceneObject& place) const {
        float nearest = 1000;
        for (auto* icon : game.Find("effectCanvas").AllInChildren<FlyingSparkleEffect>()) {
            nearest = std::min(nearest, (icon->Position() - place.Position()).Length());
        }
        return nearest;
    }
};

TEST_F(Flights, TheCounterRisesAsIconsLand) {
    Service().CollectBeautifyReward({"Coin", 10}, {}, true);
    game.Seconds(0.35);
    EXPECT_EQ(InTheAir(), 10u) << "all have started within 0.3 s";
    game.Seconds(1.1);
    EXPECT_EQ(Owned("Coin"), 0);
    EXPECT_LT(Distance(GetService<UIService>().Hud<TopHUD>().FindCounter("Coin")->Icon().Object()), 1);
    game.Seconds(0.2);
    const std::int32_t onTheWay = Owned("Coin");
    EXPECT_GT(onTheWay, 0);
    EXPECT_LT(onTheWay, 10);
    game.Seconds(0.5);
    EXPECT_EQ(Owned("Coin"), 10);
    EXPECT_EQ(InTheAir(), 0u);
}

TEST_F(Flights, TheCounterWaitsForWhatIsThereAlready) {
    const auto shown = [this] { return game.Get<Text>("Coin/number").Content(); };
    CreditItem("Coin", 10);
    Service().CollectItem(ItemType::Coin, 10, {}, false);
    game.Seconds(0.9);
    EXPECT_EQ(shown(), "0");
    game.Seconds(1.2);
    EXPECT_EQ(shown(), "10");

    CreditItem("Coin", 5);
    Service().Announce({{"Coin", 5}});
    game.Seconds(1);
    EXPECT_EQ(shown(), "10");
    GetService<InventoryService>().DecreaseInventoryItemStackable("Coin", 1);
    game.Seconds(1.1);
    EXPECT_EQ(shown(), "14") << "what is spent is seen at once";
    CreditItem("Coin", 5);
    Service().Announce({{"Coin", 5}});
    game.Seconds(4.1);
    EXPECT_EQ(shown(), "19") << "although nothing came";
}

TEST_F(Flights, RewardsAreCelebratedWhereThePlayerSeesThem) {
    auto& popups = GetService<PopupService>();
    popups.OpenPopup<PopupStandard>(OkMessage("Well done!", "All of this is yours."));
    CreditItem("Coin", 5);
    Service().Celebrate({{"Coin", 5}}, false);
    game.Seconds(5);
    EXPECT_EQ(InTheAir(), 0u);
    ScreenClaim scene(&popups, {.Shows = Canvases{}, .HoldsPopups = true});  // as a new mission begins with
    popups.CloseAllPopup();
    game.Seconds(1);
    EXPECT_EQ(InTheAir(), 0u);
    scene = {};
    EXPECT_TRUE(game.Until([this] { return InTheAir() == 1; }, 1));
    EXPECT_EQ(game.Get<Text>("Coin/number").Content(), "0") << "it counts when they land";
    EXPECT_FALSE(GetService<PopupGate>().IsPlayerFree()) << "an event's window would lie under what flies";
}

TEST_F(Flights, TheRingFillsWhenExperienceLands) {
    const auto& ring = game.Get<LevelRing>("levelRing");
    const ItemId experience = GetService<BeautifyService>().ActualBeautifyLevelData()->NeededItemIdentifier;
    CreditItem(experience, 5);
    Service().Celebrate({{experience, 5}}, true);
    game.Seconds(1.4);
    EXPECT_EQ(ring.Share(), 0);
    EXPECT_FALSE(GetService<PopupGate>().IsPlayerFree()) << "that of a new level would lie over the stars";
    EXPECT_TRUE(game.Until([] { return GetService<PopupGate>().IsPlayerFree(); }, 1));
    EXPECT_NEAR(ring.Share(), 5.0 / 20, 0.01) << "it would cover the ring before that is full";
}

TEST_F(Flights, EachBringsExactlyWhatItWasSentFor) {
    auto gained = [this](const std::string& item, const std::function<void()>& fly) {
        const std::int32_t before = Owned(item);
        fly();
        game.Seconds(5);
        EXPECT_EQ(InTheAir(), 0u);
        return Owned(item) - before;
    };
    auto park = [&](const std::string& item, std::int32_t amount) {
        return gained(item, [&] { Service().CollectBeautifyReward({item, amount}, {}, true); });
    };
    auto shop = [&](ItemType item, bool increase) {
        return gained(NameOf(item), [&] { Service().CollectItem(item, 3, {}, increase); });
    };
    auto quest = [&](bool hasGivenIt) {
        SpecialQuestData data;
        data.RewardItems = {{"Coin", 7}};
        data.AutoCreditRewardItems = hasGivenIt;
        return gained("Coin", [&] { GetService<SpecialQuestService>().OnQuestFinished.Raise(data); });
    };
    EXPECT_EQ(park("Coin", 200), 200) << "one icon per frame";
    EXPECT_EQ(park("Coin", 5003), 5003) << "icons that carry several";
    EXPECT_EQ(park("Coin", -5), 0);
    EXPECT_EQ(park("plank", 4), 4) << "a first stack";
    EXPECT_EQ(shop(ItemType::Diamond, true), 3);
    EXPECT_EQ(shop(ItemType::Wood, true), 3) << "nobody counts it";
    EXPECT_EQ(shop(ItemType::Coin, false), 0) << "the caller has given it";
    EXPECT_EQ(quest(false), 7);
    EXPECT_EQ(quest(true), 0);
}

TEST_F(Flights, LeavingMidFlightLosesNothing) {
    Service().CollectBeautifyReward({"Coin", 200}, {}, true);
    GetService<InventoryService>().OnInventoryItemChanged.Add(
        &Service(), [](const InventoryItem&, std::int32_t amount) {
            GetService<StatisticService>().IncreaseStatistic("coins", amount);
        });
    game.Seconds(2);  // some have landed, some fly, some have not started
    EXPECT_GT(Owned("Coin"), 0);
    EXPECT_LT(Owned("Coin"), 200);
    Restart();
    EXPECT_EQ(Owned("Coin"), 200);
    EXPECT_EQ(GetService<StatisticService>().GetStatisticAmount("coins"), 200) << "what comes of them";

    Service().CollectBeautifyReward({"Coin", 10}, {}, true);
    game.Seconds(1);
    game.Minimise();
    EXPECT_EQ(Owned("Coin"), 210) << "the game may be ended while it is away";
    game.Restore();
    game.Seconds(2);
    EXPECT_EQ(Owned("Coin"), 210) << "they land with empty hands";
}

TEST_F(Flights, ATargetThatGoesAwayKeepsNothingBack) {
    auto& target = game.Find("mainCanvas").AddChild("target");
    Service().PlayFlyingItemEffect({}, 20, {}, target, 1);
    Service().CollectBeautifyReward({"Coin", 20}, {}, true);
    game.Seconds(0.1);
    target.Destroy();
    GetService<UIService>().Hud<TopHUD>().FindCounter("Coin")->Icon().Object().Destroy();
    game.Seconds(3);
    EXPECT_EQ(Owned("Coin"), 20);
    EXPECT_EQ(InTheAir(), 0u);
}

TEST_F(Flights, TheParkCelebratesWhatItGives) {
    const std::vector<BeautifyItem> rewards{{"Coin", 50}, {"BeautifyXp", 3}, {"merge_reward_plant_4", 2}};
    auto& park = GetService<BeautifyService>();
    game.Seconds(1);  // whoever has just come sees the park first
    // Experience comes point by point, the others as one icon each; two levels do without those.
    for (auto [level, icons] : {std::pair(5, 5u), {6, 3u}, {7, 3u}, {8, 5u}}) {
        SCOPED_TRACE(level);
        FromJson("{\"save\":{\"BeautifyLevel\":" + std::to_string(level) + "}}", park);
        park.OnBeautifyLevelUp.Raise(level, rewards);
        game.Seconds(0.7);
        EXPECT_EQ(InTheAir(), icons);
        game.Seconds(2);
        EXPECT_EQ(InTheAir(), 0u);
    }

    auto& stage = game.Get<BeautifyObjectVisual>("wood");
    for (auto [state, icons] : {std::pair(BeautifyState::Upgraded, 0u), {BeautifyState::Finished, 5u}}) {
        park.OnBeautifyObjectVisualChanged.Raise(stage, state);
        game.Seconds(0.7);
        EXPECT_EQ(InTheAir(), icons);
    }
    EXPECT_EQ(Owned("Coin"), 0) << "the park itself gives it";
}

}  // namespace
