/*
 * Checks how tweens, animation clips and the animator that chooses between clips move, scale,
 * turn, fade and count things inside a running game. A test starts motions on one scene object,
 * lets game time go by in frames, then reads the object's state back. Values on the way are
 * compared with a tolerance, while ends are mostly compared exactly, because a motion has to land
 * on the number that was asked for and not beside it. Checks that stand before the first frame
 * cover what a call does at once. The later fixture builds on the first, so clips and tweens can
 * work on the same object.
 */
#include <gtest/gtest.h>

#include "engine/base/Log.h"
#include "engine/describe/Json.h"
#include "engine/draw/Camera.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/draw/SpriteSpelling.h"
#include "engine/motion/Animation.h"
#include "engine/motion/Animator.h"
#include "engine/motion/Tween.h"
#include "engine/paint/Atlas.h"
#include "engine/scene/World.h"
#include "engine/ui/Group.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "support/Allocations.h"
#include "support/Game.h"

using namespace engine;

namespace {

struct Motion : testing::Test {
    // Has to stay above Thing: members are initialised in order, and Thing is added to the world
    // of this game.
    Game TheGame{"Board"};
    SceneObject& Thing = App::World().Root().AddChild("thing");

    /// Frames of a length that divides nothing evenly.
    void Pass(double seconds) {
        constexpr double Frame = 0.0371;
        // The last frame takes only what is left, so the sum is right up to rounding. Pass(0.5)
        // runs 13 frames of 0.0371, which make 0.4823, and one of 0.0177.
        for (; seconds > 0; seconds -= Frame) TheGame.Frame(std::min(Frame, seconds));
    }
    float X() const { return Thing.LocalPosition().x; }
    float Size() const { return Thing.LocalScale().x; }
};

TEST(Ease, StartsAndEndsExactlyAndPassesItsMiddle) {
    struct Case {
        Ease In;
        float Middle;
    };
    for (auto [in, middle] :
         {Case{Ease::InSine, 0.2929f}, Case{Ease::InQuad, 0.25f}, Case{Ease::InCubic, 0.125f},
          Case{Ease::InQuart, 0.0625f}, Case{Ease::InQuint, 0.03125f}, Case{Ease::InExpo, 0.03125f},
          Case{Ease::InBack, -0.0877f}, Case{Ease::InElastic, -0.0156f}, Case{Ease::InBounce, 0.2344f}}) {
        // Relies on the order of the enum: each In is followed directly by its Out and then its
        // InOut. A value put between them would make this test compare the wrong curves.
        Ease out = static_cast<Ease>(static_cast<int>(in) + 1),
             inOut = static_cast<Ease>(static_cast<int>(in) + 2);
        EXPECT_NEAR(Eased(in, 0.5f), middle, 1e-4) << static_cast<int>(in);
        // Out is In turned around, so its middle is 1 minus that of In. InOut squeezes In into its
        // first half: for InQuad, 0.25 of the way gives 0.25 / 2 = 0.125.
        EXPECT_NEAR(Eased(out, 0.5f), 1 - middle, 1e-4);
        EXPECT_NEAR(Eased(inOut, 0.5f), 0.5f, 1e-3);
        EXPECT_NEAR(Eased(inOut, 0.25f), middle / 2, 1e-4);
        for (Ease ease : {in, out, inOut}) {
            // Exact on purpose, also for curves whose formula only comes close to 0 or 1. The two
            // checks after these make sure that exact ends are not bought with a leap beside them.
            EXPECT_EQ(Eased(ease, 0), 0);
            EXPECT_EQ(Eased(ease, 1), 1);
            EXPECT_NEAR(Eased(ease, 0.0001f), 0, 0.01) << "it does not jump";
            EXPECT_NEAR(Eased(ease, 0.9999f), 1, 0.01);
        }
    }
}

TEST_F(Motion, EndsExactlyOnWhatWasAskedFor) {
    auto& picture = Thing.Add<SpriteRenderer>();
    Thing.SetLocalPosition({0.1f, 0});
    Tween(Thing).LocalMove({0.7f, 0.3f, 5}, 0.3);
    Tween(Thing).Scale(1.1f, 0.25, Ease::OutElastic);
    // More than two full turns. The end must read 725.3 and not the same direction as 5.3, so
    // angles are not wrapped.
    Tween(Thing).Rotate(725.3f, 0.2, Ease::InOutBack);
    Tween(picture).Color({0.1f, 0.2f, 0.3f, 0.4f}, 0.3);
    Pass(0.15);
    // At half the time an even motion would be at 0.1 + 0.6 / 2 = 0.4. Being beyond that shows
    // that the ease used when none is given runs ahead at first.
    EXPECT_GT(X(), 0.4f);
    EXPECT_LT(X(), 0.7f);
    Pass(0.15);
    // Equality without tolerance: start plus difference may miss 0.7 by a rounding error, so the
    // last step has to set the target itself.
    EXPECT_EQ(Thing.LocalPosition(), Vector3(0.7f, 0.3f, 5));
    EXPECT_EQ(Size(), 1.1f);
    EXPECT_EQ(Thing.LocalRotation(), 725.3f);
    EXPECT_EQ(picture.Color(), (Color{0.1f, 0.2f, 0.3f, 0.4f}));
    auto& group = Thing.Add<Group>();
    // A duration of zero is allowed, and the value is there after the next short frame.
    Tween(Thing).Alpha(0.5f, 0);
    Tween(picture).Alpha(0, 0);
    Pass(0.01);
    EXPECT_EQ(group.Alpha(), 0.5f) << "of a thing with a group, the group fades";
    EXPECT_EQ(picture.Alpha(), 0);
    // The root has nothing that this can fade. The error comes from the call itself, not from a
    // later frame.
    EXPECT_THROW(Tween(App::World().Root()).Alpha(0, 1), std::logic_error);
}

TEST_F(Motion, BringsACameraNearer) {
    auto& camera = Thing.Add<Camera>();
    camera.SetOrthographicSize(10);
    Tween(camera).CameraSize(4, 0.5, Ease::Linear);
    Pass(0.25);
    EXPECT_NEAR(camera.OrthographicSize(), 7, 1e-3);
    Pass(0.25);
    EXPECT_EQ(camera.OrthographicSize(), 4);
}

TEST_F(Motion, StepsFollowOneAnotherOrRunTogether) {
    SceneObject& other = App::World().Root().AddChild("other");
    // And() lets the next step begin together with the one before it, and what follows is chained
    // to that. The move runs from 0 to 1, the first wait from 0 to 0.5, the scale from 0.5 to 1.5,
    // the second wait to 2, the move back from 2 to 3. And(other) also changes the target, so the
    // other object turns from 2 to 2.5.
    Tween(Thing)
        .LocalMove({10, 0}, 1, Ease::Linear)
        .And()
        .Wait(0.5)
        .Scale(3, 1, Ease::Linear)
        .Wait(0.5)
        .LocalMove({0, 0}, 1, Ease::Linear)
        .And(other)
        .Rotate(90, 0.5, Ease::Linear);
    struct Case {
        float X, Size, Turn;
    };
    // One row for each half second, from 0.5 to 3.5. The last row shows that nothing moves on
    // after the end at 3.
    for (Case expected : {Case{5, 1, 0}, Case{10, 2, 0}, Case{10, 3, 0}, Case{10, 3, 0}, Case{5, 3, 90},
                          Case{0, 3, 90}, Case{0, 3, 90}}) {
        Pass(0.5);
        EXPECT_NEAR(X(), expected.X, 1e-3);
        EXPECT_NEAR(Size(), expected.Size, 1e-3);
        EXPECT_NEAR(other.LocalRotation(), expected.Turn, 1e-3);
    }
}

TEST_F(Motion, RunsAgainFromTheStartOrBackAndForth) {
    // Repeat(2) means two runs in all, so this takes 4 seconds. The second run starts from 0
    // again: at 2.25 it is a quarter into its first move, at 2.5.
    Tween repeated =
        Tween(Thing).LocalMove({10, 0}, 1, Ease::Linear).LocalMove({20, 0}, 1, Ease::Linear).Repeat(2);
    // Without a number it goes on endlessly. At 1.5 it is halfway back, at 1.5, and at 2.25 it
    // grows again, at 1.25.
    Tween pulse = Tween(Thing).Scale(2, 1, Ease::Linear).BackAndForth();
    // The way back counts as a run of its own, so two runs end at 2 seconds where they began.
    Tween back = Tween(Thing).Rotate(90, 1, Ease::Linear).BackAndForth(2);
    Pass(1.5);
    EXPECT_NEAR(X(), 15, 1e-3);
    EXPECT_NEAR(Size(), 1.5f, 1e-3);
    Pass(0.75);
    EXPECT_NEAR(X(), 2.5f, 1e-3);
    EXPECT_NEAR(Size(), 1.25f, 1e-3);
    EXPECT_FALSE(back.Running());
    EXPECT_EQ(Thing.LocalRotation(), 0) << "there and back";
    Pass(2);
    EXPECT_FALSE(repeated.Running());
    EXPECT_EQ(X(), 20);
    EXPECT_TRUE(pulse.Running());
    pulse.Finish();
    EXPECT_EQ(Size(), 1) << "an endless one goes back to its start";
}

TEST_F(Motion, PunchesComeToRestWhereTheyBegan) {
    Thing.SetLocalScale(1.3f);
    Thing.SetLocalRotation(30);
    Tween(Thing).PunchScale({0.2f, 0.2f, 0.2f}, 0.5, 2, 1, Ease::InOutBack);
    Tween(Thing).PunchRotation(10, 0.5);
    // Narrowest starts above any size seen here, so that the first frame replaces it.
    float widest = 0, narrowest = 9, turned = 0;
    for (int i = 0; i < 30; ++i) {
        TheGame.Frames();
        widest = std::max(widest, Size());
        narrowest = std::min(narrowest, Size());
        turned = std::max(turned, std::abs(Thing.LocalRotation() - 30));
    }
    // The widest swing adds the full 0.2 to 1.3, and the one the other way takes off about half of
    // it, 0.1.
    EXPECT_NEAR(widest, 1.5f, 0.02);
    EXPECT_NEAR(narrowest, 1.2f, 0.02);
    // Frames need not hit the peak of a swing, so the turn only has to lie between these bounds,
    // and may not pass the 10 that was asked for.
    EXPECT_GT(turned, 4);
    EXPECT_LE(turned, 10);
    TheGame.Frames();
    // Exact again: a punch that added and took away small amounts would leave a rounding error,
    // and repeated punches would let the thing drift.
    EXPECT_EQ(Size(), 1.3f);
    EXPECT_EQ(Thing.LocalRotation(), 30);
}

TEST_F(Motion, FliesAlongACurve) {
    Thing.SetPosition({0, 0});
    // The end comes first, then the two control points of a cubic curve from (0, 0). Halfway, x is
    // (3 * 0 + 3 * 8 + 8) / 8 = 4 and y is (3 * 8 + 3 * 8 + 0) / 8 = 6.
    Tween(Thing).MoveCurved({8, 0}, {0, 8}, {8, 8}, 1, Ease::Linear);
    Pass(0.5);
    EXPECT_NEAR(Thing.Position().x, 4, 1e-3);
    EXPECT_NEAR(Thing.Position().y, 6, 1e-3);
    Pass(0.5);
    EXPECT_EQ(Thing.Position(), Vector3(8, 0));
}

TEST_F(Motion, CountsAndTypes) {
    struct Counter : Owner {
        std::vector<int> Amounts;
        void ShowAmount(int amount) { Amounts.push_back(amount); }
    };
    auto counter = std::make_unique<Counter>();
    // At this size neighbouring floats lie 128 apart, so counting in float could not tell these
    // four numbers apart. The amounts collected below also show that a number is reported once,
    // however many frames it lasts.
    Tween(Thing).Count(2'000'000'000, 2'000'000'003, 1, {counter.get(), &Counter::ShowAmount});
    auto& text = Thing.Add<Text>();
    text.SetMarkup("<b>Day</b> 3");
    Tween(text).Type(1);
    // No frame has passed yet: the text is hidden by the call, so it does not flash up whole
    // first.
    EXPECT_EQ(text.VisibleLetters(), 0);
    Pass(0.5);
    // Tags do not count. With them the markup has 12 characters, and half would be 6.
    EXPECT_EQ(text.VisibleLetters(), 2);
    Pass(0.5);
    EXPECT_EQ(text.VisibleLetters(), -1);
    EXPECT_EQ(counter->Amounts, (std::vector{2'000'000'000, 2'000'000'001, 2'000'000'002, 2'000'000'003}));
    Tween(Thing).Count(0.0f, 1.0f, 1, {counter.get(), &Counter::ShowAmount});
    // The callback belongs to the counter, which is gone before time passes. The count must then
    // leave it alone, as calling it would write to freed memory.
    counter.reset();
    Pass(1);
}

struct Waiter : Component {
    std::string Course;
    Ref<SceneObject> What;
    Routine Watch() {
        // The tween has to set its last value before it resumes the routine, or the exact
        // comparison after it fails.
        co_await Tween(What).Scale(2, 0.5);
        Course += What->LocalScale().x == 2 ? "grown " : "too early ";
        co_await Tween(What).Scale(1, 0.5);
        // Does not look at What, because the test destroys that object during the second wait.
        Course += "over";
    }
};

TEST_F(Motion, EndsWithItsTarget) {
    SceneObject& other = App::World().Root().AddChild("other");
    auto& waiter = other.Add<Waiter>();
    waiter.What = Thing;
    waiter.StartRoutine(waiter.Watch());
    bool completed = false;
    auto& picture = Thing.Add<SpriteRenderer>();
    // Has steps on two objects, so it outlives the loss of one. The tween after it has only the
    // picture, and ends with it.
    Tween both = Tween(picture).Alpha(0, 1).And(other).Scale(2, 1);
    Tween alone = Tween(picture).Wait(0.8).OnComplete({&other, [&] { completed = true; }});
    Pass(0.6);
    EXPECT_EQ(waiter.Course, "grown ");
    // At 0.6 seconds: the routine is in its second scale, and the wait of 0.8 is not over.
    Thing.Destroy();
    Pass(0.1);
    EXPECT_EQ(waiter.Course, "grown over") << "whoever waits for it goes on";
    EXPECT_FALSE(alone.Running());
    EXPECT_TRUE(both.Running());
    Pass(0.5);
    // Now 1.2 seconds have passed, beyond the 0.8 of the wait. Ending through the loss of the
    // target is not completion, so the callback stays silent.
    EXPECT_FALSE(completed);
    EXPECT_EQ(other.LocalScale().x, 2) << "what it does to others goes on";
    // The tween ran out at 1 second, and no step can be added after that.
    EXPECT_THROW(both.Scale(1, 1), std::logic_error);
}

TEST_F(Motion, StopsWithOrWithoutJumpingToTheEnd) {
    int completed = 0;
    auto& picture = Thing.Add<SpriteRenderer>();
    auto start = [&] {
        // The first round stops at 1.5, so the second needs its start set again.
        Thing.SetLocalScale(1);
        Tween(picture).Scale(2, 1, Ease::Linear).Scale(5, 1).OnComplete({&Thing, [&] { ++completed; }});
        Pass(0.5);
    };
    start();
    // The tween was made with the picture but is found through its object, and below the other
    // way: it is the object that counts.
    StopTweens(Thing);
    Pass(2);
    EXPECT_NEAR(Size(), 1.5f, 1e-3);
    EXPECT_EQ(completed, 0);
    start();
    FinishTweens(picture);
    // Finishing goes through the steps that have not begun yet as well, so the size is 5 and not
    // 2.
    EXPECT_EQ(Size(), 5);
    Pass(2);
    EXPECT_EQ(completed, 1);
}

TEST_F(Motion, TheOneStartedLaterHasTheLastWord) {
    Tween(Thing).Scale(2, 1, Ease::Linear);
    // The later tween does not end the earlier one. At 0.5 they want 9 and 1.5, and the later
    // wins; then the first goes on alone to its 2.
    Tween(Thing).Scale(9, 0.5, Ease::Linear);
    Pass(0.5);
    EXPECT_EQ(Size(), 9);
    Pass(0.5);
    EXPECT_EQ(Size(), 2);
}

TEST_F(Motion, RunningAllocatesNothing) {
    auto& picture = Thing.Add<SpriteRenderer>();
    Tween(picture).Scale(2, 0.1).And().Alpha(0, 0.2).BackAndForth();
    Tween(Thing).PunchRotation(3, 0.1).Repeat();
    Tween(Thing).Count(0, 1000, 9, {&Thing, [](int) {}});
    auto clip = MakeShared<AnimationClip>();
    auto looping = std::make_shared<AnimationClip>();
    looping->Loop = true;
    looping->Tracks["."].Y = {{0, 0}, {0.1f, 5}};
    Thing.Add<Animation>().Play(Shared<const AnimationClip>(looping));
    // A few frames first, so that what is set up once, on first use, is not counted.
    TheGame.Frames(3);
    Allocations allocations;
    TheGame.Frames(30);
    EXPECT_EQ(allocations.Count(), 0);
}

struct Clips : Motion {
    // The tracks of clips name their objects by path from here: "." is Thing itself, the others
    // are its children by name.
    Animation& Player = Thing.Add<Animation>();
    SceneObject& Panel = Thing.AddChild("panel");

