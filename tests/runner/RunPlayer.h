#pragma once

#include <unordered_map>

#include "engine/draw/Camera.h"
#include "runner/run/AlpacaRunHelper.h"
#include "runner/run/TriggerBox.h"

/// Plays a run as somebody would who has only a finger and eyes: a thing is known some time after it can be
/// told on the screen, one after another, and the finger slips. It looks for the best way through what it
/// knows, and towards what the Scanner points at.
class RunPlayer {
 public:
    /// Somebody careful, or who looks away now and then.
    enum class Manner { Careful, Hasty };

    RunPlayer(const game::AlpacaRunHelper& run, const engine::Camera& camera, Manner manner)
        : _run(run), _camera(camera), _isHasty(manner == Manner::Hasty) {}

    /// How far the finger goes to the side in this frame, in canvas units.
    float Steer(float seconds);

 private:
    static constexpr int Rows = 34, Cells = 33;  // of a unit each, and of a fifth of one

    void Look();
    bool IsPointedAt(const game::TriggerBox& box) const;
    float Decide() const;

    const game::AlpacaRunHelper& _run;
    const engine::Camera& _camera;
    const bool _isHasty;
    struct Known {
        engine::Ref<const game::TriggerBox> Thing;
        double Since = 0;
    };
    std::unordered_map<const void*, Known> _known;
    double _busyUntil = 0;
    float _aim = 0;  // where it wants the runner to be
};
