#include "runner/run/PlayerController.h"

#include <algorithm>
#include <cmath>

#include "core/services/GetService.h"
#include "engine/describe/Register.h"
#include "runner/run/AlpacaRunHelper.h"
#include "runner/run/RunnerModel.h"
#include "runner/run/RunnerSteering.h"
#include "runner/run/TrackGenerator.h"
#include "runner/run/TriggerBox.h"
#include "ui/HapticService.h"

namespace game {

REGISTER(PlayerController);

void PlayerController::Setup(const std::string& animal, std::int32_t health, std::int32_t metres,
                             std::int32_t capacity) {
    _run = AlpacaRunHelper::Instance;
    _playerStartPos = Position();
    _playerHealth = health;
    _playerDistanceMax = metres;
    _playerInventoryCap = capacity;
    _playerDistance = _run->Conditions().FirstMetre;
    _playerModelContainer->Show(animal);
    Need<RunnerSteering>().Begin();
    _run->GameStarted.Add(this, [this] { _playerModelContainer->SetRunning(true); });
    _run->GameOver.Add(this, [this] {
        _playerModelContainer->SetRunning(false);
        if (_run->HowItEnded() != RunEnd::Fallen) _playerModelContainer->Cheer();
        _stoppedAt = _ahead;
    });
    PlayerDistanceUpdated.Raise(_playerDistance);
}

double PlayerController::MomentAt(float ahead) const { return _run->StartMoment() + ahead / _playerSpeed; }

void PlayerController::MoveAside(float to) { _aside = std::clamp(to, _run->ClampLeft(), _run->ClampRight()); }

void PlayerController::Advance(double from, double to) {
    const float before = Position().x;
    _run->IsGameRunning() ? Run(from, to) : Coast();
    Object().SetPosition(_playerStartPos + Vector3{_aside, 0, _ahead});
    if (to > from) _playerModelContainer->Lean((Position().x - before) / static_cast<float>(to - from));
}

/// What lies beyond the finish, or before the start, is out of its reach, even in a frame that leads there.
void PlayerController::Run(double from, double to) {
    const float finish =
        static_cast<float>(_playerDistanceMax - _run->Conditions().FirstMetre) / _run->WorldUnitInMeters();
    from = std::max(from, _run->StartMoment());
    to = std::min(to, MomentAt(finish));
    const Vector3 before = Position();
    _ahead = std::min(static_cast<float>((to - _run->StartMoment()) * _playerSpeed), finish);
    TouchBoxes(before, from, to);
    if (_run->IsGameRunning()) UpdateDistance();
}

/// All that it got into on its way of this frame, in that order.
void PlayerController::TouchBoxes(Vector3 before, double from, double to) {
    constexpr Vector2 Size{1.2f, 0.2f};  // of what of the runner touches things, across the way and along it
    const Vector3 now = _playerStartPos + Vector3{_aside, 0, _ahead};
    const Vector2 begin{before.x, before.z}, end{now.x, now.z};
    _touches.clear();
    _run->Track().ForBoxesNear(end.y, [&](TriggerBox& box) {
        const auto passage =
            PassageThrough(box.Half() + Size / 2, begin - box.PlaceAt(from), end - box.PlaceAt(to));
        const bool staysInside = passage && passage->Out >= 1;
        if (box.HoldsRunner && !staysInside) {
            box.HoldsRunner = false;
            box.RunnerLeft(*this);
        } else if (passage && !box.HoldsRunner) {
            _touches.push_back({box, from + passage->In * (to - from), !staysInside});
        }
    });
    std::ranges::sort(_touches, {}, &Touch::Moment);
    for (const Touch& touch : _touches) {
        if (!_run->IsGameRunning()) return;
        touch.Box->HoldsRunner = true;
        touch.Box->RunnerEntered(*this, touch.Moment);
        // What it has passed by now it has also left, or nothing would hit it any more.
        if (!touch.Passed) continue;
        touch.Box->HoldsRunner = false;
        touch.Box->RunnerLeft(*this);
    }
}

void PlayerController::UpdateDistance() {
    // The finish, too, is a whole metre, whatever the last digit of a float says.
    const auto distance = _run->Conditions().FirstMetre +
                          static_cast<std::int32_t>(_ahead * _run->WorldUnitInMeters() + 0.0005f);
    if (distance == _playerDistance) return;
    _playerDistance = distance;
    PlayerDistanceUpdated.Raise(distance);
    if (distance >= _playerDistanceMax) _run->End(RunEnd::Finished);
}

/// It doesn't stop at once, unless it has fallen.
void PlayerController::Coast() {
    const float since = _run->SinceEnd();
    if (since <= 0) return;
    const float braking = _run->HowItEnded() == RunEnd::Fallen ? 6 : 1.6f;
    _ahead = _stoppedAt + _playerSpeed / braking * (1 - std::exp(-braking * since));
}

bool PlayerController::ObstacleHit(double moment) {
    // Three rows of the way are exactly a second apart, and rounding must not decide on a heart.
    constexpr double Rounding = 0.01;
    if (_isColliding || moment < _vulnerableFrom + Rounding) return false;
    _isColliding = true;
    _vulnerableFrom = moment + _playerHitInvulnerablityInSeconds;
    --_playerHealth;
    PlayerHealthUpdated.Raise(_playerHealth);
    _playerModelContainer->Flinch(static_cast<float>(_playerHitInvulnerablityInSeconds));
    GetService<HapticService>().PlayHaptic("AlpacaRun_Hit");
    if (_playerHealth <= 0) _run->End(RunEnd::Fallen);
    return true;
}

bool PlayerController::ItemCollected(const Shared<const CollectibleItem>& item) {
    if (_playerItemCount >= _playerInventoryCap) return false;
    auto found = std::ranges::find(_playerInventory, item, &CollectedItem::Item);
    if (found == _playerInventory.end()) found = _playerInventory.insert(found, {item, 0});
    ++found->Count;
    ++_playerItemCount;
    PlayerInventoryAmountUpdated.Raise(_playerItemCount);
    _playerScore += item->GetScore();
    PlayerScoreUpdated.Raise(_playerScore);
    GetService<HapticService>().PlayHaptic(HapticService::AlpacaRunCollectClip);
    if (_playerItemCount >= _playerInventoryCap) _run->End(RunEnd::BagFull);
    return true;
}

}  // namespace game
