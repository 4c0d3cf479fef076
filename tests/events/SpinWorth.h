#pragma once

#include <map>
#include <string>

#include "events/spin/EventBaseSpinEvent.h"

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
