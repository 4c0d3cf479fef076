#include "engine/base/Random.h"
#include "engine/draw/Stage.h"
#include "engine/input/Pointer.h"
#include "engine/scene/World.h"
#include "engine/ui/Button.h"
#include "support/StartedGame.h"
#include "ui/input/InputService.h"
#include "ui/popup/PopupService.h"
#include "ui/UIService.h"

using namespace game;

namespace {

/// Somebody who taps whatever there is, at any time, and smears across the screen. Nothing may break, and
/// once all popups are closed the world must answer again.
struct RestlessFingers : StartedGame, testing::WithParamInterface<const char*> {
    Random Chance;
    std::string Complaints;

    RestlessFingers() : StartedGame(GetParam()) { Chance.Seed(1); }

    Vector2 Anywhere() { return {Chance.Between(0.0f, ScreenSize.x), Chance.Between(0.0f, ScreenSize.y)}; }
    /// Mostly a button, also one that something else covers.
    Vector2 Somewhere() {
        auto buttons = App::World().Root().AllInChildren<Button>();
        if (buttons.empty() || Chance.Between(0, 3) == 0) return Anywhere();
        auto& button = *buttons[Chance.Index(buttons.size())];
        return App::Stage().PlaceOnScreen(button.Object()).value_or(Anywhere());
    }
    void Touch() {
        App::Pointer().Press(Somewhere());
        game.Frames(Chance.Between(1, 20));
        if (Chance.Between(0, 4) == 0) {
            App::Pointer().Move(Anywhere());
            game.Frames(Chance.Between(1, 10));
        }
        App::Pointer().LiftAll();
        game.Frames(Chance.Between(1, 40));
    }
    void CloseAll() {
        auto& popups = GetService<PopupService>();
        for (int i = 0; i < 20 && popups.IsAnyPopupOpen(); ++i) {
            popups.CloseAllPopup();
            game.Seconds(1);
        }
        EXPECT_FALSE(popups.IsAnyPopupOpen());
    }
};

TEST_P(RestlessFingers, BreakNothing) {
    auto before = Log::SetSink([&](Log::Level level, std::string_view line) {
        if (level != Log::Level::Info) Complaints.append(line) += "\n";
    });
    for (int i = 0; i < 300; ++i) Touch();
    CloseAll();
    Log::SetSink(before);
    EXPECT_EQ(Complaints, "");
    EXPECT_TRUE(GetService<UIService>().GetInactiveCanvasNames().empty());

    bool answers = false;
    GetService<InputService>().OnClick.Add(&App::World().Root(), [&] { answers = true; });
    game.Tap("540,60");
    EXPECT_TRUE(answers);
}

INSTANTIATE_TEST_SUITE_P(In, RestlessFingers,
                         testing::Values("Popups", "Popup", "Shop", "Rewards", "Tabs", "Markers", "Touches",
                                         "TrialEvents"),
                         [](auto& scene) { return std::string(scene.param); });

}  // namespace
