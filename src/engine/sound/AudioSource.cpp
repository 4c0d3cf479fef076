#include "engine/sound/AudioSource.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "engine/app/App.h"
#include "engine/base/Clock.h"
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
float AudioSource::Distance() const {
    const Camera* camera = App::Stage().CameraOf(Object());
    if (!camera) return 0;
    const Vector3 way = Position() - camera->Position();
    return camera->LooksAlong() == Camera::Direction::Ahead ? way.Length() : camera->OnView(way).Length();
}

void AudioSource::FadeOnItsWay(Mixer::Settings& settings) const {
    const Camera* camera = App::Stage().CameraOf(Object());
    if (!camera) return;
    const float distance = Distance();
    const float side = camera->OnView(Position() - camera->Position()).x / (distance + _fade.MinDistance) *
                       (1 - _fade.Spread / 180.0f);
    settings.Volume *= std::lerp(1.0f, _fade.LoudnessAt(distance), _fade.SpatialBlend);
    settings.Pan += side * _fade.SpatialBlend;
    settings.Pitch *= std::lerp(1.0f, _doppler, _fade.SpatialBlend);
}

void AudioSource::Changed() { App::Mixer().Change(_voice, Settings()); }

void AudioSource::Play() {
    if (!TakesPart()) return;
    App::Mixer().Stop(_voice);
    _distance = Distance();
    _doppler = 1;
    _voice = App::Mixer().Play(_clip.Pointer(), Settings());
}

void AudioSource::Stop() { App::Mixer().Stop(std::exchange(_voice, 0)); }

bool AudioSource::IsPlaying() const { return App::Mixer().Playing(_voice); }

void AudioSource::LateInFrame() {
    if (_fade.SpatialBlend <= 0) return;
    constexpr float SpeedOfSound = 343;  // units a second
    const float distance = Distance(), atMost = SpeedOfSound * App::Clock().Delta();
    const float farther = distance - std::exchange(_distance, distance);
    const bool jumped = std::abs(farther) >= atMost;  // as the camera does between board and park
    _doppler = jumped ? 1 : 1 - std::clamp(_fade.DopplerLevel * farther / atMost, -0.5f, 0.5f);
    Changed();
}

void AudioSource::Activated() {
    if (_playAtOnce) Play();
}

}  // namespace engine
