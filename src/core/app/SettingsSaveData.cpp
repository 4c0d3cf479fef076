#include "core/app/SettingsSaveData.h"

#include "core/app/Reminders.h"
#include "core/services/GetService.h"
#include "ui/sound/SoundService.h"

namespace game {

void SettingsSaveData::Apply() const {
    auto& sounds = GetService<SoundService>();
    sounds.SetParameterOfAudioGroup("Music", "VolumeMusic", MusicMuted ? -80 : -25);
    sounds.SetParameterOfAudioGroup("Effects", "VolumeEffects", SoundMuted ? -80 : 0);
    GetService<Reminders>().SetAllowNotifications(!NotificationsMuted);
}

}  // namespace game
