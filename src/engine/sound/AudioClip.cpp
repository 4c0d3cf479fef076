#include "engine/sound/AudioClip.h"

#include <stdexcept>
#include <utility>

#include "engine/describe/Register.h"

namespace engine {

REGISTER(AudioClip);

AudioClip::AudioClip(std::string name, Sound sound)
    : Asset(std::move(name)), _frames(sound.Frames()), _sound(std::move(sound)) {}

std::size_t AudioClip::Frames() const {
    if (_frames) return *_frames;
    try {
        _frames = FramesOf(*this);
    } catch (const std::invalid_argument&) {
        _frames = 0;  // reported when the content was read
    }
    return *_frames;
}

const Sound& AudioClip::Samples() const {
    if (!_sound) _sound = Frames() ? Render(*this) : Sound();
    return *_sound;
}

}  // namespace engine
