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
    App::Mixer().Stop(std::exchange(_own, 0));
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

Mixer::Settings AudioSource::Settings(bool loop) const {
    return {.Group = _group, .Loop = loop, .Volume = _volume, .Pitch = _pitch, .Pan = _pan};
}

void AudioSource::Changed() {
    App::Mixer().Change(_own, Settings(_loop));
    for (Mixer::Voice voice : _others) App::Mixer().Change(voice, Settings(false));
}

void AudioSource::Play() {
    if (!TakesPart()) return;
    App::Mixer().Stop(_own);
    _own = App::Mixer().Play(_clip.Pointer(), Settings(_loop));
}

void AudioSource::PlayOnce(const Shared<const AudioClip>& clip) {
    if (!TakesPart()) return;
    std::erase_if(_others, [](Mixer::Voice voice) { return !App::Mixer().Playing(voice); });
    _others.push_back(App::Mixer().Play(clip.Pointer(), Settings(false)));
}

void AudioSource::Stop() {
    App::Mixer().Stop(std::exchange(_own, 0));
    for (Mixer::Voice voice : std::exchange(_others, {})) App::Mixer().Stop(voice);
}

bool AudioSource::IsPlaying() const {
    auto plays = [](Mixer::Voice voice) { return App::Mixer().Playing(voice); };
    return plays(_own) || std::any_of(_others.begin(), _others.end(), plays);
}

void AudioSource::Activated() {
    if (_playAtOnce) Play();
}

}  // namespace engine
