#include "tools/funnel/FunnelConditionSubPanel.h"

#include "engine/describe/Register.h"
#include "engine/scene/Instantiate.h"

namespace game {

REGISTER(FunnelConditionSubPanel);

void FunnelConditionSubPanel::Init(const std::vector<BeautifyCondition>& conditions) {
    for (const BeautifyCondition& condition : conditions) {
        const bool isCount = condition.BeautifyConditionType == BeautifyConditionType::Statistic;
        const std::string& what = isCount ? condition.StatisticName : condition.BeautifyObjectIdentifier;
        const auto amount = isCount ? condition.StatisticAmount : condition.BeautifyObjectLevel;
        Instantiate(_funnelConditionItemPrefab, Object()).SetText(what + " " + std::to_string(amount));
    }
    SetActive(!conditions.empty());
}

}  // namespace game
