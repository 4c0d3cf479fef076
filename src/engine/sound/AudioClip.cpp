#include "engine/sound/AudioClip.h"

#include <chrono>
#include <stdexcept>
#include <utility>

#include "engine/describe/Register.h"

namespace engine {

REGISTER(AudioClip);

AudioClip::AudioClip(std::string name, Sound sound) : Asset(std::move(name)), _frames(sound.Frames()) {
    std::promise<Sound> ready;
    ready.set_value(std::move(sound));
    _sound = ready.get_future();
}

std::size_t AudioClip::Frames() const {
    if (_frames) return *_frames;
    try {
        _frames = FramesOf(*this);
    } catch (const std::invalid_argument&) {
        _frames = 0;  // reported when the content was read
    }
    return *_frames;
}

const Sound* AudioClip::Samples() const {
    if (!_sound.valid()) {
        _sound = std::async(std::launch::async, [recipe = SoundRecipe(*this)] { return Render(recipe); });
    }
    return IsRendered() ? &_sound.get() : nullptr;
}

bool AudioClip::IsRendered() const {
    return _sound.valid() && _sound.wait_for(std::chrono::seconds(0)) == std::future_status::ready;
}

void AudioClip::Forget() const {
    if (IsRendered() && !Layers.empty()) _sound = {};
}

}  // namespace engine
