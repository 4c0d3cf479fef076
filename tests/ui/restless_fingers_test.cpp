#include "core/items/CreditItem.h"
#include "core/items/InventoryService.h"
#include "engine/base/Clock.h"
#include "engine/base/Random.h"
#include "engine/draw/Stage.h"
#include "engine/input/Pointer.h"
#include "engine/scene/World.h"
#include "engine/ui/Button.h"
#include "engine/ui/Interface.h"
#include "merge/StartedBoard.h"
#include "merge/view/GridObjectViewModel.h"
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
        game.Lift();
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

/// Somebody who taps on in one place, three to eight times a second, and has enough to pay for anything. What
/// comes under the finger meanwhile must be left alone until they can have seen it.
struct HastyFingers : RestlessFingers, Owner {
    int Newcomers = 0;  // under an ongoing finger
    bool Clicked = false;

    HastyFingers() {
        for (auto* item : {"Diamond", "Coin"}) CreditItem(item, 100'000);
    }

    static Button* ButtonAt(Vector2 place) {
        auto hits = App::Interface().HitsAt(place);
        return hits.empty() ? nullptr : hits[0].Object->GetInParents<Button>();
    }
    /// What a button is to the player, whichever object it may be.
    static std::string NameOf(const Button* button) {
        if (!button) return "nothing";
        auto* popup = button->Object().GetInParents<BasePopup>();
        return (popup ? popup->Name() + "/" : "") + button->Name();
    }
    Vector2 OnSomeButton() {
        for (int tries = 0; tries < 30; ++tries)
            if (const Vector2 place = Somewhere(); ButtonAt(place)) return place;
        return Anywhere();
    }
    /// Things of which each can be paid, opened, sold or tapped until the energy is used up.
    void SetTheBoard() {
        using enum MergeObjectState;
        const std::pair<const char*, MergeObjectState> things[] = {
            {"plant_5", Free},        {"plant_5", BubbleTrapped},      {"plant_4", BubbleTrapped},
            {"plant_5", PayBlocked},  {"source_boxgreen_1", Free},     {"selectableresourceobject_1", Free},
            {"source_plant_2", Free}, {"source_chicken&wolf_2", Free}, {"plant_5", SpecialPayBlocked}};
        StartedBoard::TakeAllOff();
        for (auto& [kind, state] : things) {
            const auto free = StartedBoard::Board().Grid().FreeCells();
            StartedBoard::Put(kind, free[Chance.Index(free.size())], state);
        }
        CreditItem("Energy", 10 - GetService<InventoryService>().GetInventoryItemStackableAmount("Energy"));
    }
    Vector2 OnSomeThing() {
        auto things = StartedBoard::Board().Grid().All<BaseMergeObject>();
        if (things.empty() || !StartedBoard::Board().MergeGridActive()) return OnSomeButton();
        auto& thing = things[Chance.Index(things.size())]->View()->Object();
        return App::Stage().PlaceOnScreen(thing).value_or(Anywhere());  // during a run it is out of sight
    }
    void TapOn(Vector2 place) {
        const std::string meant = NameOf(ButtonAt(place));
        std::string seen = meant;
        const double length = 1 / Chance.Between(3.0f, 8.0f);
        double since = 0;  // when something else was there first
        for (int taps = Chance.Between(2, 12); taps > 0; --taps) {
            Ref<Button> button = ButtonAt(place);
            const std::string there = NameOf(button.Get());
            if (std::exchange(seen, there) != there) since = App::Clock().GameSeconds(), ++Newcomers;
            const bool isUnseen = there != meant && App::Clock().GameSeconds() - since < 0.9;
            Clicked = false;
            if (button) button->OnClicked.Add(this, [this] { Clicked = true; });
            App::Pointer().Press(place);
            game.Seconds(length * 0.4);
            App::Pointer().Release(place);
            game.Seconds(length * 0.6);
            EXPECT_FALSE(Clicked && isUnseen) << meant << " was meant, not " << there;
        }
    }
};

TEST_P(HastyFingers, PressNothingThatTheyHaveNotSeen) {
    for (int i = 0; i < 300; ++i) {
        if (i % 10 == 0 && StartedBoard::Board().MergeGridActive()) SetTheBoard();
        TapOn(i % 2 ? OnSomeButton() : OnSomeThing());
        game.Seconds(Chance.Between(0.5f, 1.0f));
        if (i % 10 == 9) CloseAll();
    }
    EXPECT_GT(Newcomers, 40);
}

INSTANTIATE_TEST_SUITE_P(In, HastyFingers, testing::Values("Practised", "Events", "Shop", "Offers"),
                         [](auto& scene) { return std::string(scene.param); });

}  // namespace
