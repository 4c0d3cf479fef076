#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/sound/AudioClip.h"
#include "engine/sound/Limiter.h"

namespace engine {

/// Plays clips on voices. It has no thread: each frame Fill() mixes as much as the device's queue lacks to be
/// about 60 ms ahead. Without a sound device it keeps the time of everything that plays, silently. Owned by
/// the application; components play through `AudioSource`.
class Mixer {
 public:
    /// How one voice plays.
    struct Settings {
        std::string Group;  // whose volume applies as well
        bool Loop = false;
        float Volume = 1;
        float Pitch = 1;  // also the speed; -1 plays backwards, from the end; music has its own
        float Pan = 0;    // -1 is left, 1 is right
    };
    using Voice = std::uint64_t;  // 0 is no voice

    /// With `device` false it never opens one, as in tests.
    explicit Mixer(bool device);
    ~Mixer();
    Mixer(const Mixer&) = delete;

    /// Starts as soon as the clip is rendered and returns the voice, which ends by itself unless it loops.
    Voice Play(std::shared_ptr<const AudioClip> clip, const Settings& settings);
    void Stop(Voice voice);
    void Change(Voice voice, const Settings& settings);
    bool Playing(Voice voice) const;

    /// A group's volume is a parameter in decibels with a name of its own ("VolumeMusic"): 0 at first, -80 is
    /// silence. What a silent group plays goes on unheard. One of the same name takes the place of the other.
    void AddGroup(std::string_view group, std::string_view volumeParameter);
    void SetParameter(std::string_view name, float decibels);
    /// The parameter's value, or none when no group has it.
    std::optional<float> Parameter(std::string_view name) const;

    /// Mixes what is due. `seconds` is how long the last frame took, which counts where there is no device.
    void Fill(float seconds);
    /// Holds everything as it is, as while the game is minimised.
    void SetPaused(bool paused);
    /// The next stretch of sound, left and right in turn, as Fill sends it to the device. For tests and
    /// tools.
    void Mix(float* stereo, int frames);

 private:
    struct Group {
        std::string Name, Parameter;
        float Decibels = 0, Gain = 1;
    };
    struct Playback {
        Voice Id = 0;
        std::shared_ptr<const AudioClip> Clip;
        std::unique_ptr<MusicStream> Music;  // while music is heard
        Settings How;
        std::size_t Take = 0;       // where in the clip's samples its take begins, in frames
        double Position = 0;        // in the take, in frames
        float Share = 1;            // of the loudness, with equal ones that began at the same time
        float Left = 0, Right = 0;  // the gains right now; they follow the settings without a click
        bool Fading = false;        // stopped, and gone once it is silent
        bool Ended = false;

        /// One frame's step towards the gains that the settings mean; all of them take about 2 ms.
        void Glide(float left, float right);
    };

    Playback* Find(Voice voice);
    void ShareLoudness(const AudioClip& clip);
    void Aim(const Playback& playback, float& left, float& right) const;
    void MixBlock();
    void AddToBlock(Playback& playback);
    void AddMusic(Playback& playback, float left, float right);
    static void Advance(Playback& playback, double frames);
    void DropEnded();
    void PassTime(float seconds);
    void OpenDevice();
    void CheckDevice(int queued);
    void LoseDevice(std::string_view reason);

    std::vector<Group> _groups;
    std::vector<Playback> _playbacks;
    Voice _lastVoice = 0;

    Limiter _limiter;
    Limiter::Block _block{};
    int _blockUsed = Limiter::Delay;  // frames of the block that were handed out

    std::vector<float> _queue;  // what goes to the device next
    std::uint32_t _device = 0;
    bool _hasAudio = false;
    int _queued = 0;               // frames that waited in the device at the last look
    std::uint64_t _lastTaken = 0;  // when the device was last seen taking some
    float _unspentFrames = 0;      // without a device
    bool _paused = false;
};

}  // namespace engine
