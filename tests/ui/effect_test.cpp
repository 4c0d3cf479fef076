#include "engine/app/App.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Stage.h"
#include "engine/ui/Text.h"
#include "support/StartedGame.h"
#include "ui/effects/EffectService.h"
#include "ui/effects/FlyingSparkleEffect.h"
#include "ui/effects/SimpleTextEffect.h"

using namespace game;

namespace {

struct Effects : StartedGame {
    explicit Effects(std::string scene = "Playground") : StartedGame(std::move(scene)) {}

    EffectService& Service() const { return GetService<EffectService>(); }
    SceneObject& Owner() const { return game.Find("world"); }
    SceneObject& Canvas() const { return game.Find("effectCanvas"); }
};

TEST_F(Effects, IconsLandWhenTheirTimeIsOver) {
    const Vector3 start{-3, -4}, target{3, 5};
    for (auto [duration, waits] : {std::pair(0.5, false), std::pair(1.5, true)}) {
        SCOPED_TRACE(duration);
        std::optional<Vector3> landed;
        double seconds = 0;
        Ref<FlyingSparkleEffect> icon = Service().StartCanvasEffect<FlyingSparkleEffect>(
            "FlyingIconEffect",
            {.StartPosition = start,
             .TargetPosition = target,
             .InControlPoint = start + Vector3(0, -1),
             .OutControlPoint = target + Vector3(0, -1),
             .Duration = duration,
             .SpawnWait = waits,
             .OnEffectFinished = {&Owner(), [&](BaseEffect& effect) { landed = effect.Position(); }}});
        for (; !landed && seconds < 3; seconds += Game::FrameSeconds) {
            if (waits && seconds < 0.7) EXPECT_LT((icon->Position() - start).Length(), 1.5f);
            game.Frames();
        }
        EXPECT_NEAR(seconds, duration, 1.5 * Game::FrameSeconds);
        EXPECT_LT((landed.value_or(start) - target).Length(), 0.001f);
        EXPECT_FALSE(icon);
    }
}

TEST_F(Effects, EachEndsOnceAndInTime) {
    struct Case {
        std::string What;
        double Duration;
        bool EndedEarly, Fails;
        int FramesLeft;
    };
    const Case cases[] = {
        {"after its time", 0.1, false, false, 6},
        {"without any time", 0, false, false, 1},
        {"early", 5, true, false, 1},
        {"with trouble where it is told", 0.1, false, true, 6},
    };
    for (auto& [what, duration, endedEarly, fails, framesLeft] : cases) {
        SCOPED_TRACE(what);
        int finished = 0;
        auto& effect = Service().StartWorldEffect(
            "Effect_Puff", {.Duration = duration, .OnEffectFinished = {&Owner(), [&, fails = fails] {
                                                                           ++finished;
                                                                           if (fails)
                                                                               throw std::runtime_error("No");
                                                                       }}});
        Ref<BaseEffect> running = effect;
        if (endedEarly) effect.End(), effect.End();
        game.Frames(framesLeft - 1);
        EXPECT_EQ(finished, 0);
        EXPECT_TRUE(running);
        game.Frames(5);
        EXPECT_EQ(finished, 1);
        EXPECT_FALSE(running);
    }
}

TEST_F(Effects, OneThatCannotStartLeavesNothingBehind) {
    EXPECT_THROW(Service().StartCanvasEffect("Effect_Nobody_Knows", {}), std::runtime_error);
    EXPECT_ANY_THROW(Service().StartCanvasEffect<SimpleTextEffect>("Effect_Puff", {.Text = "Hello"}));
    EXPECT_EQ(Canvas().ChildCount(), 0u);
}

TEST_F(Effects, TextsStayOnTheScreen) {
    for (Vector2 corner : {Vector2{0, 0}, ScreenSize}) {
        auto& effect = Service().StartCanvasEffect<SimpleTextEffect>(
            "SimpleTextEffect", {.Text = "There is no room left, neither here nor there",
                                 .StartPosition = Service().OnCanvas(corner),
                                 .Duration = 1});
        game.Seconds(0.95);  // it has risen
        Ref<Text> text = effect.Object().GetInChildren<Text>();
        const Vector2 middle = *App::Stage().PlaceOnScreen(text->Object()), half = text->PreferredSize() / 2;
        EXPECT_GE(middle.x - half.x, 0);
        EXPECT_GE(middle.y - half.y, 0);
        EXPECT_LE(middle.x + half.x, ScreenSize.x);
        EXPECT_LE(middle.y + half.y, ScreenSize.y);
    }
}

struct Markers : Effects {
    Markers() : Effects("Markers") {}
};

TEST_F(Markers, ItSparklesWhereThePlayerTapsTheWorld) {
    game.Drag("540,1800", "700,1500");  // the camera is elsewhere now
    game.Seconds(1);
    game.Tap("300,1900");
    const Vector2 place = *App::Stage().PlaceOnScreen(game.Find("Effect_GoldExplode_BaseUi"));
    EXPECT_NEAR(place.x, 300, 1);
    EXPECT_NEAR(place.y, 1900, 1);
}

}  // namespace
