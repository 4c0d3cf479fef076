#include "engine/draw/Camera.h"
#include "core/GameManager.h"
#include "core/items/CreditItem.h"
#include "engine/draw/TileMap.h"
#include "engine/input/Pointer.h"
#include "park/camera/BeautifyCamera.h"
#include "park/camera/BeautifyCameraHelper.h"
#include "park/displays/StageMarkers.h"
#include "park/map/BiomeService.h"
#include "park/objects/BeautifyObject.h"
#include "park/objects/BeautifyObjectVisual.h"
#include "park/service/BeautifyService.h"
#include "support/StartedGame.h"
#include "ui/input/InputService.h"
#include "ui/popup/PopupService.h"

using namespace game;

namespace {

struct ParkCameraTest : StartedGame {
    explicit ParkCameraTest(std::string scene = "Practised") : StartedGame(std::move(scene)) {
        game.Until([&] { return !game.TryFind("loadingScreen"); });
    }

    engine::Camera& Camera() const { return game.Get<engine::Camera>("parkCamera"); }
    Vector3 Place() const { return Camera().Position(); }
    /// How far a point of the ground is from where it is seen, in canvas units.
    float Slip(Vector3 ground, Vector2 seen) const {
        return (Camera().WorldToScreen(ground).xy() - seen).Length();
    }
    float Beyond() const {
        auto& bounds = *BeautifyCameraHelper::Instance;
        return std::max(std::abs(Place().x - bounds.AlongX().Nearest(Place().x)),
                        std::abs(Place().z - bounds.AlongZ().Nearest(Place().z)));
    }
    /// The way of the camera in the seconds after the finger has gone.
    float GlideAfter(double dragSeconds, double restSeconds) {
        BeautifyCamera::Instance->MoveToBiomeCameraPosition(true);
        game.Press("800,1500");
        game.Move("500,1400", dragSeconds);
        game.Seconds(restSeconds);
        game.Lift();
        const Vector3 before = Place();
        game.Seconds(3);
        const Vector3 after = Place();
        game.Seconds(0.5);
        EXPECT_EQ(Place(), after) << "it comes to rest";
        return (after - before).Length();
    }
};

TEST_F(ParkCameraTest, TheGroundStaysUnderTheFingerAtEveryZoom) {
    for (int zoom = 0; zoom < 4; ++zoom) {
        BeautifyCamera::Instance->MoveToBiomeCameraPosition(true);
        const Vector2 pressed{520, 1500};
        const Vector3 ground = Camera().ScreenToGround(pressed);
        game.Press(pressed);
        for (Vector2 place : {Vector2{700, 1400}, {300, 1250}, {522, 1502}, {900, 1600}}) {
            game.Move(place, 0.2);
            EXPECT_LT(Slip(ground, place), 1) << "zoom " << BeautifyCamera::Instance->Zoom();
        }
        game.Lift();
        game.Wheel("540,1170", -1);
        game.Seconds(0.5);
    }
    EXPECT_GT(BeautifyCamera::Instance->Zoom(), 35);
}

TEST_F(ParkCameraTest, ItFollowsWithoutAJerkWhereverTheFingerBegins) {
    for (const char* from : {"missionMarker", "buttonMerge"}) {
        SCOPED_TRACE(from);
        BeautifyCamera::Instance->MoveToBiomeCameraPosition(true);
        game.Frames(2);
        const Vector2 start = game.PlaceOf(from);
        game.Press(from);
        float longest = 0;
        for (int i = 1; i <= 14; ++i) {
            const Vector3 ground = Camera().ScreenToGround(start);
            game.Move(start + Vector2{0, 20.0f * static_cast<float>(i)}, Game::FrameSeconds);
            longest = std::max(longest, Slip(ground, start));
        }
        game.Lift();
        game.Seconds(2);
        EXPECT_NEAR(longest, 20, 1);
        EXPECT_FALSE(GetService<PopupService>().IsAnyPopupOpen());
    }
}

TEST_F(ParkCameraTest, TheParkGivesWayALittleAtItsEndsAndComesBack) {
    for (auto [from, to] :
         {std::pair{"900,1700", "100,400"}, {"100,400", "900,1700"}, {"900,400", "100,1700"}}) {
        for (int i = 0; i < 5; ++i) {
            game.Press(from);
            game.Move(to, 0.3);
            EXPECT_LT(Beyond(), 2);
            if (i == 4) EXPECT_GT(Beyond(), 0.5);
            game.Lift();
        }
        game.Seconds(2);
        EXPECT_EQ(Beyond(), 0);
    }
}

TEST_F(ParkCameraTest, ItGlidesOnOnlyWhenTheFingerWasMoving) {
    EXPECT_GT(GlideAfter(0.3, 0), 1);
    EXPECT_LT(GlideAfter(0.3, 0.3), 0.05) << "the finger rested";
    EXPECT_EQ(GlideAfter(0.05, 0), 0) << "hardly a touch";
}

struct HeavyPark : ParkCameraTest {
    HeavyPark() : ParkCameraTest("HeavyPark") {}
};

TEST_F(HeavyPark, GoesHalfTheFingersWayAndNotOn) {
    const Vector2 from{520, 1500}, to{520, 1300};
    const Vector3 ground = Camera().ScreenToGround(from);
    game.Press(from);
    game.Move(to);
    EXPECT_NEAR(Slip(ground, to), 100, 1);
    game.Lift();
    EXPECT_EQ(GlideAfter(0.3, 0), 0);
}

TEST_F(ParkCameraTest, WhoStopsItOpensNothing) {
    game.Press("800,1500");
    game.Move("500,1500", 0.15);
    game.Lift();
    game.Tap("missionMarker");
    const Vector3 place = Place();
    game.Seconds(1);
    EXPECT_FALSE(GetService<PopupService>().IsAnyPopupOpen());
    EXPECT_EQ(Place(), place) << "it has stopped";
    game.Tap("missionMarker");
    game.Seconds(1);
    EXPECT_TRUE(GetService<PopupService>().IsAnyPopupOpen());
}

TEST_F(ParkCameraTest, WhatAFlightHasStoppedDoesNotGlideOnWhenThePlayerZooms) {
    game.Press("800,1500");
    game.Move("500,1500", 0.15);
    game.Lift();
    BeautifyCamera::Instance->MoveToBiomeCameraPosition(true);
    const Vector2 middle{540, 1170};
    const Vector3 ground = Camera().ScreenToGround(middle);
    game.Wheel(middle, -1);
    game.Seconds(1);
    EXPECT_LT(Slip(ground, middle), 1);
}

TEST_F(ParkCameraTest, BesideThePictureAFingerMovesTheParkButNotBehindAPopup) {
    const Vector2 beside{-150, 1170};
    auto pull = [&] {
        const Vector3 before = Place();
        game.Drag(beside, beside + Vector2{0, 200});
        game.Seconds(2);
        return (Place() - before).Length();
    };
    EXPECT_GT(pull(), 1);
    GetService<PopupService>().OpenPopup("PopupSettings");
    game.Seconds(1);
    EXPECT_EQ(pull(), 0);
    GetService<PopupService>().CloseAllPopup();
    game.Seconds(1);

    const Vector3 marker = Camera().ScreenToGround(game.PlaceOf("missionMarker"));
    BeautifyCamera::Instance->SetPosition(Place() + marker - Camera().ScreenToGround(beside));
    game.Frames(2);
    game.Tap(beside);
    game.Seconds(1);
    EXPECT_FALSE(GetService<PopupService>().IsAnyPopupOpen()) << "nobody sees the marker there";
}

TEST_F(ParkCameraTest, SlowPicturesZoomNoFarther) {
    game.Wheel("540,1170", -1);
    game.Seconds(1);
    const float way = BeautifyCamera::Instance->Zoom() - 25;
    App::Pointer().Turn(-1);
    game.Frame(0.07);
    game.Seconds(1);
    EXPECT_FLOAT_EQ(BeautifyCamera::Instance->Zoom(), 25 + 2 * way);
}

TEST_F(ParkCameraTest, FingersThatComeZoomAndGoBetweenTwoPicturesZoomAllTheSame) {
    const Vector2 places[] = {{340, 1200}, {740, 1200}}, closer[] = {{440, 1200}, {640, 1200}};
    for (int finger : {0, 1}) App::Pointer().Press(places[finger], finger);
    for (int finger : {0, 1}) App::Pointer().Move(closer[finger], finger);
    for (int finger : {1, 0}) App::Pointer().Release(closer[finger], finger);
    for (int i = 0; i < 6; ++i) game.Frame(0.07);
    EXPECT_FLOAT_EQ(BeautifyCamera::Instance->Zoom(), 35);
    EXPECT_FALSE(GetService<PopupService>().IsAnyPopupOpen());
}

TEST_F(ParkCameraTest, ZoomsAroundTheFingersWithinItsLimits) {
    const Vector2 place{300, 1500};
    const Vector3 ground = Camera().ScreenToGround(place);
    game.Wheel(place, -2);
    for (int i = 0; i < 30; ++i, game.Frames()) EXPECT_LT(Slip(ground, place), 1);
    EXPECT_GT(BeautifyCamera::Instance->Zoom(), 30);
    game.Pinch(place, 200, 400);
    EXPECT_LT(Slip(ground, place), 1);
    game.Wheel(place, 100);
    game.Seconds(1);
    EXPECT_EQ(BeautifyCamera::Instance->Zoom(), 25);
    game.Wheel(place, -100);
    game.Seconds(1);
    EXPECT_EQ(BeautifyCamera::Instance->Zoom(), 50);
    game.Wheel("missionMarker", 100);
    game.Seconds(1);
    EXPECT_EQ(BeautifyCamera::Instance->Zoom(), 25) << "a marker isn't in the wheel's way";
}

TEST_F(ParkCameraTest, FingersThatZoomMayLieOnMarkers) {
    for (float side : {-1, 1}) {
        BeautifyCamera::Instance->SetZoom(35);
        game.Frames(2);
        game.Pinch(game.PlaceOf("missionMarker") + Vector2{150 * side, 0}, 300, 200);
        game.Seconds(1);
        EXPECT_GT(BeautifyCamera::Instance->Zoom(), 36);
        EXPECT_FALSE(GetService<PopupService>().IsAnyPopupOpen());
    }
}

TEST_F(ParkCameraTest, AThumbTapsAMarkerBesideTheOtherOne) {
    const Vector2 marker = game.PlaceOf("missionMarker"), elsewhere{540, 600};
    App::Pointer().Press(elsewhere, 1);
    game.Frames(2);
    App::Pointer().Press(marker, 2);
    game.Frames(4);
    App::Pointer().Release(elsewhere, 1);
    game.Frames(4);
    App::Pointer().Release(marker, 2);
    game.Seconds(1);
    EXPECT_TRUE(GetService<PopupService>().IsAnyPopupOpen());
}

TEST_F(ParkCameraTest, TheGroundHasNoEndFromAfar) {
    auto& park = GetService<BeautifyService>();
    auto& biomes = GetService<BiomeService>();
    for (BiomeType place : {BiomeType::Starter, BiomeType::Savannah, BiomeType::Snow}) {
        if (biomes.BiomeType() != place) biomes.StartBiomeChange(place);
        ASSERT_TRUE(game.Until([&] { return biomes.BiomeType() == place && !biomes.IsLoading(); }));
        game.Seconds(3);
        BeautifyCamera::Instance->SetZoom(50);
        const auto& ground = game.Get<engine::TileMap>("parkWorld/ground");
        for (auto& [name, object] : park.BeautifyObjects()) {
            park.OpenBeautifyUpgradePopup(*object->GetNextVisualBeautifyObjectVisual());
            game.Seconds(0.7);
            for (Vector2 corner :
                 {Vector2{0, 0}, Vector2{ScreenSize.x, 0}, Vector2{0, ScreenSize.y}, ScreenSize})
                EXPECT_TRUE(ground.Tile(ground.CellAt(Camera().ScreenToGround(corner))))
                    << name << " at " << corner.x << ", " << corner.y;
            GetService<PopupService>().CloseAllPopup();
            game.Frames(2);
        }
    }
}

TEST_F(ParkCameraTest, AFlightThatIsCutShortLeavesInputOn) {
    auto& camera = *BeautifyCamera::Instance;
    auto& input = GetService<InputService>();
    const std::pair<const char*, std::function<void()>> cases[] = {
        {"nothing", nullptr},
        {"the board", [] { GameManager::Instance->StartGameState(GameState::MergeGrid); }},
        {"a journey", [] { GetService<BiomeService>().ChangeBiome(BiomeType::Savannah); }},
    };
    for (auto& [what, interrupt] : cases) {
        SCOPED_TRACE(what);
        const Vector3 start = Place();
        camera.MoveTo(start + Vector3{5, 3, 0}, false, 0.5, 2, false);
        game.Seconds(0.2);
        EXPECT_TRUE(camera.CameraMoving());
        EXPECT_FALSE(input.InputAllowed());
        if (interrupt) interrupt();
        game.Seconds(0.5);
        EXPECT_FALSE(camera.CameraMoving());
        EXPECT_TRUE(input.InputAllowed());
        if (!interrupt) EXPECT_EQ(Place(), start + Vector3(5, 0, 0));
        GameManager::Instance->StartGameState(GameState::Beautify);
        EXPECT_EQ(Place().y, 0);
    }
}

TEST_F(ParkCameraTest, WhatBeginsDuringAFlightIsSeenAllTheSame) {
    auto& park = GetService<BeautifyService>();
    auto& stage = *park.FindNextStage();
    CreditItem("Coin", 100);
    const std::pair<const char*, std::function<void()>> cases[] = {
        {"what a stage takes", [&] { park.OpenBeautifyUpgradePopup(stage); }},
        {"a build", [&] { EXPECT_TRUE(park.Upgrade(stage)); }},
    };
    for (auto& [what, begins] : cases) {
        SCOPED_TRACE(what);
        BeautifyCamera::Instance->MoveTo(stage.Position() + Vector3(8, 0, -8), false, 0.5, 2, true);
        game.Seconds(0.2);
        begins();
        game.Seconds(1.5);
        EXPECT_NEAR(Camera().WorldToScreen(stage.Position()).x, ScreenSize.x / 2, 100);
        GetService<PopupService>().CloseAllPopup();
        game.Seconds(1);
    }
}

TEST_F(ParkCameraTest, AfterABuildItShowsWhatCanBePaidForNextUnlessThePlayerLooksAround) {
    auto& park = GetService<BeautifyService>();
    enum { Waits, CollectsALevel, LooksAround };
    for (int what : {Waits, CollectsALevel, LooksAround}) {
        SCOPED_TRACE(what);
        CreditItem("Coin", 100);
        BeautifyCamera::Instance->MoveTo(BeautifyCameraHelper::Instance->Position() + Vector3(-14, 0, 8),
                                         true, 0, 0, false);
        game.Frames(2);
        const std::string next = park.FindNextStage()->BeautifyObject().BeautifyObjectData()->Name();
        EXPECT_FALSE(GetService<StageMarkers>().IsInReach(next));
        EXPECT_TRUE(park.Upgrade(*park.FindNextStage()));
        EXPECT_TRUE(game.Until([&] { return !park.Beautifying(); }, 20));
        if (what == CollectsALevel) {
            ASSERT_TRUE(game.Until([&] { return game.TryFind("collectButton"); }));
            game.Seconds(2);
            game.Tap("collectButton");
            game.Seconds(2);
        }
        if (what == LooksAround) {
            game.Drag("540,1500", "560,1500");
            const Vector3 place = Place();
            game.Seconds(3);
            EXPECT_LT((Place() - place).Length(), 1);
            continue;
        }
        game.Seconds(3);
        const std::string other = park.FindNextStage()->BeautifyObject().BeautifyObjectData()->Name();
        EXPECT_TRUE(GetService<StageMarkers>().IsInReach(other)) << other;
    }
}

}  // namespace
