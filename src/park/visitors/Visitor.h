#pragma once

#include <vector>

#include "core/Engine.h"
#include "engine/motion/Animation.h"
#include "engine/paint/Picture.h"
#include "engine/scene/Component.h"
#include "park/visitors/VisitorObjectData.h"
#include "park/visitors/VisitorSaveData.h"
#include "park/visitors/VisitorWaypoint.h"

namespace engine {
class SpriteRenderer;
}

namespace game {

class Figure;
class VisitorObject;

/// Who a visitor is: how they look, and how fast they are.
struct VisitorSettings {
    Sprite Walking, Standing, Head;
    float Size = 1;
    float Speed = 1;                           // cells a second
    float TurningSpeed = 360;                  // degrees a second
    OrNone<Shared<const AnimationClip>> Gait;  // in place of the usual one
    BOOST_DESCRIBE_CLASS(VisitorSettings, (), (Walking, Standing, Head, Size, Speed, TurningSpeed, Gait), (),
                         ())
    static constexpr std::string_view Needed[] = {"Speed"};
};

/// What a visitor has room for, and what it hangs on.
struct VisitorObjectPosition {
    VisitorObjectType ObjectType = VisitorObjectType::RightHand;
    Ref<SceneObject> ObjectParent;
    BOOST_DESCRIBE_CLASS(VisitorObjectPosition, (), (ObjectType, ObjectParent), (), ())
};

/// Somebody who strolls through the park, from waypoint to waypoint: looks at what there is to see, and buys
/// something to carry where it is sold. Made by `VisitorService`, which lets them go on in every frame; they
/// stay until it takes them away.
class Visitor : public Component {
 public:
    /// Puts them at a waypoint, with what they had the last time they were here, if anything is known of
    /// them.
    void Setup(VisitorWaypoint& waypoint, const VisitorSaveData* before);
    /// Goes on for so many seconds. While the park is closed, those who wait for it stand still.
    void Tick(bool isOpen, float seconds);

    float Speed() const { return _look->Speed; }
    const VisitorSaveData& GetSaveData() const { return _belongings; }
    /// Something that they would like to have and that is for sale at a `Buy` point, or none.
    const VisitorObjectData* FindSomethingToBuy(const VisitorWaypoint& waypoint) const;

    static constexpr std::string_view Needed[] = {"settings"};

    bool HasPaid = false;  // for their ticket

 private:
    void Dress(const VisitorSettings& look);
    void SetMoves(bool moves);
    bool Waits(bool isOpen) const;
    void LookAround(float seconds);
    void GoOn(float seconds);
    void Walk(Vector3 to, float seconds);
    void Choose(VisitorWaypoint& next);
    void Arrive();
    void TryBuy();
    void Carry(const VisitorObjectData& object, std::string soldBy);

    std::vector<VisitorSettings> _settings;  // one of them is chosen
    float _offset = 0.5f;                    // so far to the side of others
    Ref<Figure> _figure;
    Ref<SpriteRenderer> _body, _head;
    Ref<Animation> _motion;
    std::vector<VisitorObjectPosition> _objectPositions;
    BOOST_DESCRIBE_CLASS(Visitor, (Component), (), (),
                         (_settings, _offset, _figure, _body, _head, _motion, _objectPositions))

    const VisitorSettings* _look = nullptr;  // one of `_settings`
    VisitorSaveData _belongings;
    std::vector<Ref<VisitorObject>> _carried;
    Ref<VisitorWaypoint> _lastWaypoint, _target;
    float _ownOffset = 0, _waitTime = 0;
    bool _moves = false;
};

}  // namespace game
