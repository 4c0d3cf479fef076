#include <map>
#include <set>

#include "core/items/InventoryService.h"
#include "core/statistics/StatisticService.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Stage.h"
#include "engine/motion/Way.h"
#include "engine/scene/World.h"
#include "engine/ui/Text.h"
#include "park/camera/BeautifyCamera.h"
#include "park/camera/BeautifyCameraHelper.h"
#include "park/care/WateringPlantService.h"
#include "park/displays/BeautifyTextEffect.h"
#include "park/map/BiomeService.h"
#include "park/objects/BeautifyObject.h"
#include "park/service/BeautifyService.h"
#include "park/skins/BeautifyObjectSkin.h"
#include "park/visitors/OpenTarrowinDisplay.h"
#include "park/visitors/VehicleObject.h"
#include "park/visitors/VisitorService.h"
#include "support/StartedGame.h"
#include "ui/display/DisplayService.h"
#include "ui/popup/PopupService.h"

using namespace game;

namespace {

VisitorService& Visitors() { return GetService<VisitorService>(); }
std::int32_t Coins() { return GetService<InventoryService>().GetInventoryItemStackableAmount("Coin"); }
std::int32_t Openings() { return GetService<StatisticService>().GetStatisticAmount("OpenTarrowin"); }

struct VisitorsTest : StartedGame {
    using StartedGame::StartedGame;

