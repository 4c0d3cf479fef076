#include <gtest/gtest.h>

#include "engine/scene/Area.h"
#include "engine/scene/Instantiate.h"
#include "engine/scene/World.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "support/StartedGame.h"

using namespace engine;

namespace {

TEST(InterfacePrefabs, ButtonsGiveWayUnderTheFingerAndComeBack) {
    Game game("Prefabs");
    // One with a pressed picture sinks what lies on it; one without shrinks.
    for (const char* name : {"green", "marker"}) {
        SceneObject& button = game.Find(name);
        Vector3 scale = button.LocalScale(), child = button.Child(0).Position();
        Vector3 place = button.Child(0).LocalPosition();
        game.Press(name);
        EXPECT_NE(button.Child(0).Position(), child) << name;
        game.Lift();
        EXPECT_EQ(button.Child(0).LocalPosition(), place) << name;
        game.Press(name);  // still bouncing
        game.Lift();
        game.Seconds(0.3);
        EXPECT_EQ(button.LocalScale(), scale) << name;
        EXPECT_EQ(button.Child(0).Position(), child) << name;
    }
    SceneObject& disabled = game.Find("disabled");
    Vector3 child = disabled.Child(0).Position();
    game.Press("disabled");
    EXPECT_EQ(disabled.Child(0).Position(), child);

    SceneObject& copy = Instantiate(disabled, *disabled.Parent());
    copy.Get<Button>()->SetInteractable(true);
    EXPECT_EQ(copy.Get<Image>()->Sprite().Name(), "Button_Green");
    EXPECT_EQ(copy.Child(0).LocalPosition(), game.Find("green").Child(0).LocalPosition());
}

TEST(InterfacePrefabs, LongLabelsStayBesideTheirIcons) {
    Game game("Prefabs");
    Rect face = game.Get<Area>("blue/face").Bounds();
    SceneObject& label = game.Find("blue/label");
    Rect text = label.Area()->Bounds();
    EXPECT_GT(text.width, face.width / 2);
    EXPECT_LE(label.LocalPosition().x + text.x + text.width, face.x + face.width + 0.01f);
    SceneObject& icon = game.Find("blue/icon");
    EXPECT_GE(label.LocalPosition().x + text.x, icon.LocalPosition().x + icon.Area()->Size().x / 2);
}

TEST(InterfacePrefabs, ScreensComeToRest) {
    for (const char* scene : {"Board", "Park", "Prefabs"}) {
        Game game(scene);
        game.Seconds(0.5);  // buttons pop in
        auto changes = App::World().Changes();
        game.Frames(3);
        EXPECT_EQ(App::World().Changes(), changes) << scene;
    }
}

TEST(InterfacePrefabs, APopupKeepsTouchesFromWhatLiesBehind) {
    Game game("Popup");
    ASSERT_TRUE(game.Until(HasStarted));
    game.Frames();
    game.Tap("Energy");
    game.Seconds(1);
    int sold = 0, bought = 0;
    auto& sell = game.Get<Button>("sellButton");
    auto& buy = game.Get<Button>("priceButton");
    sell.OnClicked.Add(&sell, [&] { ++sold; });
    buy.OnClicked.Add(&buy, [&] { ++bought; });
    game.Tap(game.PlaceOf("sellButton"));
    game.Tap("priceButton");
    EXPECT_EQ(sold, 0);
    EXPECT_EQ(bought, 1);
}

TEST(InterfacePrefabs, MarkersStandOverTheirThingsInThePark) {
    Game game("Park");
    int built = 0;
    auto& marker = game.Get<Button>("buildMarker/marker");
    marker.OnClicked.Add(&marker, [&] { ++built; });
    Vector2 over = game.PlaceOf("buildMarker") - game.PlaceOf("ferrisWheel");
    EXPECT_NEAR(over.x, 0, 1);
    EXPECT_GT(over.y, 200);
    game.Tap("buildMarker/marker");
    EXPECT_EQ(built, 1);
}

}  // namespace
