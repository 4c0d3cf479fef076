#include "core/services/GetService.h"
#include "core/services/IInitializationProgressService.h"
#include "core/services/InitializableService.h"
#include "core/services/ServiceCore.h"
#include "support/SmallWorld.h"

using namespace game;

namespace {

std::string told;

/// Loads for some frames, fails when asked to, and writes down what it is told.
class Worker : public InitializableService {
 public:
    enum class Trouble { None, Throws, ThrowsAtOnce, ReportsAndGoesOn, ReportsAndStays, IsDestroyed };

    InitializePriority Stage = InitializePriority::Init;
    int Frames = 0;
    Trouble With = Trouble::None;

    InitializePriority Priority() const override { return Stage; }
    void AllRegistered() override {
        told += Name() + "r ";
        if (With == Trouble::Throws) throw std::runtime_error("broken");
    }
    Routine Initialize() override {
        if (With == Trouble::ThrowsAtOnce) throw std::runtime_error("broken");
        return With == Trouble::ReportsAndStays ? ReportAndStay() : InitializableService::Initialize();
    }
    void AllInitialized() override { told += Name() + "! "; }

 private:
    Routine Load() override {
        told += Name() + "+ ";
        if (With == Trouble::ReportsAndGoesOn) OnInitializeFailed.Raise(*this);
        for (int i = 0; i < Frames; ++i) co_await NextFrame();
        if (With == Trouble::Throws) throw std::runtime_error("broken");
        if (With == Trouble::IsDestroyed) Object().Destroy();
    }
    Routine ReportAndStay() {
        OnInitializeFailed.Raise(*this);
        co_await NextFrame();
    }
};

class Downloader : public Worker, public virtual IInitializationProgressService {};

class Refused : public Service {
 public:
    void Register() override { OnRegistrationFailed.Raise(*this); }
};

struct ServicesTest : SmallWorld {
    ServiceCore& Core = Here.Root().AddChild("registry").Add<ServiceCore>();

    ServicesTest() {
        told.clear();
        Core.OnInitializationProgress.Add(&Core, [](float share) {
            told += std::to_string(static_cast<int>(std::lround(share * 100))) + "% ";
        });
        Core.OnAllRegistered.Add(&Core, [] { told += "registered"; });
        Core.OnAllInitialized.Add(&Core, [] { told += "started"; });
    }

