#include "runner/run/AlpacaRunHelper.h"

#include "core/services/GetService.h"
#include "engine/app/App.h"
#include "engine/base/Clock.h"
#include "engine/base/Contains.h"
#include "engine/describe/Register.h"
#include "runner/run/AlpacaRunHUD.h"
#include "runner/run/AlpacaRunInput.h"
#include "runner/run/FogScript.h"
#include "runner/run/PlayerController.h"
#include "runner/run/RunScanner.h"
#include "runner/run/TrackGenerator.h"
#include "ui/UIService.h"

namespace game {

REGISTER(AlpacaRunHelper);

Ref<AlpacaRunHelper> AlpacaRunHelper::Instance;

void AlpacaRunHelper::Created() { Instance = this; }

RunScanner& AlpacaRunHelper::Scanner() const { return Need<RunScanner>(); }

void AlpacaRunHelper::Begin(RunConditions conditions) {
    if (_hasBegun) throw std::logic_error("This run has begun already");
    _conditions = std::move(conditions);
    const auto value = [&](AbilityType ability) {
        return _conditions.Animal->GetAbilityValue(ability, _conditions.Levels.At(ability));
    };
    const std::int32_t bonus = Has(BoosterItem::Health) ? _boosterHealthBonusHP : 0;
    _playerController->Setup(_conditions.Animal->Identifier(), value(AbilityType::Health) + bonus,
                             value(AbilityType::Shoe), value(AbilityType::Inventory));
    _trackGenerator->Setup();
    if (Has(BoosterItem::Scanner)) Scanner().Begin();
    Need<AlpacaRunInput>().Setup();
    GetService<UIService>().Hud<AlpacaRunHUD>().Follow(*this);
    _toCount = _startCountdownInSec;
    constexpr float ArrivalSeconds = 0.6f;  // until the countdown: the loading screen goes
    _moment = -ArrivalSeconds;
    _hasBegun = true;
}

bool AlpacaRunHelper::Has(BoosterItem booster) const { return Contains(_conditions.Boosters, booster); }

void AlpacaRunHelper::EveryFrame() {
    if (!_hasBegun) return;
    const double before = _moment;
    _moment += App::Clock().Delta();
    CountDown();
    _playerController->Advance(before, _moment);
    _trackGenerator->Advance();
    RaiseFog();
}

void AlpacaRunHelper::CountDown() {
    for (; _toCount > 0 && _moment >= _startCountdownInSec - _toCount; --_toCount)
        CountdownUpdate.Raise(_toCount);
    if (_isGameRunning || _isOver || _moment < StartMoment()) return;
    _isGameRunning = true;
    GameStarted.Raise();
}

void AlpacaRunHelper::RaiseFog() {
    if (_isFoggy || _playerController->PlayerDistance() < _fogStartDistance) return;
    _isFoggy = true;
    _fogScript->SetFog(true, Has(BoosterItem::Firefly));
}

void AlpacaRunHelper::End(RunEnd how) {
    if (!_isGameRunning) return;
    _isGameRunning = false;
    _isOver = true;
    _end = how;
    _endMoment = _moment;
    Scanner().End();
    GameOver.Raise();
    StartRoutine(StartGameOver());
}

Routine AlpacaRunHelper::StartGameOver() {
    co_await Seconds(1);
    ResultDue.Raise();
}

}  // namespace game
