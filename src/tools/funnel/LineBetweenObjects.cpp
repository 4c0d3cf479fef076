#include "tools/funnel/LineBetweenObjects.h"

#include <cmath>
#include <numbers>

#include "engine/describe/Register.h"
#include "engine/scene/Area.h"
#include "tools/funnel/FunnelItem.h"

namespace game {

REGISTER(LineBetweenObjects);

void LineBetweenObjects::Init(FunnelItem& from, FunnelItem& to) {
    _from = from;
    _to = to;
}

bool LineBetweenObjects::JoinsWhatShows() const { return _from->Object().Active() && _to->Object().Active(); }

void LineBetweenObjects::LateInFrame() {
    const SceneObject& plan = *Object().Parent();
    const Vector3 start = plan.ToLocal(_from->BottomAnchorPoint()), end = plan.ToLocal(_to->TopAnchorPoint());
    const Vector3 way = end - start;
    Area& line = *Object().Area();
    line.SetSize({way.Length(), line.Size().y});
    Object().SetLocalPosition((start + end) / 2);
    Object().SetLocalRotation(std::atan2(way.y, way.x) * 180 / std::numbers::pi_v<float>);
}

}  // namespace game
