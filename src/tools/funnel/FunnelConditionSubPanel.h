#pragma once

#include <vector>

#include "core/Engine.h"
#include "engine/scene/Component.h"
#include "engine/scene/Template.h"
#include "engine/ui/Text.h"
#include "park/data/BeautifyCondition.h"

namespace game {

/// The part of a box that says what its stage waits for.
class FunnelConditionSubPanel : public Component {
 public:
    void Init(const std::vector<BeautifyCondition>& conditions);

 private:
    Template<Text> _funnelConditionItemPrefab;
    BOOST_DESCRIBE_CLASS(FunnelConditionSubPanel, (Component), (), (), (_funnelConditionItemPrefab))
};

}  // namespace game
