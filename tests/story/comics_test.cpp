#include "core/GameManager.h"
#include "core/statistics/StatisticService.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Stage.h"
#include "park/camera/BeautifyCamera.h"
#include "quests/tutorial/TutorialService.h"
#include "story/comics/ComicService.h"
#include "story/scenes/CutsceneService.h"
#include "story/StoryService.h"
#include "support/StartedGame.h"
#include "ui/popup/PopupService.h"
#include "ui/popups/PopupStandard.h"
#include "ui/UIService.h"

using namespace game;

namespace {

struct Comics : StartedGame {
    using StartedGame::StartedGame;

    static ComicService& Service() { return GetService<ComicService>(); }
    static std::string Shown() {
        auto& comic = Service().ActiveComicData();
        return comic ? comic->Identifier : "";
    }
    static int Amount(const std::string& statistic) {
        return GetService<StatisticService>().GetStatisticAmount(statistic);
    }
    void TapOn(int times = 1) {
        for (int i = 0; i < times; ++i) game.Tap("540,1100"), game.Seconds(0.3);
    }
};

/// A new player.
struct Intro : Comics {
    Intro() : Comics("Main") { game.Seconds(1); }

    bool IsPicture(const std::string& page, const std::string& picture) const {
        return game.TryFind(page + "/" + picture + "/scene") != nullptr;
    }
};

TEST_F(Intro, LeadsOverASceneAndADialogueToTheTutorial) {
    EXPECT_EQ(GetService<UIService>().GetActiveCanvasNames(), Canvases{CanvasName::Popup});
    EXPECT_TRUE(IsPicture("Comic_Intro_1", "picture1")) << "nobody has to tap for the first one";
    EXPECT_FALSE(IsPicture("Comic_Intro_1", "picture2"));
    TapOn(2);
    EXPECT_TRUE(IsPicture("Comic_Intro_1", "picture3"));

    Restart();  // in the middle
    game.Seconds(1);
    ASSERT_TRUE(IsPicture("Comic_Intro_1", "picture1"));
    EXPECT_FALSE(IsPicture("Comic_Intro_1", "picture2"));
    TapOn(2 + 1 + 3 + 1);
    EXPECT_TRUE(IsPicture("Comic_Intro_3", "picture1"));
    EXPECT_FALSE(IsPicture("Comic_Intro_3", "picture2"));
    TapOn(3);
    EXPECT_TRUE(IsPicture("Comic_Intro_3", "picture3"));
    EXPECT_FALSE(GetService<TutorialService>().TutorialCurrentlyActive());
    TapOn();
    game.Seconds(1.5);
    EXPECT_EQ(Shown(), "");
    EXPECT_EQ(Amount("Comic_Intro_Finished"), 1);

    EXPECT_TRUE(GetService<CutsceneService>().CutscenePlaying());
    bool isInterfaceSeen = false;
    ASSERT_TRUE(game.Until([&] {
        isInterfaceSeen |= GetService<UIService>().GetActiveCanvasNames().size() > 1;
        return GetService<StoryService>().StoryActive();
    }));
    EXPECT_FALSE(isInterfaceSeen) << "the dialogue goes on from the scene";
    while (GetService<StoryService>().StoryActive()) TapOn();
    game.Seconds(0.5);
    EXPECT_EQ(GetService<UIService>().GetInactiveCanvasNames(), Canvases{CanvasName::Top})
        << "nothing distracts";
    ASSERT_TRUE(GetService<TutorialService>().TutorialCurrentlyActive());
    game.Tap("buttonMerge");
    game.Seconds(1);
    EXPECT_EQ(GameManager::Instance->GameState(), GameState::MergeGrid);
    game.Tap("buttonBeautify");
    game.Seconds(0.5);
    EXPECT_EQ(Shown(), "") << "it is shown once";
    Restart();
    game.Seconds(1);
    EXPECT_EQ(Shown(), "");
}

TEST_F(Intro, ComesFromBehindTheLoadingScreen) {
    game.Restart();
    auto plate = [&] { return game.ColorAt("160,1900").g - game.ColorAt("30,1900").g; };
    EXPECT_GT(plate(), 0.1f);
    WaitForStart();
    game.Seconds(0.2);
    EXPECT_NEAR(plate(), 0, 0.02f) << "its logo shrinks, and isn't seen a second time behind that";
}

TEST_F(Intro, CanBeSkippedPageByPage) {
    game.Tap("skipButton");
    EXPECT_TRUE(IsPicture("Comic_Intro_1", "picture3"));
    game.Tap("skipButton");
    EXPECT_TRUE(IsPicture("Comic_Intro_2", "picture3"));
    game.Tap("skipButton");
    EXPECT_TRUE(IsPicture("Comic_Intro_3", "picture3"));
    game.Tap("skipButton");
    game.Seconds(1.5);
    EXPECT_EQ(Shown(), "");
}

TEST_F(Intro, IsOverForGoodWhenThePlayerLeavesIt) {
    game.Tap("closeButton");
    game.Seconds(1);
    EXPECT_TRUE(GetService<CutsceneService>().CutscenePlaying());
    Restart();
    game.Seconds(1);
    EXPECT_EQ(Shown(), "");
}

TEST_F(Intro, IsOnlyForThoseWhoDontKnowTheParkYet) {
    GetService<StatisticService>().SetStatistic("merge", 1);
    Restart();
    game.Seconds(1);
    EXPECT_EQ(Shown(), "");
}

struct Unlocked : Comics {
    Unlocked() : Comics("UnlockedComics") { game.Seconds(1); }

    static void Travel() { GetService<StatisticService>().IncreaseStatistic("journey", 1); }
};

TEST_F(Unlocked, OneComicAtATimeBeginsWithTheCountThatItWaitsFor) {
    Travel();
    EXPECT_EQ(Shown(), "");
    GetService<PopupService>().OpenPopup<PopupStandard>(OkMessage("Welcome", "You have arrived."));
    Travel();
    EXPECT_EQ(Shown(), "First");
    game.Seconds(0.5);
    EXPECT_FALSE(game.TryFind("ComicPopup")) << "it waits for the player to read";
    game.Tap("closeButton");
    game.Seconds(0.5);
    Travel();
    EXPECT_EQ(Shown(), "First");

    game.Tap("closeButton");
    game.Seconds(1);
    EXPECT_EQ(Shown(), "") << "the next one comes with the next count";
    Travel();
    EXPECT_EQ(Shown(), "Second");
    game.Seconds(0.5);
    game.Tap("closeButton");
    game.Seconds(1);
    Travel();
    EXPECT_EQ(Shown(), "");
}

TEST_F(Unlocked, AfterwardsThePlayerMeetsTheCastAtTheEntrance) {
    auto blue = [&] { return game.ColorAt("24,840").b; };
    const float grass = blue();
    Travel();
    Travel();
    ASSERT_TRUE(game.Until([&] { return game.TryFind("ComicPopup") != nullptr; }));
    EXPECT_NEAR(blue(), grass, 0.1f) << "the park melts into the comic";
    game.Seconds(0.5);
    game.Tap("closeButton");
    game.Seconds(1);
    auto& camera = *BeautifyCamera::Instance;
    EXPECT_EQ(camera.Zoom(), 35);
    const auto heroine = App::Stage().PlaceOnScreen(game.Find("MainCharacter"));
    EXPECT_TRUE(heroine && Rect(0, 0, ScreenSize.x, ScreenSize.y).Contains(*heroine));
}

}  // namespace
