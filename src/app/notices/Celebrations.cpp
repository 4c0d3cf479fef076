#include "app/notices/Celebrations.h"

#include "app/hud/TopHUD.h"
#include "core/services/GetService.h"
#include "engine/describe/Register.h"
#include "park/objects/BeautifyObjectVisual.h"
#include "park/service/BeautifyService.h"
#include "quests/special/SpecialQuestService.h"
#include "ui/flights/RewardFlights.h"
#include "ui/UIService.h"

namespace game {

REGISTER(Celebrations);

void Celebrations::AllRegistered() {
    GetService<SpecialQuestService>().OnQuestFinished.Add(this, &Celebrations::SpecialQuestFinished);
    auto& park = GetService<BeautifyService>();
    park.OnBeautifyLevelUp.Add(this, &Celebrations::BeautifyLevelUp);
    park.OnBeautifyObjectVisualChanged.Add(this, &Celebrations::StageChanged);
}

void Celebrations::SpecialQuestFinished(const SpecialQuestData& quest) {
    auto& flights = GetService<RewardFlights>();
    for (auto& reward : quest.RewardItems) {
        flights.CollectBeautifyReward(reward, flights.MiddleOfScreen(), !quest.AutoCreditRewardItems);
    }
}

void Celebrations::BeautifyLevelUp(std::int32_t, const std::vector<BeautifyItem>& rewards) {
    const std::int32_t level = GetService<BeautifyService>().BeautifyLevel();
    GetService<RewardFlights>().Celebrate(rewards, level == 6 || level == 7);
}

void Celebrations::StageChanged(BeautifyObjectVisual& stage, BeautifyState state) {
    const bool isSeen = GetService<UIService>().Hud<TopHUD>().Object().ActiveInHierarchy();
    if (state == BeautifyState::Finished && isSeen) {
        GetService<RewardFlights>().Celebrate(stage.UpgradeRewards(), true);
    }
}

}  // namespace game
