#include "quests/coin/QuestRewardEventAdditionalSettings.h"

#include <algorithm>
#include <cmath>
#include <stdexcept>

#include "core/services/GetService.h"
#include "engine/app/App.h"
#include "engine/base/Clock.h"
#include "engine/describe/Register.h"
#include "events/core/EventService.h"

namespace game {

REGISTER(QuestRewardEventAdditionalSettings);

void QuestRewardEventAdditionalSettings::CheckContent() const {
    if (RewardOnQuestFinish.ItemIdentifier.empty())
        throw std::runtime_error("wishes need a \"RewardOnQuestFinish\" that they pay");
}

EventItem QuestRewardEventAdditionalSettings::RewardFor(std::int32_t coins) const {
    constexpr float Most = 1e6f;
    EventItem reward = RewardOnQuestFinish;
    reward.ItemAmount = 1;
    if (CoinToRewardRate > 0) {
        const float share = std::nearbyint(static_cast<float>(coins) / CoinToRewardRate);
        reward.ItemAmount = static_cast<std::int32_t>(std::clamp(share, 1.0f, Most));
    }
    return reward;
}

std::vector<EventItem> EventRewardsFor(std::int32_t coins) {
    std::vector<EventItem> rewards;
    auto& events = GetService<EventService>();
    for (auto& identifier : events.ActiveEvents()) {
        auto* event = events.Events().Find(identifier);
        // One whose time is up may still wait to say goodbye.
        if (!event || (*event)->EndDate() <= App::Clock().UtcNow()) continue;
        auto* settings =
            dynamic_cast<const QuestRewardEventAdditionalSettings*>((*event)->EventAdditionalSettings());
        if (settings) rewards.push_back(settings->RewardFor(coins));
    }
    return rewards;
}

}  // namespace game
