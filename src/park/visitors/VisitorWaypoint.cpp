#include "park/visitors/VisitorWaypoint.h"

#include "core/services/GetService.h"
#include "engine/app/App.h"
#include "engine/base/Random.h"
#include "engine/describe/Register.h"
#include "park/objects/BeautifyObject.h"
#include "park/service/BeautifyService.h"
#include "park/visitors/Visitor.h"

namespace game {

REGISTER(VisitorWaypoint);

BeautifyObject* VisitorWaypoint::Target() const { return GetService<BeautifyService>().FindObject(_target); }

bool VisitorWaypoint::CheckIsUnlocked() {
    if (_isUnlocked || _isFaulty) return _isUnlocked;
    if (_beautifyObjectIdentifier.empty()) return _isUnlocked = true;
    auto* object = GetService<BeautifyService>().FindObject(_beautifyObjectIdentifier);
    if (object) return _isUnlocked = object->VisualLevel() >= _beautifyObjectLevel;
    _isFaulty = true;
    Log::Error("waypointname: " + Name() + " | " + _beautifyObjectIdentifier + " " +
               std::to_string(_beautifyObjectLevel));
    return false;
}

void VisitorWaypoint::RegisterVisitor(Visitor& visitor) {
    if (Empty()) _visitor = visitor;
}

void VisitorWaypoint::DeregisterVisitor(const Visitor& visitor) {
    if (_visitor == &visitor) _visitor = nullptr;
}

VisitorWaypoint& VisitorWaypoint::GetNextWaypoint(VisitorWaypoint& last, const Visitor& visitor) {
    if (_connectedWaypoints.size() == 1) return *_connectedWaypoints.front();
    VisitorWaypoint* next = &last;
    std::size_t open = 0;
    for (auto& waypoint : _connectedWaypoints) {
        if (waypoint == &last || !waypoint->IsOpenTo(visitor, last)) continue;
        if (App::Random().Index(++open) == 0) next = waypoint.Get();  // each of them is as likely
    }
    return *next;
}

/// Nobody goes from one view to the next.
bool VisitorWaypoint::IsOpenTo(const Visitor& visitor, const VisitorWaypoint& last) {
    if (!CheckIsUnlocked()) return false;
    if (_waypointType == VisitorWaypointType::ViewPoint)
        return Empty() && last.WaypointType() != VisitorWaypointType::ViewPoint;
    return _waypointType != VisitorWaypointType::Buy || visitor.FindSomethingToBuy(*this);
}

}  // namespace game
