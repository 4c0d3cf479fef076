#include "engine/app/App.h"
#include "engine/draw/Stage.h"
#include "support/StartedGame.h"
#include "trials/TrialDisplay.h"
#include "ui/display/DisplayService.h"
#include "ui/input/InputService.h"

using namespace game;

namespace {

/// Displays over two things in the middle of the screen.
struct Displays : StartedGame {
    Displays() : StartedGame("Displays") {}

    SceneObject& Near() const { return game.Find("near"); }
    SceneObject& Far() const { return game.Find("far"); }

    TrialDisplay& Open(const std::string& name, BaseDisplayData place, TrialDisplayData data = {}) {
        auto& display =
            GetService<DisplayService>().InitDisplay<TrialDisplay>(std::move(place), std::move(data));
        display.Object().SetName(name);
        game.Seconds(0.5);
        return display;
    }
    static Vector2 OnScreen(const SceneObject& object) { return *App::Stage().PlaceOnScreen(object); }
};

TEST_F(Displays, TheyStayWithTheirThing) {
    struct Case {
        std::string What;
        BaseDisplayData Place;
        bool Follows;
    };
    const Case cases[] = {
        {"on the screen", {.DisplayTarget = Near()}, true},
        {"in the world", {.DisplayTarget = Near(), .IsWorldSpace = true}, true},
        {"static", {.DisplayTarget = Near(), .IsStatic = true}, false},
    };
    for (auto& [what, place, follows] : cases) {
        SCOPED_TRACE(what);
        Near().SetPosition({});
        auto& display = Open("display", place);
        const Vector2 before = OnScreen(display.Object()), thingBefore = OnScreen(Near());
        Near().SetPosition({2, 3});
        game.Frames();
        const Vector2 way = OnScreen(display.Object()) - before;
        const Vector2 expected = follows ? OnScreen(Near()) - thingBefore : Vector2();
        EXPECT_NEAR(way.x, expected.x, 0.1);
        EXPECT_NEAR(way.y, expected.y, 0.1);
        display.Remove();
        game.Seconds(0.3);
    }
}

TEST_F(Displays, TheyGoToAnotherThingAndStayWhereTheLastOneWas) {
    Far().SetPosition({2, 3});
    auto& display = Open("display", {.DisplayTarget = Near(), .DisplayOffset = {0, 1}});
    const Vector2 before = OnScreen(display.Object());
    display.SetTarget(Far());
    game.Frames();
    const Vector2 after = OnScreen(display.Object());
    EXPECT_GT(after.x, before.x + 200);
    Ref<TrialDisplay> bound = Open("bound", {.DisplayTarget = Far(), .GoesWithTarget = true});
    Far().Destroy();
    game.Seconds(0.5);
    EXPECT_EQ(OnScreen(display.Object()), after);
    EXPECT_FALSE(bound) << "it goes with the thing";
}

TEST_F(Displays, TheyAreSeenInTheirInputModeOnly) {
    auto& input = GetService<InputService>();
    input.RegisterInputMode(game.Get<InputMode>("elsewhere"));
    Open("early", {.DisplayTarget = Near()});
    GetService<DisplayService>().InitDisplay<TrialDisplay>("TrialDisplayElsewhere",
                                                           {.DisplayTarget = Near()});
    EXPECT_TRUE(game.TryFind("early"));
    EXPECT_FALSE(game.TryFind("TrialDisplayElsewhere"));
    input.ChangeInputMode("Elsewhere");
    Open("late", {.DisplayTarget = Near()});
    EXPECT_FALSE(game.TryFind("early"));
    EXPECT_FALSE(game.TryFind("late"));
    EXPECT_TRUE(game.TryFind("TrialDisplayElsewhere"));
    input.ChangeInputMode("Playground");
    EXPECT_TRUE(game.TryFind("early"));
    EXPECT_TRUE(game.TryFind("late"));
}

TEST_F(Displays, NearerOnesLieOnTopAsSoonAsADragEnds) {
    std::string tapped;
    auto open = [&](const std::string& name, SceneObject& thing) {
        Open(name, {.DisplayTarget = thing},
             {.OnClick = {&thing, [&tapped](BaseDisplay& display) { tapped = display.Name(); }}});
    };
    auto top = [&] {
        game.Tap(game.PlaceOf("marker of far"));  // both lie there
        return tapped;
    };
    open("marker of near", Near());
    open("marker of far", Far());
    EXPECT_EQ(top(), "marker of near");
    Near().SetPosition({0, 0, 2});
    game.Seconds(0.5);
    EXPECT_EQ(top(), "marker of near");
    game.Seconds(0.5);
    game.Drag("300,400", "500,400");
    EXPECT_EQ(top(), "marker of far");
    GetService<DisplayService>().InitDisplay<TrialDisplay>(
        "TrialDisplayBehind", {.DisplayTarget = Far()},
        {.OnClick = {&Far(), [&tapped](BaseDisplay&) { tapped = "behind"; }}});
    game.Seconds(0.5);
    EXPECT_EQ(top(), "marker of far");
}

TEST_F(Displays, EachEndsOnceHoweverThatHappens) {
    auto remove = [](BaseDisplay& display) { display.Remove(); };
    auto destroy = [](BaseDisplay& display) { display.Object().Destroy(); };
    struct Case {
        std::string What;
        std::function<void(BaseDisplay&)> First, Then;
    };
    const Case cases[] = {
        {"removed twice", remove, remove},
        {"destroyed", destroy, destroy},
        {"destroyed while it goes", remove, destroy},
    };
    for (auto& [what, first, then] : cases) {
        SCOPED_TRACE(what);
        int told = 0;
        Callback<BaseDisplay&> count(&Near(), [&] {
            ++told;
            throw std::runtime_error("Whoever is told has a problem");
        });
        Ref<TrialDisplay> display = Open("display", {.DisplayTarget = Near(), .OnDisplayFinished = count});
        first(*display);
        then(*display);
        game.Seconds(0.3);
        EXPECT_EQ(told, 1);
        EXPECT_FALSE(display);
    }
}

TEST_F(Displays, OneThatGoesUnseenIsNotInTheNextPicture) {
    auto& display = Open("display", {.DisplayTarget = Near()});
    auto& canvas = game.Find("displayCanvas").Need<Group>();
    canvas.SetAlpha(0);
    display.Remove();
    canvas.SetAlpha(1);
    EXPECT_FALSE(display.Object().ActiveInHierarchy()) << "it stays until the end of the frame";
}

TEST_F(Displays, ATapThatTakesOneTakesItOnce) {
    int taken = 0;
    Open("display", {.DisplayTarget = Near()}, {.OnClick = {&Near(), [&](BaseDisplay& display) {
                                                                ++taken;
                                                                display.Remove();
                                                            }}});
    game.Tap("display");
    game.Tap("540,1250");
    EXPECT_EQ(taken, 1);
}

TEST_F(Displays, WhoDragsTheWorldAlongTapsNone) {
    int taps = 0;
    Open("display", {.DisplayTarget = Near()}, {.OnClick = {&Near(), [&] { ++taps; }}});
    game.Press("display");
    Near().SetPosition({1, 0});
    game.Frames();
    game.Move("display");
    game.Lift();
    EXPECT_EQ(taps, 0);
}

TEST_F(Displays, OneThatCannotBeShownLeavesNothingBehind) {
    const auto before = game.Find("displayCanvas").ChildCount();
    TrialDisplayData broken{.OnRefresh = {&Near(), [] { throw std::runtime_error("It cannot be shown"); }}};
    EXPECT_THROW(Open("display", {.DisplayTarget = Near()}, broken), std::runtime_error);
    game.Frames();
    EXPECT_EQ(game.Find("displayCanvas").ChildCount(), before);
}

}  // namespace
