#pragma once

#include <string>
#include <vector>

#include "core/services/PreloadingService.h"
#include "engine/base/Map.h"
#include "engine/sound/AudioClip.h"
#include "ui/sound/SoundSettings.h"

namespace engine {
class AudioSource;
}

namespace game {

/// Sounds whose volume the player sets together.
struct SoundMixerGroup {
    std::string VolumeParameter;  // of the mixer, in decibels
    float Volume = 0;             // while it is not muted
    int AudioSources = 1;         // how many of them play at once
    BOOST_DESCRIBE_CLASS(SoundMixerGroup, (), (VolumeParameter, Volume, AudioSources), (), ())
};

/// Plays sounds by name, on the groups "Music" and "Effects", whose volumes the player sets:
/// `GetService<SoundService>().PlaySound("Effects", "Purchase_Item");`
///
/// Each sound takes one of its group's audio sources to its place, and frees it after the clip's length; a
/// loop keeps it for good. When none is free, the sound is dropped, or waits if it asked to. On a muted group
/// (-80 dB) only loops begin, unheard until the player turns it up.
class SoundService : public PreloadingService {
 public:
    InitializePriority Priority() const override { return InitializePriority::PostInit; }

    void PlaySound(const std::string& mixerGroupName, const std::string& clipName,
                   const SoundSettings& settings = {});
    /// Silences a group, or gives it back the volume that its authors chose.
    void SetMuted(const std::string& mixerGroupName, bool muted);
    /// `SetParameterOfAudioGroup("Music", "VolumeMusic", -25)`
    void SetParameterOfAudioGroup(const std::string& mixerGroupName, const std::string& parameterName,
                                  float value);

    /// Frees the memory of all sounds that do not play. Each takes a moment when it is next heard.
    void ForgetSounds();

    void AllRegistered() override;

 private:
    /// A sound that could not play yet.
    struct PlaySoundData {
        std::string ClipName, MixerGroupName;
        SoundSettings Settings;
    };

    void SoundLoaded(const Shared<const AudioClip>& clip);
    const SoundMixerGroup* FindGroup(const std::string& name) const;
    AudioSource* FindFreeSource(const std::string& mixerGroupName) const;
    Routine PlayLater(PlaySoundData sound);
    Routine FreeAfter(float seconds, Ref<AudioSource> source);
    /// Plays the first of the waiting sounds from there on.
    void Retry(std::vector<PlaySoundData>::iterator pending);

    std::vector<std::string> _loadKeys;  // the labels of all sounds
    Map<std::string, SoundMixerGroup> _audioMixerGroups;
    BOOST_DESCRIBE_CLASS(SoundService, (PreloadingService), (), (), (_loadKeys, _audioMixerGroups))

    Map<std::string, Shared<const AudioClip>> _loadedSounds;
    std::vector<PlaySoundData> _pending;  // the oldest first
};

}  // namespace game
