#pragma once

#include <string>
#include <vector>

#include "core/Engine.h"
#include "engine/scene/Component.h"

namespace game {

class BeautifyObject;
class Visitor;

/// What visitors do at a waypoint. They begin at a `StartingPoint`, or wait at a `WaitingPoint` for the park
/// to open. At a `ViewPoint` one of them at a time stops to look at something, at a `Buy` point they may get
/// something to carry.
enum class VisitorWaypointType : std::int32_t {
    StartingPoint = 0,
    WaitingPoint = 1,
    Move = 2,
    ViewPoint = 3,
    Buy = 4,
    VehicleCheckpoint = 5,
    VehicleEnter = 6,
    VehicleWaitingPoint = 7,
};
BOOST_DESCRIBE_ENUM(VisitorWaypointType, StartingPoint, WaitingPoint, Move, ViewPoint, Buy, VehicleCheckpoint,
                    VehicleEnter, VehicleWaitingPoint)

/// A place where visitors go, and from where they can go on. Together these are the park's walks.
class VisitorWaypoint : public Component {
 public:
    VisitorWaypointType WaypointType() const { return _waypointType; }
    /// Visitors pass it side by side.
    bool Offset() const { return _offset; }
    /// What is looked at from here, or sells things here; none elsewhere, and where it isn't there.
    BeautifyObject* Target() const;

    /// What leads here has been built. It stays so.
    bool CheckIsUnlocked();
    /// Visitors stop before it while a vehicle is there.
    virtual bool IsBlocked() const { return false; }

    // Only one visitor looks at something from here.
    bool Empty() const { return !_visitor; }
    void RegisterVisitor(Visitor& visitor);
    void DeregisterVisitor(const Visitor& visitor);

    /// Where a visitor goes who comes from `last`: anywhere that is open to them, but only back when there is
    /// nothing else.
    VisitorWaypoint& GetNextWaypoint(VisitorWaypoint& last, const Visitor& visitor);

 private:
    bool IsOpenTo(const Visitor& visitor, const VisitorWaypoint& last);

    VisitorWaypointType _waypointType = VisitorWaypointType::Move;
    std::vector<Ref<VisitorWaypoint>> _connectedWaypoints;
    bool _offset = false;
    std::string _target;  // the park object's identifier
    // What must have been built so far before anybody goes here
    std::string _beautifyObjectIdentifier;
    std::int32_t _beautifyObjectLevel = 0;
    BOOST_DESCRIBE_CLASS(VisitorWaypoint, (Component), (), (),
                         (_waypointType, _connectedWaypoints, _offset, _target, _beautifyObjectIdentifier,
                          _beautifyObjectLevel))

    bool _isUnlocked = false, _isFaulty = false;
    Ref<Visitor> _visitor;
};

}  // namespace game
