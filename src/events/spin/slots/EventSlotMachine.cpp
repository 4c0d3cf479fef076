#include "events/spin/slots/EventSlotMachine.h"

#include <algorithm>
#include <stdexcept>

#include "core/services/GetService.h"
#include "core/statistics/StatisticService.h"
#include "engine/app/App.h"
#include "engine/base/Contains.h"
#include "engine/base/Random.h"
#include "engine/describe/Register.h"
#include "events/spin/DrawByWeight.h"
#include "events/spin/slots/PopupSlotMachine.h"
#include "story/scenes/CutsceneData.h"
#include "ui/popup/PopupService.h"

namespace game {

REGISTER(EventSlotMachine);
REGISTER_SAVED(EventDataSlotMachine, "Events.SlotMachine, Game");

namespace {

constexpr std::size_t Lanes = SlotMachineSide::LaneCount;

std::int32_t CountSpins(const SlotMachineSide& machine) {
    return GetService<StatisticService>().GetStatisticAmount(machine.SpinStatisticKey);
}

template <class Weight>
std::size_t DrawSymbol(const SlotMachineSide& machine, const Weight& weight) {
    return DrawByWeight(machine.RewardTemplates, weight) - machine.RewardTemplates.data();
}

}  // namespace

const SlotMachineSide& EventSlotMachine::Machine(SpinKind kind) {
    return dynamic_cast<const SlotMachineTemplate&>(CurrentTemplate()).Side(kind);
}

bool EventSlotMachine::IsBetUnlocked(SpinKind kind) {
    auto& machine = Machine(kind);
    return CountSpins(machine) >= static_cast<std::int32_t>(machine.PredefinedSlotResults.size());
}

std::vector<std::size_t> EventSlotMachine::GetSlotResults(SpinKind kind) {
    auto& machine = Machine(kind);
    std::vector<std::size_t> results;
    if (!IsBetUnlocked(kind)) {
        for (auto& symbol : machine.PredefinedSlotResults[CountSpins(machine)])
            results.push_back(machine.PlaceOf(symbol));
    } else if (EventData().NoLineCount >= EventData().MaxFailCount) {
        results.assign(Lanes, DrawSymbol(machine, [](auto& symbol) {
                           return symbol.IsDeadLoss ? 0 : symbol.RewardGainProbability;
                       }));
    } else {
        while (results.size() < Lanes)
            results.push_back(DrawSymbol(machine, &SlotMachineRewardTemplate::RewardGainProbability));
    }
    return results;
}

SlotMachineSpin EventSlotMachine::Begin(SpinKind kind, std::int32_t bet) {
    auto& symbols = Machine(kind).RewardTemplates;
    SlotMachineSpin spin{{.Kind = kind, .Bet = bet}, GetSlotResults(kind)};
    spin.IsDeadLoss =
        std::ranges::any_of(spin.Symbols, [&](auto place) { return symbols[place].IsDeadLoss; });
    if (spin.IsDeadLoss) return spin;
    for (std::size_t place : spin.Symbols) {
        if (Contains(spin.Paying, place)) continue;
        auto& symbol = symbols[place];
        const auto count = static_cast<std::int32_t>(std::ranges::count(spin.Symbols, place));
        const std::int32_t amount = symbol.AmountFor(count, bet);
        if (amount <= 0) continue;
        spin.Paying.push_back(place);
        spin.Prizes.push_back({symbol.Item.ItemIdentifier, amount, symbol.Item.ItemIcon});
    }
    return spin;
}

bool EventSlotMachine::Finish(const SlotMachineSpin& spin) {
    const bool isWritten = !IsBetUnlocked(spin.Kind);
    if (!Take(spin)) return false;
    if (!isWritten) Count(spin);
    return true;
}

void EventSlotMachine::Count(const SlotMachineSpin& spin) {
    const bool isLine = !spin.IsDeadLoss && std::ranges::count(spin.Symbols, spin.Symbols.front()) == Lanes;
    ++EventData().NoLineCount;
    if (isLine) DrawMaxFailCount();
}

void EventSlotMachine::DrawMaxFailCount() {
    EventData().NoLineCount = 0;
    EventData().MaxFailCount =
        static_cast<std::int32_t>(App::Random().Between(MaxFailCountRange[0], MaxFailCountRange[1]));
}

void EventSlotMachine::EventStarted() {
    EventBaseSpinEvent::EventStarted();
    DrawMaxFailCount();
}

PopupSpinMachine& EventSlotMachine::OpenMachine() {
    auto& machine = dynamic_cast<const SlotMachineTemplate&>(CurrentTemplate());
    return GetService<PopupService>().OpenPopup<PopupSlotMachine>({.SpinEvent = *this},
                                                                  machine.EventPopupPrefab);
}

void EventSlotMachine::CheckContent() const {
    EventBaseSpinEvent::CheckContent();
    if (MaxFailCountRange.size() != 2 || MaxFailCountRange[0] > MaxFailCountRange[1])
        throw std::runtime_error("\"MaxFailCountRange\" needs the fewest and the most spins without a line");
    // Any other count would stand still, and the first written spin come for ever.
    for (auto& machine : EventTemplates) {
        for (SpinKind kind : SpinKinds) {
            auto& side = dynamic_cast<const SlotMachineTemplate&>(*machine).Side(kind);
            const std::string count = SpinCount(kind, BetAmountConfig.front());
            if (!side.PredefinedSlotResults.empty() && side.SpinStatisticKey != count)
                throw std::runtime_error(machine->Name() + " needs the \"SpinStatisticKey\" \"" + count +
                                         "\" for its written spins");
        }
    }
}

}  // namespace game
