#include "ui/HapticService.h"

#include "engine/base/Log.h"
#include "engine/describe/Register.h"

namespace game {

REGISTER(HapticService);

void HapticService::PlayHaptic(const std::string& clip) const {
    if (_allowVibrate) Log::Info("[HapticService] ", clip);
}

void HapticService::OnSettingsUpdated(const std::string& identifier, const std::string& value) {
    if (identifier == "Vibration") _allowVibrate = value == "true" || value == "1";
}

}  // namespace game
