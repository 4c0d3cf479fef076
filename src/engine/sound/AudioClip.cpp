#include "engine/sound/AudioClip.h"

#include <algorithm>
#include <chrono>
#include <stdexcept>
#include <utility>

#include "engine/app/App.h"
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

std::size_t AudioClip::NextTake() const {
    const auto takes = static_cast<std::uint32_t>(Takes);
    // A chance of its own, so that play takes the same course with and without sound.
    _chance = _chance * 1664525 + 1013904223;
    if (takes > 1) _take = (_take + 1 + (_chance >> 16) % (takes - 1)) % takes;
    return _take * Frames();
}

/// None for a recipe without recordings, which tests render where there is no application.
std::filesystem::path AudioClip::InstrumentFolder() const {
    const bool isRecorded =
        std::any_of(Layers.begin(), Layers.end(), [](auto& layer) { return engine::IsRecorded(layer.Wave); });
    return isRecorded ? App::Settings().DataFolder / "instruments" : std::filesystem::path();
}

std::unique_ptr<MusicStream> AudioClip::Stream(std::size_t from) const {
    return std::make_unique<MusicStream>(Score(*this), InstrumentFolder(), from);
}

const Sound* AudioClip::Samples() const {
    if (!_sound.valid()) {
        _sound = std::async(std::launch::async, [recipe = SoundRecipe(*this), folder = InstrumentFolder()] {
            return Render(recipe, folder);
        });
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
