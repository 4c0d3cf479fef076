#include <gtest/gtest.h>

#include <cmath>

#include "engine/sound/Mixer.h"

using namespace engine;

namespace {

/// A clip whose samples count up, so that each tells where it was taken from; loud enough to stay exact.
std::shared_ptr<AudioClip> Ramp(int frames) {
    auto clip = std::make_shared<AudioClip>();
    for (int i = 0; i < frames; ++i) clip->Samples.insert(clip->Samples.end(), 2, static_cast<short>(i * 16));
    return clip;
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

}  // namespace
