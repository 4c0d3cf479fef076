#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "engine/base/Map.h"
#include "engine/sound/AudioClip.h"

namespace engine {

/// Plays clips on voices. It has no thread: each frame Fill() mixes as much as the device's queue lacks to be
/// about 100 ms ahead. Without a sound device it keeps the time of everything that plays, silently. Owned by
/// the application; components play through `AudioSource`.
class Mixer {
 public:
    /// How one voice plays. A pitch of -1 plays backwards.
    struct Settings {
        std::string Group;  // whose volume applies as well
        bool Loop = false;
        float Volume = 1, Pitch = 1, Pan = 0;
    };
    using Voice = std::uint64_t;  // 0 is no voice

    /// With `device` false it never opens one, as in tests.
    explicit Mixer(bool device);
    ~Mixer();

    Voice Play(std::shared_ptr<const AudioClip> clip, const Settings& settings);
    void Stop(Voice voice);
    void Change(Voice voice, const Settings& settings);
    bool Playing(Voice voice) const;

    /// Groups and their volumes in decibels are known by the name of their parameter ("VolumeMusic"); -80 is
    /// silence. A group without a volume set plays at 0.
    void AddGroup(std::string_view group, std::string_view volumeParameter);
    void SetParameter(std::string_view name, float decibels);
    /// The parameter's value, or none when no group has it.
    const float* Parameter(std::string_view name) const;

    /// Mixes what is due. `seconds` is how long the last frame took, which counts where there is no device.
    void Fill(float seconds);
    /// Holds everything as it is, as while the game is minimised.
    void SetPaused(bool paused);
    /// The samples of the next stretch, mixed, as Fill sends them to the device. For tests and tools.
    void Mix(float* stereo, int frames);

 private:
    struct Data;
    std::unique_ptr<Data> _data;
};

}  // namespace engine
