/*
 * Checks that the game survives what goes wrong around it: missing data, components that throw,
 * touches that end as soon as they begin, and long runs of random input. The fixture collects the
 * log, so a test can see that an error was reported and not just swallowed. The random runs
 * compare nothing; they pass if the game gets through all their frames.
 */
#include <gtest/gtest.h>

#include <random>

#include "engine/base/Log.h"
#include "engine/content/Scenes.h"
#include "engine/input/Pointer.h"
#include "engine/scene/World.h"
#include "engine/ui/Button.h"
#include "support/Game.h"

using namespace engine;

namespace {

struct PlayTest : testing::Test {
    std::string Errors;
    // Writes into Errors, so it is declared after it, and the destructor puts the former sink back
    // before either is gone.
    Log::Sink Before = Log::SetSink([this](Log::Level, std::string_view line) { Errors += line; });
    ~PlayTest() override { Log::SetSink(Before); }
};

TEST_F(PlayTest, AFailedStartLeavesNothingBehind) {
    std::filesystem::path data = std::filesystem::read_symlink("/proc/self/exe").parent_path() / "data";
    // The process id keeps test runs that go on side by side out of each other's folder.
    auto broken = std::filesystem::path(testing::TempDir()) / ("broken" + std::to_string(getpid()));
    std::filesystem::create_directories(broken);
    for (const char* part : {"atlas", "fonts", "content"}) {
        EXPECT_THROW(App({.DataFolder = broken, .PersistentFolder = broken, .Window = false, .Sound = false}),
                     std::runtime_error)
            << part;
        // Linked after the attempt, so the starts see no part, then the atlas, then atlas and
        // fonts. Each fails at a later point than the last, with more already set up.
        std::filesystem::create_directory_symlink(data / part, broken / part);
    }
    // Removes the links themselves and not the data that they point to.
    std::filesystem::remove_all(broken);
    // The real check: a full start after three failed ones.
    Game game("Widgets");
}

/// What an author of components may get wrong at the worst places.
struct Faulty : Component {
    void Draw(Drawing&) const override { throw std::runtime_error("no drawing"); }
    bool Covers(Vector3) const override { throw std::runtime_error("no touching"); }
};

TEST_F(PlayTest, ErrorsOfComponentsDoNotEndTheGame) {
    Game game("Widgets");
    auto* button = App::World().Root().GetInChildren<Button>();
    button->OnClicked.Add(button, [] { throw std::runtime_error("no clicking"); });
    // Below the button, so that the tap meets the component that throws on its way. The click must
    // still arrive, as its own error is expected too.
    button->Object().AddChild("faulty").Add<Faulty>();
    game.Tap(button->Name());
    game.SavePicture(game.Folder() / "picture.png");
    for (auto* expected : {"no drawing", "no touching", "no clicking"}) {
        EXPECT_NE(Errors.find(expected), Errors.npos) << expected;
    }
}

TEST_F(PlayTest, AFingerThatJustCameIsLiftedWithTheOthers) {
    Game game("Widgets");
    App::Pointer().Press({540, 1170});
    // No frame lies between the two calls, so the finger is lifted before the game has seen it.
    App::Pointer().LiftAll();
    game.Frames(3);
    EXPECT_FALSE(App::Pointer().Held());
}

/// Fingers, keys and the system do anything at any time, things vanish under them, and scenes come and go.
class WildPlay {
 public:
    explicit WildPlay(std::string scene) : _scene(std::move(scene)), _game(_scene) {}

    void Act() {
        Pointer& pointer = App::Pointer();
        // Of 20 numbers 8 move, 3 press and 2 release, so fingers tend to stay down while other
        // things happen.
        switch (Below(20)) {
            case 0:
            case 1:
            case 2:
                return pointer.Press(Place(), Below(3));
            case 3:
            case 4:
                return pointer.Release(Place(), Below(3));
            case 5:
                return pointer.Turn(static_cast<float>(Below(21) - 10));
            case 6:
                // The second text starts with a byte that cannot occur in UTF-8, followed by a tag
                // left open.
                return pointer.Type(Below(2) ? "ä b" : "\xFF<b>");
            case 7:
                return pointer.Strike(static_cast<Pointer::Key>(Below(8)));
            case 8:
                return pointer.LiftAll();
            case 9:
                return _game.SetFocused(Below(2));
            case 10:
                return Vanish();
            case 11:
                return Rarely();
            default:
                return pointer.Move(Place(), Below(3));
        }
    }
    // One frame in twenty takes anything from 0 to 2.999 seconds, as after a hitch.
    void Frame() { _game.Frame(Below(20) ? 0.016 : Below(3000) / 1000.0); }

 private:
    // From 0 to count - 1. Count must not be 0, as it divides.
    int Below(int count) { return static_cast<int>(_chance() % static_cast<unsigned>(count)); }
    Vector2 Place() { return {static_cast<float>(Below(1280) - 100), static_cast<float>(Below(2540) - 100)}; }

    void Vanish() {
        auto parts = App::World().Root().AllInChildren<Component>(true);
        // Checks for empty first, since Below cannot choose among none. Then only one time in four
        // goes on, or the scene would soon be bare.
        if (parts.empty() || Below(4)) return;
        Component& part = *parts[Below(static_cast<int>(parts.size()))];
        if (Below(3) == 0) return part.Destroy();
        part.SetActive(!part.Object().Active());
    }

    void Rarely() {
        // Each of these comes about once in 500 acts, so about twice in a run of 1000.
        switch (Below(25)) {
            case 0:
                App::Scenes().Unload(_scene);
                App::Scenes().Load(_scene);
                return;
            case 1:
                App::Scenes().Load("Popup");
                return;
            case 2:
                App::Scenes().Unload("Popup");
                return;
            case 3:
                return _game.Restart(TimeSpan::FromDays(2));
            case 4:
                _game.Minimise();
                _game.Frames(2);
                return _game.Restore(TimeSpan::FromHours(1));
            case 5:
                return _game.SavePicture(_game.Folder() / "picture.png");
            default:
                return;
        }
    }

    // Declared before the game, which is built from it.
    std::string _scene;
    Game _game;
    std::mt19937 _chance{1};
};

TEST_F(PlayTest, WildFingersBreakNothing) {
    for (const char* scene : {"Main", "Board", "Park", "Popup", "Widgets", "Prefabs", "SlowStart"}) {
        // A new game and a new generator with the same seed for each scene, so a failure in one
        // can be repeated without the others.
        WildPlay play(scene);
        for (int i = 0; i < 1000; ++i) {
            play.Act();
            play.Frame();
        }
    }
}

}  // namespace
