#include <algorithm>
#include <cmath>
#include <cstdint>
#include <stdexcept>

#include "engine/sound/Instruments.h"
#include "engine/sound/Notes.h"
#include "engine/sound/Room.h"
#include "engine/sound/SoundRecipe.h"
#include "engine/sound/Tone.h"

namespace engine {

namespace {

constexpr float Rate = Sound::Rate;

/// One moment of the mix: what is heard, and what is sent on to be echoed.
struct Frame {
    float Left = 0, Right = 0, ToEcho = 0, ToReverb = 0;

    float Peak() const { return std::max(std::abs(Left), std::abs(Right)); }
};

/// The mix while it is made. A loop is a ring: what sounds beyond its end sounds at its start.
class Recording {
 public:
    Recording(const SoundRecipe& recipe, const std::vector<Melody>& melodies, Instruments& instruments);
    Sound Finish();

 private:
    void Add(const SoundLayer& layer, const Melody& melody, Instruments& instruments);
    template <class Effect>
    void AddEffect(Effect effect, float Frame::*from);
    bool Uses(float SoundLayer::*share) const;
    void FadeOut();
    float Loudness() const;
    std::size_t Frames() const { return _mix.size(); }
    std::size_t FrameAt(float beats) const { return static_cast<std::size_t>(beats * _beat * Rate); }

    /// Calls `pass(index, heard)` for each frame. In a loop it begins some seconds before the start, to come
    /// there with everything in swing that the end leaves behind; `heard` is false until then.
    template <class Pass>
    void Run(float before, Pass pass) const;

    const SoundRecipe& _recipe;
    const float _beat;  // in seconds
    std::vector<Frame> _mix;
    std::vector<float> _samples;  // of one layer
};

/// What each layer plays. Refuses what cannot be played.
std::vector<Melody> ReadMelodies(const SoundRecipe& recipe) {
    if (!(recipe.Tempo >= 1 && recipe.Tempo <= 1000)) {
        throw std::invalid_argument("Tempo is not from 1 to 1000");
    }
    std::vector<Melody> melodies;
    for (auto& layer : recipe.Layers) {
        try {
            if (!(layer.Step >= 0.01f)) throw std::invalid_argument("Step is not 0.01 or more");
            if (!(layer.Start >= 0)) throw std::invalid_argument("Start is before the beginning");
            melodies.push_back(Melody::Read(layer.Notes));
        } catch (const std::invalid_argument& e) {
            throw std::invalid_argument("Layers[" + std::to_string(melodies.size()) + "]: " + e.what());
        }
    }
    return melodies;
}

/// In seconds, until the last note and what the room adds to it are hardly heard any more.
float LengthOf(const SoundLayer& layer, const Melody& melody, float beat) {
    constexpr float quiet = 50;  // decibels down
    float room = 0;
    if (layer.Reverb > 0) room = Reverb::Seconds * (quiet + 20 * std::log10(layer.Reverb)) / 60;
    if (layer.Echo > 0) room += beat * 4;
    float end = 0;
    for (auto& note : melody.Notes) {
        float start = (layer.Start + note.Start * layer.Step) * beat;
        float held = layer.Sustain > 0 ? note.Length * layer.Step * beat : 0;
        end = std::max(end, start + std::max(held + room, ToneLength(layer, held)));
    }
    return layer.Looseness > 0 ? end + 0.05f : end;
}

std::size_t FramesOf(const SoundRecipe& recipe, const std::vector<Melody>& melodies) {
    constexpr float longest = 600;
    const float beat = 60 / recipe.Tempo, loop = recipe.LoopBeats * beat;
    float length = 0;
    for (std::size_t i = 0; i < melodies.size(); ++i) {
        length = std::max(length, LengthOf(recipe.Layers[i], melodies[i], beat));
    }
    if (!(length > 0 && length <= longest && loop <= longest)) {
        throw std::invalid_argument("It lasts no time, or longer than ten minutes");
    }
    return static_cast<std::size_t>(std::ceil((loop > 0 ? loop : length) * Rate));
}

Recording::Recording(const SoundRecipe& recipe, const std::vector<Melody>& melodies, Instruments& instruments)
    : _recipe(recipe), _beat(60 / recipe.Tempo), _mix(FramesOf(recipe, melodies)) {
    for (std::size_t i = 0; i < melodies.size(); ++i) Add(recipe.Layers[i], melodies[i], instruments);
    if (Uses(&SoundLayer::Echo)) AddEffect(Echo(_beat * 0.75f), &Frame::ToEcho);
    if (Uses(&SoundLayer::Reverb)) AddEffect(Reverb(), &Frame::ToReverb);
}

bool Recording::Uses(float SoundLayer::*share) const {
    auto& layers = _recipe.Layers;
    return std::any_of(layers.begin(), layers.end(), [&](auto& layer) { return layer.*share > 0; });
}

template <class Pass>
void Recording::Run(float before, Pass pass) const {
    std::size_t lead =
        _recipe.LoopBeats > 0 ? std::min(static_cast<std::size_t>(before * Rate), Frames()) : 0;
    for (std::size_t i = Frames() - lead; i < Frames(); ++i) pass(i, false);
    for (std::size_t i = 0; i < Frames(); ++i) pass(i, true);
}

void Recording::Add(const SoundLayer& layer, const Melody& melody, Instruments& instruments) {
    _samples.assign(Frames(), 0);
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
                    FrameAt(beat) + static_cast<std::size_t>(late * Rate), _samples, instruments);
        }
        if (round <= 0 || start + round >= _recipe.LoopBeats) break;
    }

    const float left = layer.Volume * std::min(1.0f, 1 - layer.Pan);
    const float right = layer.Volume * std::min(1.0f, 1 + layer.Pan);
    const float toEcho = layer.Volume * layer.Echo, toReverb = layer.Volume * layer.Reverb;
    auto add = [&](std::size_t i, float sample) {
        if (std::abs(sample) < 1e-6f) return;  // most layers pause a lot
        Frame& frame = _mix[i];
        frame = {frame.Left + sample * left, frame.Right + sample * right, frame.ToEcho + sample * toEcho,
                 frame.ToReverb + sample * toReverb};
    };
    if (layer.LowPass > 0) {
        Run(0.1f, [&, lowPass = LowPass(layer.LowPass)](std::size_t i, bool heard) mutable {
            float sample = lowPass.Pass(_samples[i]);
            if (heard) add(i, sample);
        });
    } else {
        for (std::size_t i = 0; i < Frames(); ++i) add(i, _samples[i]);
    }
}

