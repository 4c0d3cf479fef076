#include "park/visitors/VisitorCrowd.h"

#include <stdexcept>
#include <utility>

#include "engine/app/App.h"
#include "engine/base/Clock.h"
#include "engine/base/Random.h"
#include "engine/input/Pointer.h"
#include "engine/scene/Instantiate.h"
#include "engine/scene/World.h"

namespace game {

void VisitorCrowd::EnterPlace() {
    for (auto* waypoint : App::World().Root().AllInChildren<VisitorWaypoint>())
        _waypoints.emplace_back(waypoint);
}

void VisitorCrowd::LeavePlace() {
    Clear();
    _waypoints.clear();
}

void VisitorCrowd::Clear() {
    for (auto& visitor : _visitors) visitor->Object().Destroy();
    _visitors.clear();
}

Visitor& VisitorCrowd::Add(const std::vector<Template<Visitor>>& prefabs, SceneObject& parent,
                           VisitorWaypointType where, const VisitorSaveData* before) {
    VisitorWaypoint& waypoint = AnyWaypoint(where);
    Visitor& visitor = Instantiate(prefabs.at(App::Random().Index(prefabs.size())), parent);
    visitor.Setup(waypoint, before);
    _visitors.emplace_back(visitor);
    return visitor;
}

/// An open one. Where all are closed, the first one has to do.
VisitorWaypoint& VisitorCrowd::AnyWaypoint(VisitorWaypointType type) const {
    VisitorWaypoint *first = nullptr, *chosen = nullptr;
    std::size_t open = 0;
    for (auto& waypoint : _waypoints) {
        if (waypoint->WaypointType() != type) continue;
        if (!first) first = waypoint.Get();
        if (waypoint->CheckIsUnlocked() && App::Random().Index(++open) == 0) chosen = waypoint.Get();
    }
    if (!first) throw std::runtime_error("This place lacks a kind of waypoint");
    return chosen ? *chosen : *first;
}

void VisitorCrowd::Tick(bool isOpen) {
    _sinceStep += App::Clock().Delta();
    if (!App::Clock().IsCalmStep() && App::Pointer().Touches().empty()) return;
    const float seconds = std::exchange(_sinceStep, 0.0f);
    for (auto& visitor : _visitors) visitor->Tick(isOpen, seconds);
}

std::vector<VisitorSaveData> VisitorCrowd::GetSaveData() const {
    std::vector<VisitorSaveData> carrying;
    for (auto& visitor : _visitors)
        if (!visitor->GetSaveData().VisitorObjectSaveData.empty()) carrying.push_back(visitor->GetSaveData());
    return carrying;
}

}  // namespace game
