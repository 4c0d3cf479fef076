#include <gtest/gtest.h>

#include <cmath>
#include <thread>

#include "engine/base/Log.h"
#include "engine/content/Content.h"
#include "engine/sound/Mixer.h"
#include "engine/sound/Performance.h"
#include "engine/sound/SoundRecipe.h"
#include "support/Allocations.h"
#include "support/Folders.h"

using namespace engine;

namespace {

/// A clip whose samples count up, so that each tells where it was taken from; loud enough to stay exact.
std::shared_ptr<AudioClip> Ramp(int frames) {
    Sound sound;
    for (int i = 0; i < frames; ++i) sound.Samples.insert(sound.Samples.end(), 2, static_cast<short>(i * 16));
    return std::make_shared<AudioClip>("Ramp", std::move(sound));
}

/// What the mixer sends to the device next, on one side, in the units of `Ramp`.
std::vector<float> Heard(Mixer& mixer, int frames, int side = 0) {
    std::vector<float> stereo(frames * 2), heard(frames);
    mixer.Mix(stereo.data(), frames);
    for (int i = 0; i < frames; ++i) heard[i] = stereo[i * 2 + side] * 32768 / 16;
    return heard;
}

TEST(Mixer, PlaysAsTheSettingsSay) {
    struct Case {
        const char* name;
        Mixer::Settings settings;
        std::vector<std::pair<int, float>> left, right;  // what is heard at some frames
    };
    const Case cases[] = {
        {"plain", {}, {{0, 0}, {1, 1}, {999, 999}, {1000, 0}}, {{999, 999}}},
        {"half as loud", {.Volume = 0.5f}, {{100, 50}}, {{100, 50}}},
        {"to the right", {.Pan = 0.75f}, {{100, 25}}, {{100, 100}}},
        {"twice as fast", {.Pitch = 2}, {{1, 2}, {499, 998}, {500, 0}}, {}},
        {"half as fast", {.Pitch = 0.5f}, {{1, 0.5f}, {1997, 998.5f}, {2000, 0}}, {}},
        {"backwards", {.Pitch = -1}, {{0, 999}, {998, 1}, {1000, 0}}, {}},
        {"round and round", {.Loop = true}, {{999, 999}, {1001, 1}, {2010, 10}}, {}},
        {"round, backwards", {.Loop = true, .Pitch = -1}, {{999, 0}, {1000, 999}, {2010, 989}}, {}},
        {"as loud as its group", {.Group = "Effects"}, {{100, 10}}, {}},
        {"numbers gone wrong", {.Volume = NAN, .Pitch = INFINITY, .Pan = NAN}, {{100, 0}}, {}},
    };
    for (auto& [name, settings, left, right] : cases) {
        for (int side : {0, 1}) {
            Mixer mixer(false);
            mixer.AddGroup("Effects", "VolumeEffects");
            mixer.SetParameter("VolumeEffects", -20);
            mixer.Play(Ramp(1000), settings);
            Heard(mixer, Limiter::Delay);
            auto heard = Heard(mixer, 2500, side);
            for (auto& [frame, value] : side ? right : left) {
                EXPECT_NEAR(heard[frame], value, 0.01f) << name << ", side " << side << ", frame " << frame;
            }
        }
    }
}

TEST(Mixer, ASilentGroupAndAMissingDeviceKeepTheTime) {
    for (bool fill : {false, true}) {
        Mixer mixer(false);
        mixer.AddGroup("Effects", "VolumeEffects");
        mixer.SetParameter("VolumeEffects", -80);
        auto once = mixer.Play(Ramp(Sound::Rate), {.Group = "Effects"});
        auto looping = mixer.Play(Ramp(100), {.Group = "Effects", .Loop = true});
        auto pass = [&](float seconds) {
            if (fill) return mixer.Fill(seconds);
            for (float sample : Heard(mixer, static_cast<int>(seconds * Sound::Rate))) {
                ASSERT_EQ(sample, 0);
            }
        };
        pass(0.9f);
        EXPECT_TRUE(mixer.Playing(once));
        pass(0.2f);
        EXPECT_FALSE(mixer.Playing(once));
        EXPECT_TRUE(mixer.Playing(looping));
        mixer.Stop(looping);
        EXPECT_FALSE(mixer.Playing(looping));
    }
}

TEST(Mixer, SaysOnceThatThereIsNoDevice) {
    std::vector<std::string> lines;
    auto before = Log::SetSink([&](Log::Level, std::string_view line) { lines.emplace_back(line); });
    const char* driver = std::getenv("SDL_AUDIODRIVER");
    std::string usual = driver ? driver : "";
    setenv("SDL_AUDIODRIVER", "none such", 1);
    {
        Mixer mixer(true);
        auto voice = mixer.Play(Ramp(1000), {});
        for (int i = 0; i < 10; ++i) mixer.Fill(0.016f);
        EXPECT_FALSE(mixer.Playing(voice));
    }
    driver ? setenv("SDL_AUDIODRIVER", usual.c_str(), 1) : unsetenv("SDL_AUDIODRIVER");
    Log::SetSink(before);
    EXPECT_EQ(lines.size(), 1u);
}

TEST(Mixer, StaysSmoothWhateverHappensAtOnce) {
    SoundRecipe recipe{.Layers = {{.Notes = {"A4"}, .Sustain = 1}}, .LoopBeats = 2};
    auto tone = std::make_shared<AudioClip>("Tone", Render(recipe));
    Mixer mixer(false);
    std::vector<Mixer::Voice> voices;
    std::vector<float> stereo(2 * Sound::Rate);
    float loudest = 0, jump = 0, last = 0;
    for (int step = 0; step < 40; ++step) {
        if (step < 20) voices.push_back(mixer.Play(tone, {.Loop = true, .Volume = 2}));
        if (step == 25) mixer.Change(voices[0], {.Volume = 0.1f, .Pan = 1});
        if (step >= 30) mixer.Stop(voices[step - 30]);
        mixer.Mix(stereo.data(), 777);
        for (int i = 0; i < 777; ++i) {
            loudest = std::max(loudest, std::abs(stereo[i * 2]));
            jump = std::max(jump, std::abs(stereo[i * 2] - last));
            last = stereo[i * 2];
        }
    }
    EXPECT_GT(loudest, 0.8f);
    EXPECT_LE(loudest, 1);
    EXPECT_LT(jump, 0.13f) << "a full tone of 440 Hz moves by 0.06 a frame";
}

TEST(Mixer, BeginsWhenTheClipIsRendered) {
    SoundRecipe recipe{.Layers = {{.Notes = {"A4:60 A4"}, .Decay = 0.2f}}};
    auto clip = std::make_shared<AudioClip>("Long", recipe);
    Mixer mixer(false);
    mixer.Play(clip, {});
    Heard(mixer, Sound::Rate / 2);
    while (!clip->Samples()) std::this_thread::yield();
    auto heard = Heard(mixer, 2000);
    EXPECT_GT(*std::max_element(heard.begin(), heard.end()), 100) << "the note at its start is not lost";
}

TEST(Mixer, MusicThatIsTurnedUpLaterIsHeardWhereItHasComeTo) {
    // A second of each note, struck four times, round and round.
    SoundRecipe recipe{.Layers = {{.Notes = {"A4 A4 A4 A4 A5 A5 A5 A5"}, .Step = 0.25f, .Sustain = 1}},
                       .Tempo = 60,
                       .LoopBeats = 2};
    Mixer mixer(false);
    mixer.AddGroup("Music", "VolumeMusic");
    mixer.Play(std::make_shared<AudioClip>("Music", recipe), {.Group = "Music", .Loop = true, .Pitch = 3});
    const std::pair<float, float> cases[] = {{0, 440}, {1, 880}, {2.75f, 440}};  // seconds unheard, and then
    for (auto& [unheard, pitch] : cases) {
        mixer.SetParameter("VolumeMusic", -80);
        Heard(mixer, static_cast<int>(unheard * Sound::Rate));
        mixer.SetParameter("VolumeMusic", 0);
        while (std::abs(Heard(mixer, 1)[0]) < 10) std::this_thread::yield();
        const auto heard = Heard(mixer, Sound::Rate / 4);
        int swings = 0;
        for (std::size_t i = 1; i < heard.size(); ++i) swings += heard[i - 1] < 0 && heard[i] >= 0;
        EXPECT_NEAR(swings, pitch / 4, 5) << "after " << unheard;
    }
}

TEST(Mixer, AllocatesNothingWhileItPlays) {
    Mixer mixer(false);
    for (int i = 0; i < 8; ++i) mixer.Play(Ramp(300 + 1000 * i), {.Loop = i % 2 == 0, .Pitch = 0.7f});
    std::vector<float> stereo(2 * 4410);
    Allocations allocations;
    mixer.Mix(stereo.data(), 4410);
    mixer.Fill(0.02f);
    EXPECT_EQ(allocations.Count(), 0);
}

/// How often the sound swings in a second, on the left.
float Pitch(const Sound& sound, float from, float to) {
    int crossings = 0;
    for (auto i = static_cast<std::size_t>(from * Sound::Rate); i < to * Sound::Rate; ++i) {
        crossings += sound.Samples[i * 2] < 0 && sound.Samples[i * 2 + 2] >= 0;
    }
    return static_cast<float>(crossings) / (to - from);
}

TEST(SoundRecipe, PlaysWhatIsWritten) {
    SoundRecipe recipe{.Layers = {{.Notes = {"A4:2 . |", "Bb5 F#3:2"}, .Sustain = 1, .Release = 0.01f}},
                       .Tempo = 60};
    Sound sound = Render(recipe);
    EXPECT_NEAR(sound.Frames(), 6 * Sound::Rate, 500);
    EXPECT_NEAR(Pitch(sound, 0.5f, 1.5f), 440, 2);
    EXPECT_NEAR(Pitch(sound, 2.1f, 2.9f), 0, 0);
    EXPECT_NEAR(Pitch(sound, 3.1f, 3.9f), 932, 3);
    EXPECT_NEAR(Pitch(sound, 4.5f, 5.5f), 185, 2);

    recipe.LoopBeats = 8;
    sound = Render(recipe);
    EXPECT_EQ(sound.Frames(), 8 * Sound::Rate);
    EXPECT_NEAR(Pitch(sound, 6.5f, 7.5f), 440, 2) << "a short layer repeats";
}

TEST(SoundRecipe, RefusesWhatCannotBePlayed) {
    struct Case {
        std::vector<std::string> notes;
        const char* reason;
    };
    const Case cases[] = {{{"C5 H5"}, "Layers[0]: \"H5\" is no note"},
                          {{"C"}, "\"C\" is no note"},
                          {{"C5:0"}, "\"C5:0\" has no length"},
                          {{"C5:x"}, "\"C5:x\" has no length"},
                          {{"C5:2 | C5 C5", "C5 | D5:2"}, "\"bar 3\" is not as long"},
                          {{"C5:1000 C5:1000 C5"}, "longer than ten minutes"}};
    for (auto& [notes, reason] : cases) {
        std::string said;
        try {
            Render({.Layers = {{.Notes = notes}}});
        } catch (const std::invalid_argument& e) {
            said = e.what();
        }
        EXPECT_NE(said.find(reason), std::string::npos) << notes[0] << ": " << said;
    }
}

TEST(SoundRecipe, ALoopHasNoSeam) {
    // The note rings on over the end, through all that has a memory.
    const Score score(
        {.Layers = {{.Notes = {". . . A5"}, .Decay = 3, .LowPass = 2000, .Echo = 0.5f, .Reverb = 0.5f}},
         .LoopBeats = 4});
    std::vector<Stereo> rounds(score.Frames * 2);
    Performance(score, {}).Play(rounds);
    auto bend = [&](std::size_t frame) {
        return std::abs(rounds[frame].Left - 2 * rounds[frame + 1].Left + rounds[frame + 2].Left);
    };
    float usual = 0;
    for (std::size_t i = 0; i < 4000; ++i) usual = std::max(usual, bend(score.Frames + i));
    for (std::size_t i = score.Frames - 2; i < score.Frames; ++i) EXPECT_LE(bend(i), usual);
    EXPECT_GT(usual, 0.001f);
}

/// How much of the sound's power lies above 500 Hz. Small loudspeakers play little else.
float ShareOnPhones(const Sound& sound) {
    float all = 0, heard = 0, before = 0, high = 0;
    const float keep = std::exp(-2 * 3.14159f * 500 / Sound::Rate);
    for (std::size_t i = 0; i < sound.Frames(); ++i) {
        const float sample = sound.Samples[i * 2] / 32768.0f;
        high = keep * (high + sample - std::exchange(before, sample));
        all += sample * sample;
        heard += high * high;
    }
    return heard / all;
}

TEST(SoundRecipe, TheGamesSoundsCanBePlayed) {
    Content content(BuildFolder() / "data/content/sound");
    EXPECT_EQ(content.CheckAll(), Problems());
    auto clips = content.All<AudioClip>();
    EXPECT_GT(clips.size(), 10u);
    for (auto& clip : clips) {
        if (clip->IsMusic()) continue;
        const Sound sound = Render(*clip, BuildFolder() / "data/instruments");
        EXPECT_GT(sound.Gain, 0.05f) << clip->Name();
        EXPECT_GT(ShareOnPhones(sound), 0.5f) << clip->Name() << " is lost on phones";
    }
}

TEST(SoundRecipe, MusicIsAsLoudAsItsGroupExpects) {
    Content content(BuildFolder() / "data/content/sound");
    for (auto& clip : content.All<AudioClip>()) {
        if (!clip->IsMusic()) continue;
        std::vector<Stereo> beginning(20 * Sound::Rate);  // all of it takes too long here
        Performance(Score(*clip), BuildFolder() / "data/instruments").Play(beginning);
        float power = 0;
        for (auto& [left, right] : beginning) power += (left * left + right * right) / 2;
        const float loudness = clip->Gain() * std::sqrt(power / static_cast<float>(beginning.size()));
        EXPECT_GT(loudness, 0.4f) << clip->Name() << " is hardly heard";
        EXPECT_LT(loudness, 1) << clip->Name() << " drowns the sounds";
    }
}

TEST(SoundRecipe, NoTakeComesTwiceRunningAndAllAreEquallyLong) {
    const SoundRecipe recipe{.Layers = {{.Notes = {"A4", "A5", "A6 . A6"}, .Decay = 0.3f}}, .Takes = 3};
    const AudioClip clip("Takes", recipe);
    const Sound sound = Render(recipe);
    EXPECT_EQ(sound.Frames(), clip.Frames() * 3);
    EXPECT_NEAR(Pitch(sound, clip.Length(), clip.Length() + 0.1f), 880, 20);
    std::size_t last = clip.NextTake();
    for (int i = 0; i < 20; ++i) {
        const std::size_t next = clip.NextTake();
        EXPECT_NE(next, last);
        EXPECT_LT(next, sound.Frames());
        last = next;
    }
}

TEST(Mixer, EqualSoundsAtOnceAreNoLouderThanOne) {
    Sound level;
    level.Samples.assign(16000, 100 * 16);
    auto clip = std::make_shared<AudioClip>("Level", std::move(level));
    Mixer mixer(false);
    for (int i = 0; i < 10; ++i) mixer.Play(clip, {});
    Heard(mixer, Limiter::Delay);
    for (float heard : Heard(mixer, 3000)) ASSERT_NEAR(heard, 100, 0.1f);
    mixer.Play(clip, {});
    EXPECT_NEAR(Heard(mixer, 1000).back(), 200, 0.1f) << "a later one has its own loudness";
}

}  // namespace
