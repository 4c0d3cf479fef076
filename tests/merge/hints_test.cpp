#include <functional>

#include "core/GameManager.h"
#include "core/items/CreditItem.h"
#include "engine/scene/Area.h"
#include "merge/hints/ChooseHint.h"
#include "merge/hints/MergeTutorialPointerDisplay.h"
#include "merge/hud/MergeGridHeaderWidget.h"
#include "merge/hud/MergeGridHUD.h"
#include "merge/objects/INeededObjects.h"
#include "merge/StartedBoard.h"
#include "merge/view/GridObjectViewModel.h"
#include "trials/TrialHeaderEntries.h"
#include "ui/display/DisplayService.h"
#include "ui/popup/PopupService.h"
#include "ui/popups/PopupStandard.h"
#include "ui/UIService.h"

using namespace game;

namespace {

using enum MergeObjectState;

struct Needed : INeededObjects {
    std::string Kind;

    explicit Needed(std::string kind) : Kind(std::move(kind)) {}
    Demand DemandFor(const MergeObjectTemplate& kind) const override {
        return kind.Identifier() == Kind ? Demand::Wanted : Demand::None;
    }
};

struct Thing {
    std::string Kind;
    Vector2Int Cell;
    MergeObjectState State = Free;
};

/// A player who does nothing, on a board that is empty at first.
struct Hints : StartedBoard {
    explicit Hints(std::string scene = "Practised") : StartedBoard(std::move(scene)) { TakeAllOff(); }

