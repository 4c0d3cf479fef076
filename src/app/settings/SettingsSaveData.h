#pragma once

#include <boost/describe/class.hpp>

namespace game {

/// What the player has switched off; nothing at first. `PopupSettings` changes and saves it.
///
/// One more switch takes a member here, what it does in `Apply`, a "SwitchRow" in content/ui/settings.json,
/// and its toggle in `PopupSettings`.
struct SettingsSaveData {
    static constexpr const char* SAVE_ID = "SettingsSaveData";

    bool MusicMuted = false, SoundMuted = false, NotificationsMuted = false, VibrationMuted = false;
    BOOST_DESCRIBE_CLASS(SettingsSaveData, (), (MusicMuted, SoundMuted, NotificationsMuted, VibrationMuted),
                         (), ())

    static SettingsSaveData Saved();
    /// Tells the services what they may do. The root does so at every start, the popup at every change.
    void Apply() const;
};

}  // namespace game
