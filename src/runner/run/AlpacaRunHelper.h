#pragma once

#include "engine/scene/Component.h"
#include "runner/run/RunConditions.h"

namespace game {

class FogScript;
class PlayerController;
class RunScanner;
class TrackGenerator;

/// Drives a run: `Begin` puts the runner at the start and lays the way, then it counts down, and ends the run
/// when the runner says so. content/runner/world.json is the place around it; `RunOfEvent` begins it there.
///
/// The road of a frame is `EveryFrame`. All that counts is a matter of the run's time, and not of frames: a
/// finger finds and hits the same on a slow phone as on a quick one. So nothing on the way reads the clock;
/// it asks for `Moment`.
class AlpacaRunHelper : public Component {
 public:
    /// The driver of the run that is there.
    static Ref<AlpacaRunHelper> Instance;

    Signal<std::int32_t /*seconds left*/> CountdownUpdate;
    Signal<> GameStarted;
    /// The run is over: `HowItEnded` and what the runner carries stay as they are.
    Signal<> GameOver;
    /// A moment later. The player has seen how it ended, and may see what it brought.
    Signal<> ResultDue;

    /// Only once; whoever wants another run makes a new place.
    void Begin(RunConditions conditions);
    const RunConditions& Conditions() const { return _conditions; }
    /// The booster is in effect.
    bool Has(BoosterItem booster) const;

    /// Seconds since the countdown began, or until that. The run itself starts at `StartMoment`.
    double Moment() const { return _moment; }
    double StartMoment() const { return _startCountdownInSec; }
    std::int32_t StartCountdownInSec() const { return _startCountdownInSec; }
    bool IsGameRunning() const { return _isGameRunning; }
    /// Seconds since the end; 0 before it.
    float SinceEnd() const { return _isOver ? static_cast<float>(_moment - _endMoment) : 0; }

    /// Only the runner calls it. Nothing happens once the run is over.
    void End(RunEnd how);
    RunEnd HowItEnded() const { return _end; }

    /// How far to either side the runner gets, and things are laid.
    float ClampLeft() const { return _clampLeft; }
    float ClampRight() const { return _clampRight; }
    float WorldUnitInMeters() const { return _worldUnitInMeters; }

    PlayerController& Player() const { return *_playerController; }
    TrackGenerator& Track() const { return *_trackGenerator; }
    FogScript& Fog() const { return *_fogScript; }
    RunScanner& Scanner() const;

    void Created() override;
    void EveryFrame() override;

 private:
    void CountDown();
    void RaiseFog();
    Routine StartGameOver();

    Ref<TrackGenerator> _trackGenerator;
    Ref<PlayerController> _playerController;
    Ref<FogScript> _fogScript;
    std::int32_t _startCountdownInSec = 3;
    std::int32_t _fogStartDistance = 200;  // metres
    float _worldUnitInMeters = 0.25f;
    std::int32_t _boosterHealthBonusHP = 2;
    float _clampLeft = -3.2f, _clampRight = 3.2f;
    BOOST_DESCRIBE_CLASS(AlpacaRunHelper, (Component), (), (),
                         (_trackGenerator, _playerController, _fogScript, _startCountdownInSec,
                          _fogStartDistance, _worldUnitInMeters, _boosterHealthBonusHP, _clampLeft,
                          _clampRight))

    RunConditions _conditions;
    double _moment = 0, _endMoment = 0;
    std::int32_t _toCount = 0;  // of the countdown
    RunEnd _end = RunEnd::Fallen;
    bool _hasBegun = false, _isGameRunning = false, _isOver = false, _isFoggy = false;
};

}  // namespace game
