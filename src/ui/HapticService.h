#pragma once

#include <string>

#include "core/services/InitializableService.h"
#include "engine/app/Haptics.h"
#include "engine/base/Map.h"

namespace game {

/// How the device trembles.
struct HapticClip {
    float Strength = 0.5f;  // from 0 to 1
    float Seconds = 0.05f;
    BOOST_DESCRIBE_CLASS(HapticClip, (), (Strength, Seconds), (), ())
};

/// Lets the device answer with a short tremble, unless the player has switched that off. The log says so,
/// too, since few desktops have anything that trembles. It has nothing to start.
class HapticService : public InitializableService {
 public:
    /// Something was collected on a run.
    static constexpr const char* AlpacaRunCollectClip = "AlpacaRun_Collect";

    /// None of the stages, so nobody starts it.
    InitializePriority Priority() const override { return static_cast<InitializePriority>(110); }

    /// One of `clips` (content/scenes/game.json).
    void PlayHaptic(const std::string& clip);
    /// Takes the setting "Vibration", which is on when it says "true" or "1".
    void OnSettingsUpdated(const std::string& identifier, const std::string& value);

 private:
    Map<std::string, HapticClip> _clips;
    BOOST_DESCRIBE_CLASS(HapticService, (InitializableService), (), (), (_clips))

    Haptics _haptics;
    bool _allowVibrate = true;
};

}  // namespace game
