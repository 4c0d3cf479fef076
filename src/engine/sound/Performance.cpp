#include "engine/sound/Performance.h"

#include <algorithm>
#include <utility>

#include "engine/sound/Tone.h"

namespace engine {
namespace {

constexpr std::size_t Block = 1024;

constexpr float Lateness = 0.012f;  // of a loose player, in seconds

/// How many frames after it was due the layer's longest note has faded.
std::size_t LongestTone(const SoundLayer& layer, const std::vector<Score::Note>& notes) {
    float seconds = 0;
    for (auto& note : notes) seconds = std::max(seconds, ToneLength(layer, note.Seconds));
    seconds += Lateness * layer.Looseness * (1 + layer.Looseness);
    return static_cast<std::size_t>(seconds * Sound::Rate) + Block;  // tones end a little later than they say
}

}  // namespace

Performance::Performance(Score score, std::filesystem::path instruments, std::size_t from)
    : _score(std::move(score)),
      _instruments(std::move(instruments)),
      _parts(_score.Parts.size()),
      _now(from) {
    for (std::size_t i = 0; i < _parts.size(); ++i) {
        const SoundLayer& layer = _score.Recipe.Layers[i];
        auto& notes = _score.Parts[i];
        Part& part = _parts[i];
        while (part.Next < notes.size() && notes[part.Next].Start < from) ++part.Next;
        part.Sounding.resize(LongestTone(layer, notes) + Block);
        if (layer.LowPass > 0) part.Softener.emplace(layer.LowPass);
        if (layer.Echo > 0 && !_echo) _echo.emplace(60 / _score.Recipe.Tempo * 0.75f);
        if (layer.Reverb > 0 && !_reverb) _reverb.emplace();
    }
}

void Performance::Play(std::span<Stereo> stretch) {
    for (; !stretch.empty(); stretch = stretch.subspan(std::min(Block, stretch.size()))) {
        PlayBlock(stretch.first(std::min(Block, stretch.size())));
    }
}

void Performance::PlayBlock(std::span<Stereo> block) {
    _mix.assign(block.size(), {});
    for (std::size_t layer = 0; layer < _parts.size(); ++layer) {
        Strike(layer, _now + block.size());
        if (_now < _parts[layer].SilentAfter) Mix(layer);
    }
    for (std::size_t i = 0; i < block.size(); ++i) {
        const Moment& moment = _mix[i];
        const Stereo echo = _echo ? _echo->Pass(moment.ToEcho) : Stereo();
        const Stereo reverb = _reverb ? _reverb->Pass(moment.ToReverb) : Stereo();
        block[i] = {moment.Left + echo.Left + reverb.Left, moment.Right + echo.Right + reverb.Right};
    }
    _now += block.size();
}

/// Begins the notes that are due before that frame. Each adds at once all that it will sound like.
void Performance::Strike(std::size_t index, std::size_t until) {
    const SoundLayer& layer = _score.Recipe.Layers[index];
    auto& notes = _score.Parts[index];
    Part& part = _parts[index];
    auto chance = [&] {  // from -1 to 1
        part.Chance = part.Chance * 1664525 + 1013904223;
        return static_cast<float>(static_cast<std::int32_t>(part.Chance)) * 0x1p-31f * layer.Looseness;
    };
    while (!notes.empty()) {
        if (part.Next == notes.size()) {
            if (_score.Recipe.LoopBeats <= 0) return;
            part.Next = 0;
            part.Round += _score.Frames;
        }
        const Score::Note& note = notes[part.Next];
        std::size_t start = part.Round + note.Start;
        if (start >= until) return;
        const float late = std::max(0.0f, (1 + chance()) * Lateness * layer.Looseness);
        start += static_cast<std::size_t>(late * Sound::Rate);
        AddTone(layer, {note.Pitch, note.Seconds, 1 + chance() * 0.2f}, start, part.Sounding, _instruments);
        part.SilentAfter = std::max(part.SilentAfter, start + part.Sounding.size() - Block);
        ++part.Next;
    }
}

void Performance::Mix(std::size_t index) {
    const SoundLayer& layer = _score.Recipe.Layers[index];
    Part& part = _parts[index];
    const float left = layer.Volume * std::min(1.0f, 1 - layer.Pan);
    const float right = layer.Volume * std::min(1.0f, 1 + layer.Pan);
    const float toEcho = layer.Volume * layer.Echo, toReverb = layer.Volume * layer.Reverb;
    std::size_t at = _now % part.Sounding.size();
    for (Moment& moment : _mix) {
        float sample = std::exchange(part.Sounding[at], 0.0f);
        if (++at == part.Sounding.size()) at = 0;
        if (part.Softener) sample = part.Softener->Pass(sample);
        moment.Left += sample * left;
        moment.Right += sample * right;
        moment.ToEcho += sample * toEcho;
        moment.ToReverb += sample * toReverb;
    }
}

}  // namespace engine