    Group& Blocker = Thing.AddChild("blocker").Add<Group>();
    static Shared<const AnimationClip> Clip(const std::string& json) {
        auto clip = std::make_shared<AnimationClip>();
        // EXPECT and not ASSERT, since ASSERT returns without a value and this function has to
        // return a clip.
        EXPECT_EQ(FromJson(json, *clip), Problems());
        return Shared<const AnimationClip>(clip);
    }
};

TEST_F(Clips, PopupsComeAndGo) {
    Panel.SetLocalScale(1.5f);
    float length = Player.Play("Popup_Open");
    EXPECT_NEAR(length, 0.25f, 0.1);
    EXPECT_LT(Panel.LocalScale().x, 1.3f) << "it shows at once";
    EXPECT_LT(Blocker.Alpha(), 0.5f);
    EXPECT_GT(Blocker.Alpha(), 0) << "it stops touches at once";
    float widest = 0;
    while (Player.Playing()) {
        TheGame.Frames();
        widest = std::max(widest, Panel.LocalScale().x);
    }
    EXPECT_GT(widest, 1.51f) << "it overshoots";
    EXPECT_EQ(Panel.LocalScale().x, 1.5f);
    Player.Play("Popup_Close");
    TheGame.Seconds(Player.Length("Popup_Close"));
    EXPECT_LT(Panel.LocalScale().x, 1.2f);
    EXPECT_EQ(Blocker.Alpha(), 0);
    // Starts from the shrunken panel that closing left. Taking that as the normal size would open
    // the popup smaller each time.
    Player.Play("Popup_Open");
    TheGame.Seconds(length);
    EXPECT_EQ(Panel.LocalScale().x, 1.5f) << "the size that it had before all clips";
}

TEST_F(Clips, AMissingOneHasNoLengthAndOneLineInTheLog) {
    std::vector<std::string> lines;
    auto before = Log::SetSink([&](Log::Level, std::string_view line) { lines.emplace_back(line); });
    EXPECT_EQ(Player.Play("Popup_Opne"), 0);
    EXPECT_EQ(Player.Length("Popup_Opne"), 0);
    // The sink writes to a local vector, so it is put back before the ASSERT below, which may
    // leave the test early.
    Log::SetSink(before);
    EXPECT_FALSE(Player.Playing());
    ASSERT_EQ(lines.size(), 1u);
    EXPECT_NE(lines[0].find("Popup_Opne"), std::string::npos) << lines[0];
}

TEST_F(Clips, LoopAroundWhereverTheThingIs) {
    Player.SetClip(Clip(R"({ "Loop": true, "Tracks": {
        ".": { "Y": [[0, 0, "Linear"], [0.5, 10, "Linear"], [1, 0, "Linear"]] },
        "panel": { "Active": [[0, false], [0.25, true]] } } })"));
    Thing.SetLocalPosition({0, 100});
    Player.Play();
    EXPECT_FALSE(Panel.Active());
    // The clip is at 0.4 of its second round: 10 * 0.4 / 0.5 = 8, added to the 100 where the thing
    // was put.
    Pass(1.4);
    EXPECT_NEAR(Thing.LocalPosition().y, 108, 1e-3);
    EXPECT_TRUE(Panel.Active());
    // Moved by others while it plays, and this becomes the new resting place. At double speed,
    // 0.05 seconds take the clip from 0.4 to 0.5, its top, hence 210.
    Thing.SetLocalPosition({0, 200});
    Player.SetSpeed(2);
    Pass(0.05);
    EXPECT_NEAR(Thing.LocalPosition().y, 210, 1e-3);
    Player.Rest();
    EXPECT_EQ(Thing.LocalPosition().y, 200);
    // Shows a moment of the clip without playing: 5 above the rest, and still so a second later.
    Player.PoseAt(0.25f);
    Pass(1);
    EXPECT_NEAR(Thing.LocalPosition().y, 205, 1e-3);
    EXPECT_FALSE(Player.Playing());
}

