#include "engine/sound/Mixer.h"

#include <SDL.h>

#include <algorithm>
#include <cmath>

#include "engine/base/Log.h"

namespace engine {
namespace {

// A tap must be heard at once, and a frame that takes a little longer must not leave a gap.
constexpr int Ahead = Sound::Rate * 6 / 100;
constexpr int FrameBytes = 2 * sizeof(float);
constexpr float Silence = -80;

/// Numbers that come out of a division by zero must not reach the mix.
float Sane(float value, float low, float high) {
    return std::isfinite(value) ? std::clamp(value, low, high) : 0;
}

}  // namespace

Mixer::Mixer(bool device) {
    _playbacks.reserve(32);
    _queue.resize(Ahead * 2);
    if (device) OpenDevice();
}

Mixer::~Mixer() {
    if (_device) SDL_CloseAudioDevice(_device);
    if (_hasAudio) SDL_QuitSubSystem(SDL_INIT_AUDIO);
}

void Mixer::OpenDevice() {
    _hasAudio = SDL_InitSubSystem(SDL_INIT_AUDIO) == 0;
    if (!_hasAudio) return LoseDevice(SDL_GetError());
    // Asked first, because opening a device where there is none makes the system's library complain at
    // length.
    if (SDL_GetNumAudioDevices(0) == 0) return LoseDevice("there is no sound device");
    SDL_AudioSpec wanted{};
    wanted.freq = Sound::Rate;
    wanted.format = AUDIO_F32SYS;
    wanted.channels = 2;
    wanted.samples = 512;
    _device = SDL_OpenAudioDevice(nullptr, 0, &wanted, nullptr, 0);
    if (!_device) return LoseDevice(SDL_GetError());
    SetPaused(false);
}

void Mixer::LoseDevice(std::string_view reason) {
    Log::Warning("[Mixer] The game is silent: ", reason);
    if (_device) SDL_CloseAudioDevice(_device);
    _device = 0;
}

Mixer::Playback* Mixer::Find(Voice voice) {
    for (auto& playback : _playbacks) {
        if (playback.Id == voice && !playback.Fading) return &playback;
    }
    return nullptr;
}

Mixer::Voice Mixer::Play(std::shared_ptr<const AudioClip> clip, const Settings& settings) {
    if (!clip || !clip->Frames()) return 0;
    Playback& playback = _playbacks.emplace_back();
    playback.Id = ++_lastVoice;
    playback.Clip = std::move(clip);
    Change(playback.Id, settings);
    playback.Take = playback.Clip->NextTake();
    if (playback.How.Pitch < 0) playback.Position = static_cast<double>(playback.Clip->Frames()) - 1;
    ShareLoudness(*playback.Clip);
    Aim(playback, playback.Left, playback.Right);
    return _lastVoice;
}

/// Ten coins that land in one frame are no louder than one, or they would push the music away.
void Mixer::ShareLoudness(const AudioClip& clip) {
    constexpr double AtOnce = Sound::Rate * 0.05;
    auto isEqual = [&](const Playback& playback) {
        return playback.Clip.get() == &clip && !playback.How.Loop && !playback.Fading &&
               (playback.How.Pitch < 0 || playback.Position < AtOnce);
    };
    const auto equal = std::count_if(_playbacks.begin(), _playbacks.end(), isEqual);
    for (auto& playback : _playbacks) {
        if (!isEqual(playback)) continue;
        playback.Share = 1 / static_cast<float>(equal);
        if (playback.Position == 0) Aim(playback, playback.Left, playback.Right);  // not heard yet
    }
}

void Mixer::Stop(Voice voice) {
    if (Playback* playback = Find(voice)) playback->Fading = true;
}

void Mixer::Change(Voice voice, const Settings& settings) {
    Playback* playback = Find(voice);
    if (!playback) return;
    playback->How = settings;
    playback->How.Volume = Sane(settings.Volume, 0, 16);
    playback->How.Pitch = playback->Clip->IsMusic() ? 1 : Sane(settings.Pitch, -16, 16);
    playback->How.Pan = Sane(settings.Pan, -1, 1);
}

bool Mixer::Playing(Voice voice) const { return const_cast<Mixer*>(this)->Find(voice) != nullptr; }

void Mixer::AddGroup(std::string_view group, std::string_view volumeParameter) {
    std::erase_if(_groups, [&](const Group& known) { return known.Name == group; });
    _groups.push_back({std::string(group), std::string(volumeParameter)});
}

void Mixer::SetParameter(std::string_view name, float decibels) {
    for (auto& group : _groups) {
        if (group.Parameter != name) continue;
        group.Decibels = decibels;
        group.Gain = decibels > Silence ? std::pow(10.0f, std::min(decibels, 20.0f) / 20) : 0;
    }
}

std::optional<float> Mixer::Parameter(std::string_view name) const {
    for (auto& group : _groups) {
        if (group.Parameter == name) return group.Decibels;
    }
    return {};
}

void Mixer::Aim(const Playback& playback, float& left, float& right) const {
    const Settings& how = playback.How;
    float gain = playback.Fading ? 0 : how.Volume * playback.Share;
    for (auto& group : _groups) {
        if (group.Name == how.Group) gain *= group.Gain;
    }
    left = gain * std::min(1.0f, 1 - how.Pan);
    right = gain * std::min(1.0f, 1 + how.Pan);
}

void Mixer::MixBlock() {
    _block.fill(0);
    for (auto& playback : _playbacks) AddToBlock(playback);
    DropEnded();
    _limiter.Pass(_block);
    _blockUsed = 0;
}

void Mixer::AddToBlock(Playback& playback) {
    constexpr float unheard = 0.0001f;
    float left, right;
    Aim(playback, left, right);

    if (std::max({left, right, playback.Left, playback.Right}) < unheard) {
        playback.Ended = playback.Fading;
        playback.Music.reset();
        return Advance(playback, Limiter::Delay);
    }
    if (playback.Clip->IsMusic()) return AddMusic(playback, left, right);
    const Sound* sound = playback.Clip->Samples();
    if (!sound) {
        playback.Ended = playback.Fading;
        return;
    }
    const std::int16_t* samples = sound->Samples.data() + playback.Take * 2;
    const std::size_t frames = playback.Clip->Frames();
    const float scale = sound->Gain / 32768;
    const bool loop = playback.How.Loop;
    for (int i = 0; i < Limiter::Delay && !playback.Ended; ++i) {
        auto at = static_cast<std::size_t>(playback.Position);
        std::size_t next = at + 1 < frames ? at + 1 : loop ? 0 : at;
        float part = static_cast<float>(playback.Position - static_cast<double>(at));
        auto between = [&](int side) {
            float from = samples[at * 2 + side];
            return scale * (from + (samples[next * 2 + side] - from) * part);
        };
        playback.Glide(left, right);
        _block[i * 2] += between(0) * playback.Left;
        _block[i * 2 + 1] += between(1) * playback.Right;
        Advance(playback, 1);
    }
}

void Mixer::AddMusic(Playback& playback, float left, float right) {
    if (!playback.Music) playback.Music = playback.Clip->Stream(static_cast<std::size_t>(playback.Position));
    const Stereo* heard = playback.Music->Next();
    if (!heard) {
        playback.Ended = playback.Fading;
        return;
    }
    for (int i = 0; i < Limiter::Delay; ++i) {
        playback.Glide(left, right);
        _block[i * 2] += heard[i].Left * playback.Left;
        _block[i * 2 + 1] += heard[i].Right * playback.Right;
    }
    Advance(playback, Limiter::Delay);
}

void Mixer::Playback::Glide(float left, float right) {
    constexpr float part = 0.01f;
    Left += (left - Left) * part;
    Right += (right - Right) * part;
}

void Mixer::Advance(Playback& playback, double frames) {
    const double length = static_cast<double>(playback.Clip->Frames());
    double& position = playback.Position;
    position += playback.How.Pitch * frames;
    if (position >= 0 && position < length) return;
    if (!playback.How.Loop) {
        playback.Ended = true;
        return;
    }
    position -= length * std::floor(position / length);
    if (position >= length) position = 0;  // a tiny step back from 0 rounds up to the whole length
}

void Mixer::DropEnded() {
    std::erase_if(_playbacks, [](const Playback& playback) { return playback.Ended; });
}

void Mixer::Mix(float* stereo, int frames) {
    while (frames > 0) {
        if (_blockUsed == Limiter::Delay) MixBlock();
        int count = std::min(frames, Limiter::Delay - _blockUsed);
        stereo = std::copy_n(&_block[_blockUsed * 2], count * 2, stereo);
        _blockUsed += count;
        frames -= count;
    }
}

void Mixer::PassTime(float seconds) {
    _unspentFrames += seconds * Sound::Rate;
    double frames = std::floor(_unspentFrames);
    _unspentFrames -= static_cast<float>(frames);
    for (auto& playback : _playbacks) {
        playback.Ended = playback.Fading;
        Advance(playback, frames);
    }
    DropEnded();
}

void Mixer::CheckDevice(int queued) {
    constexpr int patience = 2000;  // milliseconds
    if (queued < _queued || queued == 0) _lastTaken = SDL_GetTicks64();
    if (SDL_GetAudioDeviceStatus(_device) == SDL_AUDIO_STOPPED) return LoseDevice("the sound device is gone");
    if (SDL_GetTicks64() - _lastTaken > patience) LoseDevice("the sound device does not answer");
}

void Mixer::Fill(float seconds) {
    if (_paused) return;
    int queued = _device ? static_cast<int>(SDL_GetQueuedAudioSize(_device) / FrameBytes) : 0;
    if (_device) CheckDevice(queued);
    if (!_device) return PassTime(seconds);

    _queued = std::max(queued, Ahead);
    int due = Ahead - queued;
    if (due <= 0) return;
    Mix(_queue.data(), due);
    if (SDL_QueueAudio(_device, _queue.data(), due * FrameBytes) < 0) LoseDevice(SDL_GetError());
}

void Mixer::SetPaused(bool paused) {
    _paused = paused;
    _lastTaken = SDL_GetTicks64();
    if (_device) SDL_PauseAudioDevice(_device, paused);
}

}  // namespace engine
