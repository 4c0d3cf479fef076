#pragma once

#include <optional>
#include <string>

#include "engine/sound/Sound.h"
#include "engine/sound/SoundRecipe.h"

namespace engine {

/// Something to play, known by name. It knows its length from the start but is rendered only when somebody
/// first hears it: a game that is muted, or has no sound device, spends neither time nor memory on sounds.
class AudioClip {
 public:
    /// Throws std::invalid_argument, saying what and where, when the recipe can't be played.
    AudioClip(std::string name, const SoundRecipe& recipe);
    AudioClip(std::string name, Sound sound);

    const std::string& Name() const { return _name; }
    std::size_t Frames() const { return _frames; }
    float Length() const { return static_cast<float>(_frames) / Sound::Rate; }

    /// A minute of music takes a quarter of a second at the first call: make it while a loading screen shows.
    const Sound& Samples() const;

 private:
    std::string _name;
    std::size_t _frames;
    SoundRecipe _recipe;
    mutable std::optional<Sound> _sound;
};

}  // namespace engine
