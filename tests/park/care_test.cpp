#include "core/statistics/StatisticService.h"
#include "engine/content/Content.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Stage.h"
#include "engine/input/Pointer.h"
#include "engine/scene/Instantiate.h"
#include "engine/ui/Interface.h"
#include "park/camera/BeautifyCamera.h"
#include "park/care/GarbageObject.h"
#include "park/care/GarbageService.h"
#include "park/care/GarbageSpots.h"
#include "park/care/SweepMarker.h"
#include "park/care/WateringPlantService.h"
#include "park/map/BiomeService.h"
#include "support/StartedGame.h"

using namespace game;

namespace {

/// The park after its first opening, at noon.
struct Care : StartedGame {
    Owner Ear;
    int Watered = 0, Cleaned = 0;

    Care() {
        GetService<StatisticService>().IncreaseStatistic("TicketBooth", 1);
        GetService<WateringPlantService>().OnPlantWatered.Add(&Ear, [this] { ++Watered; });
        GetService<GarbageService>().OnGarbageCleaned.Add(&Ear, [this] { ++Cleaned; });
        game.Seconds(3);
    }

    void StayAway(TimeSpan away) {
        game.Minimise();
        game.Restore(away);
        game.Seconds(2);
    }
    void StayOff(TimeSpan away) {
        Restart(away);
        game.Seconds(2);
    }
    void Travel(BiomeType biome) {
        GetService<BiomeService>().StartBiomeChange(biome);
        ASSERT_TRUE(game.Until([&] {
            return GetService<BiomeService>().BiomeType() == biome && !game.TryFind("loadingScreen");
        }));
        game.Seconds(2);
    }

    template <class T>
    std::vector<T*> All(const char* below) const {
        return game.Find(below).AllInChildren<T>();
    }
    std::size_t Withered() const {
        auto markers = All<SweepMarker>("displayCanvas");
        return std::count_if(markers.begin(), markers.end(),
                             [](auto* marker) { return marker->Name() == "WitheredPlantDisplay"; });
    }
    std::size_t Garbage() const { return All<GarbageObject>("parkWorld").size(); }

