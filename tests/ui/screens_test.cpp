#include "app/screens/TransitionHUD.h"
#include "core/GameManager.h"
#include "engine/input/Pointer.h"
#include "engine/ui/Group.h"
#include "engine/ui/Image.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"
#include "park/map/BiomeService.h"
#include "park/service/BeautifyService.h"
#include "story/scenes/CutsceneService.h"
#include "support/StartedGame.h"
#include "ui/popup/PopupGate.h"
#include "ui/popup/PopupService.h"
#include "ui/popups/PopupServerInfo.h"
#include "ui/UIService.h"

using namespace game;

namespace {

struct ScreensTest : StartedGame {
    ScreensTest() : StartedGame("Transitions") {}

    bool Loading() const { return game.TryFind("loadingScreen") != nullptr; }
    float Darkness() const {
        auto* black = game.TryFind("transitionImage");
        return black ? black->Need<Image>().Alpha() : 0;
    }
    /// Raises everything that brings a screen, or takes one away.
    static void RaiseAll() {
        GetService<CutsceneService>().OnWaitForCutscene.Raise({.NewDay = true});
        GetService<BiomeService>().OnBiomeStart.Raise({}, BiomeType::Snow);
        GetService<BeautifyService>().OnBiomeObjectsLoaded.Raise();
    }
};

TEST_F(ScreensTest, TheWorldChangesOnlyWhileTheLoadingScreenCoversIt) {
    game.Seconds(1);
    ASSERT_FALSE(Loading());
    std::vector<std::string> seen;
    auto note = [&](const std::string& what) {
        seen.push_back(what + std::to_string(game.Get<Slider>("loadingSlider").Value()).substr(0, 4));
    };
    auto& biomes = GetService<BiomeService>();
    auto& park = GetService<BeautifyService>();
    biomes.OnBiomeStartedLoading.Add(&biomes, [&] {
        EXPECT_EQ(game.Get<Group>("loadingScreen").Alpha(), 1);
        note("leaves ");
    });
    biomes.OnBiomeLoading.Add(&biomes, [&](float share) {
        if (share == 1) note("scene ");
    });
    park.OnBiomeObjectsLoaded.Add(&park, [&] { note("objects "); });

    game.Tap("travel");
    EXPECT_EQ(game.Get<Image>("biomeLogo").Sprite().Name(), "island_savannah");
    ASSERT_TRUE(game.Until([] { return GetService<PopupGate>().IsOpen(); }));
    EXPECT_FALSE(Loading()) << "nobody sees what comes by itself under it";
    EXPECT_EQ(seen, (std::vector<std::string>{"leaves 0.00", "scene 0.50", "objects 1.00"}));
}

TEST_F(ScreensTest, NobodyReachesWhatTheLoadingScreenCovers) {
    auto tap = [&] {
        App::Pointer().Press(game.PlaceOf("buttonMerge"));
        game.Frames(3);
        game.Lift();
        return GameManager::Instance->GameState();
    };
    EXPECT_EQ(tap(), GameState::Beautify);
    ASSERT_TRUE(Loading()) << "it is still leaving";
    game.Until([&] { return !Loading(); });
    game.Seconds(0.5);
    tap();
    EXPECT_FALSE(GetService<PopupGate>().IsOpen()) << "a scene would begin here, and play on the board";
    game.Seconds(0.2);  // the button turns round
    EXPECT_EQ(GameManager::Instance->GameState(), GameState::MergeGrid);
}

TEST_F(ScreensTest, ABiomeThatBeginsWhileTheScreenIsLeavingKeepsItThere) {
    game.Seconds(0.2);
    ASSERT_TRUE(Loading()) << "it is still leaving";
    GetService<BiomeService>().OnBiomeStartedLoading.Raise({}, BiomeType::None);
    game.Seconds(2);
    EXPECT_EQ(game.Get<Group>("loadingScreen").Alpha(), 1);
    GetService<BeautifyService>().OnBiomeObjectsLoaded.Raise();
    game.Seconds(0.6);
    EXPECT_FALSE(Loading());
}

TEST_F(ScreensTest, ANewDayBeginsInTheParkUnderTheBlack) {
    game.Seconds(1);
    GameManager::Instance->StartGameState(GameState::MergeGrid);
    game.Tap("newDay");
    game.Seconds(0.8);
    EXPECT_EQ(GameManager::Instance->GameState(), GameState::MergeGrid);
    auto& text = game.Get<Text>("transitionText");
    EXPECT_EQ(text.Content(), "Day 3");
    EXPECT_LT(text.VisibleLetters(), 2);
    game.Seconds(0.3);
    EXPECT_EQ(GameManager::Instance->GameState(), GameState::Beautify);
    for (int i = 0; i < 8; ++i, game.Seconds(0.1)) EXPECT_EQ(Darkness(), 1);
    game.Seconds(1.2);
    EXPECT_FALSE(game.TryFind("transitionImage"));
    EXPECT_TRUE(game.TryFind("transitionText")) << "there is time to read it";
    game.Seconds(1);
    EXPECT_FALSE(game.TryFind("transitionText"));
}

TEST_F(ScreensTest, WhoArrivesForASceneSeesNothingOfThePlaceBefore) {
    game.Seconds(0.2);
    ASSERT_TRUE(Loading()) << "it is still leaving";
    GetService<CutsceneService>().OnWaitForCutscene.Raise({});
    game.Frames();
    EXPECT_EQ(Darkness(), 1);
}

TEST_F(ScreensTest, ATransitionReplacesOnlyAnEarlierOne) {
    game.Seconds(1);
    game.Tap("newDay");
    EXPECT_TRUE(GetService<UIService>().GetActiveCanvasNames().empty()) << "the park is seen without buttons";
    game.Seconds(0.6);

    int changes = 0;
    auto& biomes = GetService<BiomeService>();
    biomes.OnBiomeStartedLoading.Add(&biomes, [&] { ++changes; });
    biomes.StartBiomeChange(BiomeType::Savannah);
    game.Seconds(0.1);
    float before = Darkness();
    GetService<CutsceneService>().OnWaitForCutscene.Raise({});
    EXPECT_FALSE(game.TryFind("transitionText"));
    game.Frames();
    EXPECT_GE(Darkness(), before) << "no flash between the two";
    game.Seconds(1.9);
    EXPECT_EQ(Darkness(), 1) << "it has begun anew";
    EXPECT_EQ(changes, 1) << "the biome is not forgotten";
    game.Seconds(1.2);
    EXPECT_EQ(Darkness(), 0);
}

TEST_F(ScreensTest, ALockedScreenSaysWhyWhateverSceneBeginsBehindIt) {
    auto& ui = GetService<UIService>();
    ui.HideAll();  // as a scene does
    ui.Hud<TransitionHUD>().ShowLoadingScreenLocked();
    GetService<PopupService>().OpenPopup<PopupServerInfo>({}, PopupLayer::Notice);
    EXPECT_EQ(ui.GetActiveCanvasNames(), Canvases{CanvasName::Popup});
    ui.HideAll();
    EXPECT_EQ(ui.GetActiveCanvasNames(), Canvases{CanvasName::Popup});
}

TEST_F(ScreensTest, ALockedScreenStaysWhateverComes) {
    for (bool started : {false, true}) {
        game.Restart();
        if (started) {
            WaitForStart();
            RaiseAll();
        }
        GetService<UIService>().Hud<TransitionHUD>().ShowLoadingScreenLocked();
        WaitForStart();
        RaiseAll();
        game.Seconds(5);
        EXPECT_EQ(game.Get<Group>("loadingScreen").Alpha(), 1);
        EXPECT_EQ(game.Get<Text>("lockedText").Content(), "Please open the game again");
        for (auto* gone : {"loadingSlider", "transitionImage", "transitionText"}) {
            EXPECT_FALSE(game.TryFind(gone)) << gone;
        }
    }
}

}  // namespace
