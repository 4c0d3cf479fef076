#pragma once

#include <cstdint>

#include "engine/base/DateTime.h"

namespace engine {

/// The game's time, read once a frame, so that everything in a frame happens at one moment. Game time runs
/// with `Scale` and leaves out long hitches; real time does neither.
class Clock {
 public:
    DateTime UtcNow() const { return _utc; }
    /// Seconds since the last frame, in game time.
    float Delta() const { return _delta; }
    float RealDelta() const { return _realDelta; }
    double GameSeconds() const { return _gameSeconds; }
    double RealSeconds() const { return _realSeconds; }
    std::uint64_t Frame() const { return _frame; }
    /// Whatever moves on and on moves in steps of this length, all in the same frames: those between need no
    /// new picture.
    static constexpr double CalmSeconds = 0.05;
    /// One of those frames.
    bool IsCalmStep() const { return _isCalmStep; }

    float Scale = 1;

    /// Called by the application at the start of each frame.
    void Advance(float seconds, DateTime utcNow) {
        constexpr float LongestStep = 0.33f;
        ++_frame;
        _utc = utcNow;
        _realDelta = seconds;
        _realSeconds += seconds;
        _delta = (seconds < LongestStep ? seconds : LongestStep) * Scale;
        const auto calmSteps = static_cast<std::int64_t>(_gameSeconds / CalmSeconds);
        _gameSeconds += _delta;
        _isCalmStep = calmSteps != static_cast<std::int64_t>(_gameSeconds / CalmSeconds);
    }

 private:
    DateTime _utc;
    float _delta = 0, _realDelta = 0;
    double _gameSeconds = 0, _realSeconds = 0;
    std::uint64_t _frame = 0;
    bool _isCalmStep = false;
};

}  // namespace engine
