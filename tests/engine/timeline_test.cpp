#include <gtest/gtest.h>

#include <cstdio>
#include <fstream>

#include "engine/content/Content.h"
#include "engine/describe/Json.h"
#include "engine/describe/Register.h"
#include "engine/draw/Camera.h"
#include "engine/draw/IShowsSprite.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/motion/Animation.h"
#include "engine/motion/Timeline.h"
#include "engine/scene/Instantiate.h"
#include "engine/scene/World.h"
#include "engine/sound/AudioClip.h"
#include "park/objects/Figure.h"
#include "support/Game.h"

using namespace engine;

namespace fixture {

/// Writes down everything that it was to show.
class Diary : public Component, public virtual IShowsSprite {
 public:
    std::string Shown;
    void SetSprite(const Sprite& sprite) override { Shown += sprite->Name + " "; }
    BOOST_DESCRIBE_CLASS(Diary, (Component), (), (), ())
};
REGISTER(Diary);

}  // namespace fixture

namespace {

/// A figure hops along a way, a house appears and moves a bit, and a camera comes closer.
constexpr std::string_view Arrival = R"({ "type": "Prefab", "assets": { "Arrival": { "children": [
    { "name": "hero", "position": [9, 0, 9], "fixture::Diary": {}, "Animator": { "states": { "States": [
        { "When": "Walk", "Sprite": "UI/Coin" }, { "When": "Wave", "Sprite": "UI/Heart" }, { "Sprite": "UI/Check" } ] } } },
    { "name": "house", "active": false, "SpriteRenderer": {} },
    { "name": "camera", "Camera": { "orthographicSize": 10, "depth": -1 } },
    { "name": "path", "position": [1, 0, 0], "Way": { "points": [[0, 0], [0, 4], [0, 8]] } } ],
  "Timeline": { "tracks": [
    { "Name": "hero", "Object": "hero", "Set": [[0, "Walk", true], [2, "Walk", false], [2.1, "Wave", true], [2.2, "Wave", false]],
      "Moves": [{ "To": 2, "Way": "path", "Turn": true,
                  "Clip": { "Loop": true, "Tracks": { ".": { "Y": [[0, 0, "Linear"], [0.2, 1, "Linear"], [0.4, 0, "Linear"]] } } } }] },
    { "Name": "house", "Object": "house", "Moves": [
        { "From": 1, "Clip": { "Tracks": { ".": { "Active": [[0, true]], "Alpha": [[0, 0, "Linear"], [1, 1, "Linear"]],
                                                  "X": [[0, 0, "Linear"], [1, 4, "Linear"]] } } } },
        { "From": 2.5, "Clip": { "Tracks": { ".": { "X": [[0, 4, "Linear"], [0.5, 3, "Linear"]] } } } } ] },
    { "Name": "camera", "Object": "camera", "Moves": [
        { "From": 1, "Clip": { "Tracks": { ".": { "CameraSize": [[0, 1, "Linear"], [1, 0.5, "Linear"]] } } } } ] },
    { "Name": "Markers", "Sounds": [[2.15, "Cheer"], [0, "Ring"]] } ] } } } })";
constexpr std::string_view Sounds = R"({ "type": "AudioClip", "assets": {
    "Cheer": { "Layers": [{ "Notes": ["C5:9"], "Sustain": 1 }] }, "Ring": { "Layers": [{ "Notes": ["C5:9"], "Sustain": 1 }] } } })";

struct TimelineTest : testing::Test {
    Game TheGame{"Board"};
    std::unique_ptr<Content> Authored;

    Content& Write(std::string_view prefabs) {
        auto folder = TheGame.Folder() / "authored";
        std::filesystem::create_directory(folder);
        std::ofstream(folder / "prefabs.json") << prefabs;
        std::ofstream(folder / "sounds.json") << Sounds;
        Authored = std::make_unique<Content>(folder);
        return *Authored;
    }
    Timeline& Make() {
        if (!Authored) EXPECT_EQ(Write(Arrival).CheckAll(), Problems());
        return Instantiate(Authored->GetPrefab<Timeline>("Arrival"), App::World().Root());
    }
    /// Each voice that plays a sound holds it.
    long HoldersOf(const char* sound) { return Authored->Get<AudioClip>(sound).Pointer().use_count(); }

    /// Frames of a length that divides nothing evenly.
    void Pass(double seconds) {
        constexpr double Frame = 0.0371;
        for (; seconds > 1e-9; seconds -= Frame) TheGame.Frame(std::min(Frame, seconds));
    }
};

