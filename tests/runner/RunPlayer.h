#pragma once

#include <unordered_map>

#include "engine/draw/Camera.h"
#include "runner/run/AlpacaRunHelper.h"

/// Plays a run as somebody would who has only a finger and eyes: a thing is known some time after it can be
/// told on the screen, one after another, and the finger slips. It looks for the best way through what it
/// knows.
class RunPlayer {
 public:
    RunPlayer(const game::AlpacaRunHelper& run, const engine::Camera& camera) : _run(run), _camera(camera) {}

    /// How far the finger goes to the side in this frame, in canvas units.
    float Steer(float seconds);

 private:
    static constexpr int Rows = 34, Cells = 33;  // of a unit each, and of a fifth of one

    void Look();
    float Decide() const;

    const game::AlpacaRunHelper& _run;
    const engine::Camera& _camera;
    std::unordered_map<const void*, double> _known;  // since when
    double _busyUntil = 0;
    float _aim = 0;  // where it wants the runner to be
};
