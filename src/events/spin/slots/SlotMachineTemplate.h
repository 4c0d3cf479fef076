#pragma once

#include <string>
#include <vector>

#include "engine/scene/Template.h"
#include "events/spin/SpinEventTemplate.h"

namespace game {

class PopupSlotMachine;

/// A symbol of the reels, and what it pays.
struct SlotMachineRewardTemplate : SpinEventRewardTemplate {
    std::string Name;                     // by which PredefinedSlotResults know it
    std::vector<float> RewardMultiplier;  // of its item: when one reel shows it, when two do, and when all do
    bool IsDeadLoss = false;              // wherever it shows, the spin pays nothing
    BOOST_DESCRIBE_CLASS(SlotMachineRewardTemplate, (SpinEventRewardTemplate),
                         (Name, RewardMultiplier, IsDeadLoss), (), ())

    /// When so many reels show it.
    std::int32_t AmountFor(std::int32_t count, std::int32_t bet) const;
};

/// One of the two ways to play a slot machine.
struct SlotMachineSide : SpinSide {
    static constexpr std::size_t LaneCount = 3;

    std::vector<SlotMachineRewardTemplate> RewardTemplates;
    /// How the player's first spins end, ever. As long as they last, there is nothing to bet on.
    std::vector<std::vector<std::string>> PredefinedSlotResults;
    std::string SpinStatisticKey;  // counts spins of one turn
    BOOST_DESCRIBE_CLASS(SlotMachineSide, (SpinSide),
                         (RewardTemplates, PredefinedSlotResults, SpinStatisticKey), (), ())

    /// Its place among the symbols; throws when there is none of that name.
    std::size_t PlaceOf(const std::string& symbol) const;
    void CheckContent() const;
};

/// A slot machine as its authors write it.
struct SlotMachineTemplate : SpinEventTemplate {
    SlotMachineSide Normal, Premium;
    OrNone<Template<PopupSlotMachine>> EventPopupPrefab;  // its own window, in place of the usual one
    BOOST_DESCRIBE_CLASS(SlotMachineTemplate, (SpinEventTemplate), (Normal, Premium, EventPopupPrefab), (),
                         ())

    const SlotMachineSide& Side(SpinKind kind) const override {
        return kind == SpinKind::Normal ? Normal : Premium;
    }
};

}  // namespace game
