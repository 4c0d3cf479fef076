#include "engine/sound/AudioClip.h"

#include <utility>

namespace engine {

AudioClip::AudioClip(std::string name, const SoundRecipe& recipe)
    : _name(std::move(name)), _frames(FramesOf(recipe)), _recipe(recipe) {}

AudioClip::AudioClip(std::string name, Sound sound)
    : _name(std::move(name)), _frames(sound.Frames()), _sound(std::move(sound)) {}

const Sound& AudioClip::Samples() const {
    if (!_sound) _sound = Render(_recipe);
    return *_sound;
}

}  // namespace engine
