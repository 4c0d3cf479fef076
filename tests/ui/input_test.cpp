#include <algorithm>
#include <functional>

#include "core/services/GetService.h"
#include "engine/base/Clock.h"
#include "engine/describe/Json.h"
#include "engine/describe/Register.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Canvas.h"
#include "engine/input/Pointer.h"
#include "engine/input/TouchShape.h"
#include "engine/scene/Area.h"
#include "engine/scene/Instantiate.h"
#include "engine/scene/World.h"
#include "engine/ui/Button.h"
#include "support/StartedGame.h"
#include "ui/input/InputService.h"
#include "ui/popup/PopupService.h"
#include "ui/popups/PopupStandard.h"
#include "ui/widgets/MoveHelper.h"
#include "ui/widgets/RendererGameObjectVisibilityToggle.h"

using namespace game;

namespace {

/// Writes down what happens, in one line.
struct Notebook {
    std::vector<std::string> Words;

    void Add(const std::string& word) { Words.push_back(word); }
    /// For what happens in every frame.
    void AddOnce(const std::string& word) {
        if (std::find(Words.begin(), Words.end(), word) == Words.end()) Words.push_back(word);
    }
    std::string Read() {
        std::string line;
        for (auto& word : std::exchange(Words, {})) line += (line.empty() ? "" : " ") + word;
        return line;
    }
};

/// A thing that takes part in everything.
struct Toy : Component, virtual IClickable, virtual IDoubleClickable, virtual IDragable, virtual ISelectable {
    Notebook* Notes = nullptr;
    bool Throws = false;

    void Click() override { Note("Click"); }
    void DoubleClick() override { Note("DoubleClick"); }
    void StartDrag() override { Note("StartDrag"); }
    void Drag() override { Notes->AddOnce(Name() + ".Drag"); }
    void EndDrag() override { Note("EndDrag"); }
    void Select() override { Note("Select"); }
    void Deselect() override { Note("Deselect"); }

 private:
    void Note(const std::string& word) {
        Notes->Add(Name() + "." + word);
        if (Throws) throw std::runtime_error("broken toy");
    }
};

/// Two toys in the playground, a on the left and b on the right of the screen's middle.
struct Touches : testing::Test, Owner {
    Game game{"Playground"};
    InputService& Input = Started();
    InputSettings& Settings = Input.InputMode()->Settings();
    Notebook Notes;
    Toy &A = AddToy("a", -2), &B = AddToy("b", 2);
    static constexpr auto AtA = "266,1170", AtB = "814,1170", Grass = "540,700";

    Touches() {
        Listen(Input.OnClick, "Click");
        Listen(Input.OnUIClick, "UIClick");
        Listen(Input.OnDoubleClick, "DoubleClick");
        Listen(Input.OnDragStart, "DragStart");
        Listen(Input.OnDragEnd, "DragEnd");
        Listen(Input.OnSelect, "Select");
        Input.OnDrag.Add(this, [this] { Notes.AddOnce("Drag"); });
    }

