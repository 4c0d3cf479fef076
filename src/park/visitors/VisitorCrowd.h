#pragma once

#include <vector>

#include "engine/scene/Template.h"
#include "park/visitors/Visitor.h"

namespace game {

/// The visitors who are in the park right now, and the walks of the place where they are. `VisitorService`
/// owns it, and decides when somebody comes and when all go.
class VisitorCrowd {
 public:
    /// Finds the walks of the place that has loaded. The crowd must be empty.
    void EnterPlace();
    /// All of them are gone, and so are the walks, until the next place is entered.
    void LeavePlace();
    bool IsInPlace() const { return !_waypoints.empty(); }

    /// One more, made like any of the templates, at any waypoint of that type, with what is known of them, if
    /// anything is. Throws where there is no such waypoint.
    Visitor& Add(const std::vector<Template<Visitor>>& prefabs, SceneObject& parent,
                 VisitorWaypointType where, const VisitorSaveData* before);
    /// They walk on in small steps, which ask for fewer pictures, but smoothly while the player touches the
    /// screen.
    void Tick(bool isOpen);
    void Clear();

    const std::vector<Ref<Visitor>>& Visitors() const { return _visitors; }
    /// Of those who carry something.
    std::vector<VisitorSaveData> GetSaveData() const;

 private:
    VisitorWaypoint& AnyWaypoint(VisitorWaypointType type) const;

    std::vector<Ref<VisitorWaypoint>> _waypoints;
    std::vector<Ref<Visitor>> _visitors;  // in the order in which they came
    float _sinceStep = 0;                 // seconds
};

}  // namespace game
