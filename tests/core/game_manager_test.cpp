#include "app/GameRoot.h"
#include "core/items/InventoryService.h"
#include "core/statistics/StatisticService.h"
#include "engine/describe/Register.h"
#include "engine/ui/Text.h"
#include "support/StartedGame.h"
#include "ui/popup/PopupService.h"

using namespace game;

namespace {

struct GameManagerTest : StartedGame {
    using StartedGame::StartedGame;

    bool IsThere(const char* what) const { return game.TryFind(what); }
};

TEST_F(GameManagerTest, ANewPlayerGetsTheFirstCurrenciesOnceAndEntersThePark) {
    auto expectStart = [&](std::int32_t diamonds) {
        EXPECT_EQ(Owned("Coin"), 0);
        EXPECT_EQ(Owned("Energy"), 100);
        EXPECT_EQ(Owned("Diamond"), diamonds);
        EXPECT_EQ(GetService<StatisticService>().GetStatisticAmount("Started"), 1);
        EXPECT_TRUE(GameManager::Instance->AllInitialized());
        EXPECT_EQ(GameManager::Instance->GameState(), GameState::Beautify);
    };
    expectStart(200);
    GetService<InventoryService>().DecreaseInventoryItemStackable("Diamond", 50);
    Restart();
    expectStart(150);
}

TEST_F(GameManagerTest, LeadsFromTheParkToTheBoardAndBack) {
    std::string places;
    GameManager::Instance->OnChangeGameState.Add(
        GameManager::Instance.Get(), [&](GameState state) { places += std::string(NameOf(state)) + " "; });
    game.Seconds(1);
    game.Tap("buttonMerge");
    game.Tap("buttonNext");  // the other one is turning round already
    game.Seconds(0.5);
    EXPECT_FALSE(GetService<PopupService>().IsAnyPopupOpen());
    EXPECT_TRUE(IsThere("topHUD") && IsThere("mergeGridHUD") && !IsThere("beautifyHUD"));
    for (int i = 0; i < 2; ++i) game.Tap("buttonBeautify");
    game.Seconds(0.5);
    EXPECT_TRUE(IsThere("topHUD") && !IsThere("mergeGridHUD") && IsThere("beautifyHUD"));
    EXPECT_EQ(places, "MergeGrid Beautify ");

    GameManager::Instance->StartGameState(GameState::AlpacaRun);
    EXPECT_FALSE(IsThere("topHUD") || IsThere("mergeGridHUD") || IsThere("beautifyHUD"));
}

TEST_F(GameManagerTest, APlayerWhoseSaveIsTooOldStartsAnewWithAPresent) {
    RestartWith(R"("AppVersion":"0.3.0")", R"("AppVersion":"0.1.9")");
    EXPECT_EQ(Owned("Energy"), 100);
    EXPECT_EQ(Owned("Diamond"), 700);
    EXPECT_NE(game.Get<Text>("PopupStandard/text").Content().find("500x Diamonds"), std::string::npos);
    game.Seconds(1);
    game.Tap("PopupStandard/actionButton");
    game.Seconds(1);
    EXPECT_FALSE(IsThere("PopupStandard"));
    Restart();
    EXPECT_EQ(Owned("Diamond"), 700) << "only once";
}

TEST_F(GameManagerTest, ASecondRootGoesAwayByItself) {
    game.Find("mainCanvas").AddChild("secondRoot").Add<GameRoot>();
    game.Frames();
    EXPECT_FALSE(IsThere("secondRoot"));
    EXPECT_EQ(GameManager::Instance->Name(), "gameManager");
}

struct OldSavesTest : GameManagerTest {
    OldSavesTest() : GameManagerTest("OldSaves") {}

    /// The boxes of a player who comes back with a save of that version, and then once more.
    std::int32_t BoxesAfter(const std::string& version) {
        RestartWith(R"("AppVersion":"0.3.0")", R"("AppVersion":")" + version + '"');
        Restart();
        return Owned("merge_reward_source_dog_4");
    }
};

TEST_F(OldSavesTest, TheLostBoxOfTheDogIsReplacedOnce) {
    EXPECT_EQ(BoxesAfter("0.2.24"), 0);
    EXPECT_EQ(BoxesAfter("0.2.23"), 1);
    EXPECT_EQ(BoxesAfter("0.2.3"), 1);
}

}  // namespace
