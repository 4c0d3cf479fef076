#pragma once

#include "engine/ui/Text.h"
#include "engine/ui/Touches.h"
#include "park/data/BeautifyObjectData.h"

namespace game {

class FunnelConditionSubPanel;
class FunnelCostSubPanel;
class FunnelStatisticsSubPanel;

/// A box of the funnel: a stage of a park object, how many players came to it, what it costs and what it
/// waits for. It can be dragged to another place. The manager makes and owns it.
class FunnelItem : public Component, public virtual IDragTarget {
 public:
    void Init(const std::string& identifier, const Shared<const BeautifyObjectVisualData>& stage,
              const Color& color);

    /// Of the park object.
    const std::string& Identifier() const { return _identifier; }
    const BeautifyObjectVisualData& Stage() const { return *_stage; }

    /// Where lines end and begin, in the world.
    Vector3 TopAnchorPoint() const { return EdgeAt(1); }
    Vector3 BottomAnchorPoint() const { return EdgeAt(0); }

    bool TakesDrag(Vector2) const override { return true; }
    void StartDrag(const Touch& touch) override;
    void Drag(const Touch& touch) override;
    void EndDrag(const Touch&) override {}
    bool HasMoved() const { return _hasMoved; }

 private:
    Vector3 EdgeAt(float height) const;

    Ref<Text> _title;
    Ref<FunnelStatisticsSubPanel> _statistics;
    Ref<FunnelCostSubPanel> _costs;
    Ref<FunnelConditionSubPanel> _conditions;
    BOOST_DESCRIBE_CLASS(FunnelItem, (Component), (), (), (_title, _statistics, _costs, _conditions))

    std::string _identifier;
    Shared<const BeautifyObjectVisualData> _stage;
    Vector3 _grip;  // the point of it that the finger holds
    bool _hasMoved = false;
};

}  // namespace game
