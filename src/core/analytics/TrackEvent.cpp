#include "core/analytics/TrackEvent.h"

#include "core/analytics/AppsFlyerService.h"
#include "core/analytics/FirebaseService.h"
#include "core/services/GetService.h"

namespace game {

void TrackEvent(const std::string& name) {
    GetService<AppsFlyerService>().TrackCustomEvent(name);
    GetService<FirebaseService>().TrackCustomEvent(name);
}

}  // namespace game
