#include <algorithm>
#include <thread>

#include "core/services/GetService.h"
#include "engine/content/Content.h"
#include "engine/sound/AudioSource.h"
#include "engine/sound/Mixer.h"
#include "support/StartedGame.h"
#include "ui/flights/RewardFlights.h"
#include "ui/sound/SoundService.h"

using namespace game;

namespace {

class SoundTest : public StartedGame {
 protected:
    SoundService& Sounds() { return GetService<SoundService>(); }

    /// How many of a group play that clip, or any.
    int Playing(const std::string& group, const std::string& clip = "") {
        int count = 0;
        for (auto* source : Sounds().Object().AllInChildren<AudioSource>()) {
            bool isMeant = source->Group() == group && source->Clip() &&
                           (clip.empty() || source->Clip()->Name() == clip);
            count += isMeant && source->IsPlaying();
        }
        return count;
    }
    /// Takes every source for effects, for a little longer than a click.
    void Crowd() {
        for (int i = 0; i < 40; ++i) Sounds().PlaySound("Effects", "Click_Close");
    }
};

TEST_F(SoundTest, AGroupPlaysAsManySoundsAsItHasSources) {
    Crowd();
    const int all = Playing("Effects");
    EXPECT_GT(all, 4);
    EXPECT_LT(all, 40);
    Sounds().PlaySound("Effects", "Coin");
    Sounds().PlaySound("Effects", "Merge_1", {.Pitch = 2, .RetryPlay = true});
    EXPECT_EQ(Playing("Effects", "Merge_1"), 0);
    game.Seconds(0.2);
    EXPECT_EQ(Playing("Effects", "Merge_1"), 1) << "it waited for its turn";
    EXPECT_EQ(Playing("Effects"), 1) << "the others are dropped or over";
    game.Seconds(1);
    EXPECT_EQ(Playing("Effects"), 0);
}

TEST_F(SoundTest, WhatWouldDrownOthersComesAfterThem) {
    Sounds().PlaySound("Effects", "Merge_1");
    Sounds().PlaySound("Effects", "First_Goal", {.Delay = 0.2f});
    game.Seconds(0.1);
    EXPECT_EQ(Playing("Effects", "First_Goal"), 0);
    game.Seconds(0.2);
    EXPECT_EQ(Playing("Effects", "First_Goal"), 1);
}

TEST_F(SoundTest, WhatIsFarAwayIsHardlyHeard) {
    game.Get<AudioSource>("soundService/Music").Stop();
    const Vector3 middle = game.Find("parkCamera").Position();
    auto hear = [] {
        std::vector<float> stereo(2 * 735);
        App::Mixer().Mix(stereo.data(), 735);
        return *std::ranges::max_element(stereo);
    };
    auto loudest = [&](Vector3 place) {
        hear();  // the end of what was before
        Sounds().PlaySound("Effects", "Purchase_Item", {.Fade = {.SpatialBlend = 1}, .Place = place});
        float loudest = 0;
        for (int left = 10; left > 0; left -= loudest > 0) {  // it is rendered at its first use
            loudest = std::max(loudest, hear());
            std::this_thread::yield();
        }
        game.Seconds(3);
        return loudest;
    };
    const float near = loudest(middle), far = loudest(middle + Vector3(30, 0, 30));
    EXPECT_GT(near, far * 10);
}

TEST_F(SoundTest, ARainOfCoinsLeavesOthersTheirTurn) {
    GetService<RewardFlights>().CollectItem(ItemType::Coin, 200, {}, false);
    int most = 0;
    for (int i = 0; i < 300; ++i) {
        game.Frames();
        most = std::max(most, Playing("Effects", "Coins_Land"));
    }
    EXPECT_GT(most, 2);
    EXPECT_LT(most, 8);
}

TEST_F(SoundTest, MusicBegunMutedIsHeardOnceItIsTurnedUp) {
    Sounds().SetParameterOfAudioGroup("Music", "VolumeMusic", -80);
    Sounds().SetParameterOfAudioGroup("Effects", "VolumeEffects", -80);
    Sounds().PlaySound("Music", "Music_Loop_2", {.Loop = true, .RetryPlay = true});
    Sounds().PlaySound("Effects", "Coin", {.RetryPlay = true});
    game.Seconds(100);
    EXPECT_EQ(Playing("Effects"), 0);
    EXPECT_EQ(Playing("Music", "Music_Loop_2"), 1) << "it goes round for good";
    Sounds().SetParameterOfAudioGroup("Effects", "VolumeEffects", 0);
    game.Frames(2);
    EXPECT_EQ(Playing("Effects"), 0) << "old sounds don't come back";
}

TEST_F(SoundTest, UnknownNamesAreWarningsAndNothingElse) {
    Sounds().PlaySound("Voices", "Coin", {.RetryPlay = true});
    Sounds().SetParameterOfAudioGroup("Voices", "VolumeMusic", 0);
    Sounds().PlaySound("Effects", "Trombone");
    EXPECT_NE(Logged.find("AudioMixerGroup Voices not found"), std::string::npos);
    EXPECT_NE(Logged.find("AudioClip Trombone not loaded"), std::string::npos);
    EXPECT_EQ(App::Mixer().Parameter("VolumeMusic"), -25);
    EXPECT_EQ(Playing("Effects"), 0);
}

TEST_F(SoundTest, ASoundThatIsStillLoadingPlaysLater) {
    game.Restart();
    game.Until([] { return ServiceCore::Instance->HasFinishedRegistering(); });
    Sounds().PlaySound("Effects", "Coin");
    Sounds().PlaySound("Effects", "Last_Goal", {.RetryPlay = true});
    EXPECT_EQ(Playing("Effects"), 0);
    WaitForStart();
    EXPECT_EQ(Playing("Effects", "Last_Goal"), 1);
    EXPECT_EQ(Playing("Effects"), 1);
}

TEST(Buttons, AreHeard) {
    Game game("Sounds");
    ASSERT_TRUE(game.Until(HasStarted));
    game.Tap("coinButton");
    std::vector<std::string> clips;
    for (auto* source : GetService<SoundService>().Object().AllInChildren<AudioSource>()) {
        if (source->IsPlaying()) clips.push_back(source->Clip()->Name());
    }
    EXPECT_EQ(clips, (std::vector<std::string>{"Music_Loop_2", "Coin"}));
}

}  // namespace
