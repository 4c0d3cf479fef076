#include "core/analytics/AppsFlyerService.h"

#include "core/statistics/DefaultStatisticName.h"
#include "engine/describe/Register.h"

namespace game {

REGISTER(AppsFlyerService);

void AppsFlyerService::StatisticUpdated(const std::string& name, std::int32_t total) {
    if (name == NameOf(DefaultStatisticName::WatchedAds)) TrackCustomEvent("ad_watched");
    AnalyticsService::StatisticUpdated(name, total);
}

}  // namespace game
