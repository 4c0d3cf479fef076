#include "tools/funnel/FunnelItem.h"

#include "engine/describe/Register.h"
#include "engine/scene/Area.h"
#include "engine/ui/Layout.h"
#include "tools/funnel/FunnelConditionSubPanel.h"
#include "tools/funnel/FunnelCostSubPanel.h"
#include "tools/statistics/FunnelStatisticsSubPanel.h"

namespace game {

REGISTER(FunnelItem);

void FunnelItem::Init(const std::string& identifier, const Shared<const BeautifyObjectVisualData>& stage,
                      const Color& color) {
    _identifier = identifier;
    _stage = stage;
    const std::string level = std::to_string(stage->Level);
    Object().SetName(identifier + "_" + level);
    _title->SetText(identifier + " " + level);
    Need<Image>().SetColor(color);
    _statistics->Init(identifier, *stage);
    _costs->Init(stage->BeautifyCosts);
    _conditions->Init(stage->BeautifyConditions);
    Need<Layout>().Arrange();
}

Vector3 FunnelItem::EdgeAt(float height) const {
    const Rect bounds = Object().Area()->Bounds();
    return Object().ToWorld({bounds.Center().x, bounds.y + bounds.height * height});
}

/// Nothing may cover it on its way.
void FunnelItem::StartDrag(const Touch& touch) {
    for (SceneObject* object : {&Object(), Object().Parent()})
        object->SetSiblingIndex(object->Parent()->ChildCount());
    _grip = Object().ToLocal(touch.Start);
    Drag(touch);
}

/// Also when the plan moves or grows meanwhile.
void FunnelItem::Drag(const Touch& touch) {
    Object().SetPosition(Object().Position() + touch.World - Object().ToWorld(_grip));
    _hasMoved = true;
}

}  // namespace game
