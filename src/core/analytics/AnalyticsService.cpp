#include "core/analytics/AnalyticsService.h"

#include "core/services/GetService.h"
#include "core/statistics/StatisticService.h"

namespace game {

void AnalyticsService::AllRegistered() {
    GetService<StatisticService>().OnStatisticUpdated.Add(this, &AnalyticsService::StatisticUpdated);
}

Routine AnalyticsService::Load() {
    Sdk.Start();
    co_return;
}

void AnalyticsService::StatisticUpdated(const std::string& name, std::int32_t total) {
    if (name == NameOf(DefaultStatisticName::TutorialSteps)) {
        TrackCustomEvent("brv_tutorial_" + std::to_string(total));
    } else if (name == NameOf(DefaultStatisticName::LevelUps)) {
        TrackCustomEvent("brv_level_" + std::to_string(total));
    } else if (name == NameOf(DefaultStatisticName::WatchedAds)) {
        bool isMilestone = total == 1 || total == 10 || total % 100 == 0;
        if (isMilestone) TrackCustomEvent("brv_watched_ads_" + std::to_string(total));
    }
}

}  // namespace game
