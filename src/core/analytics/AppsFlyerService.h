#pragma once

#include "core/analytics/AnalyticsService.h"

namespace game {

/// Tells which advert or friend a player came from, and what became of the player. It alone gets purchases,
/// as "af_purchase" with their price.
class AppsFlyerService : public AnalyticsService {
 public:
    AppsFlyerService() : AnalyticsService("Attribution") {}
    InitializePriority Priority() const override { return InitializePriority::Init; }

    void SetCustomerUserId(const std::string& id) { Sdk.SetCustomerUserId(id); }

 private:
    void StatisticUpdated(const std::string& name, std::int32_t total) override;

    BOOST_DESCRIBE_CLASS(AppsFlyerService, (AnalyticsService), (), (), ())
};

}  // namespace game
