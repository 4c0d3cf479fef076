#include <algorithm>
#include <set>

#include "core/items/CreditItem.h"
#include "core/items/InventoryService.h"
#include "engine/app/App.h"
#include "engine/base/Random.h"
#include "engine/paint/Atlas.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "events/core/EventService.h"
#include "events/spin/SpinBet.h"
#include "events/spin/wheel/EventWheelOfFortune.h"
#include "events/spin/wheel/PopupWheelOfFortune.h"
#include "events/spin/wheel/WheelOfFortuneRewardViewModel.h"
#include "events/SpinTest.h"
#include "support/BetweenTicks.h"
#include "support/StartedGame.h"
#include "trials/EventSwitches.h"
#include "ui/popup/PopupService.h"

using namespace game;

namespace {

struct WheelTest : SpinTest<EventWheelOfFortune, PopupWheelOfFortune> {
    WheelTest() : SpinTest("WheelOfFortune") {}

    static EventWheelOfFortune& Wheel() { return Machine(); }
    void MakeTurnsWorthOne() override {
        SpinTest::MakeTurnsWorthOne();
        auto& wheel = const_cast<WheelOfFortuneTemplate&>(
            dynamic_cast<const WheelOfFortuneTemplate&>(Wheel().CurrentTemplate()));
        for (auto* side : {&wheel.Normal, &wheel.Premium})
            for (std::size_t i = 0; i < side->RewardTemplates.size(); ++i)
                side->RewardTemplates[i].Item = {.ItemIdentifier = i % 2 ? side->PartItem : "Coin",
                                                 .ItemAmount = 1};
    }
    void CloseReward() {
        game.Until([&] {
            if (game.TryFind("PopupEventReward")) game.Find("PopupEventReward").Need<BasePopup>().Close();
            game.Seconds(0.5);
            return !game.TryFind("PopupEventReward");
        });
    }
    /// The prize in the highest segment.
    EventItem UnderThePointer() const {
        auto views = game.Find("segments").AllInChildren<WheelOfFortuneRewardViewModel>();
        auto highest =
            std::ranges::max_element(views, {}, [](auto* view) { return view->RewardIcon().Position().y; });
        return Wheel().Segments(SpinKind::Normal).at(highest - views.begin()).Item;
    }
};

TEST_F(WheelTest, PaysWhatStopsUnderThePointer) {
    GiveTurns(60);
    std::pair<ItemId, int> gained;
    Owner listener;
    GetService<InventoryService>().OnInventoryItemChanged.Add(
        &listener, [&](const InventoryItem& item, std::int32_t change) {
            if (change > 0) gained = {item.Identifier, change};
        });
    std::set<ItemId> seen;
    for (int i = 0; i < 12; ++i) {
        const int turns = Turns(), bet = i % 3 == 2 ? 5 : 1;
        Choose(bet == 5 ? 1 : 0);
        game.Tap("spinBtn");
        game.Seconds(0.5 + 0.3 * i);
        EXPECT_EQ(Turns(), turns - bet);
        if (i % 2 && game.TryFind("skipBtn")) game.Tap("skipBtn");
        EXPECT_TRUE(game.Until([&] { return game.TryFind("spinBtn"); }, 8));
        const EventItem prize = UnderThePointer();
        EXPECT_EQ(gained, std::pair(prize.ItemIdentifier, prize.ItemAmount * bet)) << "spin " << i;
        seen.insert(prize.ItemIdentifier);
        CloseReward();
    }
    EXPECT_GT(seen.size(), 2u);
}

TEST_F(WheelTest, ThePointerRestsWhenASkippedSpinIsOver) {
    GiveTurns(1);
    game.Tap("spinBtn");
    game.Seconds(2.5);
    game.Tap("skipBtn");
    EXPECT_TRUE(game.Until([&] { return !game.TryFind("skipBtn"); }));
    EXPECT_LT(game.Find("pointer").LocalRotation(), 12) << "no pin has passed it in this frame";
}

/// Also when the turns that are left are too few for the same bet, or none.
TEST_F(WheelTest, ShowsWhatItPaysUntilItHasStopped) {
    auto amounts = [&] {
        std::string all;
        for (auto* text : game.Find("segments").AllInChildren<Text>()) all += text->Content() + " ";
        return all;
    };
    GiveTurns(7 - Turns());
    for (const std::size_t bet : {1, 0, 0}) {
        SCOPED_TRACE(Turns());
        Choose(bet);
        const std::string before = amounts();
        game.Tap("spinBtn");
        game.Seconds(2);
        EXPECT_EQ(amounts(), before);
        EXPECT_TRUE(game.Until([&] { return game.TryFind("spinBtn"); }, 8));
        CloseReward();
    }
    EXPECT_EQ(Turns(), 0);
}

/// Which nobody can reach while the wheel is played for diamonds.
TEST_F(WheelTest, TheLastTurnMayFillTheBar) {
    MakeTurnsWorthOne();
    auto& side = const_cast<WheelSide&>(static_cast<const WheelSide&>(Wheel().Side(SpinKind::Normal)));
    for (auto& prize : side.RewardTemplates) {
        prize.Item.ItemIdentifier = side.PartItem;
        prize.SpinIcon = App::Atlas().Find("UI/Star");
    }
    GiveTurns(5 - Turns());
    Choose(1);
    game.Tap("spinBtn");
    game.Seconds(1);
    game.Tap("skipBtn");
    ASSERT_TRUE(game.Until([&] { return game.TryFind("FlyingIconEffect"); }));
    EXPECT_EQ(game.Get<Image>("FlyingIconEffect/icon").Sprite()->Name, "UI/Star") << "as the wheel shows it";
    while (game.TryFind("FlyingIconEffect")) {
        EXPECT_FALSE(game.TryFind("collectButton")) << "the part is still under way";
        game.Frames();
    }
    game.Seconds(1);
    EXPECT_EQ(Turns(), 0);
    const int coins = Owned("Coin");
    game.Tap("collectButton");
    EXPECT_EQ(Owned("Coin"), coins + 3);
    game.Seconds(1);
    EXPECT_FALSE(game.TryFind("spinPriceText")) << "nobody would see it change";
    CloseReward();
    EXPECT_TRUE(game.TryFind("spinPriceText")) << "now it takes diamonds";
}

TEST_F(WheelTest, EachDayOtherThingsLieOnIt) {
    auto names = [] {
        std::multiset<std::string> names;
        for (auto& segment : Wheel().Segments(SpinKind::Normal))
            names.insert(segment.Item.ItemIdentifier + std::to_string(segment.Item.ItemAmount));
        return names;
    };
    std::set<std::multiset<std::string>> wheels;
    for (int day = 0; day < 3; ++day) {
        wheels.insert(names());
        EXPECT_EQ(names().size(), 8u);
        EXPECT_TRUE(names().contains("WheelOfFortunePart2")) << "it always lies there";
        EXPECT_TRUE(game.TryFind("PopupWheelOfFortune/timer"));
        game.Now = game.Now + TimeSpan::FromDays(1);
        game.Seconds(2);
    }
    EXPECT_EQ(wheels.size(), 3u);
    game.Now = Wheel().EndDate() - TimeSpan::FromHours(1);
    game.Seconds(2);
    EXPECT_FALSE(game.TryFind("PopupWheelOfFortune/timer")) << "it is gone before there are new ones";
}

/// Whatever the bet, a turn is worth the same; and nobody loses a prize by leaving.
TEST_F(WheelTest, ASpinIsPaidAlsoForWhoLeaves) {
    const int turns = Turns();
    game.Tap("spinBtn");
    game.Seconds(1);
    EXPECT_EQ(Turns(), turns - 1);
    int gains = 0;
    Owner listener;
    GetService<InventoryService>().OnInventoryItemChanged.Add(
        &listener, [&](const InventoryItem&, std::int32_t change) { gains += change > 0; });
    Popups().CloseAllPopup();
    game.Seconds(2);
    EXPECT_EQ(gains, 1);
}

TEST_F(WheelTest, TheLastSpinIsSeenToItsEnd) {
    game.Tap("spinBtn");
    game.Seconds(1);
    GetService<EventSwitches>().End(identifier);
    game.Seconds(2);
    ASSERT_TRUE(game.TryFind("skipBtn")) << "it still turns";
    EXPECT_TRUE(game.Until([&] { return game.TryFind("spinBtn"); }));
    CloseReward();
    EXPECT_TRUE(game.Until([&] { return game.TryFind("PopupSpinEventEnd"); }));
}

/// Who closes the game while the machine says goodbye finds both again, until the machine has been left.
TEST_F(WheelTest, TheLastTurnsOutlastTheGame) {
    auto isMachineOpen = [] { return Popups().CheckPopupOpen<PopupWheelOfFortune>(); };
    Popups().CloseAllPopup();
    game.Seconds(2);
    const int turns = Turns();
    ASSERT_GT(turns, 0);
    GetService<EventSwitches>().End(identifier);
    for (const double closedAfter : {1.2, 3.0, 5.0}) {
        SCOPED_TRACE(closedAfter);
        game.Seconds(closedAfter);
        if (game.TryFind("PopupSpinEventEnd") && closedAfter > 4) game.Tap("PopupSpinEventEnd/startButton");
        game.Seconds(1);
        Restart();
        ASSERT_TRUE(game.Until([&] { return game.TryFind("PopupSpinEventEnd"); }));
        EXPECT_EQ(Turns(), turns);
    }
    game.Seconds(1.5);
    game.Tap("PopupSpinEventEnd/startButton");
    ASSERT_TRUE(game.Until(isMachineOpen));
    Popups().CloseAllPopup();
    game.Seconds(2);
    Restart();
    game.Seconds(3);
    EXPECT_FALSE(Popups().IsAnyPopupOpen());
}

TEST_F(WheelTest, TurnsWithoutAllocating) {
    game.Tap("spinBtn");
    game.Seconds(1);  // its sounds have been heard
    EXPECT_EQ(AllocationsBetweenTicks(game), 0);
    EXPECT_TRUE(game.TryFind("skipBtn")) << "it still turns";
}

TEST_F(WheelTest, TheFirstDiamondIsASingleOne) { GoOverToDiamondsAndBack("spinBtn"); }

TEST_F(WheelTest, EveryTurnThatIsGoneWasPaidForOnce) { PlayByChance("spinBtn"); }

/// Fails when the wheel has become stingy, or a gold mine.
TEST_F(WheelTest, ATurnIsWorthTheSameWhateverTheBet) {
    struct Case {
        SpinKind Kind;
        double Least, Most;
    };
    for (auto& [kind, least, most] : {Case{SpinKind::Normal, 2.5, 3.5}, Case{SpinKind::Premium, 4, 8}}) {
        for (int bet : {1, 10, 100}) {
            SCOPED_TRACE(bet);
            constexpr int Wheels = 40, Spins = 100;
            CreditItem(Wheel().Side(kind).TurnItem, Wheels * Spins * bet);
            double worth = 0;
            for (int wheel = 0; wheel < Wheels; ++wheel) {
                for (int i = 0; i < Spins; ++i) {
                    const EventItem prize = Wheel().StartSpin(kind, bet).value().Prizes[0];
                    worth += prize.ItemAmount * WorthOf(Wheel(), kind, prize.ItemIdentifier);
                }
                Wheel().EventData().Wheel(kind).clear();
                game.Until([&] { return !Wheel().EventData().Wheel(kind).empty(); });  // it is laid anew
            }
            Wheel().PayPrizes();
            EXPECT_GT(worth / Wheels / Spins / bet, least);
            EXPECT_LT(worth / Wheels / Spins / bet, most);
        }
    }
}

}  // namespace
