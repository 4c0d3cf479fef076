#pragma once

#include <memory>
#include <optional>
#include <string>

#include "engine/content/Asset.h"
#include "engine/sound/MusicStream.h"
#include "engine/sound/Sound.h"
#include "engine/sound/SoundRecipe.h"

namespace engine {

/// Something to play, known by name: a recipe of the content, and what it sounds like. It is rendered only
/// when somebody first hears it: a game that is muted, or has no sound device, spends neither time nor memory
/// on sounds. A thread of its own does it, so that no frame waits. Music is never rendered whole: who plays
/// it asks for a stream.
class AudioClip : public Asset, public SoundRecipe {
 public:
    AudioClip() = default;
    AudioClip(std::string name, const SoundRecipe& recipe) : Asset(std::move(name)), SoundRecipe(recipe) {}
    AudioClip(std::string name, Sound sound);

    /// Of one take, or one round of music; 0 for a recipe that can't be played.
    std::size_t Frames() const;
    float Length() const { return static_cast<float>(Frames()) / Sound::Rate; }

    /// Where in the samples the next take begins: another one than the last time, where there are several.
    std::size_t NextTake() const;

    /// Music from that frame on. Not for a recipe that can't be played.
    std::unique_ptr<MusicStream> Stream(std::size_t from) const;

    /// None while it is being rendered, which the first call begins. Not for a recipe that can't be played.
    const Sound* Samples() const;
    bool IsRendered() const;
    /// Frees the memory that a recipe's samples take, until it is heard again.
    void Forget() const;

    /// Throws std::invalid_argument, saying what and where, when the recipe can't be played.
    void CheckContent() const { FramesOf(*this); }

 private:
    std::filesystem::path InstrumentFolder() const;

    mutable std::optional<std::size_t> _frames;
    mutable std::uint32_t _take = 0, _chance = 1;
    mutable std::shared_future<Sound> _sound;
    BOOST_DESCRIBE_CLASS(AudioClip, (Asset, SoundRecipe), (), (), ())
};

}  // namespace engine
