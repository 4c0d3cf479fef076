#include "runner/run/AlpacaRunHUD.h"

#include "core/localization/Loca.h"
#include "core/services/GetService.h"
#include "engine/describe/Register.h"
#include "engine/motion/Animation.h"
#include "engine/motion/Tween.h"
#include "engine/ui/Text.h"
#include "runner/run/AlpacaRunHelper.h"
#include "runner/run/PlayerController.h"
#include "ui/sound/SoundService.h"

namespace game {

REGISTER(AlpacaRunHUD);

namespace {

void Play(const char* sound) { GetService<SoundService>().PlaySound("Effects", sound); }

}  // namespace

void AlpacaRunHUD::Follow(AlpacaRunHelper& run) {
    _run = run;
    auto& runner = run.Player();
    _maxHealth = runner.PlayerHealth();
    const auto showHealth = [this](std::int32_t health) {
        _healthText->SetText(Loca::OutOf(health, _maxHealth));
    };
    const auto showScore = [this](std::int32_t score) { _scoreText->SetText(Loca::Number(score)); };
    showHealth(_maxHealth);
    showScore(0);
    _distanceText->SetText(Loca::OutOf(runner.PlayerDistance(), runner.PlayerDistanceMax()));
    _inventoryText->SetText(Loca::OutOf(0, runner.PlayerInventoryCap()));
    _notification->SetActive(false);
    _confetti->SetActive(false);
    _timerText->SetActive(true);
    _timerText->SetAlpha(1);
    _timerText->SetText(run.StartCountdownInSec() > 0 ? std::to_string(run.StartCountdownInSec()) : "");

    run.CountdownUpdate.Add(this, [this](std::int32_t seconds) {
        _timerText->SetText(std::to_string(seconds));
        Play("Run_Count");
    });
    run.GameStarted.Add(this, [this] { StartRoutine(ShowGo()); });
    run.GameOver.Add(this, &AlpacaRunHUD::ShowEnd);
    runner.PlayerHealthUpdated.Add(this, showHealth);
    runner.PlayerInventoryAmountUpdated.Add(this, &AlpacaRunHUD::ShowItems);
    runner.PlayerDistanceUpdated.Add(this, &AlpacaRunHUD::ShowDistance);
    runner.PlayerScoreUpdated.Add(this, showScore);
}

Routine AlpacaRunHUD::ShowGo() {
    _timerText->SetText(Loca::Get(LocaTable::AlpacaRun, "countdown_go"));
    Play("Run_Go");
    co_await Tween(_timerText).Wait(0.8).Alpha(0, 0.2);
    _timerText->SetActive(false);
}

void AlpacaRunHUD::ShowDistance(std::int32_t metres) {
    const std::int32_t all = _run->Player().PlayerDistanceMax(), left = all - metres;
    _distanceText->SetText(Loca::OutOf(metres, all));
    if (metres != 0 && (left == all / 2 || left <= 10))
        Notify(Loca::Filled(Loca::Get(LocaTable::AlpacaRun, "notification_dist_left"), "$metres$",
                            std::to_string(left)));
}

void AlpacaRunHUD::ShowItems(std::int32_t count) {
    const std::string items = Loca::OutOf(count, _run->Player().PlayerInventoryCap());
    _inventoryText->SetText(items);
    if (count != 0) Notify(items);
}

void AlpacaRunHUD::ShowEnd() {
    constexpr double UntilTheResult = 2;
    _confetti->SetActive(_run->HowItEnded() != RunEnd::Fallen);
    switch (_run->HowItEnded()) {
        case RunEnd::Fallen:
            Play("Run_Over");
            return Notify(Loca::Get(LocaTable::AlpacaRun, "run_fallen"), UntilTheResult);
        case RunEnd::BagFull:
            Play("Run_Bag_Full");
            return Notify(Loca::Get(LocaTable::AlpacaRun, "run_bag_full"), UntilTheResult);
        case RunEnd::Finished:
            Play("Run_Finish");
            return Notify(Loca::Get(LocaTable::AlpacaRun, "run_finished"), UntilTheResult);
    }
}

/// Cuts short what is still being said.
void AlpacaRunHUD::Notify(const std::string& words, double seconds) {
    _notifying.Stop();
    _notificationText->SetText(words);
    _notification->SetActive(true);
    _notifying = StartRoutine(ShowNotification(seconds));
}

Routine AlpacaRunHUD::ShowNotification(double seconds) {
    co_await Seconds(_notification->Play(_notificationAnimationStart));
    co_await Seconds(seconds);
    co_await Seconds(_notification->Play(_notificationAnimationEnd));
    _notification->SetActive(false);
}

}  // namespace game
