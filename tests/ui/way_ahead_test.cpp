#include "engine/app/App.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Stage.h"
#include "support/StartedGame.h"
#include "trials/TrialDisplay.h"
#include "ui/display/DisplayService.h"
#include "ui/effects/EffectService.h"

using namespace game;

namespace {

/// A way ahead, along which the camera goes. A sheep comes nearer there, and a deer runs in front.
struct WayAhead : StartedGame {
    WayAhead() : StartedGame("WayAhead") { game.Seconds(1); }  // until the loading screen is gone

    static Vector2 OnScreen(const SceneObject& object) { return *App::Stage().PlaceOnScreen(object); }
};

TEST_F(WayAhead, MarkersEffectsAndTouchesFollowWhatComesNearer) {
    SceneObject& sheep = game.Find("sheep");
    auto& marker = GetService<DisplayService>().InitDisplay<TrialDisplay>({.DisplayTarget = sheep}, {});
    auto& effect = GetService<EffectService>().StartWorldEffect(
        "Effect_Puff", {.StartPosition = sheep.Position(), .Duration = 9});
    game.Frames();
    const Vector2 apart = OnScreen(marker.Object()) - OnScreen(sheep);
    float before = OnScreen(sheep).y;
    for (int i = 0; i < 3; ++i) {
        game.Seconds(0.25);
        const Vector2 place = OnScreen(sheep);
        EXPECT_LT(place.y, before - 30) << "it comes nearer, and so lower";
        EXPECT_LT((OnScreen(effect.Object()) - place).Length(), 60) << "the sheep walks a little";
        const Vector2 above = OnScreen(marker.Object()) - place;
        EXPECT_GT(above.y, apart.y) << "it grows, and the marker stays over its head";
        EXPECT_NEAR(above.x, apart.x, 15);
        before = place.y;
    }
    SceneObject& picture = *sheep.Find("picture");
    EXPECT_EQ(picture.LocalPosition().y, 0);
    game.Tap(OnScreen(*sheep.Find("pet")));  // small as it still is
    EXPECT_GT(picture.LocalPosition().y, 0) << "it hops";
}

TEST_F(WayAhead, AFingerLeadsWhatRunsThere) {
    const SceneObject& deer = game.Find("walker");
    const Vector2 before = OnScreen(deer);
    game.Press("540,1000");
    game.Move("640,1200");
    EXPECT_NEAR(OnScreen(deer).x, before.x + 100, 12)
        << "as far to the side as the finger, wherever that goes besides";
    game.Move("1060,1200");
    const float bound = OnScreen(deer).x;
    game.Move("900,1200");
    EXPECT_LT(OnScreen(deer).x, bound - 100) << "it answers at once at the edge of the way";
}

}  // namespace
