#include "app/settings/SettingsSaveData.h"

#include "core/notifications/NotificationService.h"
#include "core/save/SaveService.h"
#include "core/services/GetService.h"
#include "engine/describe/Register.h"
#include "ui/HapticService.h"
#include "ui/sound/SoundService.h"

namespace game {

SettingsSaveData SettingsSaveData::Saved() {
    auto& saves = GetService<SaveService>();
    return saves.HasSaveData(SAVE_ID) ? saves.GetSaveData<SettingsSaveData>(SAVE_ID) : SettingsSaveData();
}

void SettingsSaveData::Apply() const {
    auto& sounds = GetService<SoundService>();
    sounds.SetMuted("Music", MusicMuted);
    sounds.SetMuted("Effects", SoundMuted);
    GetService<NotificationService>().SetAllowNotifications(!NotificationsMuted);
    GetService<HapticService>().OnSettingsUpdated("Vibration", VibrationMuted ? "false" : "true");
}

}  // namespace game
