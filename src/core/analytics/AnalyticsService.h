#pragma once

#include <cstdint>
#include <string>

#include "core/analytics/AnalyticsSdk.h"
#include "core/services/InitializableService.h"

namespace game {

/// The base of the services that tell the game's makers how it is played. They send the milestones of the
/// statistics by themselves; whatever else happens is told with `TrackEvent`, which reaches all of them.
class AnalyticsService : public InitializableService {
 public:
    /// Also before the service has started, and when its start has failed.
    void TrackCustomEvent(const std::string& name, const AnalyticsSdk::Parameters& parameters = {}) {
        Sdk.Send(name, parameters);
    }

    void AllRegistered() override;

    AnalyticsSdk Sdk;

 protected:
    explicit AnalyticsService(std::string sdk) : Sdk(std::move(sdk)) {}

    Routine Load() override;
    virtual void StatisticUpdated(const std::string& name, std::int32_t total);

 private:
    BOOST_DESCRIBE_CLASS(AnalyticsService, (InitializableService), (), (), ())
};

}  // namespace game
