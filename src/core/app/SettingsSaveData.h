#pragma once

#include <boost/describe/class.hpp>

namespace game {

/// What the player has switched off. The save has it once the player has opened the settings.
struct SettingsSaveData {
    static constexpr const char* SAVE_ID = "SettingsSaveData";

    bool MusicMuted = false, SoundMuted = false, NotificationsMuted = false;
    BOOST_DESCRIBE_CLASS(SettingsSaveData, (), (MusicMuted, SoundMuted, NotificationsMuted), (), ())

    void Apply() const;
};

}  // namespace game
