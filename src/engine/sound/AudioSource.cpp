#include "engine/sound/AudioSource.h"

#include <cmath>
#include <utility>

#include "engine/app/App.h"
#include "engine/describe/Register.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Stage.h"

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
void AudioSource::SetFade(const SoundFade& fade) {
    _fade = fade;
    Changed();
}

Mixer::Settings AudioSource::Settings() const {
    Mixer::Settings settings{.Group = _group, .Loop = _loop, .Volume = _volume, .Pitch = _pitch, .Pan = _pan};
    if (_fade.SpatialBlend > 0) FadeOnItsWay(settings);
    return settings;
}

/// Who looks ahead hears with the eye; else the ear is at the middle of what is seen.
void AudioSource::FadeOnItsWay(Mixer::Settings& settings) const {
    const Camera* camera = App::Stage().CameraOf(Object());
    if (!camera) return;
    const Vector3 way = Position() - camera->Position();
    const Vector2 onView = camera->OnView(way);
    const float distance = camera->LooksAlong() == Camera::Direction::Ahead ? way.Length() : onView.Length();
    const float side = onView.x / (distance + _fade.MinDistance) * (1 - _fade.Spread / 180.0f);
    settings.Volume *= std::lerp(1.0f, _fade.LoudnessAt(distance), _fade.SpatialBlend);
    settings.Pan += side * _fade.SpatialBlend;
}

void AudioSource::Changed() { App::Mixer().Change(_voice, Settings()); }

void AudioSource::Play() {
    if (!TakesPart()) return;
    App::Mixer().Stop(_voice);
    _voice = App::Mixer().Play(_clip.Pointer(), Settings());
}

void AudioSource::Stop() { App::Mixer().Stop(std::exchange(_voice, 0)); }

bool AudioSource::IsPlaying() const { return App::Mixer().Playing(_voice); }

void AudioSource::LateInFrame() {
    if (_fade.SpatialBlend > 0) Changed();
}

void AudioSource::Activated() {
    if (_playAtOnce) Play();
}

}  // namespace engine
