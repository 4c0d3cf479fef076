#include <random>

#include "engine/base/Finally.h"
#include "engine/describe/Register.h"
#include "engine/scene/Instantiate.h"
#include "support/SmallWorld.h"

using namespace engine;

namespace {

/// Whenever it is told anything, it does something to itself or to another one: it destroys, switches, moves,
/// copies, adds, starts and stops. It fails the test when the layer's promises do not hold for itself.
class Restless : public Component {
 public:
    static inline std::mt19937 Chance{1};
    static inline std::vector<Ref<Restless>> Everybody;
    static inline int Depth = 0, Acts = 0;
    static inline Signal<> OnNoise;

    int Number = 0;
    BOOST_DESCRIBE_CLASS(Restless, (Component), (Number), (), ())

    Restless() { Everybody.emplace_back(this); }
    ~Restless() override { EXPECT_TRUE(!_created || _ended) << "it was never told of its end"; }

    void Created() override {
        EXPECT_FALSE(std::exchange(_created, true));
        OnNoise.Add(this, &Restless::Act);
        Act();
    }
    void Activated() override {
        EXPECT_FALSE(std::exchange(_active, true));
        Act();
    }
    void Started() override {
        EXPECT_FALSE(std::exchange(_started, true));
        Act();
    }
    void EveryFrame() override {
        EXPECT_TRUE(_started && _active);
        Act();
    }
    void LateInFrame() override {
        EXPECT_TRUE(_started && _active);
        Act();
    }
    void Deactivated() override {
        EXPECT_TRUE(std::exchange(_active, false));
        Act();
    }
    void Destroyed() override {
        EXPECT_FALSE(_active || std::exchange(_ended, true));
        Act();
    }

    static int Below(int count) { return static_cast<int>(Chance() % static_cast<unsigned>(count)); }

 private:
    Routine Wander() {
        Finally end = [this] { Act(); };
        for (int steps = Below(6); steps > 0; --steps) {
            Act();
            if (Below(3) == 0) co_await Other().Wander();
            if (Below(3) == 0) co_await Until{[this] { return Act(), _created; }};
            if (Below(3) == 0) co_await EndOfFrame();
            co_await NextFrame();
        }
    }

    Restless& Other() {
        std::erase(Everybody, nullptr);
        return *Everybody[Below(static_cast<int>(Everybody.size()))];
    }

    void Act() {
        if (Depth > 3) return;
        ++Depth;
        ++Acts;
        Finally up = [] { --Depth; };
        Restless& other = Other();
        bool crowded = Everybody.size() > 60;
        switch (Below(16)) {
            case 0:
                return other.Object().Destroy();
            case 1:
                return other.Destroy();
            case 2:
            case 3:
                return other.SetActive(!other.Object().Active());
            case 4:
                return other.SetEnabled(!other.Enabled());
            case 5:
                return other.Object().SetParent(Other().Object());  // throws when it would lie below itself
            case 6:
                return other.Object().SetSiblingIndex(Below(4));
            case 7:
                if (!crowded) Instantiate(other, Object());
                return;
            case 8:
                if (!crowded) other.Object().Add<Restless>();
                return;
            case 9:
                if (!crowded) other.Object().AddChild("new").Add<Restless>();
                return;
            case 10:
            case 11:
                _routine = other.StartRoutine(Wander());  // throws while it is inactive
                return;
            case 12:
                return other._routine.Stop();
            case 13:
                return other.StopRoutines();
            case 14:
                if (Below(8) == 0) OnNoise.Raise();
                return;
            default:
                throw std::runtime_error("on purpose");
        }
    }

    RoutineHandle _routine;
    bool _created = false, _active = false, _started = false, _ended = false;
};
REGISTER(Restless);

/// Comes back whenever it is destroyed.
class Stubborn : public Component {
    void Destroyed() override { Object().World()->Root().AddChild("again").Add<Stubborn>(); }
};

struct LivesTest : SmallWorld {};

TEST_F(LivesTest, TheWorldEndsWhateverComesBack) {
    Here.Root().AddChild("first").Add<Stubborn>();
    Here.DestroyAll();
    EXPECT_EQ(Here.Root().ChildCount(), 0u);
    EXPECT_NE(Logged(), "");
}

TEST_F(LivesTest, NothingThatAComponentDoesBreaksTheWorld) {
    for (int frame = 0; frame < 1000; ++frame) {
        if (Here.Root().ChildCount() > 9) Here.Root().Child(0).Destroy();
        Here.Root().AddChild("fresh").Add<Restless>();
        Frame();
        Logged();
        if (frame % 250 == 249) Here.DestroyAll();
        Logged();
    }
    EXPECT_GT(Restless::Acts, 10000);
}

}  // namespace