TEST_F(Clips, OfSeveralAnimationsAddUpOnOneObject) {
    auto hop = Clip(R"({ "Loop": true, "Tracks": { ".": {
        "Y": [[0, 0, "Linear"], [0.5, 8, "Linear"], [1, 0, "Linear"]], "ScaleY": [[0, 1, "Linear"], [1, 1, "Linear"]] } } })");
    auto step = Clip(R"({ "Tracks": { ".": { "X": [[0, 0, "Linear"], [0.5, 10, "Linear"]] } } })");
    auto hide = Clip(R"({ "Tracks": { ".": { "Scale": [[0, 1, "Linear"], [0.1, 0, "Linear"]] } } })");
    auto& other = Thing.Add<Animation>();
    Thing.SetLocalPosition({100, 50});
    Player.Play(hop);
    for (int times = 0; times < 3; ++times) {
        // Each play starts from the resting 100 and not from the 110 where the last one ended, or
        // x would climb to 130.
        other.Play(step);
        Pass(1);
        EXPECT_EQ(X(), 110);
        Pass(0.25);
        // The hop runs on through all of it. At 1.25, 2.5 and 3.75 seconds it is a quarter, half
        // and three quarters through a round, so 4, 8 and 4 above 50.
        EXPECT_NEAR(Thing.LocalPosition().y, times == 1 ? 58 : 54, 1e-3);
    }
    Thing.SetLocalPosition({0, 0});
    Pass(0.25);
    EXPECT_EQ(X(), 0) << "others have moved it";
    Player.Rest();
    EXPECT_EQ(Thing.LocalPosition(), Vector3());
    other.Play(hide);
    Pass(0.5);
    EXPECT_EQ(Size(), 0);
    Player.Play(hop);
    EXPECT_EQ(Size(), 1) << "hidden is no way to rest";
}

