#include <algorithm>
#include <map>

#include "core/items/CreditItem.h"
#include "core/items/InventoryService.h"
#include "core/statistics/StatisticService.h"
#include "engine/app/App.h"
#include "engine/base/Random.h"
#include "engine/scene/World.h"
#include "engine/ui/Button.h"
#include "events/core/EventService.h"
#include "events/spin/PopupSpinEventEnd.h"
#include "events/spin/slots/EventSlotMachine.h"
#include "events/spin/slots/PopupSlotMachine.h"
#include "events/spin/SpinBet.h"
#include "events/SpinTest.h"
#include "merge/StartedBoard.h"
#include "story/scenes/CutsceneData.h"
#include "support/StartedGame.h"
#include "trials/EventSwitches.h"
#include "ui/popup/PopupService.h"
#include "ui/popups/PopupEventReward.h"
#include "ui/UIService.h"

using namespace game;

namespace {

struct SlotMachineTest : SpinTest<EventSlotMachine, PopupSlotMachine> {
    SlotMachineTest() : SpinTest("SlotMachine") {}

    static int Owned(const ItemId& item) {
        return GetService<InventoryService>().GetInventoryItemStackableAmount(item);
    }
    static void SkipWrittenSpins() {
        for (SpinKind kind : {SpinKind::Normal, SpinKind::Premium})
            GetService<StatisticService>().SetStatistic(Machine().Machine(kind).SpinStatisticKey, 10);
    }
    /// From now on each spin is a line, and pays a coin for each of its turns.
    static void PayOneCoinForEachTurn() {
        auto& machine = const_cast<SlotMachineTemplate&>(
            dynamic_cast<const SlotMachineTemplate&>(Machine().CurrentTemplate()));
        for (auto* side : {&machine.Normal, &machine.Premium}) {
            side->PredefinedSlotResults.clear();
            auto& symbols = side->RewardTemplates;
            symbols.resize(1);
            symbols[0].Item = {.ItemIdentifier = "Coin", .ItemAmount = 1};
            symbols[0].RewardMultiplier = {0, 0, 1};
        }
    }
    void ChooseAnyBet(Random& chance) {
        auto bets = App::World().Root().AllInChildren<SpinBet>();
        if (!bets.empty()) bets[chance.Index(bets.size())]->Need<Button>().OnClicked.Raise();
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
    const int energy = Owned("Energy"), plants = Owned("merge_reward_plant_3");
    const int turns = Turns();
    for (int spin = 1; spin <= 2; ++spin) {
        EXPECT_FALSE(game.TryFind("bets"));
        game.Tap("autoSpinBtn");
        game.Seconds(1);
        EXPECT_EQ(Turns(), turns - spin + 1) << "it is paid when the last reel stands";
        AwaitRewards();
        EXPECT_EQ(Turns(), turns - spin);
    }
    EXPECT_EQ(Owned("merge_reward_plant_3"), plants + 5);
    EXPECT_EQ(Owned("Energy"), energy + 30);
    EXPECT_TRUE(game.TryFind("bets"));
}

TEST_F(SlotMachineTest, WhoHoldsTheButtonPlaysOnUntilTheNextTap) {
    PayOneCoinForEachTurn();
    GiveTurns(20);
    const int turns = Turns(), coins = Owned("Coin");
    game.Press("autoSpinBtn");
    game.Seconds(2);
    game.Lift();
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
}

TEST_F(SlotMachineTest, ASeriesNeverGoesOverToDiamonds) {
    PayOneCoinForEachTurn();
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
    StartedBoard::Put("wheeloffortunedefault_1", {3, 3});
    GetService<EventSwitches>().End("SlotMachine");
    game.Seconds(2);
    EXPECT_EQ(StartedBoard::At({3, 3}), "coin_1") << "it would be of no use";
}

TEST_F(SlotMachineTest, AtTheEndItStaysOpenAndDoesNotOpenAgain) {
    auto machines = [] { return App::World().Root().AllInChildren<PopupSlotMachine>(); };
    GetService<EventSwitches>().End("SlotMachine");
    game.Seconds(3);
    ASSERT_EQ(machines().size(), 1u);
    machines().front()->Close();
    game.Seconds(2);
    EXPECT_TRUE(Popups().CheckPopupOpen<PopupSpinEventEnd>());
    Popups().CloseAllPopup();
    game.Seconds(3);
    EXPECT_TRUE(machines().empty());
    EXPECT_FALSE(Popups().IsAnyPopupOpen());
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
            int winning = 0;
            for (int i = 0; i < Spins; ++i) {
                const SlotMachineSpin spin = Machine().Begin(kind, bet);
                ASSERT_TRUE(Machine().Finish(spin));
                for (auto& prize : spin.Prizes)
                    worth += prize.ItemAmount * WorthOf(Machine(), kind, prize.ItemIdentifier);
                for (auto symbol : spin.Paying) winning += std::ranges::count(spin.Symbols, symbol) > 1;
            }
            Machine().PayPrizes();
            EXPECT_GT(worth / Spins / bet, least);
            EXPECT_LT(worth / Spins / bet, most);
            EXPECT_NEAR(winning / double(Spins), 0.38, 0.06) << "every third spin feels like a win";
        }
    }
}

/// Taps, long presses, bets, closing, restarts and the end of the run at any moment.
TEST_F(SlotMachineTest, EveryTurnThatIsGoneWasPaidForOnce) {
    PayOneCoinForEachTurn();
    GiveTurns(300);
    const int turns = Turns(), coins = Owned("Coin"), diamonds = Turns(SpinKind::Premium);
    Random chance;
    chance.Seed(3);
    bool isOver = false;
    for (int i = 0; i < 120; ++i) {
        if (!Popups().IsAnyPopupOpen()) {
            Machine().OpenEventPopup();
            game.Seconds(1);
        }
        const int act = chance.Between(0, 12);
        if (act < 6 && game.TryFind("autoSpinBtn")) {
            game.Press("autoSpinBtn");
            game.Seconds(act == 0 ? 1 : 0.1);
            game.Lift();
        }
        if (act == 6) ChooseAnyBet(chance);
        if (act == 7) Popups().CloseAllPopup();
        if (act == 8) game.Minimise(), game.Restore(TimeSpan::FromMinutes(1));
        if (act == 9) {
            Restart();
            game.Seconds(2);
            PayOneCoinForEachTurn();
        }
        if (i == 90 && !std::exchange(isOver, true)) GetService<EventSwitches>().End("SlotMachine");
        game.Seconds(chance.Between(0.1f, 3.0f));
    }
    for (int i = 0; i < 5; ++i) Popups().CloseAllPopup(), game.Seconds(1);
    EXPECT_LT(Turns(), turns);
    EXPECT_EQ(Owned("Coin") - coins, turns - Turns() + diamonds - Turns(SpinKind::Premium));
    EXPECT_FALSE(Popups().IsAnyPopupOpen());
    EXPECT_TRUE(GetService<UIService>().GetInactiveCanvasNames().empty());
}

}  // namespace
