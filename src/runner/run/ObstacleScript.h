#pragma once

#include "runner/run/TriggerBox.h"

namespace game {

/// Something that stands in the way, or crosses it back and forth, and costs a heart. Where it is at a moment
/// follows from when it set off. After a hit it flies aside, for it would cover the runner.
class ObstacleScript : public TriggerBox {
 public:
    /// It has been there since that moment of the run.
    void SetOff(double moment);

    bool IsMoving() const { return _isMoving; }

    Kind Is() const override { return Kind::Obstacle; }
    Vector2 PlaceAt(double moment) const override;
    void RunnerEntered(PlayerController& runner, double moment) override;
    void RunnerLeft(PlayerController& runner) override;

    void EveryFrame() override;

 private:
    struct Crossing {
        float Aside = 0;
        bool GoesBack = false;
        float Turned = 0;  // how much of its turn at the end is done
    };
    Crossing CrossingAt(double moment) const;
    void Cross();
    void Fly();

    bool _isMoving = false;
    Optional<SceneObject> _ball;  // rolls as it crosses
    float _obstacleSpeed = 3;     // units a second
    float _delay = 0;             // in seconds, for those that follow others
    BOOST_DESCRIBE_CLASS(ObstacleScript, (TriggerBox), (), (), (_isMoving, _ball, _obstacleSpeed, _delay))

    Vector3 _middle;  // of the way, where it crosses
    double _since = 0;
    float _thrownTo = 0;  // the side, after a hit
    float _thrownFor = 0;
    Vector3 _thrownFrom;
};

}  // namespace game