TEST_F(Clips, ThingsComeToRestHoweverOftenTheyAreKnockedMeanwhile) {
    auto turn = Clip(
        R"({ "Tracks": { ".": { "ScaleX": [[0, 1, "Linear"], [0.5, 0, "Linear"], [1, 1, "Linear"]] } } })");
    Player.Play(turn);
    for (int times = 0; times < 4; ++times) {
        // Punches of 0.3 start 0.2 apart, so they overlap, and they begin while the clip has the
        // width somewhere between 1 and 0. Whoever took the size of that moment for the resting
        // size would leave the thing narrow.
        Tween(Thing).PunchScale({0.1f, 0.1f}, 0.3);
        Pass(0.2);
    }
    Pass(1);
    EXPECT_EQ(Thing.LocalScale(), Vector3(1, 1, 1));
}

TEST_F(Clips, PlayByThemselvesWhereTheAuthorSaysSo) {
    EXPECT_EQ(
        FromJson(
            R"({ "playWhenActivated": true, "clip": { "Tracks": { "panel": { "Rotation": [[1, 9, "Linear"]] } } } })",
            Player),
        Problems());
    // The thing was active before the clip was read, so it has to be switched off and on to be
    // activated with it.
    Thing.SetActive(false);
    Thing.SetActive(true);
    // The only key lies at 1 second. Its value holds before it too, so the panel is turned at
    // once, while the clip still has a second to play.
    EXPECT_EQ(Panel.LocalRotation(), 9);
    EXPECT_TRUE(Player.Playing());
    Thing.SetActive(false);
    EXPECT_FALSE(Player.Playing());
}

