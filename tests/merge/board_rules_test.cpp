#include <algorithm>
#include <boost/algorithm/string/replace.hpp>

#include "core/items/CreditItem.h"
#include "core/items/InventoryService.h"
#include "core/statistics/StatisticService.h"
#include "engine/content/Content.h"
#include "merge/board/BoardRestorer.h"
#include "merge/board/SpawnChoice.h"
#include "merge/objects/BlockerObject.h"
#include "merge/StartedBoard.h"
#include "merge/view/GridObjectViewModel.h"
#include "ui/input/InputService.h"

using namespace game;

namespace {

struct BoardRules : StartedBoard {
    BoardRules() { TakeAllOff(); }

    static int Count(const std::string& statistic) {
        return GetService<StatisticService>().GetStatisticAmount(statistic);
    }
    static int Has(const std::string& item) {
        return GetService<InventoryService>().GetInventoryItemStackableAmount(item);
    }
};

TEST_F(BoardRules, EqualThingsMergeUnequalOnesChangePlacesAndOutsideNothingIsLost) {
    Put("plant_3", {2, 2});
    Put("plant_3", {4, 4});
    int raised = 0;
    Board().OnMergedObjects.Add(&Board(), [&](BaseMergeObject& result) {
        raised += result.TemplateId == "plant_4" && Count("Merge_MergeObject_Plant_4") == 1;
    });
    Drag({2, 2}, {4, 4});
    game.Seconds(0.5);
    EXPECT_EQ(At({2, 2}), "");
    EXPECT_EQ(At({4, 4}), "plant_4");
    EXPECT_EQ(raised, 1);
    EXPECT_EQ(Count("merge") + Count("merge_Plant"), 2);
    EXPECT_TRUE(Board().IsSeen(*Kind("plant_4")));
    auto view = Board().Grid().GetGridObject({4, 4})->View();
    EXPECT_EQ(GetService<InputService>().Selected(), view->Get<ISelectable>());

    Put("wood_1", {5, 4});
    Drag({4, 4}, {5, 4});
    game.Seconds(0.5);
    EXPECT_EQ(At({4, 4}) + At({5, 4}), "wood_1plant_4");

    Drag({5, 4}, {5, 12});
    game.Seconds(0.5);
    EXPECT_EQ(At({5, 4}), "plant_4");
    EXPECT_EQ(view->Position(), MergeGridService::GetCellWorldPosition({5, 4}));

    const_cast<MergeObjectTemplate&>(*Kind("plant_4")).Mergeable = false;
    Put("plant_4", {2, 2});
    Drag({2, 2}, {5, 4});
    game.Seconds(0.5);
    EXPECT_EQ(At({2, 2}) + At({5, 4}), "plant_4plant_4") << "its author keeps it from merging";
}

TEST_F(BoardRules, ASourceGivesUntilItIsEmptyRestsAndGivesAgain) {
    const Vector2Int cell{4, 5};
    auto source = Put<SourceMergeObject>("source_feed_2", cell);
    const int charges = source->Source().SpawnObjectCapacity, rest = source->Source().SpawnObjectCooldown;
    auto given = [&] { return static_cast<int>(Board().Grid().All<GridObject>().size()) - 1; };

    game.Tap(PlaceOf(cell));
    EXPECT_EQ(given(), 0) << "the first tap selects it";
    for (int i = 0; i < charges + 3; ++i) game.Tap(PlaceOf(cell));
    EXPECT_EQ(given(), charges);
    EXPECT_EQ(Has("Energy"), 100 - charges * source->Source().MergeEnergyCosts);

    auto restingAfter = [&](TimeSpan away) {
        RestartBoard(away);
        source = Board().Grid().Get<SourceMergeObject>(cell);
        for (int i = 0; i < 2; ++i) game.Tap(PlaceOf(cell));
        EXPECT_EQ(given(), charges);
        return source->CurrentSpawnObjectCooldown;
    };
    game.Seconds(10);
    EXPECT_NEAR(restingAfter(TimeSpan::FromSeconds(rest / 2)), rest / 2 - 10, 10);
    EXPECT_NEAR(restingAfter(-TimeSpan::FromDays(3)), rest / 2 - 15, 10) << "the clock was put back";
    game.Now = game.Now + TimeSpan::FromSeconds(rest);
    game.Seconds(2);
    game.Tap(PlaceOf(cell));
    EXPECT_EQ(given(), charges + 1);
}

TEST_F(BoardRules, WhatAFullBoardOrAnEmptyPurseRefusesCostsNothing) {
    auto source = Put<SourceMergeObject>("source_plant_2", {4, 5});
    const int charges = source->CurrentSpawnObjectCapacity;
    while (Board().SpawnMergeObject(Kind("wood_1"), MergeObjectState::Free)) continue;
    EXPECT_FALSE(Board().TrySpawnMergeObject(source));
    EXPECT_EQ(source->CurrentSpawnObjectCapacity, charges);
    EXPECT_EQ(Has("Energy"), 100);

    Board().DisposeGridObject(Board().Grid().GetGridObject({1, 1}));
    GetService<InventoryService>().DecreaseInventoryItemStackable("Energy", 100);
    EXPECT_FALSE(Board().TrySpawnMergeObject(source));
    EXPECT_EQ(At({1, 1}), "");
    CreditItem("EndlessEnergy", 30);
    EXPECT_TRUE(Board().TrySpawnMergeObject(source));
    EXPECT_NE(At({1, 1}), "");
    CreditItem("EndlessEnergy", 30);
    EXPECT_NEAR((Board().EndlessEnergy() - game.Now).TotalMinutes(), 60, 1);
}

TEST_F(BoardRules, EndlessEnergyLastsNoLongerThanWasBoughtWhateverTheClockSays) {
    auto left = [&] { return (Board().EndlessEnergy() - game.Now).TotalMinutes(); };
    CreditItem("EndlessEnergy", 30);
    for (const double days : {3.0, 365.0}) {
        game.Now = game.Now - TimeSpan::FromDays(days);
        game.Seconds(2);
        EXPECT_NEAR(left(), 30, 1);
        game.Now = game.Now + TimeSpan::FromMinutes(10);
        game.Seconds(2);
        RestartBoard(-TimeSpan::FromDays(days));
        EXPECT_NEAR(left(), 20, 1);
        CreditItem("EndlessEnergy", 10);
    }
    game.Now = game.Now + TimeSpan::FromMinutes(40);
    game.Seconds(2);
    EXPECT_FALSE(Board().IsEndlessEnergyActive());
}

TEST_F(BoardRules, GiftsMustBeOpenedAndAreGoneWithTheirLastCharge) {
    auto box = Put<SourceMergeObject>("source_boxgreen_1", {4, 5});
    const auto& kind = box->Source();
    ASSERT_TRUE(kind.OpenNeeded && kind.SpawnObjectCycles > 1);
    EXPECT_FALSE(Board().TrySpawnMergeObject(box));
    box->StartOpenCooldown();
    EXPECT_FALSE(Board().TrySpawnMergeObject(box));
    EXPECT_TRUE(Board().TrySkipCooldown(box));
    EXPECT_EQ(Has("Diamond"), 200 - (kind.OpenCooldown + 59) / 60);
    EXPECT_EQ(Count("skip_source_open") + Count("skip_source_open_source_boxgreen_1"), 2);

    int given = 0;
    for (int cycle = 0; cycle < kind.SpawnObjectCycles; ++cycle) {
        for (; Board().TrySpawnMergeObject(box); ++given) continue;
        if (!box->GridPosition()) break;
        Board().ReduceCooldown(box);
        game.Now = game.Now + TimeSpan::FromSeconds(kind.SpawnObjectCooldown - 15 * 60);
        game.Seconds(2);
    }
    EXPECT_EQ(given, kind.SpawnObjectCapacity * kind.SpawnObjectCycles);
    EXPECT_EQ(At({4, 5}), "");
}

TEST_F(BoardRules, SkippingAWaitCostsADiamondForEachMinuteThatHasBegun) {
    auto source = Put<SourceMergeObject>("source_plant_2", {4, 5});
    const std::pair<double, int> prices[] = {{0, 0}, {1, 1}, {60, 1}, {61, 2}, {40'000, 500}};
    for (auto [seconds, diamonds] : prices) {
        source->CurrentSpawnObjectCooldown = seconds;
        EXPECT_EQ(source->GetCooldownSkipPrice().ItemAmount, diamonds) << seconds;
    }
}

TEST_F(BoardRules, AnAdvertShortensARestAtOnce) {
    auto source = Put<SourceMergeObject>("source_chicken&wolf_2", {4, 5});  // it begins with a rest
    const int minutes = source->Source().SpawnObjectCooldown / 60;
    ASSERT_GT(minutes, 15);
    Board().ReduceCooldown(source);
    EXPECT_EQ(source->GetCooldownSkipPrice().ItemAmount, minutes - 15) << "these minutes are paid already";
    Board().ReduceCooldown(source);
    EXPECT_TRUE(Board().TrySpawnMergeObject(source));
}

TEST_F(BoardRules, ASourceThatWasTakenOffRestsOnWhenItIsBack) {
    auto source = Put<SourceMergeObject>("source_chicken&wolf_2", {4, 5});
    Board().DisposeGridObject(source);
    const double left = source->CurrentSpawnObjectCooldown;
    game.Seconds(3);
    EXPECT_EQ(source->CurrentSpawnObjectCooldown, left);
    source->ContinueWaits();
    game.Seconds(3);
    EXPECT_LT(source->CurrentSpawnObjectCooldown, left);
}

TEST_F(BoardRules, WhoHearsOfADiscoveryMayTakeTheThing) {
    auto source = Put<SourceMergeObject>("source_woodclay_2", {4, 5});
    GetService<StatisticService>().OnStatisticUpdated.Add(&Board(), [&](const std::string&, int) {
        for (auto& thing : Board().Grid().All<BaseMergeObject>())
            if (!(thing == source)) Board().DisposeGridObject(thing);
    });
    EXPECT_TRUE(Board().TrySpawnMergeObject(source));
    EXPECT_EQ(Has("Energy"), 99);
}

TEST_F(BoardRules, OnlyWhatIsFreeOrTouchesTheOpenBoardMerges) {
    const auto Free = MergeObjectState::Free, Static = MergeObjectState::Static;
    const struct {
        const char *Target, *Dragged;
        MergeObjectState State;  // of the target
        bool Merges;
    } cases[] = {
        {"plant_2", "plant_2", Free, true},
        {"plant_2", "plant_3", Free, false},
        {"plant_2", "wood_2", Free, false},
        {"plant_8", "plant_8", Free, false},  // the line ends there
        {"plant_2", "plant_2", Static, true},
        {"source_plant_2", "source_plant_2", Static, true},
        {"plant_2", "plant_2", MergeObjectState::PayBlocked, false},
        {"plant_2", "plant_2", MergeObjectState::SpecialPayBlocked, false},
        {"plant_2", "plant_2", MergeObjectState::BubbleTrapped, false},
    };
    for (auto& [target, dragged, state, merges] : cases) {
        auto there = Put(target, {1, 1}, state), held = Put(dragged, {5, 5});
        EXPECT_EQ(Board().MayMerge(*there, *held), merges) << target << " " << dragged << NameOf(state);
        Board().Drop(held, {1, 1});
        Board().FinishMerge(*there);
        EXPECT_EQ(Board().Grid().All<GridObject>().size(), merges ? 1 : 2);
        TakeAllOff();
    }

    auto corner = Put("plant_2", {1, 1}, Static), held = Put("plant_2", {5, 5});
    Put("wood_1", {2, 1}, Static);
    auto below = Put("wood_1", {1, 2}, MergeObjectState::PayBlocked);
    EXPECT_FALSE(Board().MayMerge(*corner, *held));
    Board().DisposeGridObject(below);
    EXPECT_TRUE(Board().MayMerge(*corner, *held));
}

TEST_F(BoardRules, CurrenciesAreCollectedOnce) {
    auto coins = Put("coin_2", {4, 5});
    std::int32_t told = 0;
    Board().OnMergeObjectCollected.Add(&Board(), [&](ItemType, std::int32_t amount) { told += amount; });
    for (int i = 0; i < 2; ++i) Board().Collect(coins);
    game.Seconds(2);
    EXPECT_EQ(Has("Coin"), coins->Template->CollectableAmount);
    EXPECT_EQ(told, Has("Coin"));
    EXPECT_EQ(At({4, 5}), "");
}

TEST_F(BoardRules, ChestsGiveNothingThatThePlayerCannotUse) {
    auto chest = Put<SourceMergeObject>("source_boxred_1", {4, 5});
    while (Board().TrySpawnMergeObject(chest)) continue;
    for (auto& object : Board().Grid().All<BaseMergeObject>())
        EXPECT_TRUE(object->Template->Collectable() || object->Template->Type == ItemType::SourcePlant)
            << object->TemplateId;
}

TEST_F(BoardRules, AuthorsDrawWhatLiesInACell) {
    using enum MergeObjectState;
    const struct {
        std::string Word, Counter;
        MergeObjectState State = Free;
        int Adverts = 0;
    } cases[] = {
        {"plant_5"},
        {"#plant_5", "", Static},
        {"!plant_5", "", SpecialPayBlocked},
        {"$plant_5", "adverts_1_1", PayBlocked, 3},
        {"$plant_5:7", "adverts_1_1", PayBlocked, 7},
        {"$plant_5:7:pond", "adverts_pond", PayBlocked, 7},
    };
    MergeGridTemplate board;
    for (auto& [word, counter, state, adverts] : cases) {
        board.Rows = {word};
        const auto cell = board.DefaultConfiguration().at(0);
        EXPECT_EQ(cell.CellObject, Kind("plant_5")) << word;
        EXPECT_EQ(cell.CellState, state) << word;
        EXPECT_EQ(cell.AddsToWatch, adverts) << word;
        EXPECT_EQ(cell.AddWatchRewardItemName, counter) << word;
    }
    for (auto* word : {"$plant_5:0", "$plant_5:many", "plant_5:2"}) {
        board.Rows = {word};
        EXPECT_THROW(board.DefaultConfiguration(), std::runtime_error) << word;
    }
    board.Rows = {"*"};
    EXPECT_TRUE(BoardRestorer(board, Board().Lines()).NewCells().at(0).GridObject.As<BlockerObject>());
}

/// Saves of other versions, with other boards and things.
TEST_F(BoardRules, OldSavesFitTheBoardOfToday) {
    auto layout = App::Content().Get<MergeGridTemplate>("grass")->DefaultConfiguration();
    auto locked = std::find_if(layout.begin(), layout.end(),
                               [](auto& cell) { return cell.CellState == MergeObjectState::PayBlocked; });
    Put("clay_7", locked->CellPosition, MergeObjectState::PayBlocked);
    Put("clay_6", {3, 5}, MergeObjectState::SpecialPayBlocked);
    Put("plant_7", {4, 5});
    RestartWith("\"plant_7\"", "\"petunia_7\"");
    EXPECT_EQ(At(locked->CellPosition), locked->CellObject->Identifier());
    EXPECT_EQ(Board().Grid().Get<BaseMergeObject>(locked->CellPosition)->AddsToWatch, locked->AddsToWatch);
    EXPECT_EQ(At({3, 5}), "clay_6") << "offers are in no layout";
    EXPECT_EQ(At({4, 5}), "");
    Restart();
    RestartWith("\"petunia_7\"", "\"plant_7\"");
    EXPECT_EQ(At({4, 5}), "plant_7") << "the next version may know it again";
    RestartWith("\"plant_7\"", "\"petunia_7\"");
    Put("wood_1", {4, 5});
    RestartWith("\"petunia_7\"", "\"plant_7\"");
    EXPECT_EQ(At({4, 5}), "wood_1");
    EXPECT_TRUE(std::ranges::any_of(Board().Grid().All<BaseMergeObject>(), [](auto& thing) {
        return thing->TemplateId == "plant_7";
    })) << "it has made room";

    TakeAllOff();
    const Vector2Int empty =
        std::find_if(layout.begin(), layout.end(), [](auto& cell) { return !cell.CellObject; })->CellPosition;
    Put("source_plant_2", empty);
    RestartWith("Data.SourceMergeObject", "Data.BaseMergeObject");
    EXPECT_TRUE(Board().Grid().Get<SourceMergeObject>(empty));
    RestartWith("\"CurrentSpawnObjectCooldown\":", "\"CurrentSpawnObjectCooldown\":1e300,\"Before\":");
    auto source = Board().Grid().Get<SourceMergeObject>(empty);
    EXPECT_EQ(source->CurrentSpawnObjectCooldown, source->Source().SpawnObjectCooldown);
    game.Quit();
    WriteFile(SaveFile(), boost::replace_first_copy(SaveText(), "\"CurrentSpawnObjectCooldown\":",
                                                    "\"CurrentSpawnObjectCooldown\":9000,\"Before\":"));
    Restart(TimeSpan::FromHours(3));
    EXPECT_FALSE(Board().Grid().Get<SourceMergeObject>(empty)->IsResting())
        << "it was once to rest for longer";
    RestartWith("Data.SourceMergeObject", "Data.ThingOfTomorrow");
    EXPECT_EQ(At(empty), "");
    RestartWith("Data.ThingOfTomorrow", "Data.BlockerObject");
    EXPECT_FALSE(Board().Grid().GetGridObject(empty)) << "no bush grows there any more";
}

TEST_F(BoardRules, ThingsOfCellsThatAreGoneMoveToOthers) {
    Put("plant_8", {7, 9});
    RestartWith(R"("GridPosition":{"x":7,"y":9})", R"("GridPosition":{"x":7,"y":12})");
    Enter();
    EXPECT_EQ(At({7, 9}), "plant_7") << "the board has got a cell that the save did not know";
    const Vector2Int moved = Board().Grid().All<BaseMergeObject>().at(0)->GridPosition().value();
    EXPECT_EQ(At(moved), "plant_8");
    for (Vector2Int cell : Board().Grid().FreeCells()) Put("wood_1", cell);
    const std::string there =
        "\"GridPosition\":{\"x\":" + std::to_string(moved.x) + ",\"y\":" + std::to_string(moved.y) + "}";
    RestartWith(there, R"("GridPosition":{"x":7,"y":12})");
    Enter();
    EXPECT_NE(At(moved), "plant_8");
    TakeAllOff();
    Restart();
    Enter();
    EXPECT_EQ(Board().Grid().All<BaseMergeObject>().at(0)->TemplateId, "plant_8") << "it has waited for room";
}

TEST_F(BoardRules, AnotherBoardTakesThePlaceOfThisOneAndGivesItBack) {
    EXPECT_THROW(Board().StartMergeGrid(MergeGridTheme::EastAsia), std::exception);
    auto source = Put<SourceMergeObject>("source_plant_2", {4, 5});
    while (Board().TrySpawnMergeObject(source)) continue;
    for (auto& object : Board().Grid().All<BaseMergeObject>())
        if (!(object == source)) Board().DisposeGridObject(object);
    Put("plant_1", {1, 1});
    Put("wood_1", {6, 6});
    Put("wood_1", {6, 8});
    game.Press(PlaceOf({6, 6}));
    game.Move(PlaceOf({6, 8}));
    Board().Drop(Put("plant_1", {2, 1}), {1, 1});

    Logged.clear();
    Board().StartMergeGrid(MergeGridTheme::Desert);
    game.Seconds(0.5);
    EXPECT_EQ(Logged, "") << "the thing in the hand was dropped onto the board that went";
    game.Lift();
    EXPECT_EQ(Board().Grid().Cells().size(), 50u * 50u);
    Put("wood_1", {50, 50});
    game.Now = game.Now + TimeSpan::FromSeconds(source->Source().SpawnObjectCooldown);
    game.Seconds(2);
    Board().StartMergeGrid(MergeGridTheme::Grass);
    game.Seconds(0.2);
    EXPECT_EQ(At({1, 1}) + At({2, 1}) + At({4, 5}), "plant_2source_plant_2");
    EXPECT_EQ(At({6, 6}) + At({6, 8}), "wood_1wood_1");
    EXPECT_EQ(source->View()->Object().Parent()->ChildCount(), 4u);
    EXPECT_TRUE(Board().TrySpawnMergeObject(source)) << "it has rested meanwhile";

    RestartBoard();
    Board().StartMergeGrid(MergeGridTheme::Desert);
    EXPECT_EQ(At({50, 50}), "wood_1");
}

TEST(SpawnChoiceTest, ChancesLieEndToEnd) {
    auto kind = [](const char* name) {
        return Shared<const MergeObjectTemplate>(MakeShared<MergeObjectTemplate>(name));
    };
    auto a = kind("a"), b = kind("b"), c = kind("c");
    const std::vector<ObjectSpawnProbability> all{{a, 0.5f}, {b, 0}, {c, 0.4999f}}, gap{{a, 0}, {b, 0.5f}};
    const struct {
        float Drawn;
        const std::vector<ObjectSpawnProbability>& Choices;
        Shared<const MergeObjectTemplate> Given;
    } cases[] = {
        {0, all, a}, {0.499f, all, a}, {0.501f, all, c}, {1, all, c},
        {0, gap, b}, {0.3f, gap, b},   {0.6f, gap, {}},  {0.6f, {}, {}},
    };
    for (auto& [drawn, choices, given] : cases) EXPECT_EQ(ChoiceAt(drawn, choices), given) << drawn;
}

TEST(MergeGridTest, TheClosestFreeCellIsTheFirstOfTheSmallestSquare) {
    // 3 x 3 with a hole on the right.
    std::vector<MergeGridCell> cells;
    for (Vector2Int at : {Vector2Int{1, 1}, {2, 1}, {3, 1}, {1, 2}, {2, 2}, {1, 3}, {2, 3}, {3, 3}})
        cells.push_back({at, MakeShared<GridObject>()});
    MergeGrid grid({3, 3}, cells);
    std::vector<Vector2Int> neighbours;
    for (auto* cell : grid.GetNeighbourCells({2, 2})) neighbours.push_back(cell->GridPosition);
    EXPECT_EQ(neighbours, (std::vector<Vector2Int>{{1, 2}, {2, 1}, {2, 3}}));
    EXPECT_EQ(grid.GetClosestFreeCell({1, 1}), std::nullopt);

    for (Vector2Int at : {Vector2Int{3, 3}, {3, 1}, {1, 2}}) grid.FreeCell(at);
    EXPECT_EQ(grid.GetClosestFreeCell({3, 3}), (Vector2Int{3, 3}));
    EXPECT_EQ(grid.GetClosestFreeCell({2, 2}), (Vector2Int{3, 1})) << "not the nearer one";
    EXPECT_EQ(grid.GetClosestFreeCell({1, 1}), (Vector2Int{1, 2}));
    EXPECT_FALSE(grid.OccupyCell({3, 2}, MakeShared<GridObject>()));
}

}  // namespace
