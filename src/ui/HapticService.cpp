#include "ui/HapticService.h"

#include "engine/base/Log.h"
#include "engine/describe/Register.h"

namespace game {

REGISTER(HapticService);

void HapticService::PlayHaptic(const std::string& clip) {
    if (!_allowVibrate) return;
    Log::Info("[HapticService] ", clip);
    if (auto* found = _clips.Find(clip)) _haptics.Rumble(found->Strength, found->Seconds);
}

void HapticService::OnSettingsUpdated(const std::string& identifier, const std::string& value) {
    if (identifier == "Vibration") _allowVibrate = value == "true" || value == "1";
}

}  // namespace game
