#include "engine/describe/Register.h"
#include "engine/scene/Area.h"
#include "engine/scene/Instantiate.h"
#include "support/SmallWorld.h"

using namespace engine;

namespace {

struct IGreeter {
    virtual ~IGreeter() = default;
    virtual std::string Greeting() const = 0;
};

std::string told;

/// Writes down what it is told of its life.
class Witness : public Component, public virtual IGreeter {
 public:
    Ref<SceneObject> Friend;
    std::vector<Ref<Witness>> Others;
    int Number = 0;
    Signal<> OnSomething;
    bool Breaks = false;
    BOOST_DESCRIBE_CLASS(Witness, (Component), (Friend, Others, Number), (), ())

    std::string Greeting() const override { return "I am " + Name(); }

    void Created() override { Tell("c"); }
    void Activated() override { Tell("a"); }
    void Started() override { Tell("s"); }
    void EveryFrame() override {
        Tell("f");
        if (Breaks) throw std::runtime_error("broken");
    }
    void LateInFrame() override { Tell("l"); }
    void Deactivated() override { Tell("d"); }
    void Destroyed() override { Tell("x"); }

    Routine Count() {
        for (;; co_await NextFrame()) Tell("r");
    }

 private:
    void Tell(const char* what) { told += Name() + what + " "; }
};
REGISTER(Witness);

struct SceneTest : SmallWorld {
    SceneTest() { told.clear(); }
    std::string Told() { return std::exchange(told, ""); }
};

/// A and its child B, never running.
std::unique_ptr<SceneObject> Pair() {
    auto tree = std::make_unique<SceneObject>("A");
    auto& a = tree->Add<Witness>();
    auto& b = tree->AddChild("B").Add<Witness>();
    a.Friend = b.Object();
    a.Others = {a, b};
    b.Number = 7;
    return tree;
}

TEST_F(SceneTest, TellsComponentsOfTheirLifeInOrder) {
    auto prefab = Pair();
    EXPECT_EQ(Told(), "") << "a prefab does not run";
    SceneObject& a = Instantiate(*prefab, Here.Root());
    EXPECT_EQ(Told(), "Ac Bc Aa Ba ");
    Frame();
    EXPECT_EQ(Told(), "As Bs Af Bf Al Bl ");
    a.Child(0).SetActive(false);
    EXPECT_EQ(Told(), "Bd ");
    Frame();
    EXPECT_EQ(Told(), "Af Al ");
    a.Child(0).SetActive(true);
    a.Destroy();
    EXPECT_EQ(Told(), "Ba ") << "destruction waits for the end of the frame";
    Frame();
    EXPECT_EQ(Told(), "Af Bf Al Bl Ad Bd Ax Bx ");
    EXPECT_EQ(Here.Root().ChildCount(), 0u);
}

TEST_F(SceneTest, ACopyPointsIntoItself) {
    auto prefab = Pair();
    SceneObject& copy = Instantiate(*prefab, Here.Root());
    auto* a = copy.Get<Witness>();
    EXPECT_EQ(a->Friend, &copy.Child(0));
    EXPECT_EQ(a->Others[1]->Number, 7);
    a->OnSomething.Add(a, &Witness::Greeting);
    a->Friend = Here.Root();
    auto& second = Instantiate(*a, Here.Root());
    EXPECT_FALSE(second.OnSomething.HasHandlers());
    EXPECT_EQ(second.Friend, &Here.Root()) << "references to the outside stay";
    EXPECT_EQ(second.Others[1], second.Object().Child(0).Get<Witness>());
}

TEST_F(SceneTest, ComponentsComeAndGoWhileTheFrameRuns) {
    SceneObject& object = Here.Root().AddChild("A");
    auto& first = object.Add<Witness>();
    Frame();
    Told();
    first.Destroy();
    object.Add<Witness>();
    EXPECT_EQ(Told(), "Ac Aa ");
    Frame();
    EXPECT_EQ(Told(), "As Af Af Al Al Ad Ax ");
    EXPECT_EQ(object.Components().size(), 1u);

    Here.StartAndUpdate();
    object.AddChild("B").Add<Witness>();  // as routines do
    Here.UpdateLate();
    EXPECT_EQ(Told(), "Af Bc Ba Bs Al Bl ") << "it is in the next picture";
}

TEST_F(SceneTest, AnErrorEndsOneCallOnly) {
    Instantiate(*Pair(), Here.Root()).Get<Witness>()->Breaks = true;
    Frame();
    EXPECT_EQ(Logged(), "[Witness] broken");
    EXPECT_EQ(Told(), "Ac Bc Aa Ba As Bs Af Bf Al Bl ");
}

TEST_F(SceneTest, RoutinesEndWithTheirObject) {
    auto& a = Here.Root().AddChild("A").Add<Witness>();
    a.StartRoutine(a.Count());
    Frame();
    a.SetEnabled(false);
    Told();
    Frame();
    EXPECT_EQ(Told(), "Ar ") << "a switched-off component still runs them";
    a.SetActive(false);
    Frame();
    EXPECT_EQ(Told(), "");
    EXPECT_THROW(a.StartRoutine(a.Count()), std::logic_error);
}

TEST_F(SceneTest, FindsByClassInterfaceAndName) {
    SceneObject& a = Instantiate(*Pair(), Here.Root());
    EXPECT_EQ(a.Child(0).GetInParents<IGreeter>()->Greeting(), "I am B");
    EXPECT_EQ(a.AllInChildren<IGreeter>().size(), 2u);
    a.Child(0).SetActive(false);
    EXPECT_EQ(a.AllInChildren<IGreeter>().size(), 1u);
    EXPECT_EQ(a.AllInChildren<IGreeter>(true).size(), 2u);
    SceneObject& deep = a.Child(0).AddChild("C").AddChild("title");
    SceneObject& near = a.AddChild("title");
    EXPECT_EQ(a.Find("title"), &near);
    EXPECT_EQ(a.Find("C/title"), &deep);
    EXPECT_EQ(a.Find("D"), nullptr);
}

TEST_F(SceneTest, PlacesFollowTheParent) {
    SceneObject& parent = Here.Root().AddChild("parent");
    SceneObject& child = parent.AddChild("child");
    parent.SetLocalPosition({10, 0});
    parent.SetLocalRotation(90);
    parent.SetLocalScale(2);
    child.SetLocalPosition({1, 0});
    EXPECT_NEAR(child.Position().x, 10, 1e-5);
    EXPECT_NEAR(child.Position().y, 2, 1e-5);
    child.SetParent(Here.Root());
    EXPECT_NEAR(child.LocalPosition().y, 2, 1e-5);
    EXPECT_NEAR(child.LocalRotation(), 90, 1e-5);
    EXPECT_NEAR(child.LocalScale().x, 2, 1e-5);
    child.SetPosition({3, 4, 5});
    EXPECT_EQ(child.Position(), Vector3(3, 4, 5));
}

TEST_F(SceneTest, AreasStretchWithTheirParent) {
    auto& panel = Here.Root().AddChild("panel").Add<Area>();
    panel.SetSize({400, 200});
    auto& inside = panel.Object().AddChild("inside").Add<Area>();
    inside.SetAnchors({0, 0}, {1, 1});
    inside.SetSize({360, 160});
    auto& corner = inside.Object().AddChild("corner").Add<Area>();
    corner.SetAnchors({1, 1}, {1, 1});
    EXPECT_EQ(corner.Object().Position(), Vector3(180, 80));
    panel.SetSize({600, 200});
    EXPECT_EQ(inside.Size(), (Vector2{560, 160}));
    EXPECT_EQ(corner.Object().Position(), Vector3(280, 80));
    corner.Object().SetLocalPosition({200, 80});
    EXPECT_EQ(corner.AnchoredPosition(), (Vector2{-80, 0}));
    SceneObject& copy = Instantiate(panel.Object(), Here.Root());
    EXPECT_EQ(copy.Find("corner")->Position(), Vector3(200, 80));
}

}  // namespace
