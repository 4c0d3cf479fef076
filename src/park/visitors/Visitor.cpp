#include "park/visitors/Visitor.h"

#include <algorithm>
#include <cmath>

#include "core/services/GetService.h"
#include "engine/app/App.h"
#include "engine/base/Random.h"
#include "engine/describe/Register.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/scene/Instantiate.h"
#include "park/objects/BeautifyObject.h"
#include "park/objects/Figure.h"
#include "park/service/BeautifyService.h"
#include "park/visitors/VisitorObject.h"

namespace game {

REGISTER(Visitor);

void Visitor::Setup(VisitorWaypoint& waypoint, const VisitorSaveData* before) {
    auto& random = App::Random();
    Dress(_settings.at(random.Index(_settings.size())));
    _lastWaypoint = waypoint;
    Choose(waypoint.GetNextWaypoint(waypoint, *this));
    _ownOffset = random.Between(-_offset, _offset);
    const bool waits = waypoint.WaypointType() == VisitorWaypointType::WaitingPoint;
    _figure->TurnTowards(_target->Position() - waypoint.Position());
    Object().SetPosition(waypoint.Position() + _figure->Forward() * (waits ? 0 : _ownOffset));
    SetMoves(!waits);

    if (!before) {
        for (auto& position : _objectPositions)
            if (random.Between(0, 2) == 0) _belongings.VisitorObjectNeeds.push_back(position.ObjectType);
        return;
    }
    _belongings.VisitorObjectNeeds = before->VisitorObjectNeeds;
    auto& park = GetService<BeautifyService>();
    for (auto& saved : before->VisitorObjectSaveData)
        if (auto* seller = park.FindObject(saved.BeautifyObjectIdentifier))
            for (auto& object : seller->BeautifyObjectData()->VisitorObjectData)
                if (object.VisitorObjectIdentifier() == saved.VisitorObjectIdentifier)
                    Carry(object, saved.BeautifyObjectIdentifier);
}

void Visitor::Dress(const VisitorSettings& look) {
    _look = &look;
    _head->SetSprite(look.Head);
    _body->SetSprite(look.Standing);
    Object().SetLocalScale(look.Size);
    if (look.Gait) _motion->SetClip(look.Gait);
}

void Visitor::SetMoves(bool moves) {
    if (moves == _moves) return;
    _moves = moves;
    _body->SetSprite(moves ? _look->Walking : _look->Standing);
    if (!moves) return _motion->Rest();
    _motion->GoTo(App::Random().Between(0.0f, _motion->Play()));  // or those who start at once hop in step
}

// Walking

void Visitor::Tick(bool isOpen, float seconds) {
    for (auto& object : _carried) object->Tick(*this, seconds);
    if (Waits(isOpen)) return SetMoves(false);
    _waitTime > 0 ? LookAround(seconds) : GoOn(seconds);
}

bool Visitor::Waits(bool isOpen) const {
    return !isOpen && _lastWaypoint->WaypointType() == VisitorWaypointType::WaitingPoint;
}

void Visitor::LookAround(float seconds) {
    SetMoves(false);
    if (auto* seen = _lastWaypoint->Target())
        _figure->TurnTowards(seen->Position() - Position(), _look->TurningSpeed * seconds);
    _waitTime -= seconds;
    if (_waitTime <= 0) _lastWaypoint->DeregisterVisitor(*this);
}

void Visitor::GoOn(float seconds) {
    const auto type = _target->WaypointType();
    const bool isExact = type == VisitorWaypointType::WaitingPoint || type == VisitorWaypointType::ViewPoint;
    const float aside = _target->Offset() && !isExact ? _ownOffset : 0;
    const float distance = (_target->Position() - Position()).Length();
    constexpr float Near = 0.05f;
    if (distance <= (isExact ? 0 : std::abs(aside) + Near)) return Arrive();
    constexpr float InTheWay = 1;  // of the vehicle: whoever walks there already goes on
    if (_target->IsBlocked() && !(_moves && distance < InTheWay)) return SetMoves(false);
    Walk(_target->Position() + _figure->Right() * aside, seconds);
}

void Visitor::Walk(Vector3 to, float seconds) {
    SetMoves(true);
    const Vector3 from = Position();
    Object().SetPosition(MovedTowards(from, to, _look->Speed * seconds));
    _figure->TurnTowards(Position() - from, _look->TurningSpeed * seconds);
}

void Visitor::Choose(VisitorWaypoint& next) {
    _target = next;
    if (next.WaypointType() == VisitorWaypointType::ViewPoint) next.RegisterVisitor(*this);
}

void Visitor::Arrive() {
    Ref here = _target;
    Choose(here->GetNextWaypoint(*_lastWaypoint, *this));
    if (here->WaypointType() == VisitorWaypointType::ViewPoint)
        _waitTime = App::Random().Between(3.0f, 15.0f);
    _lastWaypoint = here;
    TryBuy();
}

// What they carry

/// Some of them don't like the first thing best.
const VisitorObjectData* Visitor::FindSomethingToBuy(const VisitorWaypoint& waypoint) const {
    auto* seller = waypoint.Target();
    if (!seller) return nullptr;
    const VisitorObjectData* chosen = nullptr;
    std::size_t wanted = 0;
    for (auto& object : seller->BeautifyObjectData()->VisitorObjectData) {
        const bool isWanted =
            std::ranges::count(_belongings.VisitorObjectNeeds, object.Prefab->ObjectType()) > 0;
        if (isWanted && object.ConditionFulfilled() && App::Random().Index(++wanted) == 0) chosen = &object;
    }
    return chosen;
}

void Visitor::TryBuy() {
    if (_lastWaypoint->WaypointType() != VisitorWaypointType::Buy) return;
    if (auto* object = FindSomethingToBuy(*_lastWaypoint))
        Carry(*object, _lastWaypoint->Target()->BeautifyObjectData()->Name());
}

void Visitor::Carry(const VisitorObjectData& object, std::string soldBy) {
    const auto slot = object.Prefab->ObjectType();
    const auto position = std::ranges::find(_objectPositions, slot, &VisitorObjectPosition::ObjectType);
    if (position == _objectPositions.end()) return;
    VisitorObject& carried = Instantiate(object.Prefab, *position->ObjectParent);
    carried.Setup(*this);
    _carried.emplace_back(carried);
    std::erase(_belongings.VisitorObjectNeeds, slot);
    _belongings.VisitorObjectSaveData.push_back({std::move(soldBy), object.VisitorObjectIdentifier(), slot});
}

}  // namespace game
