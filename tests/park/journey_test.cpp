#include "core/statistics/StatisticService.h"
#include "engine/draw/Camera.h"
#include "park/camera/BeautifyCameraHelper.h"
#include "park/map/BiomeService.h"
#include "park/service/BeautifyService.h"
#include "support/StartedGame.h"
#include "ui/input/InputService.h"
#include "ui/popup/PopupGate.h"
#include "ui/popup/PopupService.h"

using namespace game;

namespace {

/// The game with a button that opens the world map.
struct JourneyTest : StartedGame {
    JourneyTest() : StartedGame("WorldMap") { WaitForPark(); }

    static BiomeType Biome() { return GetService<BiomeService>().BiomeType(); }
    void WaitForPark() {
        EXPECT_TRUE(game.Until([&] { return !game.TryFind("loadingScreen"); }));
    }
    static void OpenSavannah() {
        auto& savannah = *GetService<BiomeService>().BiomeData().At(BiomeType::Savannah);
        GetService<StatisticService>().SetStatistic(savannah.UnlockStatisticName,
                                                    savannah.UnlockStatisticValue);
    }
    void Choose(const char* island) {
        game.Tap("openMap");
        game.Seconds(1);
        game.Tap(std::string(island) + "/travelButton");
    }
    void Travel(const char* island) {
        Choose(island);
        ASSERT_TRUE(game.Until([&] { return game.TryFind("loadingScreen") != nullptr; }, 1));
        EXPECT_FALSE(GetService<PopupGate>().IsOpen());
        WaitForPark();
    }
    /// The player stands in that place, and in no other, and can look around.
    void ExpectIn(BiomeType biome, const char* there, const char* elsewhere) {
        EXPECT_EQ(Biome(), biome);
        EXPECT_TRUE(game.TryFind(there));
        EXPECT_FALSE(game.TryFind(elsewhere));
        EXPECT_FALSE(GetService<PopupService>().IsAnyPopupOpen());
        auto& camera = game.Get<Camera>("parkCamera");
        const Vector3 start = camera.Position();
        auto& bounds = *BeautifyCameraHelper::Instance;
        EXPECT_EQ(start, Vector3(bounds.AlongX().Nearest(start.x), 0, bounds.AlongZ().Nearest(start.z)));
        game.Drag("540,1500", "700,1300");
        EXPECT_GT((camera.Position() - start).Length(), 1);
    }
};

TEST_F(JourneyTest, TheMapLeadsToAPlaceOnceItIsOpenAndBack) {
    auto blue = [&] { return game.ColorAt("24,840").b; };
    const float grass = blue();
    game.Tap("openMap");
    EXPECT_NEAR(blue(), grass, 0.2f) << "the park melts into the map";
    game.Seconds(1);
    EXPECT_TRUE(game.TryFind("starter/pin"));
    EXPECT_FALSE(game.TryFind("savannah/travelButton"));
    EXPECT_TRUE(game.TryFind("savannah/lockedSign"));
    game.Tap("starter/travelButton");
    game.Seconds(0.5);
    ExpectIn(BiomeType::Starter, "Biome_Starter", "Biome_Savannah");

    OpenSavannah();
    Travel("savannah");
    ExpectIn(BiomeType::Savannah, "Biome_Savannah", "Biome_Starter");
    Restart();
    WaitForPark();
    ExpectIn(BiomeType::Savannah, "Biome_Savannah", "Biome_Starter");
    Travel("starter");
    ExpectIn(BiomeType::Starter, "Biome_Starter", "Biome_Savannah");
}

TEST_F(JourneyTest, AGameThatEndsOnTheWayGoesOnInOneOfTheTwoPlaces) {
    OpenSavannah();
    bool wasLeft = false, hadArrived = false;
    for (double moment = 0.3; moment < 1.8; moment += 0.15) {
        SCOPED_TRACE(moment);
        const bool isHome = Biome() == BiomeType::Starter;
        Choose(isHome ? "savannah" : "starter");
        game.Seconds(moment);
        const BiomeType at = Biome();
        Restart();
        WaitForPark();
        at == BiomeType::Starter ? ExpectIn(at, "Biome_Starter", "Biome_Savannah")
                                 : ExpectIn(at, "Biome_Savannah", "Biome_Starter");
        ((at == BiomeType::Starter) == isHome ? wasLeft : hadArrived) = true;
    }
    EXPECT_TRUE(wasLeft && hadArrived);
}

TEST_F(JourneyTest, EachPlaceOpensWithTheLastStageOfSomethingInThePark) {
    auto& objects = GetService<BeautifyService>().BeautifyObjectData();
    for (auto& [type, biome] : GetService<BiomeService>().BiomeData()) {
        if (biome->UnlockStatisticName.empty()) continue;  // open from the start
        auto* object = objects.Find(biome->UnlockStatisticName);
        ASSERT_TRUE(object) << biome->UnlockStatisticName;
        // The one that it begins with is not built.
        EXPECT_EQ(biome->UnlockStatisticValue, (*object)->BeautifyObjectVisualData.size() - 1)
            << biome->UnlockStatisticName;
    }
}

TEST_F(JourneyTest, ASavedPlaceThatNobodyCanBeginInIsLeftForTheFirstOne) {
    for (const char* place : {"7", "99", "0"}) {
        RestartWith("\"ActiveBiome\":1", std::string("\"ActiveBiome\":") + place);
        WaitForPark();
        ExpectIn(BiomeType::Starter, "Biome_Starter", "Biome_Savannah");
    }
}

}  // namespace
