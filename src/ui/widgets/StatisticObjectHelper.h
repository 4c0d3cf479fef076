#pragma once

#include <vector>

#include "core/Engine.h"
#include "core/statistics/StatisticCondition.h"
#include "engine/scene/Component.h"

namespace game {

/// Hides objects until something has been counted so often; from then on they stay. Where nothing is counted,
/// they are there from the beginning.
class StatisticObjectHelper : public Component {
 public:
    void Created() override;

 private:
    void Check();

    StatisticCondition _condition;
    std::vector<Ref<SceneObject>> _objectsToEnable;
    BOOST_DESCRIBE_CLASS(StatisticObjectHelper, (Component), (), (), (_condition, _objectsToEnable))
};

}  // namespace game
