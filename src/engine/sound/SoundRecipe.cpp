#include "engine/sound/SoundRecipe.h"

#include <algorithm>
#include <cmath>
#include <cstdint>
#include <stdexcept>

#include "engine/sound/Performance.h"
#include "engine/sound/Room.h"
#include "engine/sound/Score.h"

namespace engine {
namespace {

using Recording = std::vector<Stereo>;

/// How loud it is where it is loud, as a mean of squares. Low notes count less: phones hardly play them.
float Loudness(const Recording& recording) {
    constexpr std::size_t window = Sound::Rate / 10;
    std::vector<float> powers(recording.size() / window + 1);
    LowPass leftBass(150), rightBass(150);
    for (std::size_t i = 0; i < recording.size(); ++i) {
        const float left = recording[i].Left - leftBass.Pass(recording[i].Left);
        const float right = recording[i].Right - rightBass.Pass(recording[i].Right);
        powers[i / window] += (left * left + right * right) / 2 / window;
    }
    const float loudest = *std::max_element(powers.begin(), powers.end());
    float sum = 0, count = 0;
    for (float power : powers) {
        if (power >= loudest / 10) sum += power, ++count;
    }
    return sum / count;
}

/// Lets the last moment end in silence.
void FadeOut(Recording& recording) {
    const std::size_t fade = std::min<std::size_t>(Sound::Rate / 50, recording.size());
    for (std::size_t i = 0; i < fade; ++i) {
        Stereo& frame = recording[recording.size() - 1 - i];
        frame.Left *= static_cast<float>(i) / static_cast<float>(fade);
        frame.Right *= static_cast<float>(i) / static_cast<float>(fade);
    }
}

/// One round, if it is a loop.
Sound RenderTake(const Score& score, const std::filesystem::path& instruments) {
    constexpr float usual = 0.12f;  // leaves room for several sounds at once
    const bool isLoop = score.Recipe.LoopBeats > 0;
    Recording recording(score.Frames);
    Performance(score, instruments).Play(recording);
    if (!isLoop) FadeOut(recording);

    float peak = 0;
    for (auto& [left, right] : recording) peak = std::max({peak, std::abs(left), std::abs(right)});
    Sound sound;
    sound.Samples.resize(recording.size() * 2);
    if (peak == 0) return sound;
    sound.Gain = peak * score.Recipe.Gain();
    if (!isLoop) sound.Gain *= usual / std::sqrt(Loudness(recording));
    for (std::size_t i = 0; i < recording.size(); ++i) {
        sound.Samples[i * 2] = static_cast<std::int16_t>(std::lrint(recording[i].Left * 32767 / peak));
        sound.Samples[i * 2 + 1] = static_cast<std::int16_t>(std::lrint(recording[i].Right * 32767 / peak));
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

float SoundRecipe::Gain() const { return std::pow(10.0f, Loudness / 20); }

std::size_t FramesOf(const SoundRecipe& recipe) {
    if (recipe.Takes < 1) throw std::invalid_argument("Takes is less than 1");
    if (recipe.Takes > 1 && recipe.IsMusic()) throw std::invalid_argument("Music has one take");
    std::size_t longest = 0;
    for (std::int32_t take = 0; take < recipe.Takes; ++take) {
        longest = std::max(longest, Score(TakeOf(recipe, take)).Frames);
    }
    return longest;
}

Sound Render(const SoundRecipe& recipe, const std::filesystem::path& instruments) {
    std::vector<Sound> takes;
    Sound all{.Gain = 0};
    for (std::int32_t take = 0; take < recipe.Takes; ++take) {
        takes.push_back(RenderTake(Score(TakeOf(recipe, take)), instruments));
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