    /// Where a finger would meet a marker.
    std::vector<Vector2> Reachable() const {
        std::vector<Vector2> places;
        for (auto* marker : All<SweepMarker>("displayCanvas")) {
            const Vector2 at = *App::Stage().PlaceOnScreen(*marker->Object().Find("pin/icon"));
            const bool isSeen =
                at.x > 60 && at.x < ScreenSize.x - 60 && at.y > 60 && at.y < ScreenSize.y - 60;
            auto hits = isSeen ? App::Interface().HitsAt(at) : std::vector<Interface::Hit>();
            if (!hits.empty() && hits[0].Object->GetInParents<SweepMarker>() == marker) places.push_back(at);
        }
        return places;
    }
    Vector3 CameraPlace() const { return game.Get<Camera>("parkCamera").Position(); }
    void ExpectThatThePlayerCanLookAround() {
        BeautifyCamera::Instance->MoveToBiomeCameraPosition(true);
        game.Seconds(1);
        const Vector3 before = CameraPlace();
        Vector2 ground{300, 1500};
        while (!App::Interface().HitsAt(ground).empty()) ground.x += 20;
        game.Drag(ground, ground + Vector2(160, -200));
        EXPECT_GT((CameraPlace() - before).Length(), 1);
    }
};

TEST_F(Care, ATouchWatersAPlantOnce) {
    StayAway(TimeSpan::FromMinutes(61));
    ASSERT_EQ(Withered(), 4u) << "the flowers, and nothing else yet";
    game.Tap("WitheredPlantDisplay/icon");
    game.Seconds(2);
    EXPECT_EQ(Watered, 1);
    EXPECT_EQ(Withered(), 3u);
    StayAway(TimeSpan::FromMinutes(61));
    EXPECT_EQ(Withered(), 4u) << "it wants water again";
    ExpectThatThePlayerCanLookAround();
}

TEST_F(Care, APlantThatComesWithABuildWantsWaterFromThenOn) {
    auto add = [&]() -> SceneObject& {
        return Instantiate(*App::Content().GetPrefab<SceneObject>("Plant_Flower"), game.Find("parkWorld"));
    };
    add().SetActive(false);  // not built yet
    game.Seconds(1);
    StayOff(TimeSpan::FromMinutes(61));
    ASSERT_EQ(Withered(), 4u);
    auto& plant = add();
    game.Seconds(2);
    EXPECT_EQ(Withered(), 4u) << "it is fresh";
    StayAway(TimeSpan::FromMinutes(61));
    EXPECT_EQ(Withered(), 5u);
    for (bool isThere : {false, true}) {
        plant.SetActive(isThere);
        game.Seconds(1);
        EXPECT_EQ(Withered(), 4u + isThere);
    }
    Restart();
    EXPECT_EQ(Logged.find("[PlantComponent]"), std::string::npos) << Logged;
}

TEST_F(Care, AStrokeSweepsAllOnItsWayAndMovesNothing) {
    BeautifyCamera::Instance->SetZoom(45);
    StayAway(TimeSpan::FromHours(11));
    const auto markers = Reachable();
    ASSERT_GE(markers.size(), 5u);
    const Vector3 before = CameraPlace();
    game.Press(markers[0]);
    for (auto& marker : markers) game.Move(marker, 0.05);
    EXPECT_GE(Watered + Cleaned, int(markers.size()) - 1)
        << "a marker that bounces may cover one for a moment";
    game.Move("540,1500");
    game.Move("700,1300");
    game.Lift();
    EXPECT_EQ(CameraPlace(), before);
    ExpectThatThePlayerCanLookAround();
}

TEST_F(Care, WhateverCutsAStrokeShortThePlayerCanLookAroundAfterwards) {
    const std::function<void()> cuts[] = {
        [&] { game.Find("WitheredPlantDisplay").Destroy(); },
        [&] { game.Find("GarbageDisplay").SetActive(false); },
        [&] { Travel(BiomeType::Savannah); },
        [&] { StayAway(TimeSpan::FromHours(1)); },
    };
    for (auto& cut : cuts) {
        SCOPED_TRACE(&cut - cuts);
        BeautifyCamera::Instance->SetZoom(45);
        StayAway(TimeSpan::FromHours(9));
        const auto markers = Reachable();
        ASSERT_GE(markers.size(), 2u);
        game.Press(markers[0]);
        cut();
        game.Move("540,1000");
        game.Lift();
        game.Seconds(1);
        ExpectThatThePlayerCanLookAround();
    }
}

TEST_F(Care, TimePassesForPlantsWhileTheGameIsOffButNotInAnotherPlace) {
    StayOff(TimeSpan::FromMinutes(30));
    StayOff(TimeSpan::FromMinutes(28));
    EXPECT_EQ(Withered(), 0u);
    Travel(BiomeType::Savannah);
    StayAway(TimeSpan::FromHours(31));
    EXPECT_EQ(Withered(), 11u) << "those that stand here";
    Travel(BiomeType::Starter);
    EXPECT_EQ(Withered(), 0u);
    StayAway(TimeSpan::FromMinutes(2));
    EXPECT_EQ(Withered(), 4u);
    StayOff({});
    EXPECT_EQ(Withered(), 4u);
}

TEST_F(Care, PuttingTheClockBackKeepsNothingAway) {
    const std::size_t before = Garbage();
    StayAway(TimeSpan::FromDays(-3));
    StayOff(TimeSpan::FromDays(-3));
    EXPECT_EQ(Withered(), 0u);
    for (int i = 0; i < 62 * 60; ++i) game.Frame(1);
    EXPECT_EQ(Withered(), 4u);
    EXPECT_GE(Garbage(), before + 11);
}

TEST_F(Care, GarbageGathersUpToADaysShareAndANewDayBeginsClean) {
    const std::size_t first = Garbage();
    StayAway(TimeSpan::FromMinutes(89));
    EXPECT_EQ(Garbage(), first + 1) << "somebody has just dropped it";
    StayAway(TimeSpan::FromMinutes(200));
    EXPECT_EQ(Garbage(), first + 3);
    StayOff(TimeSpan::FromMinutes(1));
    EXPECT_EQ(Garbage(), first + 3);

    game.Get<SweepMarker>("GarbageDisplay").Sweep();
    game.Seconds(2);
    Travel(BiomeType::Savannah);
    Travel(BiomeType::Starter);
    EXPECT_EQ(Garbage(), first + 2);

    StayOff(TimeSpan::FromDays(3));
    const auto most = All<GarbageSpots>("parkWorld").front()->MaxSpawnAmountPerBiome();
    EXPECT_EQ(Garbage(), static_cast<std::size_t>(most));
    for (auto* piece : All<GarbageObject>("parkWorld")) piece->Clean();
    StayAway(TimeSpan::FromHours(6));
    EXPECT_EQ(Garbage(), 0u) << "it was enough for one day";
}

}  // namespace