/// All that the arrival changes, but for what the figure shows.
std::string Look(const Timeline& arrival) {
    auto find = [&](const char* name) -> SceneObject& { return *Ref(arrival.Object().Find(name)); };
    const Vector3 hero = find("hero").Position(), house = find("house").Position();
    char text[200];
    std::snprintf(text, sizeof text, "hero %.2f %.2f %.2f, looks %.0f, house %d %.2f %.2f, camera %.2f",
                  hero.x, hero.y, hero.z, find("hero").LocalScale().x, find("house").Active(),
                  find("house").Need<SpriteRenderer>().Alpha(), house.x,
                  find("camera").Need<Camera>().OrthographicSize());
    return text;
}

TEST_F(TimelineTest, AnyMomentLooksAlikeHoweverItIsReached) {
    struct Case {
        float Time;
        const char* Look;
    };
    const Case cases[] = {
        {0, "hero 1.00 0.00 0.00, looks -1, house 0 1.00 0.00, camera 10.00"},
        {0.5f, "hero 1.00 0.50 2.00, looks -1, house 0 1.00 0.00, camera 10.00"},
        {1.5f, "hero 1.00 0.50 6.00, looks -1, house 1 0.50 2.00, camera 7.50"},
        {2.75f, "hero 1.00 0.00 8.00, looks -1, house 1 1.00 3.50, camera 5.00"},
        {3, "hero 1.00 0.00 8.00, looks -1, house 1 1.00 3.00, camera 5.00"},
    };
    Timeline& posed = Make();
    const long silent = HoldersOf("Ring");
    for (auto& [time, look] : cases) {
        for (float before : {3.0f, 0.0f, 1.9f}) {
            posed.PoseAt(before);
            posed.PoseAt(time);
            EXPECT_EQ(Look(posed), look) << "from " << before << " to " << time;
        }
    }
    Pass(0.5);
    EXPECT_EQ(Look(posed), cases[4].Look) << "it stays there";
    EXPECT_EQ(HoldersOf("Ring"), silent);

    for (auto& [time, look] : cases) {
        Timeline& played = Make();
        EXPECT_EQ(played.Play(), 3);
        Pass(time);
        EXPECT_EQ(Look(played), look);
        played.Play(time);
        EXPECT_EQ(Look(played), look);
        played.Object().Destroy();
    }
}

TEST_F(TimelineTest, ASlowFrameSkipsNothing) {
    Timeline& arrival = Make();
    auto& diary = arrival.Object().Find("hero")->Need<fixture::Diary>();
    diary.Shown = "";
    const long ringSilent = HoldersOf("Ring"), cheerSilent = HoldersOf("Cheer");
    arrival.Play();
    EXPECT_EQ(diary.Shown, "UI/Coin ") << "it begins at once";
    EXPECT_EQ(HoldersOf("Ring"), ringSilent + 1);
    Pass(1.95);
    EXPECT_EQ(diary.Shown, "UI/Coin ");
    TheGame.Frame(0.32);
    EXPECT_EQ(diary.Shown, "UI/Coin UI/Check UI/Heart UI/Check ");
    Pass(1);
    EXPECT_EQ(diary.Shown, "UI/Coin UI/Check UI/Heart UI/Check ");
    EXPECT_EQ(HoldersOf("Ring"), ringSilent + 1);
    EXPECT_EQ(HoldersOf("Cheer"), cheerSilent + 1) << "it rings on after the end";
}

TEST_F(TimelineTest, SetsNumbersAndTriggersAsWellAsFlags) {
    Write(R"({ "type": "Prefab", "assets": { "Run": {
        "SpriteRenderer": {}, "Animator": { "states": { "States": [
            { "When": "Wave", "Sprite": "UI/Heart", "Clip": { "Tracks": { ".": { "Y": [[0, 0, "Linear"], [0.4, 1, "Linear"]] } } } },
            { "When": "Speed", "AtLeast": 2, "Sprite": "UI/Coin" }, { "When": "Speed", "Sprite": "UI/Lock" }, { "Sprite": "UI/Check" } ] } },
        "Timeline": { "tracks": [{ "Name": "hero", "Object": ".",
            "Set": [[0, "Speed=0.5", true], [1, "Speed=2", true], [2, "Wave!", true], [3, "Speed=2", false]] }] } } } })");
    ASSERT_EQ(Authored->CheckAll(), Problems());
    auto& run = Instantiate(Authored->GetPrefab<Timeline>("Run"), App::World().Root());
    auto shown = [&] { return run.Need<SpriteRenderer>().Sprite().Name(); };
    const std::pair<float, const char*> cases[] = {
        {0.5f, "Lock"}, {1.5f, "Coin"}, {2.1f, "Coin"}, {3, "Check"}};
    for (float before : {0.0f, 1.5f, 3.0f}) {
        for (auto& [time, look] : cases) {
            run.PoseAt(before);
            run.PoseAt(time);
            EXPECT_EQ(shown(), look) << "from " << before << " to " << time;
        }
    }
    run.Play(1.9f);
    for (auto* look : {"Heart", "Heart", "Coin"}) {
        Pass(0.2);
        EXPECT_EQ(shown(), look);
    }
}

