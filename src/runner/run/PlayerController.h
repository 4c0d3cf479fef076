#pragma once

#include <string>
#include <vector>

#include "engine/scene/Component.h"
#include "runner/run/RunConditions.h"

namespace game {

class AlpacaRunHelper;
class RunnerModel;
class TriggerBox;

/// The runner: it goes ahead by itself, to the side as `RunnerSteering` has it, and stumbles over obstacles
/// and picks up finds on its way. It ends the run when it has no heart left, its bag is full, or it has come
/// as far as it can. The driver moves it, once a frame.
class PlayerController : public Component {
 public:
    Signal<std::int32_t> PlayerHealthUpdated, PlayerInventoryAmountUpdated, PlayerScoreUpdated;
    /// Each whole metre.
    Signal<std::int32_t> PlayerDistanceUpdated;

    /// Puts it at the start.
    void Setup(const std::string& animal, std::int32_t health, std::int32_t metres, std::int32_t capacity);
    /// From one moment of the run to another.
    void Advance(double from, double to);

    std::int32_t PlayerHealth() const { return _playerHealth; }
    std::int32_t PlayerDistance() const { return _playerDistance; }
    std::int32_t PlayerDistanceMax() const { return _playerDistanceMax; }
    std::int32_t PlayerInventoryCap() const { return _playerInventoryCap; }
    std::int32_t PlayerItemCount() const { return _playerItemCount; }
    /// In the order in which each was first found.
    const std::vector<CollectedItem>& PlayerInventory() const { return _playerInventory; }
    RunnerModel& Model() const { return *_playerModelContainer; }

    /// How far it is from the start, to the right and ahead, in world units.
    float Aside() const { return _aside; }
    float Ahead() const { return _ahead; }
    /// It is at this side from now on, within the bounds of the way.
    void MoveAside(float to);
    /// Units a second.
    float PlayerSpeed() const { return _playerSpeed; }
    /// When it is that far ahead.
    double MomentAt(float ahead) const;

    // What it got into says so.
    /// True when that costs a heart: not while it still stumbles over the last one.
    bool ObstacleHit(double moment);
    void ObstacleLeft() { _isColliding = false; }
    /// False when the bag is full.
    bool ItemCollected(const Shared<const CollectibleItem>& item);

 private:
    struct Touch {
        Ref<TriggerBox> Box;
        double Moment = 0;
        bool Passed = false;
    };

    void Run(double from, double to);
    void TouchBoxes(Vector3 before, double from, double to);
    void UpdateDistance();
    void Coast();

    Ref<RunnerModel> _playerModelContainer;
    float _playerSpeed = 12;
    std::int32_t _playerHitInvulnerablityInSeconds = 1;
    BOOST_DESCRIBE_CLASS(PlayerController, (Component), (), (),
                         (_playerModelContainer, _playerSpeed, _playerHitInvulnerablityInSeconds))

    Ref<AlpacaRunHelper> _run;
    std::int32_t _playerHealth = 0, _playerInventoryCap = 0, _playerDistanceMax = 0, _playerDistance = 0;
    std::int32_t _playerItemCount = 0, _playerScore = 0;
    std::vector<CollectedItem> _playerInventory;
    Vector3 _playerStartPos;
    float _aside = 0, _ahead = 0;
    float _stoppedAt = 0;  // how far ahead the run ended
    double _vulnerableFrom = 0;
    bool _isColliding = false;
    std::vector<Touch> _touches;  // of this frame; kept for its memory
};

}  // namespace game
