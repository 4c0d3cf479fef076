#pragma once

#include <string>

#include "core/services/PreloadingService.h"
#include "ui/sound/SoundSettings.h"

namespace game {

/// Plays sounds by name, on the groups "Music" and "Effects", whose volumes the player sets:
/// `GetService<SoundService>().PlaySound("Effects", "Purchase_Item");`
class SoundService : public PreloadingService {
 public:
    InitializePriority Priority() const override { return InitializePriority::PostInit; }

    void PlaySound(const std::string& mixerGroupName, const std::string& clipName,
                   const SoundSettings& settings = {});

 private:
    BOOST_DESCRIBE_CLASS(SoundService, (PreloadingService), (), (), ())
};

}  // namespace game