    static void Lay(const std::vector<Thing>& things) {
        for (auto& [kind, cell, state] : things) Put(kind, cell, state);
    }
    static std::string Name(const GridObject& thing) {
        return std::to_string(thing.GridPosition()->x) + "," + std::to_string(thing.GridPosition()->y);
    }
    SceneObject* Hand() const { return game.TryFind("MergeTutorialPointerDisplay"); }
    /// The cells that the player is shown.
    std::string Shown() const {
        std::string shown;
        for (auto& thing : Board().Grid().All<GridObject>()) {
            const bool isPointedAt =
                Hand() && MergeGridService::CellAt(Hand()->Position()) == thing->GridPosition();
            const bool leans = thing->View()->Picture().LocalPosition().xy() != Vector2();
            if (isPointedAt || leans) shown += (shown.empty() ? "" : " ") + Name(*thing);
        }
        return shown;
    }
};

TEST_F(Hints, PlayersWhoDoNothingSeeWhatTheyCouldDo) {
    const struct {
        std::string What;
        std::vector<Thing> Things;
        std::string Shown;
    } cases[] = {
        {"nothing to do", {{"plant_1", {2, 2}}, {"plant_2", {3, 2}}, {"coin_4", {4, 2}}}, ""},
        {"the best coin", {{"plant_1", {2, 2}}, {"plant_1", {3, 2}}, {"coin_5", {4, 4}}}, "4,4"},
        {"only free ones",
         {{"coin_5", {1, 1}, Static}, {"coin_5", {1, 3}, PayBlocked}, {"coin_5", {1, 5}, BubbleTrapped}},
         ""},
        {"two that merge", {{"plant_1", {2, 2}}, {"source_plant_2", {3, 2}}, {"plant_1", {6, 5}}}, "2,2 6,5"},
        {"what opens the board",
         {{"plant_1", {2, 2}}, {"plant_1", {3, 2}}, {"wood_1", {5, 5}}, {"wood_1", {7, 5}, Static}},
         "5,5 7,5"},
        {"the end of a line", {{"plant_8", {2, 2}}, {"plant_8", {3, 2}}}, ""},
        {"neither can be moved", {{"plant_1", {2, 2}, Static}, {"plant_1", {4, 2}, Static}}, ""},
        {"a source", {{"plant_1", {2, 2}}, {"source_plant_2", {3, 5}}, {"source_woodclay_2", {5, 5}}}, "3,5"},
    };
    for (auto& [what, things, shown] : cases) {
        SCOPED_TRACE(what);
        Lay(things);
        game.Seconds(0.9);
        EXPECT_EQ(Shown(), "") << "it is too early";
        game.Seconds(0.5);
        EXPECT_EQ(Shown(), shown);
        TakeAllOff();
        game.Seconds(0.5);
    }
}

TEST_F(Hints, TheyBecomeRareWhenNobodyFollows) {
    Put("coin_5", {3, 3});
    auto countInMinute = [&] {
        int count = 0;
        bool wasShown = false;
        for (int i = 0; i < 240; ++i) {
            game.Frame(0.25);
            const bool isShown = Hand() != nullptr;
            count += isShown && !wasShown;
            wasShown = isShown;
        }
        return count;
    };
    EXPECT_GE(countInMinute(), 4);
    EXPECT_LE(countInMinute(), 1);
    game.Tap(PlaceOf({3, 3}));
    EXPECT_GE(countInMinute(), 4) << "the player is back";
}

struct LateHints : Hints {
    LateHints() : Hints("LateHints") {}
};

TEST_F(LateHints, WhoKnowsTheGameIsGivenTimeToThink) {
    const Vector2Int cell{3, 3}, next{4, 3};
    Put("coin_5", cell);
    game.Seconds(2);
    Drag(cell, next);
    game.Seconds(2.9);
    EXPECT_EQ(Shown(), "");
    game.Seconds(0.3);
    EXPECT_EQ(Shown(), "4,3");
}

TEST_F(Hints, TheyKnowWhatThePlayerNeedsAndHas) {
    const Vector3 storage = MergeGridService::GetCellWorldPosition({7, 11});
    const std::vector<Thing> pair{
        {"plant_1", {1, 1}}, {"plant_1", {2, 1}}, {"source_toolglove_3", {4, 4}}, {"source_plant_3", {5, 5}}};
    std::vector<Thing> full;
    for (int y = 1; y <= 9; ++y) {
        for (int x = 1; x <= 7; ++x) full.push_back({(x + y) % 2 ? "wood_8" : "plant_8", {x, y}});
    }
    const struct {
        std::string What;
        std::vector<Thing> Things;
        std::string Needed;
        int Energy;
        std::optional<Vector3> Storage;
        std::string Hint;
    } cases[] = {
        {"nothing needed", pair, "", 0, storage, "1,1 2,1"},
        {"nobody merges what is needed", pair, "plant_1", 100, storage, "5,5"},
        {"any source", pair, "plant_1", 0, storage, ""},
        {"a full board", full, "", 100, storage, "7,9 to storage"},
        {"nobody puts away what is needed", full, "plant_8", 100, storage, "6,9 to storage"},
        {"a full board and a full storage", full, "", 100, std::nullopt, ""},
    };
    for (auto& [what, things, needed, energy, place, expected] : cases) {
        SCOPED_TRACE(what);
        Lay(things);
        const Hint hint = ChooseHint(Board(), Needed(needed), energy, place);
        std::string found = hint.Object ? Name(*hint.Object) : "";
        if (hint.Partner) found += " " + Name(*hint.Partner);
        if (hint.IsForStorage) found += " to storage";
        EXPECT_EQ(found, expected);
        TakeAllOff();
    }
}

TEST_F(Hints, TheyGoAtOnceWhenAnythingHappens) {
    const Vector2Int cell{3, 3}, other{5, 5};
    const struct {
        std::string What;
        std::function<void()> Happens;
    } cases[] = {
        {"it is collected", [&] { Board().Collect(Board().Grid().Get<BaseMergeObject>(cell)); }},
        {"it is taken away", [&] { Board().DisposeGridObject(Board().Grid().GetGridObject(cell)); }},
        {"it is carried about",
         [&] {
             game.Press(PlaceOf(cell));
             game.Move(PlaceOf({3, 5}));
         }},
        {"it has moved",
         [&] {
             Drag(cell, {2, 7});
         }},
        {"it is dropped on the other", [&] { Drag(cell, other); }},
        {"it is hidden", [&] { Board().Grid().GetGridObject(cell)->View()->SetActive(false); }},
        {"another thing is selected", [&] { game.Tap(PlaceOf(other)); }},
        {"a popup opens", [&] { GetService<PopupService>().OpenPopup<PopupStandard>(); }},
        {"the player leaves", [&] { GameManager::Instance->StartGameState(GameState::Beautify); }},
    };
    for (const std::string kind : {"coin_5", "coin_1"}) {
        for (auto& [what, happens] : cases) {
            SCOPED_TRACE(kind + ": " + what);
            Lay({{kind, cell}, {"coin_1", other}});
            ASSERT_TRUE(game.Until([&] { return Shown() != ""; }, 2));
            game.Seconds(0.4);
            happens();
            game.Seconds(0.25);
            EXPECT_EQ(Shown(), "");
            EXPECT_FALSE(Hand());
            game.Lift();
            GetService<PopupService>().CloseAllPopup();
            GameManager::Instance->StartGameState(GameState::MergeGrid);
            TakeAllOff();
            game.Seconds(0.5);
        }
    }
}

struct RowHints : Hints {
    RowHints() : Hints("HeaderRow") {}

