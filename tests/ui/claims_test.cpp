#include "core/GameManager.h"
#include "engine/base/Random.h"
#include "engine/describe/Json.h"
#include "engine/describe/Register.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Canvas.h"
#include "engine/draw/ScreenBlur.h"
#include "engine/scene/Instantiate.h"
#include "engine/scene/World.h"
#include "engine/ui/Group.h"
#include "park/objects/BeautifyObject.h"
#include "park/service/BeautifyService.h"
#include "support/Scenes.h"
#include "support/StartedGame.h"
#include "support/Story.h"
#include "trials/TrialPopup.h"
#include "ui/input/InputService.h"
#include "ui/popup/PopupGate.h"
#include "ui/popup/PopupService.h"
#include "ui/UIService.h"

using namespace game;

namespace {

const ScreenNeeds Everything{.Shows = Canvases{CanvasName::Effect},
                             .LocksWorld = true,
                             .HoldsPopups = true,
                             .Blurs = true,
                             .InputMode = "Elsewhere"};

/// Something of the game that needs the whole screen, and may hold on to it in any way.
struct Show : Component {
    ScreenClaim Screen;
    Signal<> OnCurtain;

    ScreenClaim Claim() { return {this, Everything}; }
    Routine Play(double seconds, bool fails) {
        ScreenClaim screen = Claim();
        co_await Seconds(seconds);
        if (fails) throw std::runtime_error("The curtain is stuck");
    }
};

struct Claims : StartedGame {
    Claims() : StartedGame("Popups") {
        game.Seconds(1);
        auto& elsewhere = *Instantiate(game.Find("world"), App::World().Root()).GetInChildren<InputMode>();
        FromJson(R"({"identifier": "Elsewhere"})", elsewhere);
        Input().RegisterInputMode(elsewhere);
    }

    static InputService& Input() { return GetService<InputService>(); }
    static Show& Begin() { return App::World().Root().AddChild("show").Add<Show>(); }