template <class Effect>
void Recording::AddEffect(Effect effect, float Frame::*from) {
    Run(4, [&](std::size_t i, bool heard) {
        Stereo sound = effect.Pass(_mix[i].*from);
        if (!heard) return;
        _mix[i].Left += sound.Left;
        _mix[i].Right += sound.Right;
    });
}

/// How loud it is where it is loud, as a mean of squares. Low notes count less: phones hardly play them.
float Recording::Loudness() const {
    constexpr std::size_t window = Sound::Rate / 10;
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

/// Lets the last moment end in silence.
void Recording::FadeOut() {
    const std::size_t fade = std::min<std::size_t>(Sound::Rate / 50, Frames());
    for (std::size_t i = 0; i < fade; ++i) {
        Frame& frame = _mix[Frames() - 1 - i];
        frame.Left *= static_cast<float>(i) / static_cast<float>(fade);
        frame.Right *= static_cast<float>(i) / static_cast<float>(fade);
    }
}

Sound Recording::Finish() {
    constexpr float usual = 0.12f;  // leaves room for several sounds at once
    if (_recipe.LoopBeats <= 0) FadeOut();
    float peak = 0;
    for (auto& frame : _mix) peak = std::max(peak, frame.Peak());
    Sound sound;
    sound.Samples.resize(Frames() * 2);
    if (peak == 0) return sound;
    sound.Gain = peak * usual * std::pow(10.0f, _recipe.Loudness / 20) / std::sqrt(Loudness());
    const float scale = 32767 / peak;
    for (std::size_t i = 0; i < Frames(); ++i) {
        sound.Samples[i * 2] = static_cast<std::int16_t>(std::lrint(_mix[i].Left * scale));
        sound.Samples[i * 2 + 1] = static_cast<std::int16_t>(std::lrint(_mix[i].Right * scale));
    }
    return sound;
}

/// The recipe of one take.
SoundRecipe TakeOf(const SoundRecipe& recipe, std::size_t take) {
    SoundRecipe one = recipe;
    if (recipe.Takes == 1) return one;
    for (std::size_t i = 0; i < one.Layers.size(); ++i) {
        auto& notes = one.Layers[i].Notes;
        if (notes.size() != 1 && notes.size() != static_cast<std::size_t>(recipe.Takes)) {
            throw std::invalid_argument("Layers[" + std::to_string(i) +
                                        "]: needs a line of notes for each take");
        }
        if (notes.size() > 1) notes = {notes[take]};
    }
    return one;
}

}  // namespace

std::size_t FramesOf(const SoundRecipe& recipe) {
    if (recipe.Takes < 1) throw std::invalid_argument("Takes is less than 1");
    std::size_t longest = 0;
    for (std::int32_t take = 0; take < recipe.Takes; ++take) {
        const SoundRecipe one = TakeOf(recipe, take);
        longest = std::max(longest, FramesOf(one, ReadMelodies(one)));
    }
    return longest;
}

Sound Render(const SoundRecipe& recipe, const std::filesystem::path& folder) {
    Instruments instruments(folder);
    std::vector<Sound> takes;
    Sound all{.Gain = 0};
    for (std::int32_t take = 0; take < recipe.Takes; ++take) {
        const SoundRecipe one = TakeOf(recipe, take);
        takes.push_back(Recording(one, ReadMelodies(one), instruments).Finish());
        all.Gain = std::max(all.Gain, takes.back().Gain);
    }
    if (takes.size() == 1) return takes[0];
    const std::size_t frames = FramesOf(recipe);
    for (auto& take : takes) {
        for (auto& sample : take.Samples) all.Samples.push_back(std::lrint(sample * take.Gain / all.Gain));
        all.Samples.resize((&take - takes.data() + 1) * frames * 2);
    }
    return all;
}

}  // namespace engine