    Vector2 FromHandToFarmer() {
        return game.PlaceOf("farmer") - game.PlaceOf("MergeTutorialPointerDisplay");
    }
};

TEST_F(RowHints, WhatWaitsAboveTheBoardComesFirst) {
    Put("coin_5", {3, 3});
    auto& row = GetService<UIService>().Hud<MergeGridHUD>().HeaderWidget();
    auto& farmer = game.Get<TrialHeaderEntry>("farmer");
    farmer.WantsAttention = true;
    row.NewRefresh();
    ASSERT_TRUE(game.Until([&] { return Hand(); }, 2));
    game.Seconds(0.3);
    EXPECT_LT(FromHandToFarmer().Length(), 1);

    const float before = game.PlaceOf("farmer").x;
    CreditItem("merge_reward_plant_3", 1);  // stands before the farmer
    game.Seconds(0.6);
    EXPECT_GT(game.PlaceOf("farmer").x, before + 100);
    EXPECT_LT(FromHandToFarmer().Length(), 1) << "the hand goes with its target";

    farmer.IsOver = true;
    row.NewRefresh();
    game.Seconds(0.3);
    EXPECT_FALSE(Hand());
}

TEST_F(Hints, NobodyIsDisturbedWhoseFingerIsOnTheScreen) {
    Put("coin_5", {3, 3});
    game.Press("540,100");
    game.Seconds(3);
    EXPECT_FALSE(Hand());
    game.Lift();
    EXPECT_TRUE(game.Until([&] { return Hand(); }, 2));
}

TEST_F(Hints, AHandCanLeadFromOneThingToTheNext) {
    Lay({{"wood_1", {2, 2}}, {"clay_1", {6, 2}}, {"tool_1", {6, 8}}});
    auto view = [](Vector2Int cell) { return Ref(Board().Grid().GetGridObject(cell)->View()->Object()); };
    Ref hand = GetService<DisplayService>().InitDisplay<MergeTutorialPointerDisplay>(
        {.DisplayTarget = view({2, 2})}, {.AdditionalTargets = {view({6, 2}), view({6, 8})}, .Mirror = true});
    EXPECT_LT(hand->Object().Child(0).Need<Area>().WorldCenter().x, hand->Position().x);
    for (int round = 0; round < 2; ++round) {
        for (const std::string cell : {"2,2", "6,2", "6,8"})
            EXPECT_TRUE(game.Until([&] { return Shown() == cell; }, 3)) << cell;
    }
    hand->Remove();
    game.Seconds(0.3);
    EXPECT_FALSE(hand);
}

}  // namespace