    static void BuildBooth() { GetService<StatisticService>().IncreaseStatistic("TicketBooth", 1); }
    static std::size_t Carrying() {
        return std::ranges::count_if(Visitors().Visitors(), [](auto& visitor) {
            return !visitor->GetSaveData().VisitorObjectSaveData.empty();
        });
    }
};

TEST_F(VisitorsTest, TheParkOpensWithItsBoothAndEachVisitorPaysThereOnce) {
    game.Seconds(5);
    EXPECT_FALSE(Visitors().FirstOpened());
    EXPECT_FALSE(game.TryFind("buttonVisitors"));

    const std::int32_t before = Coins();
    BuildBooth();
    EXPECT_TRUE(Visitors().IsOpen());
    EXPECT_EQ(Openings(), 1);
    EXPECT_TRUE(game.Until([] { return Visitors().GetVisitor() == 3; }, 10));
    EXPECT_EQ(Coins(), before) << "nobody has reached the booth yet";
    game.Seconds(200);
    EXPECT_EQ(Coins(), before + 15);
    EXPECT_EQ(Visitors().LastPaid(), 3);

    EXPECT_TRUE(game.Until([] { return Visitors().GetVisitor() == 6; }, 8 * 60));
    GetService<WateringPlantService>().OnPlantWatered.Raise({1000, 0, 1000});
    EXPECT_TRUE(game.Until([] { return Visitors().GetVisitor() == 9; }, 7 * 60 + 10)) << "a minute sooner";
}

struct Crowded : VisitorsTest {
    Crowded() : VisitorsTest("LivingPark") {}
};

TEST_F(Crowded, TicketsOfOneMomentDontLieOverEachOther) {
    auto texts = [] {
        std::string all;
        for (auto* effect : App::World().Root().AllInChildren<BeautifyTextEffect>())
            all += effect->Object().GetInChildren<Text>()->Content() + " ";
        return all;
    };
    for (int i = 0; i < 3; ++i) Visitors().OnTicketBuy.Raise(5);
    game.Frames(5);
    EXPECT_EQ(texts(), "+5 ");
    game.Seconds(1);
    EXPECT_EQ(texts(), "+5 +10 ");
    for (const char* way : {"buttonVisitors", "buttonMerge"}) {
        game.Seconds(3);
        Visitors().OnTicketBuy.Raise(5);
        game.Seconds(0.9);
        EXPECT_NE(texts(), "");
        game.Tap(way);
        game.Seconds(0.3);
        EXPECT_EQ(texts(), "") << "nor over what is opened meanwhile";
        GetService<PopupService>().CloseAllPopup();
    }
}

TEST_F(Crowded, WhatRisesAtTheEdgeOfTheScreenIsSeenAllTheSame) {
    for (Vector2 edge : {Vector2{10, 1200}, {1070, 1200}, {540, 2060}}) {
        ShowTextAbove(game.Get<Camera>("parkCamera").ScreenToGround(edge), "-5", {});
        game.Seconds(1.4);
        const Vector2 text = game.PlaceOf(App::World().Root().GetInChildren<BeautifyTextEffect>()->Object());
        EXPECT_NEAR(text.x, ScreenSize.x / 2, 400);
        EXPECT_LT(text.y, game.PlaceOf("settingsButton").y);
        game.Seconds(0.2);
    }
}

TEST_F(Crowded, TheSameDayGoesOnAfterARestartAndANewOneBeginsAnew) {
    game.Seconds(150);
    const std::int32_t paid = Visitors().LastPaid(), coins = Coins();
    const std::size_t carrying = Carrying();
    ASSERT_GT(paid, 20);
    ASSERT_GT(carrying, 5u);

    Restart(TimeSpan::FromMinutes(1));
    EXPECT_EQ(Visitors().LastPaid(), paid);
    EXPECT_EQ(Coins(), coins);
    EXPECT_EQ(Carrying(), carrying) << "they still have what they carried";
    EXPECT_EQ(Openings(), 1);
    std::set<float> poses;
    for (auto& visitor : Visitors().Visitors())
        poses.insert(visitor->Object().Find("turned/person")->LocalRotation());
    EXPECT_GT(poses.size(), 10u) << "they don't hop in step";
    game.Seconds(300);
    EXPECT_EQ(Coins(), 5 * Visitors().LastPaid());

    const auto saysThatMoreCome = [&] {
        return game.Get<Text>("PopupVisitor/descriptionText").Content().starts_with("Every ");
    };
    game.Tap("buttonVisitors");
    game.Seconds(1);
    ASSERT_EQ(Visitors().GetVisitor(), Visitors().GetVisitorTotalMaximum());
    EXPECT_FALSE(saysThatMoreCome()) << "it is full";
    game.Now = game.Now + TimeSpan::FromDays(1);
    game.Seconds(0.5);
    EXPECT_TRUE(saysThatMoreCome());
    EXPECT_EQ(Openings(), 2);
    EXPECT_EQ(Visitors().GetVisitor(), 0);
    EXPECT_EQ(game.Get<Text>("PopupVisitor/visitorAmountText").Content(), Visitors().AmountText());
    game.Now = game.Now - TimeSpan::FromDays(30);
    EXPECT_TRUE(game.Until([] { return Visitors().GetVisitor() > 2; }, 20)) << "the clock was put back";
}

TEST_F(Crowded, WhoComesAlongToAPlaceWithoutABoothPaysThere) {
    game.Seconds(60);
    EXPECT_LT(Visitors().LastPaid(), Visitors().LastSpawned());
    GetService<BiomeService>().StartBiomeChange(BiomeType::Savannah);
    EXPECT_TRUE(game.Until([] { return GetService<BiomeService>().BiomeType() == BiomeType::Savannah; }));
    EXPECT_TRUE(game.Until([] { return Visitors().GetVisitor() > 0; }));
    EXPECT_EQ(Visitors().LastPaid(), Visitors().GetVisitor());
}

TEST_F(Crowded, ItCanBeOpenedByHand) {
    GetService<DisplayService>().InitDisplay<OpenTarrowinDisplay>(
        {.DisplayTarget = game.Find("cameraStart")});
    game.Seconds(3);
    const std::int32_t before = Openings();
    game.Tap("OpenTarrowinDisplay/button");
    game.Seconds(1);
    EXPECT_EQ(Openings(), before + 1);
    EXPECT_FALSE(game.TryFind("OpenTarrowinDisplay"));
}

TEST_F(Crowded, TheFrostyKioskHasADrinkOfItsOwn) {
    auto& park = GetService<BeautifyService>();
    auto& kiosk = *park.FindObject("IceCreamKiosk");
    auto sellsCocoa = [&] {
        return std::ranges::any_of(kiosk.BeautifyObjectData()->VisitorObjectData, [](auto& good) {
            return good.VisitorObjectIdentifier() == "Cocoa" && good.ConditionFulfilled();
        });
    };
    EXPECT_FALSE(sellsCocoa());
    GetService<StatisticService>().SetStatistic("eventSkin_FrostIceCreamKiosk_FrostIceCreamKiosk", 1);
    EXPECT_TRUE(game.Until(sellsCocoa));
    kiosk.Need<BeautifyObjectSkin>().ChangeSkin(0);
    EXPECT_FALSE(sellsCocoa()) << "it wears something else";
}

TEST_F(Crowded, APictureNowAndThenIsEnoughForAFullPark) {
    game.Seconds(150);
    int pictures = 0;
    for (int i = 0; i < 600; ++i) {
        game.Frames();
        pictures += App::Stage().DrawChanges();
    }
    EXPECT_GE(pictures, 190) << "people walk";
    EXPECT_LE(pictures, 290) << "and coins are counted";
}

TEST(LivingPlaces, TheirVehiclesComeFromAndGoWhereNobodyLooks) {
    for (const char* scene : {"LivingPark", "LivingSavannah", "LivingSnow"}) {
        SCOPED_TRACE(scene);
        Game game(scene);
        ASSERT_TRUE(game.Until(HasStarted));
        game.Seconds(1);
        BeautifyCamera::Instance->SetZoom(50);
        auto& bounds = *BeautifyCameraHelper::Instance;
        auto& vehicle = App::World().Root().GetInChildren<VehicleObject>()->Object();
        auto& way = game.Get<Way>("vehicleWay");
        for (float end : {0.0f, 1.0f}) {
            const Vector3 place = way.At(end).Position;
            const bool isAlongX = place.x > place.z;
            BeautifyCamera::Instance->SetPosition({isAlongX ? bounds.AlongX().High : bounds.AlongX().Low, 0,
                                                   isAlongX ? bounds.AlongZ().Low : bounds.AlongZ().High});
            vehicle.SetPosition(place);
            const float aside = std::abs(game.PlaceOf(vehicle).x - ScreenSize.x / 2);
            EXPECT_GT(aside, ScreenSize.x / 2 + 100);
        }
    }
}

/// All goes on for half an hour, at ten pictures a second.
TEST(LivingPlaces, EverybodyGoesOnAndEverythingIsLookedAt) {
    for (const char* scene : {"LivingPark", "LivingSavannah", "LivingSnow"}) {
        SCOPED_TRACE(scene);
        Game game(scene);
        ASSERT_TRUE(game.Until(HasStarted));
        std::set<VisitorWaypoint*> unseen;
        for (auto* point : App::World().Root().AllInChildren<VisitorWaypoint>())
            if (point->WaypointType() == VisitorWaypointType::ViewPoint && point->CheckIsUnlocked())
                unseen.insert(point);
        EXPECT_GT(unseen.size(), 15u);

        std::map<Visitor*, std::pair<Vector3, int>> lastMoved;
        for (int step = 0; step < 18'000; ++step) {
            game.Frame(0.1);
            std::erase_if(unseen, [](auto* point) { return !point->Empty(); });
            if (step % 10 != 0) continue;  // or one who comes back seems never to have left
            for (auto& visitor : Visitors().Visitors()) {
                auto& [place, since] = lastMoved[visitor.Get()];
                if (!(place == visitor->Position())) place = visitor->Position(), since = step;
                ASSERT_LT(step - since, 400) << "stuck at " << place.x - 1000 << ", " << place.z - 1000;
            }
        }
        EXPECT_EQ(Visitors().GetVisitor(), 60);
        EXPECT_EQ(Visitors().LastPaid(), 60) << "at the booth, or as they come where there is none";
        for (auto* point : unseen) ADD_FAILURE() << "nobody ever looked from " << point->Name();
    }
}

}  // namespace
