#include "engine/sound/AudioSource.h"

#include <algorithm>
#include <utility>

#include "engine/app/App.h"
#include "engine/describe/Register.h"

namespace engine {

REGISTER(AudioSource);

void AudioSource::SetGroup(std::string group) {
    _group = std::move(group);
    Changed();
}
void AudioSource::SetClip(Shared<const AudioClip> clip) {
    if (clip == _clip) return;
    Stop();
    _clip = std::move(clip);
}
void AudioSource::SetLoop(bool loop) {
    _loop = loop;
    Changed();
}
void AudioSource::SetVolume(float volume) {
    _volume = volume;
    Changed();
}
void AudioSource::SetPitch(float pitch) {
    _pitch = pitch;
    Changed();
}
void AudioSource::SetPan(float pan) {
    _pan = pan;
    Changed();
}

Mixer::Settings AudioSource::Settings() const {
    return {.Group = _group, .Loop = _loop, .Volume = _volume, .Pitch = _pitch, .Pan = _pan};
}

void AudioSource::Changed() { App::Mixer().Change(_voice, Settings()); }

void AudioSource::Play() {
    if (!TakesPart()) return;
    App::Mixer().Stop(_voice);
    _voice = App::Mixer().Play(_clip.Pointer(), Settings());
}

void AudioSource::Stop() { App::Mixer().Stop(std::exchange(_voice, 0)); }

bool AudioSource::IsPlaying() const { return App::Mixer().Playing(_voice); }

void AudioSource::Activated() {
    if (_playAtOnce) Play();
}

}  // namespace engine