struct Audience : Component {
    Ref<Timeline> Play;
    std::string Course;
    Routine Watch() {
        co_await Seconds(Play->Play(2.5f));
        Course += Play->Playing() ? "too early " : "seen ";
    }
};

TEST_F(TimelineTest, OthersWaitForItsEndOrStopIt) {
    Timeline& arrival = Make();
    auto& audience = App::World().Root().AddChild("audience").Add<Audience>();
    audience.Play = arrival;
    arrival.OnEnded.Add(&audience, [&] { audience.Course += "ended "; });
    audience.StartRoutine(audience.Watch());
    Pass(0.48);
    EXPECT_EQ(audience.Course, "");
    Pass(0.06);
    EXPECT_EQ(audience.Course, "ended seen ");
    arrival.Play(0.5f);
    arrival.Stop();
    Pass(4);
    EXPECT_EQ(Look(arrival), "hero 1.00 0.50 2.00, looks -1, house 0 1.00 0.00, camera 10.00");
    EXPECT_EQ(audience.Course, "ended seen ") << "it did not come to its end";
}

TEST_F(TimelineTest, MovesWhatIsBoundToItRoundAfterRound) {
    Write(R"({ "type": "Prefab", "assets": { "Round": {
        "Way": { "points": [[0, 0], [10, 0]] },
        "Timeline": { "loop": true, "tracks": [
            { "Name": "guest", "Set": [[0.5, "Happy", true]], "Moves": [{ "To": 1, "Way": "." }] } ] } } } })");
    ASSERT_EQ(Authored->CheckAll(), Problems());
    auto& round = Instantiate(Authored->GetPrefab<Timeline>("Round"), App::World().Root());
    SceneObject& guest = App::World().Root().AddChild("guest");
    round.Bind("guest", guest);
    round.Play();
    for (float x : {4, 8, 2, 6, 0}) {
        Pass(0.4);
        EXPECT_NEAR(guest.Position().x, x, 1e-3);
    }
    EXPECT_THROW(round.Bind("gest", guest), std::logic_error);
}