    InputService& Started() {
        EXPECT_TRUE(game.Until(HasStarted));
        game.Frames();
        return GetService<InputService>();
    }
    void Listen(Signal<Vector2>& signal, const std::string& word) {
        signal.Add(this, [this, word] { Notes.Add(word); });
    }
    Toy& AddToy(const std::string& name, float x) {
        SceneObject& object = App::World().Root().AddChild(name);
        object.SetPosition({x, 0});
        object.Add<TouchShape>();
        Toy& toy = object.Add<Toy>();
        toy.Notes = &Notes;
        return toy;
    }
    void Move(Vector2 to, int finger = 0) {
        App::Pointer().Move(to, finger);
        game.Frames();
    }
    /// Presses a, and takes hold of it.
    void StartDragOfA() {
        game.Press(AtA);
        Move({400, 1300});
        EXPECT_EQ(Notes.Read(), "DragStart a.StartDrag");
    }
};

TEST_F(Touches, GesturesReachTheThingsUnderTheFinger) {
    auto doubleTap = [&] { game.Tap(AtA), game.Tap(AtA); };
    auto longPress = [&] { game.Press(AtA), game.Seconds(0.5), game.Lift(); };
    auto slowDrag = [&] { game.Drag(AtA, AtB, 0.5); };
    const struct {
        std::string What;
        std::function<void()> Play;
        std::string Expected;
        std::function<void()> Set = [] {};
    } cases[] = {
        {"tap", [&] { game.Tap(AtA); }, "a.Click Click a.Select Select"},
        {"tap on nothing", [&] { game.Tap(Grass); }, "Click"},
        {"long press", longPress, "a.Select Select"},
        {"double tap", doubleTap,
         "a.Click Click a.Select Select a.Click Click a.DoubleClick DoubleClick a.Select Select"},
        {"two slow taps", [&] { game.Tap(AtA), game.Seconds(0.4), game.Tap(AtA); },
         "a.Click Click a.Select Select a.Click Click a.Select Select"},
        {"quick taps on two things", [&] { game.Tap(AtA), game.Tap(AtB); },
         "a.Click Click a.Select Select b.Click Click a.Deselect b.Select Select"},
        {"slow drag", slowDrag, "DragStart a.StartDrag Drag a.Drag a.EndDrag DragEnd"},
        {"drag so quick that it leaves its thing within a frame", [&] { game.Drag(AtA, AtB, 0.02); },
         "DragStart a.StartDrag Click a.EndDrag DragEnd"},
        {"quick drag after a tap", [&] { game.Tap(AtA), Notes.Read(), game.Drag(AtA, "300,1200", 0.1); },
         "DragStart a.StartDrag Drag a.Drag a.Click Click a.EndDrag DragEnd a.Select Select"},
        {"tap that trembles off its thing", [&] { game.Drag("326,1170", "346,1170", 0.1); },
         "DragStart a.StartDrag Drag a.Drag a.Click Click a.EndDrag DragEnd a.Select Select"},
        {"tap after a quick drag", [&] { game.Drag(AtB, AtA, 0.1), Notes.Read(), game.Tap(AtA); },
         "a.Click Click a.Select Select"},
        {"drag before its time", [&] { game.Drag(AtA, AtB, 0.5); }, "", [&] { Settings.DragDelay = 1; }},
        {"no clicks", doubleTap, "a.Select Select a.DoubleClick DoubleClick a.Select Select",
         [&] { Settings.Click = false; }},
        {"no double clicks, no selecting", doubleTap, "a.Click Click a.Click Click",
         [&] { Settings.DoubleClick = Settings.Select = false; }},
        {"no drags", slowDrag, "", [&] { Settings.Drag = false; }},
        {"no looking for things", doubleTap, "Click Click DoubleClick", [&] { Settings.Raycast = false; }},
        {"other layers", [&] { game.Tap(AtA); }, "Click", [&] { Settings.RaycastLayer = {7}; }},
        {"input is off", doubleTap, "", [&] { Input.DeactivateInput(); }},
    };
    for (auto& each : cases) {
        SCOPED_TRACE(each.What);
        const InputSettings before = Settings;
        each.Set();
        each.Play();
        EXPECT_EQ(Notes.Read(), each.Expected);
        Settings = before;
        Input.ActivateInput();
        Input.ForceDeselect();
        game.Seconds(1);
        Notes.Read();
    }
}

TEST_F(Touches, APopupKeepsTouchesFromTheWorld) {
    StartDragOfA();
    PopupStandard& popup = GetService<PopupService>().OpenPopup<PopupStandard>(
        {.TextTitle = "Hello", .TextDescription = "Nice to see you."});
    game.Seconds(0.3);
    Move(game.PlaceOf(AtB));
    Notes.Read();
    game.Lift();
    EXPECT_EQ(Notes.Read(), "a.EndDrag DragEnd");  // or it would hang in the air

    float zoomed = 0;
    Input.OnZoom.Add(this, [&](float by) { zoomed += by; });
    game.Tap(AtB);
    game.Wheel(AtB, 1);
    EXPECT_EQ(Notes.Read(), "UIClick");
    EXPECT_EQ(zoomed, 0);

    popup.Close();
    game.Seconds(0.4);
    game.Tap(AtB);
    EXPECT_EQ(Notes.Read(), "b.Click Click b.Select Select");
}

TEST_F(Touches, WhatAButtonTakesAwayStillCoversTheWorldForThatTap) {
    SceneObject& cover = game.Find("mainCanvas").AddChild("cover");
    cover.Add<Area>().SetSize({560, ScreenSize.y});  // the finger is at its edge, and it shrinks when pressed
    cover.Add<Button>().OnClicked.Add(&cover, [&] { cover.SetActive(false); });
    game.Tap(AtA);
    EXPECT_FALSE(cover.Active());
    EXPECT_EQ(Notes.Read(), "UIClick");
}

TEST_F(Touches, ATouchThatBeganOnTheInterfaceIsMeasuredFromThere) {
    SceneObject& cover = game.Find("mainCanvas").AddChild("cover");
    cover.Add<Area>().SetSize({600, 600});  // over both toys' near halves
    cover.Add<Button>();
    game.Tap(Grass);
    Notes.Read();
    game.Press("262,1170");
    Move({235, 1170});
    EXPECT_EQ(Notes.Read(), "DragStart");  // and what lay under the interface stays where it is
    game.Lift();
    Settings.DragMinDistance = 100;
    Notes.Read();
    game.Press("262,1170");
    Move({235, 1170});
    EXPECT_EQ(Notes.Read(), "");
}

TEST_F(Touches, ADragEndsWithTheInputOrItsMode) {
    StartDragOfA();
    Input.DeactivateInput();
    EXPECT_EQ(Notes.Read(), "a.EndDrag DragEnd");
    game.Lift();
    Input.ActivateInput();

    SceneObject& elsewhere = Instantiate(game.Find("world"), App::World().Root());
    InputMode& other = *elsewhere.GetInChildren<InputMode>();
    FromJson(R"({"identifier": "Other"})", other);
    SceneObject &hereCamera = Input.InputMode()->Camera().Object(), &otherCamera = other.Camera().Object();
    Input.RegisterInputMode(other);
    EXPECT_TRUE(hereCamera.Active() && !otherCamera.Active());

    std::string modes;
    Input.OnInputModeChanged.Add(this, [&](const std::string& to) { modes += to + " "; });
    Input.OnDragEnd.Add(this, [&] { modes += "from " + Input.InputMode()->Identifier() + " to "; });
    A.Object().SetPosition({-2, 0});
    StartDragOfA();
    for (auto* identifier : {"Unknown", "Playground", "Other", "Other"}) Input.ChangeInputMode(identifier);
    EXPECT_EQ(modes, "from Playground to Other ");
    EXPECT_EQ(Notes.Read(), "a.EndDrag DragEnd");
    EXPECT_TRUE(!hereCamera.Active() && otherCamera.Active());
    Move({500, 1300});
    EXPECT_EQ(Notes.Read(), "DragStart");  // the finger is still down, but has let go of a
}

TEST_F(Touches, ADragOutlivesWhatItHolds) {
    StartDragOfA();
    A.Object().Destroy();
    game.Frames();
    Notes.Read();
    Move({600, 1300});
    game.Lift();
    EXPECT_EQ(Notes.Read(), "Drag Click DragEnd");
}

TEST_F(Touches, AThingThatThrowsStopsNobodyElse) {
    auto before = Log::SetSink([](Log::Level, std::string_view) {});
    A.Throws = true;
    Toy& second = A.Object().Add<Toy>();
    second.Notes = &Notes;
    game.Drag(AtA, Grass, 0.5);
    Log::SetSink(before);
    EXPECT_EQ(Notes.Read(), "DragStart a.StartDrag a.StartDrag Drag a.Drag a.EndDrag a.EndDrag DragEnd");
}

TEST_F(Touches, OneThingIsSelectedUntilItMustNotBe) {
    game.Tap(AtA);
    game.Seconds(0.5);
    game.Tap(AtA);
    Notes.Read();
    A.OnForceDeselect.Raise(A);
    A.OnForceDeselect.Raise(A);
    EXPECT_EQ(Notes.Read(), "a.Deselect");
    EXPECT_EQ(Input.Selected(), nullptr);

    Input.ForceSelect(A);
    Input.ForceSelect(B);
    A.OnForceDeselect.Raise(A);
    EXPECT_EQ(Notes.Read(), "a.Select Select a.Deselect b.Select Select");
    EXPECT_EQ(Input.Selected(), &B);

    Input.ForceDeselect();
    EXPECT_FALSE(B.OnForceDeselect.HasHandlers());
    Settings.Select = false;
    Input.ForceSelect(A);
    EXPECT_EQ(Notes.Read(), "b.Deselect");
}

TEST_F(Touches, TwoThumbsTapInTurn) {
    Settings.Zoom = Settings.Select = false;
    game.Press(AtA);
    App::Pointer().Press(game.PlaceOf(AtB), 2);
    game.Frames();
    App::Pointer().Release(game.PlaceOf(AtA), 0);
    game.Frames(2);
    App::Pointer().Release(game.PlaceOf(AtB), 2);
    game.Frames(2);
    EXPECT_EQ(Notes.Read(), "a.Click Click b.Click Click");
}

TEST_F(Touches, AThumbCarriesWhatItTookHoldOfBesideTheOtherOne) {
    Settings.Zoom = false;
    game.Press(Grass);
    App::Pointer().Press(game.PlaceOf(AtA), 2);
    game.Frames();
    Move(game.PlaceOf(AtB), 2);
    App::Pointer().Release(game.PlaceOf(Grass), 0);
    game.Frames(2);
    Notes.Read();
    Move({700, 1400}, 2);
    EXPECT_EQ(Notes.Read(), "DragStart a.StartDrag");
}

TEST_F(Touches, TwoFingersAndTheWheelZoom) {
    std::vector<float> zoomed;
    Input.OnZoom.Add(this, [&](float by) {
        if (by != 0) zoomed.push_back(by);
    });
    auto zooms = [&] { return std::exchange(zoomed, {}); };
    using Steps = std::vector<float>;

    game.Press(AtA);
    App::Pointer().Press({466, 1170}, 2);
    game.Frames();
    EXPECT_TRUE(Input.Zooming());
    Move({566, 1170}, 2);
    EXPECT_EQ(zooms(), Steps{100});

    // The first finger goes, the other one stays, and another one comes, much farther away.
    App::Pointer().Release({266, 1170}, 0);
    game.Frames(2);
    EXPECT_TRUE(Input.Zooming());
    EXPECT_EQ(Notes.Read(), "");  // nothing is dragged by a finger that rests
    App::Pointer().Press({566, 2170}, 3);
    game.Frames(2);
    Move({566, 2070}, 3);
    EXPECT_EQ(zooms(), Steps{-100});
    App::Pointer().Release({566, 1170}, 2);
    App::Pointer().Release({566, 2070}, 3);
    game.Frames(5);
    EXPECT_FALSE(Input.Zooming());
    EXPECT_EQ(Notes.Read(), "");  // a short one is no click either

    game.Wheel(Grass, 1);
    game.Wheel(Grass, -1);
    Steps wheel = zooms();
    ASSERT_EQ(wheel.size(), 2u);
    EXPECT_GT(wheel[0], 0);
    EXPECT_EQ(wheel[1], -wheel[0]);
    EXPECT_FALSE(Input.Zooming());
}

TEST_F(Touches, AHelperStaysWithTheCamera) {
    SceneObject& rain = App::World().Root().AddChild("rain");
    rain.Add<MoveHelper>();
    game.Frames();
    SceneObject& camera = Input.InputMode()->Camera().Object();
    camera.SetPosition({3, 4, -10});
    game.Frames();
    EXPECT_EQ(rain.Position(), camera.Position());
}

TEST(TouchesScene, AnAnimalKnowsWhetherItIsSeen) {
    Game game("Touches");
    ASSERT_TRUE(game.Until(HasStarted));
    game.Tap("zebra/pet");
    EXPECT_TRUE(GetService<InputService>().Selected());

    engine::Owner owner;
    Notebook notes;
    auto& view = game.Get<RendererGameObjectVisibilityToggle>("zebra/pet");
    view.OnBecomeVisible.Add(&owner, [&] { notes.Add("there"); });
    view.OnBecomeInvisible.Add(&owner, [&] { notes.Add("gone"); });
    auto push = [&](const char* from, const char* to) { game.Drag(from, to, 0.5), game.Seconds(1); };
    push("540,500", "540,550");
    EXPECT_EQ(notes.Read(), "");  // it was there before
    push("700,500", "50,500");
    EXPECT_EQ(notes.Read(), "gone");
    push("50,500", "700,500");
    EXPECT_EQ(notes.Read(), "there");
}

}  // namespace
