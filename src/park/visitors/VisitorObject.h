#pragma once

#include <vector>

#include "core/Engine.h"
#include "engine/paint/Picture.h"
#include "engine/scene/Component.h"
#include "park/visitors/VisitorObjectType.h"

namespace game {

class Visitor;

/// Something that a visitor has bought in the park and carries from then on, such as a hat. It is drawn over
/// its visitor and moves with them.
class VisitorObject : public Component {
 public:
    VisitorObjectType ObjectType() const { return _objectType; }

    virtual void Setup(const Visitor& visitor);
    /// Goes on for so many seconds.
    virtual void Tick(const Visitor&, float) {}

 private:
    VisitorObjectType _objectType = VisitorObjectType::RightHand;
    std::vector<Sprite> _looks;  // one of them is chosen; none: it looks as its prefab says
    BOOST_DESCRIBE_CLASS(VisitorObject, (Component), (), (), (_objectType, _looks))
};

}  // namespace game