TEST_F(TimelineTest, AWayIsFollowedInPartsAndBackAndAtAnyPace) {
    struct Case {
        const char* Move;
        float Half, End;          // how far it is after half of its time, and after all
        float Looks, LooksAtEnd;  // to the left or to the right
    };
    const Case cases[] = {
        {R"("Along": [0.2, 0.6])", 4, 6, 1, 1},
        {R"("Along": [1, 0])", 5, 0, -1, -1},
        {R"("Pace": [[0, 0, "Linear"], [0.5, 0.9, "Linear"], [1, 0.3, "Linear"]])", 9, 3, 1, -1},
        {R"("Along": [1, 0], "Pace": [[0, 0, "Linear"], [0.25, 1, "Linear"], [1, 1, "Linear"]])", 0, 0, -1,
         -1}};
    for (auto& [move, half, end, looks, looksAtEnd] : cases) {
        SCOPED_TRACE(move);
        Write(R"({ "type": "Prefab", "assets": { "Walk": { "Way": { "points": [[0, 0], [10, 0]] },
            "Timeline": { "tracks": [{ "Name": "guest", "Moves": [{ "To": 2, "Way": ".", "Turn": true, )" +
              std::string(move) + " }] }] } } } }");
        ASSERT_EQ(Authored->CheckAll(), Problems());
        auto& walk = Instantiate(Authored->GetPrefab<Timeline>("Walk"), App::World().Root());
        SceneObject& guest = App::World().Root().AddChild("guest");
        walk.Bind("guest", guest);
        walk.PoseAt(1);
        EXPECT_NEAR(guest.Position().x, half, 1e-3);
        EXPECT_EQ(guest.LocalScale().x, looks);
        walk.PoseAt(2);
        EXPECT_NEAR(guest.Position().x, end, 1e-3);
        EXPECT_EQ(guest.LocalScale().x, looksAtEnd);
    }
}

TEST_F(TimelineTest, AFigureTurnsAsFastAsItCan) {
    Write(R"({ "type": "Prefab", "assets": { "Walk": { "Way": { "points": [[0, 0], [10, 0]] },
        "Timeline": { "tracks": [{ "Name": "guest", "Moves": [{ "To": 4, "Way": ".", "Turn": true, "TurnSpeed": 30 },
            { "From": 4, "To": 6, "Way": ".", "Along": [1, 0], "Turn": true, "Heading": 90 }] }] } } } })");
    auto& walk = Instantiate(Authored->GetPrefab<Timeline>("Walk"), App::World().Root());
    auto& guest = App::World().Root().AddChild("guest").Add<game::Figure>();
    walk.Bind("guest", guest.Object());
    walk.Play();
    for (float heading : {30, 60, 90, 90, 90}) {  // at last it backs away
        Pass(1);
        EXPECT_NEAR(guest.Heading(), heading, 1e-2);
    }
    EXPECT_NEAR(guest.Position().x, 5, 1e-2);
}

TEST_F(TimelineTest, TheContentCheckKnowsItsNames) {
    struct Case {
        const char *Track, *Problem;
    };
    const Case cases[] = {
        {R"("Object": "hreo")", R"(.tracks[0].Object: there is no "hreo")"},
        {R"("Moves": [{ "To": 1, "Way": "pth" }])", R"(.tracks[0].Moves[0].Way: there is no "pth")"},
        {R"("Moves": [{ "To": 1, "Way": "hero" }])", "the \"hero\" has no component of the kind"},
        {R"("Moves": [{ "Way": "path" }])", R"(: the track "a": a way needs a "To")"},
        {R"("Moves": [{ "Clip": "Hpo" }])", R"(.tracks[0].Moves[0].Clip: there is no AnimationClip "Hpo")"},
        {R"("Object": "hero", "Moves": [{ "Clip": { "Tracks": { "hat": {} } } }])", R"("hero" has no "hat")"},
        {R"("Object": "hero", "Moves": [{ "Clip": { "Tracks": { ".": { "CameraSize": [[0, 1, "Linear"]] } } } }])",
         "no camera"},
        {R"("Object": "hero", "Set": [[0, "Wlak", true]])", R"(no state of an Animator depends on "Wlak")"},
        {R"("Object": "path", "Set": [[0, "Walk", true]])", R"("path" has no Animator)"},
        {R"("Set": [[0, "Hapy", true]])", R"(no state of an Animator depends on "Hapy")"},
        {R"("Set": [[0, "Walk=fast", true]])", R"("Walk=fast" is no known AnimatorParameter)"},
        {R"("Sounds": [[0, "Cheeer"]])", R"(.tracks[0].Sounds[0].Clip: there is no AudioClip "Cheeer")"},
    };
    for (auto& [track, expected] : cases) {
        auto problems = Write(R"({ "type": "Prefab", "assets": { "Play": { "children": [
            { "name": "hero", "Animator": { "states": { "States": [{ "When": "Walk" }] } } },
            { "name": "path", "Way": { "points": [[0, 0], [1, 0]] } } ],
            "Timeline": { "tracks": [{ "Name": "a", )" +
                              std::string(track) + "}] } } } }")
                            .CheckAll();
        ASSERT_EQ(problems.size(), 1u) << track << (problems.empty() ? "" : problems[1]);
        EXPECT_EQ(problems[0].find("prefabs.json: Play: Timeline"), 0u) << problems[0];
        EXPECT_NE(problems[0].find(expected), std::string::npos) << problems[0];
    }
}

TEST_F(TimelineTest, AWayIsSmoothAndEvenlyFast) {
    auto& way = App::World().Root().AddChild("way").Add<Way>();
    const std::vector<Vector2> points{{0, 0}, {0.5f, 0}, {8, 3}, {8, 9}};
    ASSERT_EQ(FromJson(R"({ "points": [[0, 0], [0.5, 0], [8, 3], [8, 9]] })", way), Problems());
    constexpr int Steps = 200;
    auto at = [&](int step) {
        const Vector3 place = way.At(static_cast<float>(step) / Steps).Position;
        return Vector2{place.x, place.z};
    };
    EXPECT_EQ(at(0), points.front());
    EXPECT_EQ(at(Steps), points.back());
    const float length = (at(1) - at(0)).Length();
    std::vector<float> nearest(points.size(), 99);
    for (int step = 0; step < Steps; ++step) {
        const Vector2 here = at(step), next = at(step + 1) - here;
        EXPECT_NEAR(next.Length(), length, 0.02f * length) << step;
        if (step > 0) EXPECT_LT((next - (here - at(step - 1))).Length(), 0.2f * length) << step;
        for (std::size_t i = 0; i < points.size(); ++i)
            nearest[i] = std::min(nearest[i], (here - points[i]).Length());
    }
    for (float distance : nearest) EXPECT_LT(distance, 1.5f * length);
}

}  // namespace
