#include "events/spin/slots/PopupSlotMachine.h"

#include <algorithm>

#include "core/localization/Loca.h"
#include "core/services/GetService.h"
#include "engine/base/Contains.h"
#include "engine/describe/Register.h"
#include "engine/motion/Animation.h"
#include "engine/ui/Text.h"
#include "events/spin/slots/AutoSpinableButton.h"
#include "events/spin/slots/SlotMachineReelComponent.h"
#include "events/spin/slots/SlotMachineRewardEffect.h"
#include "events/spin/slots/SlotMachineSlotViewModel.h"
#include "events/spin/SpinBets.h"
#include "events/spin/SpinFillBar.h"
#include "ui/flights/RewardFlights.h"
#include "ui/popup/PopupService.h"
#include "ui/popups/PopupEventReward.h"
#include "ui/shop/PriceDisplay.h"

namespace game {

REGISTER(PopupSlotMachine);

void PopupSlotMachine::Fill() {
    PopupSpinMachine::Fill();
    _autoSpinBtn->OnSpinClicked.Add(this, &PopupSlotMachine::OnSpinClicked);
}

void PopupSlotMachine::ShowMachine() {
    const bool isBetUnlocked = Machine().IsBetUnlocked(Kind());
    _betChoice->SetActive(isBetUnlocked);
    _guests->SetActive(!isBetUnlocked);
    _autoSpinBtn->SetAutoSpinPossible(isBetUnlocked && Machine().TurnsLeft(Kind()) > 0);
    ShowButton();
    auto& side = Machine().Machine(Kind());
    if (std::exchange(_shownSide, &side) == &side) return;
    std::vector<Sprite> symbols;
    for (std::size_t i = 0; i < side.RewardTemplates.size(); ++i) symbols.push_back(IconOf(i));
    for (auto& reel : _reelComponents) reel->Setup(symbols);
}

Sprite PopupSlotMachine::IconOf(std::size_t symbol) const {
    return Machine().Machine(Kind()).RewardTemplates[symbol].Icon();
}

/// During a single spin there is nothing to do with it.
void PopupSlotMachine::ShowButton() {
    _autoSpinBtn->SetInteractable(_isSeries || !IsSpinning());
    _autoSpinBtn->SetPictures(_isSeries ? _runningPictures : SpinPictures());
    _autoSpinTxt->SetText(
        Loca::Get(LocaTable::Events, _isSeries                         ? "slot_tap_to_stop"
                                     : Kind() == SpinKind::Premium     ? "slot_spin_with_diamonds"
                                     : Machine().IsBetUnlocked(Kind()) ? "slot_hold_to_go_on"
                                                                       : "slot_first_spins"));
}

/// The spin that is under way in a series is then its last one.
void PopupSlotMachine::OnSpinClicked(bool isHeld) {
    const bool begins = CanSpin();
    _isSeries = begins && isHeld;
    if (begins) {
        StartRoutine(Play());
    } else {
        ShowButton();
    }
}

/// A series that was begun with turns never goes over to diamonds by itself.
Routine PopupSlotMachine::Play() {
    const SpinKind kind = Kind();
    const bool isSeries = _isSeries;
    std::vector<EventItem> won;
    do {
        SetSpinning(true);
        ShowButton();
        const std::int32_t bet = Machine().IsBetUnlocked(kind) ? Bet() : Machine().BetAmountConfig.front();
        const SlotMachineSpin spin = Machine().Begin(kind, bet);
        co_await Turn(spin);
        if (Machine().Finish(spin)) {
            std::ranges::copy_if(spin.Prizes, std::back_inserter(won),
                                 [&](auto& prize) { return isSeries || !IsPart(prize); });
            if (spin.IsDeadLoss) co_await ShowLoss(spin);
            if (!spin.Prizes.empty()) co_await ShowWin(spin, isSeries);
            const bool isNothing = !spin.IsDeadLoss && spin.Prizes.empty();
            if (isNothing && _isSeries) co_await Seconds(1);  // or the next one would begin before it is seen
        }
        // From the shop nobody could stop it, and it would take the diamonds that they buy there.
        _isSeries = _isSeries && GetService<PopupService>().IsUppermost(*this) &&
                    Machine().NextKind() == kind && Machine().TurnsLeft(kind) > 0;
        if (!_isSeries) Machine().PayPrizes();
        const bool hasParts = std::ranges::any_of(spin.Prizes, [this](auto& prize) { return IsPart(prize); });
        if (hasParts && !isSeries) co_await ShowParts();
        if (!_isSeries) ShowRewards(std::move(won));
        SetSpinning(false);
    } while (_isSeries);
}

/// When the first two show the same, the last one keeps the player waiting.
Routine PopupSlotMachine::Turn(SlotMachineSpin spin) {
    const bool mayBeLine = !spin.IsDeadLoss && spin.Symbols[0] == spin.Symbols[1];
    PlaySound("Slot_Start");
    for (std::size_t i = 0; i < _reelComponents.size(); ++i) {
        _reelComponents[i]->Spin(spin.Symbols[i], mayBeLine && i + 1 == _reelComponents.size());
        co_await Seconds(0.5);
    }
    for (std::size_t i = 0; i < _reelComponents.size(); ++i) {
        co_await Until{[this, i] { return !_reelComponents[i]->IsSpinning(); }};
        PlaySound("Slot_Stop");
    }
}

Routine PopupSlotMachine::ShowLoss(SlotMachineSpin spin) {
    co_await Seconds(0.25);
    auto& symbols = Machine().Machine(spin.Kind).RewardTemplates;
    const auto thief =
        std::ranges::find_if(spin.Symbols, [&](auto place) { return symbols[place].IsDeadLoss; });
    for (auto& reel : _reelComponents) reel->Middle().AnimateDeadLoss(IconOf(*thief));
    _thief->Play();
    PlaySound("Slot_Fox");
    co_await Seconds(1);
}

/// Parts fly to the bar. In a series, which is paid at its end, they are rewards like all others.
Routine PopupSlotMachine::ShowWin(SlotMachineSpin spin, bool isOfSeries) {
    co_await Seconds(0.1);
    for (std::size_t i = 0; i < _reelComponents.size(); ++i)
        if (Contains(spin.Paying, spin.Symbols[i])) _reelComponents[i]->Middle().Highlight();
    std::ptrdiff_t most = 0;  // reels that show the same
    for (std::size_t place : spin.Paying) most = std::max(most, std::ranges::count(spin.Symbols, place));
    PlaySound("Slot_Win_" + std::to_string(most));
    co_await Seconds(0.25);
    double seconds = 0;
    std::vector<Sprite> icons;
    for (std::size_t i = 0; i < spin.Paying.size(); ++i) {
        if (IsPart(spin.Prizes[i]) && !isOfSeries) {
            seconds = FlyParts(spin, spin.Paying[i]);
        } else {
            icons.push_back(IconOf(spin.Paying[i]));
        }
    }
    if (!icons.empty()) seconds = std::max(seconds, _rewardEffect->Play(icons));
    co_await Seconds(seconds);
}

double PopupSlotMachine::FlyParts(const SlotMachineSpin& spin, std::size_t symbol) const {
    double seconds = 0;
    for (std::size_t i = 0; i < _reelComponents.size(); ++i) {
        if (spin.Symbols[i] != symbol) continue;
        seconds = GetService<RewardFlights>().PlayFlyingItemEffect(
            IconOf(symbol), 1, _reelComponents[i]->Middle().Object().Position(), FillBar().PartPlace(), 0);
    }
    return seconds;
}

void PopupSlotMachine::ShowRewards(std::vector<EventItem> won) const {
    if (!won.empty())
        GetService<PopupService>().OpenPopup<PopupEventReward>({.RewardData = std::move(won)},
                                                               PopupLayer::Reward);
}

}  // namespace game
