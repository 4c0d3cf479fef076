#include "core/services/GetService.h"
#include "engine/base/Log.h"
#include "engine/draw/Camera.h"
#include "engine/input/Pointer.h"
#include "engine/input/TouchShape.h"
#include "engine/scene/World.h"
#include "support/StartedGame.h"
#include "ui/input/InputService.h"

using namespace game;

namespace {

/// Writes down, word by word, what the service tells.
struct Listener : Owner {
    std::string Heard;

    explicit Listener(InputService& input) {
        Note(input.OnClick, "OnClick");
        Note(input.OnUIClick, "OnUIClick");
        Note(input.OnDoubleClick, "OnDoubleClick");
        Note(input.OnDragStart, "OnDragStart");
        Note(input.OnDrag, "OnDrag");
        Note(input.OnDragEnd, "OnDragEnd");
        Note(input.OnSelect, "OnSelect");
        input.OnZoom.Add(this, [this](float apart) { Hear(apart > 0 ? "Closer" : "Away"); });
    }

    /// What goes on frame after frame is written once.
    void Hear(const std::string& word) {
        if (Heard.ends_with(word)) return;
        Heard += (Heard.empty() ? "" : " ") + word;
    }

 private:
    void Note(Signal<Vector2>& signal, const char* word) {
        signal.Add(this, [this, word] { Hear(word); });
    }
};

/// A thing that takes part in everything.
struct Toy : Component, IClickable, IDoubleClickable, IDragable, ISelectable {
    Ref<Listener> Ear;
    std::string ThrowsIn;

    void Click() override { Say("Click"); }
    void DoubleClick() override { Say("DoubleClick"); }
    void StartDrag() override { Say("StartDrag"); }
    void Drag() override { Say("Drag"); }
    void EndDrag() override { Say("EndDrag"); }
    void Select() override { Say("Select"); }
    void Deselect() override { Say("Deselect"); }

 private:
    void Say(const std::string& word) {
        Ear->Hear(Name() + "." + word);
        if (word == ThrowsIn) throw std::runtime_error("Broken " + word);
    }
};

struct Touches : testing::Test {
    Game game{"Playground"};
    InputService& Input;
    InputSettings& Settings;
    Listener Ear;

    Touches() : Input(Started()), Settings(Input.InputMode()->Settings()), Ear(Input) {}

    InputService& Started() {
        EXPECT_TRUE(game.Until(HasStarted));
        game.Frames();
        return GetService<InputService>();
    }
    /// A unit of the world is 137 on the screen.
    Toy& AddToy(const std::string& name, Vector3 place) {
        SceneObject& object = App::World().Root().AddChild(name);
        object.SetPosition(place);
        object.Add<TouchShape>();
        Toy& toy = object.Add<Toy>();
        toy.Ear = Ear;
        return toy;
    }
    std::string Heard() { return std::exchange(Ear.Heard, ""); }
};

TEST_F(Touches, ATapReachesTheThingUnderTheFinger) {
    AddToy("a", {0, 0});
    game.Tap("540,1170");
    EXPECT_EQ(Heard(), "a.Click OnClick a.Select OnSelect");
}

}  // namespace
