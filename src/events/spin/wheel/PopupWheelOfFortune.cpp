#include "events/spin/wheel/PopupWheelOfFortune.h"

#include <cmath>

#include "core/items/Icons.h"
#include "core/localization/Loca.h"
#include "core/process/ProcessService.h"
#include "core/services/GetService.h"
#include "core/util/TarrowinTimerFormatHelper.h"
#include "engine/app/App.h"
#include "engine/base/Clock.h"
#include "engine/base/Random.h"
#include "engine/describe/Register.h"
#include "engine/motion/Animation.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "events/spin/SpinBets.h"
#include "events/spin/SpinFillBar.h"
#include "events/spin/wheel/WheelOfFortuneRewardViewModel.h"
#include "events/spin/wheel/WheelPointer.h"
#include "ui/flights/RewardFlights.h"
#include "ui/popup/PopupService.h"
#include "ui/popups/PopupEventReward.h"
#include "ui/shop/PriceDisplay.h"
#include "ui/sound/SoundService.h"

namespace game {

REGISTER(PopupWheelOfFortune);

namespace {

void PlaySound(const std::string& name) { GetService<SoundService>().PlaySound("Effects", name); }

}  // namespace

void PopupWheelOfFortune::Fill() {
    PopupSpinMachine::Fill();
    _spinBtn->OnClicked.Add(this, &PopupWheelOfFortune::OnNextTurnClicked);
    _skipBtn->OnClicked.Add(this, &PopupWheelOfFortune::OnSkipClicked);
    _skipBtn->SetActive(false);
    Wheel().OnRewardsGenerated.Add(this, &PopupWheelOfFortune::Refresh);
    GetService<ProcessService>().OnTick.Add(this, &PopupWheelOfFortune::ShowTimeLeft);
    ShowTimeLeft();
}

void PopupWheelOfFortune::ShowMachine() {
    const auto segments = Wheel().Segments(Kind());
    for (std::size_t i = 0; i < _rewardViewModels.size(); ++i)
        _rewardViewModels[i]->Setup(segments.at(i), Bet());
}

/// Until there are new prizes, unless the wheel is gone by then.
void PopupWheelOfFortune::ShowTimeLeft() {
    const TimeSpan left = Wheel().ExpireTime();
    _timer->SetActive(App::Clock().UtcNow() + left < Wheel().EndDate());
    const char* format = left >= TimeSpan::FromDays(1)      ? "dh"
                         : left >= TimeSpan::FromHours(1)   ? "hm"
                         : left >= TimeSpan::FromMinutes(1) ? "m"
                                                            : "s";
    _timerTxt->SetText(Loca::Filled(Loca::Get(LocaTable::Events, "wof_new_prizes"), "$time$",
                                    ConvertTimeToStandardFormat(left, format)));
}

// A spin

void PopupWheelOfFortune::OnNextTurnClicked() {
    if (!CanSpin()) return;
    SetSpinning(true);  // first, or the wheel would change as soon as its turns are gone
    if (auto spin = Wheel().StartSpin(Kind(), Bet())) {
        StartRoutine(Play(*spin));
    } else {
        SetSpinning(false);
    }
}

Routine PopupWheelOfFortune::Play(WheelSpin spin) {
    _spinBtn->SetActive(false);
    _skipBtn->SetActive(true);
    const auto segments = static_cast<float>(_rewardViewModels.size());
    const float segment = 360 / segments;
    const float from = std::fmod(_angle, 360.0f);
    const float to =
        360 * static_cast<float>(_minSpinRounds + 1) - segment * static_cast<float>(spin.Segment);
    const auto end = App::Random().Index(2) ? WheelMotion::End::SlipsPast : WheelMotion::End::RollsBack;
    _motion = WheelMotion::RunOut(from, to, segment / 2, _spinDuration, end);
    _begin = App::Clock().GameSeconds();
    PlaySound("Wheel_Start");
    _showman->Play("Showman_Watches");
    for (double passed = 0; passed < _motion.Length(); passed = App::Clock().GameSeconds() - _begin) {
        Turn(_motion.At(passed));
        co_await NextFrame();
    }
    Turn(to);
    _skipBtn->SetActive(false);
    ShowWin(spin);
    co_await Seconds(0.9);
    Wheel().PayPrizes();
    if (!IsPart(spin.Prizes[0]))
        GetService<PopupService>().OpenPopup<PopupEventReward>({.RewardData = spin.Prizes},
                                                               PopupLayer::Reward);
    _spinBtn->SetActive(true);
    SetSpinning(false);
}

void PopupWheelOfFortune::OnSkipClicked() {
    const double passed = App::Clock().GameSeconds() - _begin;
    if (!IsSpinning() || passed + 0.4 > _motion.Length()) return;
    const float to = _motion.At(_motion.Length());
    const float from = std::fmod(_motion.At(passed), 360.0f);
    _motion = WheelMotion::Shortly(
        from, std::fmod(to, 360.0f) + (std::fmod(to, 360.0f) < from ? 360.0f : 0.0f), 0.35);
    _begin = App::Clock().GameSeconds();
}

void PopupWheelOfFortune::Turn(float angle) {
    _pointer->Follow(_angle, angle, 360 / static_cast<float>(_rewardViewModels.size()));
    _angle = angle;
    for (auto& base : _rotationBases) base->SetLocalRotation(-angle);
}

void PopupWheelOfFortune::ShowWin(const WheelSpin& spin) {
    auto& hit = *_rewardViewModels[spin.Segment];
    hit.PlayGlow();
    _showman->Play("Showman_Cheers");
    const EventItem& prize = spin.Prizes[0];
    const bool isPart = IsPart(prize);
    PlaySound(isPart ? "Slot_Win_1" : "Slot_Win_2");
    if (isPart)
        GetService<RewardFlights>().PlayFlyingItemEffect(Icons::GetSpriteForItem(prize), 1,
                                                         hit.RewardIconPosition(), FillBar().PartPlace(), 0);
}

}  // namespace game