TEST_F(Clips, AnAnimatorChoosesByItsParameters) {
    auto states = std::make_shared<AnimatorStates>();
    // The first state that applies wins, so their order is their rank. The last has no condition
    // and takes what is left.
    ASSERT_EQ(FromJson(R"({ "States": [
        { "When": "Finished", "Clip": { "Tracks": { ".": { "Y": [[0, 1, "Linear"], [0.5, 2, "Linear"]] } } } },
        { "When": "Happy", "Sprite": "UI/Check" },
        { "When": "Level", "Is": 3, "Clip": { "Tracks": { ".": { "Y": [[9, 1, "Linear"]] } } } },
        { "When": "Speed", "AtLeast": 0.5, "Sprite": "UI/Check" },
        { "Sprite": "MergeObjects/plant_5" } ] })",
                       *states),
              Problems());
    auto& picture = Thing.Add<Image>();
    auto& animator = Thing.Add<Animator>();
    animator.SetStates(Shared<const AnimatorStates>(states));
    auto shown = [&] {
        TheGame.Frames(2);
        return picture.Sprite().Name() + (Player.Playing() ? " hops" : "");
    };
    EXPECT_EQ(shown(), "plant_5");
    animator.SetBool("Happy", true);
    EXPECT_EQ(shown(), "Check");
    animator.SetTrigger("Finished");
    // The state for the trigger has no sprite, so the picture keeps the one from before. It lasts
    // as long as its clip, 0.5 seconds, and the trigger is used up by then.
    EXPECT_EQ(shown(), "Check hops");
    Pass(0.6);
    EXPECT_EQ(shown(), "Check");
    EXPECT_EQ(Thing.LocalPosition().y, 0) << "a state without a clip stands where it rests";
    animator.ClearBools();
    EXPECT_EQ(shown(), "plant_5");
    animator.SetInt("Level", 4);
    EXPECT_EQ(shown(), "plant_5");
    animator.SetInt("Level", 3);
    EXPECT_EQ(shown(), "plant_5 hops");
    // Level ranks above Speed, so it has to be reset before the next state can show.
    animator.SetInt("Level", 0);
    // Exactly the bound: AtLeast includes it.
    animator.SetFloat("Speed", 0.5f);
    EXPECT_EQ(shown(), "Check");
}

}  // namespace
