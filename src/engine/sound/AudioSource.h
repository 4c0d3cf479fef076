#pragma once

#include <string>

#include "engine/base/Shared.h"
#include "engine/scene/Component.h"
#include "engine/sound/AudioClip.h"
#include "engine/sound/Mixer.h"
#include "engine/sound/SoundFade.h"

namespace engine {

/// Plays a clip from a scene. The sound follows its settings, and ends when it ceases to take part.
class AudioSource : public Component {
 public:
    /// The mixer's group whose volume applies as well.
    const std::string& Group() const { return _group; }
    void SetGroup(std::string group);
    const Shared<const AudioClip>& Clip() const { return _clip; }
    /// Stops the one before.
    void SetClip(Shared<const AudioClip> clip);
    bool Loop() const { return _loop; }
    void SetLoop(bool loop);
    float Volume() const { return _volume; }
    void SetVolume(float volume);
    /// Also the speed; -1 plays backwards.
    float Pitch() const { return _pitch; }
    void SetPitch(float pitch);
    /// From -1, left, to 1, right.
    float Pan() const { return _pan; }
    void SetPan(float pan);
    /// How it fades when its object moves away from the middle of the screen, or the camera from its object.
    const SoundFade& Fade() const { return _fade; }
    void SetFade(const SoundFade& fade);

    /// Plays its clip from the start.
    void Play();
    void Stop();
    bool IsPlaying() const;

    void Activated() override;
    void LateInFrame() override;
    void Deactivated() override { Stop(); }

 private:
    Mixer::Settings Settings() const;
    void FadeOnItsWay(Mixer::Settings& settings) const;
    float Distance() const;
    void Changed();

    std::string _group;
    OrNone<Shared<const AudioClip>> _clip;
    bool _playAtOnce = false;  // each time it begins to take part
    bool _loop = false;
    float _volume = 1, _pitch = 1, _pan = 0;
    SoundFade _fade;
    BOOST_DESCRIBE_CLASS(AudioSource, (Component), (), (),
                         (_group, _clip, _playAtOnce, _loop, _volume, _pitch, _pan, _fade))

    Mixer::Voice _voice = 0;
    float _distance = 0;  // in the last frame
    float _doppler = 1;   // what its way does to the pitch
};

}  // namespace engine
