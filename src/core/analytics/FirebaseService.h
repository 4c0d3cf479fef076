#pragma once

#include "core/analytics/AnalyticsService.h"

namespace game {

/// Tells how far players get, and where they stop.
class FirebaseService : public AnalyticsService {
 public:
    FirebaseService() : AnalyticsService("Analytics") {}
    InitializePriority Priority() const override { return InitializePriority::PostInit; }

 private:
    Routine Load() override;

    BOOST_DESCRIBE_CLASS(FirebaseService, (AnalyticsService), (), (), ())
};

}  // namespace game
