#pragma once

#include <cmath>
#include <map>
#include <string>

#include "core/items/CreditItem.h"
#include "engine/app/App.h"
#include "engine/base/Random.h"
#include "engine/scene/World.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "events/core/EventService.h"
#include "events/spin/EventBaseSpinEvent.h"
#include "events/spin/SpinBet.h"
#include "support/StartedGame.h"
#include "trials/EventSwitches.h"
#include "ui/popup/PopupService.h"
#include "ui/UIService.h"

/// A machine has just come to town, and is open.
template <class SpinEvent, class Popup>
struct SpinTest : StartedGame {
    explicit SpinTest(std::string event) : StartedGame("Events"), identifier(std::move(event)) {
        engine::App::Random().Seed(1);
        game::GetService<game::EventSwitches>().Offer(identifier);
        game.Seconds(1);
        Popups().CloseAllPopup();
        EXPECT_TRUE(game.Until([] { return Popups().template CheckPopupOpen<Popup>(); }));
        game.Seconds(1);
    }

    const std::string identifier;

    static SpinEvent& Machine() {
        return *game::GetService<game::EventService>().GetEventOfType<SpinEvent>();
    }
    static game::PopupService& Popups() { return game::GetService<game::PopupService>(); }
    static int Turns(game::SpinKind kind = game::SpinKind::Normal) { return Machine().TurnsLeft(kind); }
    static void GiveTurns(int count) {
        game::CreditItem(Machine().Side(game::SpinKind::Normal).TurnItem, count);
    }
    static void Choose(std::size_t bet) {
        auto bets = engine::App::World().Root().AllInChildren<game::SpinBet>();
        if (bet < bets.size()) bets[bet]->template Need<engine::Button>().OnClicked.Raise();
    }

    /// Has each turn bring a coin or a part. The bar turns parts into as many coins.
    virtual void MakeTurnsWorthOne() {
        for (auto kind : {game::SpinKind::Normal, game::SpinKind::Premium}) {
            for (auto& step : const_cast<game::SpinSide&>(Machine().Side(kind)).FillBarConfig) {
                step.TargetCount = 3;
                step.RewardItem = {.ItemIdentifier = "Coin", .ItemAmount = 3};
            }
        }
    }
    static int Gained() {
        return Owned("Coin") + Owned(Machine().Side(game::SpinKind::Normal).PartItem) +
               Owned(Machine().Side(game::SpinKind::Premium).PartItem);
    }
    /// Also collects what the bar holds then.
    void Spin(const std::string& spinButton) {
        game.Tap(spinButton);
        game.Seconds(10);
        for (;;) {
            if (auto* rewards = game.TryFind("PopupEventReward"))
                rewards->template Need<game::BasePopup>().Close();
            game.Seconds(1);
            if (!game.TryFind("collectButton")) return;
            game.Tap("collectButton");
        }
    }
    /// Who has bet the last hundred turns at once hasn't agreed to pay a hundred diamonds.
    void GoOverToDiamondsAndBack(const std::string& spinButton) {
        using game::SpinKind;
        const auto price = [&] { return game.Get<engine::Text>("spinPriceText").Content(); };
        game::CreditItem("Diamond", 500);
        GiveTurns(100 - Turns());
        Choose(3);
        EXPECT_FALSE(game.TryFind("spinPriceText"));
        Spin(spinButton);
        ASSERT_EQ(Turns(), 0);
        const int diamonds = Turns(SpinKind::Premium);
        EXPECT_EQ(price(), "1");
        Spin(spinButton);
        EXPECT_EQ(Turns(SpinKind::Premium), diamonds - 1);
        Choose(2);
        EXPECT_EQ(price(), "10");
        GiveTurns(50);
        Spin(spinButton);
        EXPECT_EQ(Turns(), 49);
    }
    /// Whatever the player does, and whenever the run ends: each turn that is gone was paid for once, and
    /// then screen and input are free.
    void PlayByChance(const std::string& spinButton) {
        using game::SpinKind;
        const std::string taken = "PopupEventReward/closeButton";
        const std::vector<std::string> buttons{spinButton, "collectButton", "closeButton", "confirmButton",
                                               "skipBtn"};
        engine::Random chance;
        chance.Seed(3);
        const int end = chance.Between(50, 110);
        MakeTurnsWorthOne();
        GiveTurns(300);
        const int gained = Gained();
        int turns = Turns() + Turns(SpinKind::Premium);
        for (int i = 0; i < 150; ++i) {
            if (!Popups().IsAnyPopupOpen()) {
                Machine().OpenEventPopup();
                game.Seconds(0.5);
            }
            const int act = chance.Between(0, 14);
            if (act < 8) {
                auto& button = buttons[act < 4 ? 0 : chance.Index(buttons.size())];
                // The finger goes there, whatever lies over it.
                if (game.TryFind(taken)) game.Tap(game.PlaceOf(taken)), game.Seconds(0.5);
                if (game.TryFind(button)) {
                    game.Press(game.PlaceOf(button));
                    game.Seconds(act == 0 ? 1 : 0.1);
                    game.Lift();
                }
            }
            if (act == 8 || act == 9) Choose(chance.Index(4));
            if (act == 10) Popups().CloseAllPopup();
            if (act == 11) game.Minimise(), game.Restore(engine::TimeSpan::FromHours(chance.Between(0, 3)));
            if (act == 12) {
                Restart();
                game.Seconds(2);
                MakeTurnsWorthOne();
            }
            if (act == 13) {
                const int more = chance.Between(1, 30);
                const game::ItemId items[]{Machine().Side(SpinKind::Normal).TurnItem, "ExtraTurn", "Diamond"};
                game::CreditItem(items[chance.Index(3)], more);
                turns += more;
            }
            if (i == end) game::GetService<game::EventSwitches>().End(identifier);
            game.Seconds(chance.Between(0.1f, 3.0f));
        }
        for (int i = 0; i < 5; ++i) Popups().CloseAllPopup(), game.Seconds(1);
        const int spent = turns - Turns() - Turns(SpinKind::Premium);
        EXPECT_GT(spent, 100);
        EXPECT_EQ(Gained() - gained, spent);
        EXPECT_FALSE(Popups().IsAnyPopupOpen());
        EXPECT_TRUE(game::GetService<game::UIService>().GetInactiveCanvasNames().empty());
    }
};

/// In taps of energy: a thing of the board is worth what it takes to make it.
inline double WorthOf(game::EventBaseSpinEvent& machine, game::SpinKind kind, const game::ItemId& item) {
    static const std::map<std::string, double> worth{{"Energy", 1},
                                                     {"Coin", 0.4},
                                                     {"Diamond", 4},
                                                     {"EndlessEnergy", 10},
                                                     {"AnimalPiece_Common", 3},
                                                     {"AnimalPiece_Rare", 6},
                                                     {"AnimalPiece_Epic", 12},
                                                     {"merge_reward_selectableresourceobject_1", 8},
                                                     {"merge_reward_source_love_1", 40},
                                                     {"merge_reward_source_dog_1", 40}};
    if (auto known = worth.find(item); known != worth.end()) return known->second;
    if (item != machine.Side(kind).PartItem) return std::exp2(item.back() - '1');  // merge_reward_plant_5
    double parts = 0, rewards = 0;
    for (auto& step : machine.Side(kind).FillBarConfig) {
        if (step.IsUniqueReward) continue;
        parts += step.TargetCount;
        rewards += step.RewardItem.ItemAmount * WorthOf(machine, kind, step.RewardItem.ItemIdentifier);
    }
    return rewards / parts;
}
