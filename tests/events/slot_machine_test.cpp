#include <algorithm>

#include "core/GameManager.h"
#include "core/items/CreditItem.h"
#include "core/statistics/StatisticService.h"
#include "engine/app/App.h"
#include "engine/base/Random.h"
#include "engine/scene/World.h"
#include "engine/ui/Button.h"
#include "events/core/EventService.h"
#include "events/spin/slots/EventSlotMachine.h"
#include "events/spin/slots/PopupSlotMachine.h"
#include "events/spin/slots/SlotMachineReelComponent.h"
#include "events/spin/SpinBet.h"
#include "events/SpinTest.h"
#include "merge/inventory/MergeInventoryService.h"
#include "merge/StartedBoard.h"
#include "support/BetweenTicks.h"
#include "support/StartedGame.h"
#include "trials/EventSwitches.h"
#include "ui/popup/PopupService.h"
#include "ui/popups/PopupEventReward.h"

using namespace game;

namespace {

struct SlotMachineTest : SpinTest<EventSlotMachine, PopupSlotMachine> {
    SlotMachineTest() : SpinTest("SlotMachine") {}

    static void SkipWrittenSpins() {
        for (SpinKind kind : {SpinKind::Normal, SpinKind::Premium})
            GetService<StatisticService>().SetStatistic(Machine().Machine(kind).SpinStatisticKey, 10);
    }
    /// From now on the reels show nothing but coins, or also parts. What most of them show pays one for each
    /// turn.
    static void PayOneForEachTurn(int kindsOfSymbols = 1) {
        auto& machine = const_cast<SlotMachineTemplate&>(
            dynamic_cast<const SlotMachineTemplate&>(Machine().CurrentTemplate()));
        for (auto* side : {&machine.Normal, &machine.Premium}) {
            side->PredefinedSlotResults.clear();
            auto& symbols = side->RewardTemplates;
            symbols.resize(kindsOfSymbols);
            for (auto& symbol : symbols) {
                symbol.Item = {.ItemIdentifier = &symbol == &symbols[0] ? "Coin" : side->PartItem,
                               .ItemAmount = 1};
                symbol.RewardMultiplier = {0, 1, 1};
            }
        }
    }
    void MakeTurnsWorthOne() override {
        SpinTest::MakeTurnsWorthOne();
        PayOneForEachTurn(2);
    }
    /// Waits until a spin or a series is over, and its prizes are shown.
    void AwaitRewards() {
        ASSERT_TRUE(game.Until([] { return Popups().CheckPopupOpen<PopupEventReward>(); }, 60));
        App::World().Root().AllInChildren<PopupEventReward>().front()->Close();
        game.Seconds(1);
    }
};

TEST_F(SlotMachineTest, TheFirstSpinsAreWrittenAndThenBetsCanBeChosen) {
    GiveTurns(20);
    const int energy = Owned("Energy"), plants = Owned("merge_reward_plant_5");
    const int turns = Turns();
    for (int spin = 1; spin <= 2; ++spin) {
        EXPECT_FALSE(game.TryFind("bets"));
        game.Tap("autoSpinBtn");
        game.Seconds(1);
        EXPECT_EQ(Turns(), turns - spin + 1) << "it is paid when the last reel stands";
        AwaitRewards();
        EXPECT_EQ(Turns(), turns - spin);
    }
    EXPECT_EQ(Owned("merge_reward_plant_5"), plants + 3);
    EXPECT_EQ(Owned("Energy"), energy + 30);
    EXPECT_TRUE(game.TryFind("bets"));
}

TEST_F(SlotMachineTest, WhoHoldsTheButtonPlaysOnUntilTheNextTap) {
    PayOneForEachTurn();
    GiveTurns(20);
    const int turns = Turns(), coins = Owned("Coin");
    game.Press("autoSpinBtn");
    game.Seconds(2);
    game.Lift();
    Choose(1);  // too late: a series keeps its bet
    game.Seconds(12);
    EXPECT_FALSE(Popups().CheckPopupOpen<PopupEventReward>());
    const int before = Turns();
    EXPECT_LT(before, turns - 1);
    game.Tap("autoSpinBtn");
    AwaitRewards();
    const int left = Turns();
    EXPECT_GE(left, before - 1) << "the spin that was under way is the last one";
    EXPECT_EQ(Owned("Coin") - coins, turns - Turns());
    game.Seconds(5);
    EXPECT_EQ(Turns(), left);

    game.Press("autoSpinBtn");
    game.Seconds(2);
    game.Lift();
    GameManager::Instance->OpenShopPopup("DiamondBundles");
    AwaitRewards();
    EXPECT_EQ(Turns(), left - 1) << "nobody could stop it from there";
}

TEST_F(SlotMachineTest, WhoHoldsTheButtonDuringASpinBeginsNothing) {
    SkipWrittenSpins();
    PayOneForEachTurn();
    GiveTurns(20);
    const int turns = Turns();
    game.Tap("autoSpinBtn");
    game.Seconds(0.3);
    game.Press("autoSpinBtn");
    game.Seconds(1.5);
    game.Lift();
    AwaitRewards();
    game.Seconds(5);
    EXPECT_EQ(Turns(), turns - 1);
}

TEST_F(SlotMachineTest, ASeriesNeverGoesOverToDiamonds) {
    PayOneForEachTurn();
    GiveTurns(1);  // the popup hears that a series is possible
    const int turns = Turns(), coins = Owned("Coin"), diamonds = Turns(SpinKind::Premium);
    game.Press("autoSpinBtn");
    game.Seconds(2);
    game.Lift();
    AwaitRewards();
    game.Seconds(5);
    EXPECT_EQ(Turns(), 0);
    EXPECT_EQ(Owned("Coin"), coins + turns);
    EXPECT_EQ(Turns(SpinKind::Premium), diamonds);
    game.Tap("autoSpinBtn");
    AwaitRewards();
    EXPECT_EQ(Turns(SpinKind::Premium), diamonds - 1);
}

TEST_F(SlotMachineTest, ASeriesForDiamondsEndsAndIsPaidWhenTurnsArrive) {
    SkipWrittenSpins();
    PayOneForEachTurn();
    TakeAll(Machine().Side(SpinKind::Normal).TurnItem);
    const int coins = Owned("Coin"), diamonds = Turns(SpinKind::Premium);
    game.Press("autoSpinBtn");
    game.Seconds(2.5);
    game.Lift();
    GiveTurns(5);
    AwaitRewards();
    EXPECT_EQ(Turns(), 5);
    EXPECT_LT(Turns(SpinKind::Premium), diamonds);
    EXPECT_EQ(Owned("Coin") - coins, diamonds - Turns(SpinKind::Premium));
}

TEST_F(SlotMachineTest, TheFirstDiamondIsASingleOne) {
    SkipWrittenSpins();
    PayOneForEachTurn();
    GoOverToDiamondsAndBack("autoSpinBtn");
}

/// Each spin takes a while, in which the player taps on.
TEST_F(SlotMachineTest, WhoTapsOnForTurnsPaysNoDiamond) {
    PayOneForEachTurn(2);
    const int diamonds = Turns(SpinKind::Premium);
    const Vector2 button = game.PlaceOf("autoSpinBtn");
    for (int i = 0; i < 200 && Turns() > 0; ++i) {
        game.TapOn(button, 1);
        if (auto* rewards = game.TryFind("PopupEventReward")) rewards->Need<BasePopup>().Close();
    }
    ASSERT_EQ(Turns(), 0);
    game.TapOn(button, 5);
    game.Seconds(6);
    EXPECT_EQ(Turns(SpinKind::Premium), diamonds);
}

TEST_F(SlotMachineTest, TicketsFromTheBoardAreTurnsWhileItIsThere) {
    Popups().CloseAllPopup();
    game.Seconds(1);
    game.Tap("buttonMerge");
    ASSERT_TRUE(game.Until([] { return StartedBoard::Board().MergeGridActive(); }));
    game.Seconds(1);
    StartedBoard::TakeAllOff();
    const int turns = Turns();
    StartedBoard::Board().Collect(StartedBoard::Put("wheeloffortunedefault_2", {3, 3}));
    game.Seconds(3);
    EXPECT_EQ(Turns(), turns + 3);
    const auto aside = StartedBoard::Put("wheeloffortunedefault_3", {4, 3});
    EXPECT_TRUE(GetService<MergeInventoryService>().TryInsertObjectInInventory(aside));
    StartedBoard::Put("wheeloffortunedefault_1", {3, 3});
    GetService<EventSwitches>().End("SlotMachine");
    game.Seconds(2);
    EXPECT_EQ(StartedBoard::At({3, 3}), "coin_1") << "it would be of no use";
    EXPECT_EQ(Turns(), turns + 4 + 7) << "but the player has made it, and what lies in the storage";
}

TEST_F(SlotMachineTest, AtTheEndItSaysGoodbyeStaysOpenAndDoesNotOpenAgain) {
    auto machines = [] { return App::World().Root().AllInChildren<PopupSlotMachine>(); };
    game.Tap("autoSpinBtn");
    game.Seconds(0.5);
    GetService<EventSwitches>().End("SlotMachine");
    game.Seconds(0.5);
    EXPECT_FALSE(game.TryFind("PopupSpinEventEnd")) << "the reels still turn";
    ASSERT_TRUE(game.Until([&] { return game.TryFind("PopupEventReward"); }));
    game.Seconds(1);
    EXPECT_FALSE(game.TryFind("PopupSpinEventEnd")) << "first the player sees what that has brought";
    AwaitRewards();
    game.Seconds(1);
    game.Tap("PopupSpinEventEnd/startButton");
    game.Seconds(3);
    ASSERT_EQ(machines().size(), 1u);
    for (SpinKind kind : SpinKinds)
        CreditItem(Machine().Side(kind).PartItem, Machine().CurrentStep(kind).TargetCount);
    machines().front()->Close();
    AwaitRewards();
    for (SpinKind kind : SpinKinds) EXPECT_EQ(Machine().Parts(kind), 0) << "nobody comes back to a full bar";
    game.Seconds(3);
    EXPECT_TRUE(machines().empty());
    EXPECT_FALSE(Popups().IsAnyPopupOpen());
}

/// Or their last turns would be gone without a word.
TEST_F(SlotMachineTest, ItSaysGoodbyeAlsoToWhoHasLeftTheGameWhileItClosed) {
    game.Tap("PopupSlotMachine/closeButton");
    game.Frames(2);
    game.Minimise();
    GetService<EventSwitches>().End("SlotMachine");
    game.Restore(TimeSpan::FromDays(1));
    game.Seconds(2);
    game.Tap("PopupSpinEventEnd/startButton");
    game.Seconds(2);
    EXPECT_TRUE(Popups().CheckPopupOpen<PopupSlotMachine>()) << "for one last go";
}

/// Fails when the machine has become stingy, or a gold mine.
TEST_F(SlotMachineTest, ATurnIsWorthTheSameWhateverTheBet) {
    SkipWrittenSpins();
    struct Case {
        SpinKind Kind;
        double Least, Most;
    };
    for (auto& [kind, least, most] : {Case{SpinKind::Normal, 2.5, 3.5}, Case{SpinKind::Premium, 4, 8}}) {
        for (int bet : {1, 10, 100}) {
            SCOPED_TRACE(bet);
            constexpr int Spins = 10'000;
            CreditItem(Machine().Side(kind).TurnItem, Spins * bet);
            double worth = 0;
            int winning = 0, withoutLine = 0;
            for (int i = 0; i < Spins; ++i) {
                const SlotMachineSpin spin = Machine().Begin(kind, bet);
                ASSERT_TRUE(Machine().Finish(spin));
                for (auto& prize : spin.Prizes)
                    worth += prize.ItemAmount * WorthOf(Machine(), kind, prize.ItemIdentifier);
                for (auto symbol : spin.Paying) winning += std::ranges::count(spin.Symbols, symbol) > 1;
                const bool isLine =
                    !spin.IsDeadLoss && std::ranges::count(spin.Symbols, spin.Symbols[0]) == 3;
                withoutLine = isLine ? 0 : withoutLine + 1;
                ASSERT_LE(withoutLine, Machine().MaxFailCountRange[1]) << "who waits for long gets one";
            }
            Machine().PayPrizes();
            EXPECT_GT(worth / Spins / bet, least);
            EXPECT_LT(worth / Spins / bet, most);
            EXPECT_NEAR(winning / double(Spins), 0.38, 0.06) << "every third spin feels like a win";
        }
    }
}

TEST_F(SlotMachineTest, TurnsWithoutAllocating) {
    auto reels = game.Find("reels").AllInChildren<SlotMachineReelComponent>();
    for (auto* reel : reels) reel->Spin(3, true);
    EXPECT_EQ(AllocationsBetweenTicks(game), 0);
    EXPECT_TRUE(reels[0]->IsSpinning());
}

TEST_F(SlotMachineTest, EveryTurnThatIsGoneWasPaidForOnce) { PlayByChance("autoSpinBtn"); }

}  // namespace
