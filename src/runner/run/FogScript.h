#pragma once

#include "core/Engine.h"
#include "engine/scene/Component.h"

namespace game {

class PlayerController;

/// The fog of a run. It travels with the runner, rises once, and stays; with the Firefly only on both sides
/// of the way. What its banks look like, its prefab says; what lies behind them, it says here.
class FogScript : public Component {
 public:
    void SetFog(bool show, bool sidesOnly);

    /// From 0 to 1: all of it has risen. What is beside the way and what is on it may differ.
    float Risen(bool isBesideWay) const { return isBesideWay || !_isSidesOnly ? _risen : 0; }
    /// How much of a thing can be seen that is so far ahead of the runner.
    float Clear(float ahead, bool isBesideWay) const;

    void Created() override;
    void EveryFrame() override;

 private:
    void Place(SceneObject& fog, Vector3 height) const;

    Ref<PlayerController> _target;
    Ref<SceneObject> _fogMain, _fogLeft, _fogRight;
    float _sight = 20;  // units ahead, up to which one sees
    BOOST_DESCRIBE_CLASS(FogScript, (Component), (), (), (_target, _fogMain, _fogLeft, _fogRight, _sight))

    Vector3 _mainPlace, _leftPlace, _rightPlace;  // once they have risen
    float _risen = 0;
    bool _isShown = false, _isSidesOnly = false;
};

}  // namespace game
