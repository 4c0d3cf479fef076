#include "core/GameManager.h"
#include "core/statistics/StatisticService.h"
#include "engine/content/Content.h"
#include "engine/draw/Camera.h"
#include "engine/scene/Instantiate.h"
#include "park/camera/BeautifyCamera.h"
#include "park/map/BiomeService.h"
#include "support/StartedGame.h"
#include "ui/popup/PopupService.h"

using namespace game;

namespace {

/// The real park, as a new player finds it.
struct ParkScreen : StartedGame {
    ParkScreen() { game.Seconds(1); }
};

TEST_F(ParkScreen, AnArrowAtItsEdgeLeadsToTheNextTask) {
    EXPECT_TRUE(game.TryFind("missionMarker"));
    EXPECT_FALSE(game.TryFind("ShowNextDisplay/button"));
    for (int i = 0; i < 8 && !game.TryFind("ShowNextDisplay/button"); ++i)
        game.Drag("150,900", "900,900");  // as far as the task is out of sight
    game.Seconds(1);
    game.Tap("ShowNextDisplay/button");
    game.Tap("buttonNext");
    EXPECT_FALSE(GetService<PopupService>().IsAnyPopupOpen()) << "the camera is on its way";
    game.Seconds(2);
    EXPECT_FALSE(game.TryFind("ShowNextDisplay/button"));
    const Vector2 marker = game.PlaceOf("missionMarker");
    EXPECT_TRUE(marker.x > 200 && marker.x < 880 && marker.y > 500 && marker.y < 1900);

    for (int i = 0; i < 8 && game.PlaceOf("missionMarker").y < 2100; ++i) game.Drag("150,900", "150,1100");
    EXPECT_LT(game.PlaceOf("missionMarker").y, 2340);
    EXPECT_TRUE(game.TryFind("ShowNextDisplay/button")) << "the marker lies behind the top bar";
}

TEST_F(ParkScreen, AFingerReachesAllButtonsHoweverManyThereAre) {
    GetService<StatisticService>().SetStatistic("TicketBooth", 1);
    const auto button = App::Content().GetPrefab<SceneObject>("SideButton");
    for (int i = 0; i < 11; ++i) Instantiate(button, game.Find("left"));
    game.Seconds(1);
    game.Tap(game.Find("left").Child(10));
}

TEST_F(ParkScreen, ItsGroundSparklesUnderATapAndUnderNothingElse) {
    const Vector2 ground(150, 900);
    auto sparkles = [&] {
        const bool isThere = game.TryFind("Effect_GoldExplode_BaseUi");
        game.Seconds(12);
        return isThere;
    };
    game.Tap(ground);
    EXPECT_TRUE(sparkles());
    game.Drag(ground, ground + Vector2(300, 0), 0.15);
    EXPECT_FALSE(sparkles()) << "a quick finger has only looked around";
    GameManager::Instance->StartGameState(GameState::MergeGrid);
    game.Seconds(2);
    game.Tap(Vector2(540, 1170));
    EXPECT_FALSE(sparkles()) << "on the board";
}

TEST_F(ParkScreen, ASignpostLeadsToAnotherPlaceOnceThatIsOpen) {
    EXPECT_FALSE(game.TryFind("BiomeDisplay"));
    GetService<StatisticService>().SetStatistic("Carousel", 4);
    game.Seconds(1);
    ASSERT_TRUE(game.TryFind("BiomeDisplay"));
    const auto& camera = game.Get<engine::Camera>("parkCamera");
    BeautifyCamera::Instance->SetPosition(camera.ScreenToGround(game.PlaceOf("BiomeDisplay")));
    game.Frames(2);
    game.Tap("BiomeDisplay/button");
    ASSERT_TRUE(game.Until([] { return GetService<BiomeService>().BiomeType() == BiomeType::Savannah; }));
    game.Seconds(3);
    EXPECT_TRUE(game.TryFind("BiomeDisplay")) << "the way back";
}

}  // namespace
