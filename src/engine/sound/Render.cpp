#include <algorithm>
#include <cmath>
#include <cstdint>
#include <stdexcept>

#include "engine/describe/Register.h"
#include "engine/sound/Notes.h"
#include "engine/sound/Room.h"
#include "engine/sound/SoundRecipe.h"
#include "engine/sound/Tone.h"

namespace engine {

REGISTER(SoundRecipe);

namespace {

constexpr float Rate = AudioClip::Rate;

/// The mix while it is made. A loop is a ring: what sounds beyond its end sounds at its start.
class Recording {
 public:
    explicit Recording(const SoundRecipe& recipe);
    AudioClip Finish();

 private:
    void Add(const SoundLayer& layer, const Melody& melody);
    void AddRoom();
    void TrimSilence();
    float Loudness() const;
    std::size_t Frames() const { return _mix.size(); }
    std::size_t FrameAt(float beats) const { return static_cast<std::size_t>(beats * _beat * Rate); }

    /// Calls `pass(frame)` for each frame. In a loop it begins a little before, to come to the start with
    /// everything in swing that the end leaves behind; `heard` is false until then.
    template <class Pass>
    void Run(float before, const Pass& pass) const;

    const SoundRecipe& _recipe;
    const float _beat;  // in seconds
    std::vector<Stereo> _mix;
    std::vector<float> _toEcho, _toReverb;
};

Recording::Recording(const SoundRecipe& recipe) : _recipe(recipe), _beat(60 / recipe.Tempo) {
    if (!(recipe.Tempo >= 1 && recipe.Tempo <= 1000))
        throw std::invalid_argument("Tempo is not from 1 to 1000");

    std::vector<Melody> melodies;
    float end = 0;
    for (auto& layer : recipe.Layers) {
        std::string place = "Layers[" + std::to_string(melodies.size()) + "]";
        if (!(layer.Step >= 0.01f && layer.Start >= 0))
            throw std::invalid_argument(place + ": Step or Start is too small");
        try {
            melodies.push_back(Melody::Read(layer.Notes));
        } catch (const std::invalid_argument& e) {
            throw std::invalid_argument(place + ".Notes: " + e.what());
        }
        float rest = std::max(ToneLength(layer, 0), 0.0f);
        if (layer.Echo > 0) rest += _beat * 4;
        if (layer.Reverb > 0) rest += Reverb::Seconds;
        end = std::max(end, (layer.Start + melodies.back().Length * layer.Step) * _beat + rest);
    }
    if (recipe.LoopBeats > 0) end = recipe.LoopBeats * _beat;
    if (!(end > 0 && end <= 600)) throw std::invalid_argument("It does not last from 0 to 600 seconds");

    _mix.resize(static_cast<std::size_t>(end * Rate) + 1);
    _toEcho.resize(Frames());
    _toReverb.resize(Frames());
    for (std::size_t i = 0; i < melodies.size(); ++i) Add(recipe.Layers[i], melodies[i]);
    AddRoom();
}

template <class Pass>
void Recording::Run(float before, const Pass& pass) const {
    std::size_t lead =
        _recipe.LoopBeats > 0 ? std::min(static_cast<std::size_t>(before * Rate), Frames()) : 0;
    for (std::size_t i = Frames() - lead; i < Frames(); ++i) pass(i, false);
    for (std::size_t i = 0; i < Frames(); ++i) pass(i, true);
}

void Recording::Add(const SoundLayer& layer, const Melody& melody) {
    std::vector<float> samples(Frames());
    std::uint32_t random = 1;
    auto chance = [&] {  // from -1 to 1
        random = random * 1664525 + 1013904223;
        return static_cast<float>(static_cast<std::int32_t>(random)) * 0x1p-31f * layer.Looseness;
    };
    float round = melody.Length * layer.Step;
    for (float start = layer.Start;; start += round) {
        for (auto& note : melody.Notes) {
            float beat = start + note.Start * layer.Step;
            if (_recipe.LoopBeats > 0 && beat >= _recipe.LoopBeats) break;
            float late = (1 + chance()) * 0.012f * layer.Looseness;
            AddTone(layer, {note.Pitch, note.Length * layer.Step * _beat, 1 + chance() * 0.2f},
                    FrameAt(beat) + static_cast<std::size_t>(late * Rate), samples);
        }
        if (round <= 0 || start + round >= _recipe.LoopBeats) break;
    }

    LowPass lowPass(layer.LowPass);
    float left = layer.Volume * std::min(1.0f, 1 - layer.Pan);
    float right = layer.Volume * std::min(1.0f, 1 + layer.Pan);
    Run(0.1f, [&](std::size_t i, bool heard) {
        float sample = layer.LowPass > 0 ? lowPass.Pass(samples[i]) : samples[i];
        if (!heard) return;
        _mix[i].Left += sample * left;
        _mix[i].Right += sample * right;
        _toEcho[i] += sample * layer.Volume * layer.Echo;
        _toReverb[i] += sample * layer.Volume * layer.Reverb;
    });
}

void Recording::AddRoom() {
    auto uses = [&](float SoundLayer::*share) {
        return std::any_of(_recipe.Layers.begin(), _recipe.Layers.end(),
                           [&](auto& layer) { return layer.*share > 0; });
    };
    auto add = [&](auto& effect, std::vector<float>& from) {
        Run(4, [&](std::size_t i, bool heard) {
            Stereo sound = effect.Pass(from[i]);
            if (!heard) return;
            _mix[i].Left += sound.Left;
            _mix[i].Right += sound.Right;
        });
    };
    if (uses(&SoundLayer::Echo)) {
        Echo echo(_beat * 0.75f);
        add(echo, _toEcho);
    }
    if (uses(&SoundLayer::Reverb)) {
        Reverb reverb;
        add(reverb, _toReverb);
    }
}

/// How loud it is where it is loud, as a mean of squares. Low notes count less: phones hardly play them.
float Recording::Loudness() const {
    constexpr std::size_t window = AudioClip::Rate / 10;
    std::vector<float> powers(Frames() / window + 1);
    LowPass leftBass(150), rightBass(150);
    for (std::size_t i = 0; i < Frames(); ++i) {
        float left = _mix[i].Left - leftBass.Pass(_mix[i].Left);
        float right = _mix[i].Right - rightBass.Pass(_mix[i].Right);
        powers[i / window] += (left * left + right * right) / 2 / window;
    }
    float loudest = *std::max_element(powers.begin(), powers.end());
    float sum = 0, count = 0;
    for (float power : powers) {
        if (power >= loudest / 10) sum += power, ++count;
    }
    return sum / count;
}

/// Cuts off what nobody hears any more, and lets the rest end in silence.
void Recording::TrimSilence() {
    float peak = 0;
    for (auto& frame : _mix) peak = std::max({peak, std::abs(frame.Left), std::abs(frame.Right)});
    auto audible = [&](const Stereo& frame) {
        return std::max(std::abs(frame.Left), std::abs(frame.Right)) > peak / 500;
    };
    auto last = std::find_if(_mix.rbegin(), _mix.rend(), audible).base();
    constexpr int fade = AudioClip::Rate / 50;
    _mix.resize(std::min<std::size_t>(last - _mix.begin() + fade, Frames()));
    for (std::size_t i = 0; i < std::min<std::size_t>(fade, Frames()); ++i) {
        Stereo& frame = _mix[Frames() - 1 - i];
        frame.Left *= static_cast<float>(i) / fade;
        frame.Right *= static_cast<float>(i) / fade;
    }
}

AudioClip Recording::Finish() {
    constexpr float usual = 0.12f;  // leaves room for several sounds at once
    if (_recipe.LoopBeats <= 0) TrimSilence();
    float peak = 0;
    for (auto& frame : _mix) peak = std::max({peak, std::abs(frame.Left), std::abs(frame.Right)});
    AudioClip clip;
    clip.Samples.resize(Frames() * 2);
    if (peak == 0) return clip;
    clip.Gain = peak * usual * std::pow(10.0f, _recipe.Loudness / 20) / std::sqrt(Loudness());
    const float scale = 32767 / peak;
    for (std::size_t i = 0; i < Frames(); ++i) {
        clip.Samples[i * 2] = static_cast<std::int16_t>(std::lrint(_mix[i].Left * scale));
        clip.Samples[i * 2 + 1] = static_cast<std::int16_t>(std::lrint(_mix[i].Right * scale));
    }
    return clip;
}

}  // namespace

AudioClip Render(const SoundRecipe& recipe) {
    return Recording(recipe).Finish();
}

}  // namespace engine