    template <class T = Worker>
    T& Add(const char* name, InitializePriority stage = InitializePriority::Init, int frames = 0) {
        T& worker = Here.Root().AddChild(name).template Add<T>();
        worker.Stage = stage;
        worker.Frames = frames;
        Core.RegisterService(worker);
        return worker;
    }
    std::string Told() { return std::exchange(told, ""); }
    /// What is told until the start is over; it must come to an end.
    std::string Start() {
        Core.Initialize();
        for (int i = 0; i < 50 && !told.ends_with("started"); ++i) Frame();
        return Told();
    }
};

std::string ErrorOf(const std::function<void()>& call) {
    try {
        call();
    } catch (const std::exception& error) {
        return error.what();
    }
    return "";
}

TEST_F(ServicesTest, StartsInStages) {
    Add("odd", InitializePriority(110));
    Add("post", InitializePriority::PostInit);
    Add("a", InitializePriority::Init, 1);
    Add("b");
    Add("pre", InitializePriority::PreInit, 1);
    Core.AllRegistered();
    EXPECT_EQ(Told(), "oddr postr ar br prer registered");
    EXPECT_TRUE(Core.HasFinishedRegistering());

    EXPECT_EQ(Start(),
              "pre+ 0% 0% 20% "
              "a+ b+ 20% 40% 60% "
              "post+ 60% 80% "
              "pre! a! b! post! odd! started");
    EXPECT_TRUE(Core.HasFinishedInitializing());
}

TEST_F(ServicesTest, TellsOfTheEndOfTheStartAtTheEndOfTheFrame) {
    Core.Initialize();
    EXPECT_EQ(Told(), "");
    EXPECT_FALSE(Core.HasFinishedInitializing());
    All.RunEndOfFrame();
    EXPECT_EQ(Told(), "started") << "nothing to start: no stage, no progress";
}

TEST_F(ServicesTest, AFailingServiceDoesNotHoldUpTheOthers) {
    using Trouble = Worker::Trouble;
    struct {
        Trouble With;
        const char* Course;
        bool IsInitialized;
    } cases[] = {
        {Trouble::Throws, "bad+ 0% 0% 50% ", false},
        {Trouble::ThrowsAtOnce, "50% ", false},
        {Trouble::ReportsAndGoesOn, "bad+ 0% 0% 0% 50% ", true},
        {Trouble::ReportsAndStays, "0% 50% ", false},
    };
    for (auto& [with, course, isInitialized] : cases) {
        SCOPED_TRACE(course);
        Worker& bad = Add("bad", InitializePriority::PreInit, 2);
        Worker& next = Add("next");
        bad.With = with;
        int failures = 0;
        bad.OnInitializeFailed.Add(&next, [&] { ++failures; });
        EXPECT_EQ(Start(), std::string(course) + "next+ 50% 100% bad! next! started");
        EXPECT_EQ(failures, 1);
        EXPECT_EQ(bad.IsInitialized(), isInitialized);
        EXPECT_EQ(&GetService<Worker>(), &bad) << "it stays registered";
        EXPECT_TRUE(Logged().ends_with("[ServiceCore] The start of Worker failed; the game goes on"));
        bad.Object().Destroy();
        next.Object().Destroy();
        Frame();
    }
}

TEST_F(ServicesTest, ADestroyedServiceDoesNotHoldUpTheOthers) {
    Add("gone").With = Worker::Trouble::IsDestroyed;
    Add("next", InitializePriority::PostInit);
    EXPECT_EQ(Start(), "gone+ 0% 50% next+ 50% 100% next! started");
}

TEST_F(ServicesTest, AnErrorWhileItIsToldEndsOneCallOnly) {
    Add("a").With = Worker::Trouble::Throws;
    Add("b");
    Core.AllRegistered();
    EXPECT_EQ(Told(), "ar br registered");
    EXPECT_EQ(Logged(), "[Worker] broken");
}

TEST_F(ServicesTest, ASecondStartTakesWhatIsLeft) {
    Add("a", InitializePriority::Init, 2);
    Core.Initialize();
    Add("late");
    EXPECT_EQ(Start(), "a+ 0% 0% 0% 100% a! started") << "and the second start waits for the first";
    Frame();
    EXPECT_EQ(Told(), "late+ ");
    Frame();
    Frame();
    EXPECT_EQ(Told(), "0% 100% late! started");
}

TEST_F(ServicesTest, TellsOnceThatAllHaveStartedAlsoThoseWhoComeLater) {
    auto tellWhenStarted = [&](std::string name) { Core.WhenStarted(&Core, [name] { told += " " + name; }); };
    tellWhenStarted("early");
    Core.WhenStarted(&Core, [&] { tellWhenStarted("meanwhile"); });
    SceneObject& gone = Here.Root().AddChild("gone");
    Core.WhenStarted(&gone, [] { told += " gone"; });
    gone.Destroy();
    Frame();
    Core.Initialize();
    Frame();
    EXPECT_EQ(Told(), "started early meanwhile");
    tellWhenStarted("late");
    EXPECT_EQ(Told(), " late") << "at once";
    Core.Initialize();
    Frame();
    EXPECT_EQ(Told(), "started") << "nobody hears of a later start";
}

TEST_F(ServicesTest, RefusesWhatCannotBeRegistered) {
    Worker& a = Add("a");
    EXPECT_EQ(ErrorOf([&] { Core.RegisterService(a); }), "Service Core: Service is already registered");
    Refused& refused = Here.Root().AddChild("refused").Add<Refused>();
    EXPECT_EQ(ErrorOf([&] { Core.RegisterService(refused); }),
              "Service Core: Service registration Refused failed");
    EXPECT_EQ(Core.Services().size(), 1u);
    a.OnRegistrationFailed.Raise(a);
    EXPECT_EQ(Core.Services().size(), 1u) << "once registered, it stays";
}

TEST_F(ServicesTest, FindsServicesByClassAndInterface) {
    EXPECT_EQ(ErrorOf([] { GetService<Worker>(); }), "Service Core: Service not found.");
    EXPECT_EQ(Logged(), "[ServiceCore] Nobody has registered a (anonymous namespace)::Worker");
    Worker& first = Add("first");
    Downloader& second = Add<Downloader>("second");
    Downloader& third = Add<Downloader>("third");
    EXPECT_EQ(&GetService<Worker>(), &first);
    EXPECT_EQ(&GetService<IInitializableService>(), &first);
    EXPECT_EQ(&GetService<IInitializationProgressService>(), &second);
    EXPECT_EQ(&Core.RegisterService<Worker>(), &first);

    first.Object().Destroy();
    Frame();
    EXPECT_EQ(&GetService<Worker>(), &second) << "a destroyed one is forgotten";
    Core.DeregisterService(second);
    Frame();
    EXPECT_EQ(&GetService<IInitializationProgressService>(), &third);

    auto& newCore = Here.Root().AddChild("registry").Add<ServiceCore>();
    EXPECT_EQ(ServiceCore::Instance, &newCore);
    Worker& made = newCore.RegisterService<Worker>();
    EXPECT_EQ(&GetService<Worker>(), &made) << "each registry has its own";
}

}  // namespace