    /// Every canvas that is seen answers, and the others do not.
    static Canvases Seen() {
        Canvases seen;
        for (auto& [name, canvas] : GetService<UIService>().CanvasEntries()) {
            EXPECT_EQ(canvas->Alpha() == 1, canvas->Interactable());
            if (canvas->Alpha() == 1) seen.push_back(name);
        }
        return seen;
    }
    bool WorldAnswers() {
        bool answers = false;
        Callback<Vector2> notice(&App::World().Root(), [&] { answers = true; });
        Input().OnClick.Add(notice);
        game.Tap("540,60");
        Input().OnClick.Remove(notice);
        return answers;
    }
    void ExpectTaken() {
        game.Frames(2);
        EXPECT_EQ(Seen(), (Canvases{CanvasName::Main, CanvasName::Effect}));
        EXPECT_FALSE(WorldAnswers());
        EXPECT_FALSE(GetService<PopupGate>().IsOpen());
        EXPECT_TRUE(game.TryFind("screenBlur"));
        EXPECT_EQ(Input().InputMode()->Identifier(), "Elsewhere");
    }
    void ExpectFree() {
        game.Seconds(0.6);
        EXPECT_EQ(Seen().size(), GetService<UIService>().CanvasEntries().Count());
        EXPECT_TRUE(WorldAnswers());
        EXPECT_TRUE(GetService<PopupGate>().IsOpen());
        EXPECT_FALSE(game.TryFind("screenBlur"));
        EXPECT_EQ(Input().InputMode()->Identifier(), "Playground");
    }
};

TEST_F(Claims, EndWithWhateverHoldsThem) {
    RoutineHandle playing;
    auto play = [&](Show& show) { playing = show.StartRoutine(show.Play(1, false)); };
    auto hold = [](Show& show) { show.Screen = show.Claim(); };
    auto leaveToCallback = [&](Show& show) {
        GameManager::Instance->OnChangeGameState.Add(&show, [screen = show.Claim()] {});
    };
    const struct {
        const char* What;
        std::function<void(Show&)> Begins, Ends;
    } cases[] = {
        {"a member that is emptied", hold, [](Show& show) { show.Screen = {}; }},
        {"a member of what is destroyed", hold, [](Show& show) { show.Object().Destroy(); }},
        {"a routine that ends", play, [&](Show&) { game.Seconds(1); }},
        {"a routine that fails", [](Show& show) { show.StartRoutine(show.Play(0.5, true)); },
         [&](Show&) { game.Seconds(0.5); }},
        {"a routine that is stopped", play, [&](Show&) { playing.Stop(); }},
        {"a routine of what is switched off", play, [](Show& show) { show.SetActive(false); }},
        {"a callback that is dropped",
         [](Show& show) { show.OnCurtain.Add(&show, [screen = show.Claim()] {}); },
         [](Show& show) { show.OnCurtain.Clear(); }},
        {"a callback that nobody drops, of what is destroyed", leaveToCallback,
         [](Show& show) { show.Object().Destroy(); }},
        {"whoever it was moved to", hold, [](Show& show) { ScreenClaim(std::move(show.Screen)); }},
    };
    for (auto& [what, begins, ends] : cases) {
        SCOPED_TRACE(what);
        Show& show = Begin();
        begins(show);
        ExpectTaken();
        ends(show);
        ExpectFree();
    }
}

TEST_F(Claims, TheLatestDecidesAndAChangeKeepsItsPlace) {
    using enum CanvasName;
    auto seen = [&] {
        game.Frames();
        return Seen();
    };
    Show& owner = Begin();
    ScreenClaim first(&owner, {.Shows = Canvases{Popup, Top}, .Hides = {Effect}});
    ScreenClaim second(&owner, {.Shows = Canvases{Merge, Effect}, .LocksWorld = true});
    ScreenClaim third(&owner, {.HoldsPopups = true});
    EXPECT_EQ(seen(), (Canvases{Merge, Main}));
    first.Change({.Shows = Canvases{Popup}});
    EXPECT_EQ(seen(), (Canvases{Merge, Main, Effect}));
    second = {};
    EXPECT_EQ(seen(), (Canvases{Main, Popup}));
    EXPECT_TRUE(WorldAnswers());
    EXPECT_FALSE(GetService<PopupGate>().IsOpen());
}

TEST_F(Claims, OnAJourneyOnlyThoseOfThePlaceEnd) {
    SceneObject& place = App::World().Root().AddChild("savannah");
    auto& house = place.Add<BeautifyObject>();
    GetService<BeautifyService>().StartBuild(house);
    PlayScene();
    place.Destroy();
    game.Frames(2);
    EXPECT_FALSE(GetService<BeautifyService>().Beautifying());
    EXPECT_EQ(Seen(), Canvases{CanvasName::Main});
    EndScene();
    game.Frames();
    ExpectFree();
}

/// Whatever begins and ends, in any order: once all is over, everything is seen and answers.
TEST_F(Claims, NothingStaysHiddenOrLocked) {
    Random chance;
    chance.Seed(1);
    auto& house = App::World().Root().AddChild("house").Add<BeautifyObject>();
    auto& ui = GetService<UIService>();
    auto& root = *GameManager::Instance;
    auto& park = GetService<BeautifyService>();
    std::vector<Ref<Show>> shows;
    // What begins, and what ends it; some begin twice, and end once.
    const std::pair<std::function<void()>, std::function<void()>> switches[] = {
        {[&] { ui.HideAll(); }, [&] { ui.ShowAll(); }},
        {[&] { Input().DeactivateInput(); }, [&] { Input().ActivateInput(); }},
        {[&] { root.StartBlur(); }, [&] { root.EndBlur(); }},
        {[&] { park.StartBuild(house); }, [&] { park.EndBuild(house); }},
        {TellStory, EndStory},
        {PlayScene, EndScene},
        {[] { GetService<PopupService>().OpenPopup<TrialPopup>({.HidesCanvases = true}); },
         [] { GetService<PopupService>().CloseAllPopup(); }},
        {[&] {
             Show& show = *shows.emplace_back(Begin());
             chance.Index(2) ? void(show.Screen = show.Claim()) : void(show.StartRoutine(show.Play(1, true)));
         },
         [&] {
             for (auto& show : std::exchange(shows, {})) show->Object().Destroy();
         }},
    };
    for (int round = 0; round < 20; ++round) {
        SCOPED_TRACE(round);
        for (int i = 0; i < 30; ++i) {
            auto& [begins, ends] = switches[chance.Index(std::size(switches))];
            chance.Index(2) ? begins() : ends();
            game.Frames(chance.Between(0, 20));
        }
        std::vector<std::size_t> order(std::size(switches));
        for (std::size_t i = 0; i < order.size(); ++i) {
            order[i] = i;
            std::swap(order[i], order[chance.Index(i + 1)]);
        }
        for (std::size_t i : order) switches[i].second();
        game.Frames();
        EndScene();  // one that has waited for the dialogue to end
        game.Frames();
        ExpectFree();
    }
}

}  // namespace
