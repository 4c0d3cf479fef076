#include "events/spin/wheel/PopupWheelOfFortune.h"

#include <cmath>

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
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "events/spin/SpinBets.h"
#include "events/spin/SpinFillBar.h"
#include "events/spin/wheel/WheelOfFortuneRewardViewModel.h"
#include "events/spin/wheel/WheelPointer.h"
#include "ui/flights/RewardFlights.h"
#include "ui/popup/PopupService.h"
#include "ui/popups/PopupEventReward.h"
#include "ui/shop/PriceDisplay.h"

namespace game {

REGISTER(PopupWheelOfFortune);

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
    // Another wheel begins upright: as the machine is squeezed then, a turned one would come off its rim.
    if (std::exchange(_shownKind, Kind()) != Kind()) Turn(0);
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
    _motion = MotionTo(spin.Segment);
    _begin = App::Clock().GameSeconds();
    PlaySound("Wheel_Start");
    _showman->Play("Showman_Watches");
    for (double passed = 0; passed < _motion.Length(); passed = App::Clock().GameSeconds() - _begin) {
        Turn(_motion.At(passed));
        co_await NextFrame();
    }
    Turn(_motion.At(_motion.Length()));
    _skipBtn->SetActive(false);
    co_await Seconds(ShowWin(spin));
    Wheel().PayPrizes();
    if (IsPart(spin.Prizes[0])) {
        co_await ShowParts();
    } else {
        GetService<PopupService>().OpenPopup<PopupEventReward>({.RewardData = spin.Prizes},
                                                               PopupLayer::Reward);
    }
    _spinBtn->SetActive(true);
    SetSpinning(false);
}

WheelMotion PopupWheelOfFortune::MotionTo(std::size_t segment) const {
    const float width = 360 / static_cast<float>(_rewardViewModels.size());
    const float from = std::fmod(_angle, 360.0f);
    const float to = 360 * static_cast<float>(_minSpinRounds + 1) - width * static_cast<float>(segment);
    const auto end = App::Random().Index(2) ? WheelMotion::End::SlipsPast : WheelMotion::End::RollsBack;
    return WheelMotion::RunOut(from, to, width / 2, _spinDuration, end);
}

void PopupWheelOfFortune::OnSkipClicked() {
    const double passed = App::Clock().GameSeconds() - _begin;
    if (!IsSpinning() || passed + 0.4 > _motion.Length()) return;
    const float from = std::fmod(_motion.At(passed), 360.0f);
    const float to = std::fmod(_motion.At(_motion.Length()), 360.0f);
    _motion = WheelMotion::Shortly(from, to < from ? to + 360 : to, 0.35);
    _begin = App::Clock().GameSeconds();
}

void PopupWheelOfFortune::Turn(float angle) {
    _pointer->Follow(_angle, angle, 360 / static_cast<float>(_rewardViewModels.size()));
    _angle = angle;
    for (auto& base : _rotationBases) base->SetLocalRotation(-angle);
}

double PopupWheelOfFortune::ShowWin(const WheelSpin& spin) {
    auto& hit = *_rewardViewModels[spin.Segment];
    hit.PlayGlow();
    _showman->Play("Showman_Cheers");
    const bool isPart = IsPart(spin.Prizes[0]);
    PlaySound(isPart ? "Slot_Win_1" : "Slot_Win_2");
    if (!isPart) return 0.9;
    const Image& icon = hit.RewardIcon();
    return GetService<RewardFlights>().PlayFlyingItemEffect(icon.Sprite(), 1, icon.Position(),
                                                            FillBar().PartPlace(), 0);
}

}  // namespace game
