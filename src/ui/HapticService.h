#pragma once

#include <string>

#include "core/services/InitializableService.h"

namespace game {

/// Lets the phone answer a touch with a short tremble, unless the player has switched that off. Nothing
/// trembles on a desktop: there, the log says what would. It has nothing to start.
class HapticService : public InitializableService {
 public:
    /// Something was collected on a run.
    static constexpr const char* AlpacaRunCollectClip = "AlpacaRun_Collect";

    /// None of the stages, so nobody starts it.
    InitializePriority Priority() const override { return static_cast<InitializePriority>(110); }

    void PlayHaptic(const std::string& clip) const;
    /// Takes the setting "Vibration", which is on when it says "true" or "1".
    void OnSettingsUpdated(const std::string& identifier, const std::string& value);

 private:
    BOOST_DESCRIBE_CLASS(HapticService, (InitializableService), (), (), ())

    bool _allowVibrate = true;
};

}  // namespace game
