#include "ui/sound/SoundService.h"

#include <algorithm>

#include "engine/describe/Register.h"
#include "engine/sound/AudioSource.h"

namespace game {

REGISTER(SoundService);

namespace {

constexpr float Muted = -80;

}  // namespace

void SoundService::AllRegistered() {
    for (auto& [name, group] : _audioMixerGroups) {
        App::Mixer().AddGroup(name, group.VolumeParameter);
        App::Mixer().SetParameter(group.VolumeParameter, group.Volume);
        for (int i = 0; i < group.AudioSources; ++i)
            Object().AddChild(name).Add<AudioSource>().SetGroup(name);
    }
    // Before its stage, so that the buttons of the first dialogs are heard too.
    StartRoutine(PreloadData<AudioClip>(_loadKeys, {this, &SoundService::SoundLoaded}));
}

void SoundService::SoundLoaded(const Shared<const AudioClip>& clip) {
    _loadedSounds[clip->Name()] = clip;
    Retry(std::find_if(_pending.begin(), _pending.end(),
                       [&](const PlaySoundData& sound) { return sound.ClipName == clip->Name(); }));
}

void SoundService::PlaySound(const std::string& mixerGroupName, const std::string& clipName,
                             const SoundSettings& settings) {
    const SoundMixerGroup* group = FindGroup(mixerGroupName);
    if (!group) return;
    if (App::Mixer().Parameter(group->VolumeParameter) <= Muted && !settings.Loop) return;
    if (settings.Delay > 0) {
        StartRoutine(PlayLater({clipName, mixerGroupName, settings}));
        return;
    }

    auto* clip = _loadedSounds.Find(clipName);
    AudioSource* source = FindFreeSource(mixerGroupName);
    if (!clip) Log::Warning("[SoundService] AudioClip ", clipName, " not loaded");
    if (!clip || !source) {
        if (settings.RetryPlay) _pending.push_back({clipName, mixerGroupName, settings});
        return;
    }
    source->SetClip(*clip);
    source->SetLoop(settings.Loop);
    source->SetVolume(settings.Volume);
    source->SetPitch(settings.Pitch);
    source->SetPan(settings.StereoPan);
    source->SetFade(settings.Fade);
    source->Object().SetPosition(settings.Place);
    source->Play();
    if (!settings.Loop) StartRoutine(FreeAfter((*clip)->Length(), source));
}

Routine SoundService::PlayLater(PlaySoundData sound) {
    co_await Seconds(std::exchange(sound.Settings.Delay, 0.0f));
    PlaySound(sound.MixerGroupName, sound.ClipName, sound.Settings);
}

Routine SoundService::FreeAfter(float seconds, Ref<AudioSource> source) {
    co_await Seconds(seconds);
    source->SetClip({});
    Retry(_pending.begin());
}

void SoundService::Retry(std::vector<PlaySoundData>::iterator pending) {
    if (pending == _pending.end()) return;
    PlaySoundData sound = std::move(*pending);
    _pending.erase(pending);
    PlaySound(sound.MixerGroupName, sound.ClipName, sound.Settings);
}

void SoundService::SetMuted(const std::string& mixerGroupName, bool muted) {
    if (auto* group = FindGroup(mixerGroupName)) {
        App::Mixer().SetParameter(group->VolumeParameter, muted ? Muted : group->Volume);
    }
}

void SoundService::SetParameterOfAudioGroup(const std::string& mixerGroupName,
                                            const std::string& parameterName, float value) {
    if (FindGroup(mixerGroupName)) App::Mixer().SetParameter(parameterName, value);
}

void SoundService::ForgetSounds() {
    auto sources = Object().AllInChildren<AudioSource>();
    for (auto& [name, clip] : _loadedSounds) {
        bool plays = std::any_of(sources.begin(), sources.end(),
                                 [&clip = clip](AudioSource* source) { return source->Clip() == clip; });
        if (!plays) clip->Forget();
    }
}

const SoundMixerGroup* SoundService::FindGroup(const std::string& name) const {
    auto* group = _audioMixerGroups.Find(name);
    if (!group) Log::Warning("[SoundService] AudioMixerGroup ", name, " not found");
    return group;
}

/// One without a clip.
AudioSource* SoundService::FindFreeSource(const std::string& mixerGroupName) const {
    for (AudioSource* source : Object().AllInChildren<AudioSource>()) {
        if (source->Group() == mixerGroupName && !source->Clip()) return source;
    }
    return nullptr;
}

}  // namespace game
