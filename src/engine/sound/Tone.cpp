/*
 * Mixes one note of a layer into a sample buffer that is treated as a loop. AddTone picks the
 * source by waveform: a recording, filtered noise, or a sum of partials read from wave tables.
 * Each source hands Play a function that fills one stretch at full loudness; Play shapes it with
 * Envelope and adds it to what the buffer already holds, so notes can overlap. The fill functions
 * keep their phase, filter state or reading place in variables captured by reference, so the
 * stretches have to be made once each and in order.
 */
#include "engine/sound/Tone.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <cstdint>
#include <numbers>
#include <span>

#include "engine/sound/Instruments.h"

namespace engine {
namespace {

constexpr float Pi = std::numbers::pi_v<float>;
/// Pitch and loudness are worked out once in so many samples and move in straight lines in between.
constexpr int Stride = 32;

/// One period of a wave, made of as many overtones as the ear and the sample rate allow at the pitch.
class Waves {
 public:
    // Shift leaves the top 11 bits of a 32-bit phase, which are an index from 0 to 2047. The extra
    // element lets a reader take the next value without wrapping.
    static constexpr int Size = 2048, Shift = 32 - 11;
    using Period = std::array<float, Size + 1>;  // the last repeats the first

    static const Period& Get(Waveform wave, float frequency) {
        static const Waves waves;
        // Doubles the overtones while the highest would stay below 16 kHz, since those above half
        // the sample rate would fold back as false tones. At 1000 Hz it stops at detail 3, 8
        // overtones, because 16 would reach 16,000; at 440 Hz all 32 fit.
        int detail = 0;
        while (detail + 1 < Details && frequency * (2 << detail) < 16'000) ++detail;
        return waves._periods[static_cast<int>(wave)][detail];
    }

 private:
    static constexpr int Details = 6;  // 1, 2, 4 ... 32 overtones
    static constexpr int Kinds = static_cast<int>(Waveform::Pluck) + 1;

    Waves() {
        Period sine;
        for (int i = 0; i <= Size; ++i) sine[i] = std::sin(2 * Pi * static_cast<float>(i) / Size);
        for (int kind = 0; kind < Kinds; ++kind) {
            for (int detail = 0; detail < Details; ++detail) {
                Period& period = _periods[kind][detail];
                period.fill(0);
                for (int n = 1; n <= 1 << detail; ++n) {
                    float share = Overtone(static_cast<Waveform>(kind), static_cast<float>(n));
                    // Overtone n is the same sine read n times as fast. The remainder also maps i
                    // == Size to the first sample, so the period closes without a step.
                    for (int i = 0; i <= Size; ++i) period[i] += share * sine[i * n % Size];
                }
            }
        }
    }

    static float Overtone(Waveform wave, float n) {
        bool odd = std::fmod(n, 2.0f) == 1;
        switch (wave) {
            case Waveform::Triangle:
                return odd ? std::sin(n * Pi / 2) / (n * n) : 0;
            case Waveform::Square:
                return odd ? 0.8f / n : 0;
            case Waveform::Saw:
                return 0.6f / std::pow(n, 1.2f);
            case Waveform::Pluck:
                return 1.1f * std::sin(n * Pi * 0.22f) / n;  // a string picked near its end
            default:
                return n == 1;
        }
    }

    std::array<std::array<Period, Details>, Kinds> _periods;
};

/// A part of a sound with a pitch of its own, which may fade faster than the whole.
struct Partial {
    Waveform Wave;
    float Ratio, Gain, Fade;
};

// The partials are static, so the returned span stays valid.
std::span<const Partial> PartialsOf(Waveform wave) {
    using enum Waveform;
    static constexpr Partial pluck[] = {{Triangle, 1, 0.7f, 1}, {Pluck, 1, 0.6f, 2.5f}};
    static constexpr Partial bell[] = {
        {Sine, 1, 0.8f, 1}, {Sine, 2.756f, 0.2f, 2.5f}, {Sine, 5.404f, 0.1f, 6}};
    static constexpr Partial wood[] = {{Sine, 1, 0.9f, 1}, {Sine, 3.93f, 0.2f, 4}, {Sine, 9.6f, 0.06f, 12}};
    static constexpr Partial plain[] = {
        {Sine, 1, 1, 1}, {Triangle, 1, 1, 1}, {Square, 1, 1, 1}, {Saw, 1, 1, 1}};
    switch (wave) {
        case Pluck:
            return pluck;
        case Bell:
            return bell;
        case Wood:
            return wood;
        default:
            // The plain waves are found by their enum value, so the order of this table has to
            // match that of Waveform.
            return {&plain[static_cast<int>(wave)], 1};
    }
}

/// The layer's loudness at a time of the note. `fade` is how many times faster than written it decays.
float Envelope(const SoundLayer& layer, float time, float written, float fade) {
    // With no attack this is never true for a time from 0 on, so nothing is divided by zero.
    if (time < layer.Attack) return time / layer.Attack;
    float decay = std::max(layer.Decay, 0.001f);
    // Falls from 1 towards Sustain. At fade 1, exp(-6), about 0.25 percent, of the difference is
    // left after one Decay.
    float level = layer.Sustain + (1 - layer.Sustain) * std::exp(-6 * fade * (time - layer.Attack) / decay);
    float end = ToneLength(layer, written);
    // A held layer dies away over its release, any other over the last fifth of its decay. With
    // Attack 0.01 and Decay 0.5 the end is at 0.51 s and the ending takes 0.1 s; at 0.46 s left is
    // 0.5, which leaves a quarter of the level.
    float ending = layer.Sustain > 0 ? std::max(layer.Release, 0.002f) : decay * 0.2f;
    float left = std::clamp((end - time) / ending, 0.0f, 1.0f);
    return level * left * left;
}

// Glide and vibrato are added in semitones before the conversion to hertz, so they sound equally
// wide at any pitch. The glide starts at its full width and shrinks to about 2 percent by
// GlideTime; the vibrato takes a third of a second to reach its full depth.
float Frequency(const SoundLayer& layer, float pitch, float time) {
    float bend = 0;
    if (layer.Glide != 0) bend += layer.Glide * std::exp(-4 * time / std::max(layer.GlideTime, 0.001f));
    if (layer.Vibrato != 0) bend += layer.Vibrato * std::sin(2 * Pi * 5.5f * time) * std::min(time * 3, 1.0f);
    return 440 * std::exp2((pitch + bend - 69) / 12);
}

using Stretch = std::array<float, Stride>;

/// Adds the note stretch by stretch. `fill(frequency, stretch)` makes the next one at full loudness.
template <class Fill>
void Play(const SoundLayer& layer, const Tone& tone, float fade, std::size_t start,
          std::vector<float>& samples, const Fill& fill) {
    constexpr float inaudible = 0.0005f;
    constexpr float seconds = static_cast<float>(Stride) / Sound::Rate;
    const int strides = static_cast<int>(std::ceil(ToneLength(layer, tone.Seconds) / seconds));
    // The buffer must not be empty, and should hold at least one Stride, because a stretch is
    // wrapped round its end only once.
    std::size_t at = start % samples.size();
    const bool bends = layer.Glide != 0 || layer.Vibrato != 0;
    float frequency = Frequency(layer, tone.Pitch, 0), gain = 0;
    for (int stride = 0; stride < strides; ++stride) {
        float time = static_cast<float>(stride) * seconds;
        // The loudness is taken at the end of the stretch and approached in a line from the
        // previous goal. Gain starts at 0, so even a note without attack begins without a jump.
        float goal = tone.Gain * Envelope(layer, time + seconds, tone.Seconds, fade);
        // A faded note stops early, but only after its attack, whose beginning is just as quiet.
        // The last stretch still slopes to 0 so that it doesn't click.
        bool over = goal < inaudible && time > layer.Attack;
        float step = ((over ? 0 : goal) - gain) / Stride;

        Stretch stretch;
        if (bends) frequency = Frequency(layer, tone.Pitch, time);
        fill(frequency, stretch);
        for (int i = 0; i < Stride; ++i) stretch[i] *= gain + step * static_cast<float>(i);
        std::size_t fits = std::min<std::size_t>(Stride, samples.size() - at);
        for (std::size_t i = 0; i < fits; ++i) samples[at + i] += stretch[i];
        for (std::size_t i = fits; i < Stride; ++i) samples[i - fits] += stretch[i];
        at = (at + Stride) % samples.size();
        if (over) return;
        gain = goal;
    }
}

/// White noise through a narrow window round the pitch.
void AddNoise(const SoundLayer& layer, const Tone& tone, std::size_t start, std::vector<float>& samples) {
    // The seed comes from the start alone, so a note at the same place always gets the same noise.
    std::uint32_t random = static_cast<std::uint32_t>(start) * 2654435761u + 1;
    float low = 0, band = 0;
    Play(layer, tone, 1, start, samples, [&](float frequency, Stretch& stretch) {
        // A two-stage resonant filter: low and band feed each other, and band is the output. The
        // limit on the frequency keeps tuning small enough for it to stay stable.
        float tuning = 2 * std::sin(Pi * std::min(frequency, 7'000.0f) / Sound::Rate);
        for (float& sample : stretch) {
            random = random * 1664525 + 1013904223;
            float white = static_cast<float>(static_cast<std::int32_t>(random)) * 0x1p-31f;
            low += tuning * band;
            band += tuning * (white * 0.7f - low - band * 0.5f);
            sample = band;
        }
    });
}

void AddPartial(const SoundLayer& layer, const Partial& partial, Tone tone, std::size_t start,
                std::vector<float>& samples) {
    float highest = Frequency(layer, tone.Pitch + std::max(layer.Glide, 0.0f), 0) * partial.Ratio;
    // Very high partials are dropped. Without glide or vibrato, the 9.6 partial of wood still
    // sounds at pitch 93 (1760 Hz, so 16,896 Hz) but no longer at 95 (about 18,965 Hz).
    if (highest > 18'000) return;
    const Waves::Period& wave = Waves::Get(partial.Wave, highest);
    tone.Gain *= partial.Gain;
    std::uint32_t phase = 0;  // a whole turn is 2^32
    Play(layer, tone, partial.Fade, start, samples, [&](float frequency, Stretch& stretch) {
        // A quarter of the sample rate gives a step of 2^30, a quarter turn. The phase wraps by
        // unsigned overflow, which is exactly one period.
        auto step = static_cast<std::uint32_t>(frequency * partial.Ratio / Sound::Rate * 0x1p32f);
        for (std::uint32_t i = 0; i < Stride; ++i) {
            std::uint32_t turn = phase + step * i;
            std::uint32_t at = turn >> Waves::Shift;
            // The low 21 bits say how far the phase lies between two table entries, as a share
            // from 0 to just under 1.
            float part = static_cast<float>(static_cast<int>(turn & ((1u << Waves::Shift) - 1))) *
                         (1.0f / (1u << Waves::Shift));
            stretch[i] = wave[at] + (wave[at + 1] - wave[at]) * part;
        }
        phase += step * Stride;
    });
}

/// A recorded note, faster or slower where it is played at another pitch than it was recorded at.
void AddRecorded(const SoundLayer& layer, const Tone& tone, std::size_t start, std::vector<float>& samples,
                 const RecordedNote& note) {
    if (note.Samples.empty()) return;
    const float recorded = 440 * std::exp2(static_cast<float>(note.Pitch - 69) / 12);
    // Reading stops before the last sample because each value is blended with the one after it.
    // The rest of the note is silent, and a recording of one sample gives no sound.
    const float last = static_cast<float>(note.Samples.size() - 1);
    float at = 0;
    Play(layer, tone, 1, start, samples, [&](float frequency, Stretch& stretch) {
        for (float& sample : stretch) {
            sample = 0;
            if (at >= last) continue;
            const auto before = static_cast<std::size_t>(at);
            const float from = note.Samples[before], to = note.Samples[before + 1];
            sample = (from + (to - from) * (at - static_cast<float>(before))) / 32768;
            // An octave above the recorded pitch moves two samples at a time, an octave below half
            // a sample, so the length of the recording changes along with its pitch.
            at += frequency / recorded;
        }
    });
}

}  // namespace

// Without sustain the written length doesn't count: the layer rings for its attack and decay. Play
// takes its number of stretches from here and Envelope its end, so the two agree.
float ToneLength(const SoundLayer& layer, float written) {
    return layer.Sustain > 0 ? written + layer.Release : layer.Attack + layer.Decay;
}

void AddTone(const SoundLayer& layer, const Tone& tone, std::size_t start, std::vector<float>& samples,
             Instruments& instruments) {
    // Recordings and noise have to be sorted out first, because PartialsOf takes every wave it
    // doesn't know by name for an index into its four plain ones.
    if (IsRecorded(layer.Wave)) {
        return AddRecorded(layer, tone, start, samples, instruments.Nearest(layer.Wave, tone.Pitch));
    }
    if (layer.Wave == Waveform::Noise) return AddNoise(layer, tone, start, samples);
    for (auto& partial : PartialsOf(layer.Wave)) AddPartial(layer, partial, tone, start, samples);
}

}  // namespace engine
