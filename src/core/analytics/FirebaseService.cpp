#include "core/analytics/FirebaseService.h"

#include "engine/describe/Register.h"

namespace game {

REGISTER(FirebaseService);

Routine FirebaseService::Load() {
    co_await AnalyticsService::Load();
    TrackCustomEvent("login");
}

}  // namespace game
