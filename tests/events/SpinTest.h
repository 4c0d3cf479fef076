#pragma once

#include <map>
#include <string>

#include "core/items/CreditItem.h"
#include "engine/app/App.h"
#include "engine/base/Random.h"
#include "events/core/EventService.h"
#include "events/spin/EventBaseSpinEvent.h"
#include "story/scenes/CutsceneData.h"
#include "support/StartedGame.h"
#include "trials/EventSwitches.h"
#include "ui/popup/PopupService.h"

/// A machine has just come to town, and is open.
template <class SpinEvent, class Popup>
struct SpinTest : StartedGame {
    explicit SpinTest(const std::string& identifier) : StartedGame("Events") {
        engine::App::Random().Seed(1);
        game::GetService<game::EventSwitches>().Offer(identifier);
        game.Seconds(1);
        Popups().CloseAllPopup();
        EXPECT_TRUE(game.Until([] { return Popups().template CheckPopupOpen<Popup>(); }));
        game.Seconds(1);
    }

    static SpinEvent& Machine() {
        return *game::GetService<game::EventService>().GetEventOfType<SpinEvent>();
    }
    static game::PopupService& Popups() { return game::GetService<game::PopupService>(); }
    static int Turns(game::SpinKind kind = game::SpinKind::Normal) { return Machine().TurnsLeft(kind); }
    static void GiveTurns(int count) {
        game::CreditItem(Machine().Side(game::SpinKind::Normal).TurnItem, count);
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
                                                     {"merge_reward_plant_3", 4},
                                                     {"merge_reward_plant_4", 8},
                                                     {"merge_reward_wood_3", 4},
                                                     {"merge_reward_wood_4", 8},
                                                     {"merge_reward_tool_3", 4},
                                                     {"merge_reward_selectableresourceobject_1", 8},
                                                     {"merge_reward_source_love_1", 40},
                                                     {"merge_reward_source_dog_1", 40}};
    if (item != machine.Side(kind).PartItem) return worth.at(item);
    double parts = 0, rewards = 0;
    for (auto& step : machine.Side(kind).FillBarConfig) {
        if (step.IsUniqueReward) continue;
        parts += step.TargetCount;
        rewards += step.RewardItem.ItemAmount * WorthOf(machine, kind, step.RewardItem.ItemIdentifier);
    }
    return rewards / parts;
}
