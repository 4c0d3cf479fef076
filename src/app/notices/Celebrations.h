#pragma once

#include <vector>

#include "core/items/CountedItem.h"
#include "core/services/Service.h"
#include "park/data/BeautifyState.h"

namespace game {

class BeautifyObjectVisual;
struct SpecialQuestData;

/// Lets fly what the park and special quests give.
class Celebrations : public Service {
 public:
    void AllRegistered() override;

 private:
    void SpecialQuestFinished(const SpecialQuestData& quest);
    void BeautifyLevelUp(std::int32_t newLevel, const std::vector<BeautifyItem>& rewards);
    void StageChanged(BeautifyObjectVisual& stage, BeautifyState state);

    BOOST_DESCRIBE_CLASS(Celebrations, (Service), (), (), ())
};

}  // namespace game
