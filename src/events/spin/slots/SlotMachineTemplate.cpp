#include "events/spin/slots/SlotMachineTemplate.h"

#include <algorithm>
#include <cmath>
#include <functional>
#include <stdexcept>

#include "engine/describe/Register.h"
#include "events/spin/slots/PopupSlotMachine.h"
#include "story/scenes/CutsceneData.h"

namespace game {

REGISTER(SlotMachineTemplate);

std::int32_t SlotMachineRewardTemplate::AmountFor(std::int32_t count, std::int32_t bet) const {
    const float amount = RewardMultiplier.at(count - 1) * static_cast<float>(Item.ItemAmount);
    return static_cast<std::int32_t>(std::nearbyint(amount * static_cast<float>(bet)));
}

std::size_t SlotMachineSide::PlaceOf(const std::string& symbol) const {
    auto found = std::ranges::find(RewardTemplates, symbol, &SlotMachineRewardTemplate::Name);
    if (found == RewardTemplates.end()) throw std::runtime_error("there is no symbol \"" + symbol + "\"");
    return found - RewardTemplates.begin();
}

void SlotMachineSide::CheckContent() const {
    SpinSide::CheckContent();
    CheckPrizes(RewardTemplates);
    for (auto& symbol : RewardTemplates) {
        if (!symbol.IsDeadLoss && symbol.RewardMultiplier.size() != LaneCount)
            throw std::runtime_error(symbol.Name + " needs a multiplier for one, two and three reels");
        if (symbol.Item.IsNothing() && std::ranges::any_of(symbol.RewardMultiplier, std::identity()))
            throw std::runtime_error(symbol.Name + " needs an \"Item\" with its \"ItemAmount\"");
    }
    if (std::ranges::all_of(RewardTemplates, &SlotMachineRewardTemplate::IsDeadLoss))
        throw std::runtime_error("a machine needs symbols that pay");
    for (auto& result : PredefinedSlotResults) {
        if (result.size() != LaneCount) throw std::runtime_error("a written spin needs three symbols");
        for (auto& symbol : result) PlaceOf(symbol);
    }
}

}  // namespace game
