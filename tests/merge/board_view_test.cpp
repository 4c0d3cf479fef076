#include <functional>
#include <regex>

#include "core/GameManager.h"
#include "core/items/InventoryService.h"
#include "engine/describe/NameOf.h"
#include "engine/input/Pointer.h"
#include "engine/motion/Animation.h"
#include "engine/ui/Text.h"
#include "merge/input/DragComponent.h"
#include "merge/StartedBoard.h"
#include "merge/view/SourceMergeObjectViewModel.h"
#include "support/WithLog.h"
#include "ui/effects/EffectService.h"
#include "ui/effects/SimpleTextEffect.h"
#include "ui/input/InputService.h"
#include "ui/popup/PopupGate.h"
#include "ui/popup/PopupService.h"

using namespace game;

namespace {

/// An empty board, and what the player sees on it.
struct BoardViews : StartedBoard {
    BoardViews() {
        TakeAllOff();
        game.Seconds(0.3);
    }

    static SceneObject& ViewAt(Vector2Int cell) {
        return Board().Grid().GetGridObject(cell)->View()->Object();
    }
    /// Those of its parts that are seen, such as "web payLock".
    static std::string SeenAt(Vector2Int cell) {
        std::string seen;
        for (auto part : {"bush", "web", "bubble", "topLevel", "videoLock", "payLock", "glow", "selected"})
            if (ViewAt(cell).Find(part)->Active()) seen += (seen.empty() ? "" : " ") + std::string(part);
        return seen;
    }
    static bool IsSelected(Vector2Int cell) {
        return GetService<InputService>().Selected() == ViewAt(cell).Get<ISelectable>();
    }
    static int Energy() { return GetService<InventoryService>().GetInventoryItemStackableAmount("Energy"); }
    void Tap(Vector2Int cell) { game.Tap(PlaceOf(cell)); }
    /// As most people do: beside the middle, and not quite still.
    void TapByFinger(Vector2Int cell) {
        const Vector2 place = PlaceOf(cell) + Vector2{50, 0};
        game.Drag(place, place + Vector2{0, 20}, 0.05);
    }
    /// What the tap on a source throws out has landed.
    std::size_t CountThings() {
        game.Seconds(0.7);
        return Board().Grid().All<GridObject>().size();
    }
};

TEST_F(BoardViews, ThingsShowWhatHoldsThemBack) {
    using enum MergeObjectState;
    const struct {
        std::string Kind;
        MergeObjectState State;
        std::string Seen, SeenBehindOthers;
        bool IsMovable = false;
    } cases[] = {
        {"plant_1", Free, "", "", true},
        {"plant_8", Free, "topLevel", "topLevel", true},
        {"plant_1", BubbleTrapped, "bubble", "bubble", true},
        {"plant_1", Static, "web", "bush"},
        {"plant_8", Static, "web", "bush"},
        {"plant_1", PayBlocked, "web videoLock", "bush"},
        {"energy_3", PayBlocked, "web payLock", "bush"},
        {"plant_1", SpecialPayBlocked, "videoLock", "videoLock"},
    };
    for (auto& each : cases) {
        SCOPED_TRACE(each.Kind + " " + NameOf(each.State));
        const Vector2Int corner{1, 1}, below{1, 2}, beside{2, 1};
        Put(each.Kind, corner, each.State);
        EXPECT_EQ(SeenAt(corner), each.Seen);
        Drag(corner, {4, 4});
        game.Seconds(0.5);
        EXPECT_EQ(At({4, 4}), each.IsMovable ? each.Kind : "");

        TakeAllOff();
        for (Vector2Int wall : {below, beside}) Put("wood_1", wall, Static);
        Put(each.Kind, corner, each.State);
        EXPECT_EQ(SeenAt(corner), each.SeenBehindOthers);
        Tap(corner);
        EXPECT_EQ(IsSelected(corner), each.SeenBehindOthers != "bush");
        GetService<InputService>().ForceDeselect();
        Board().DisposeGridObject(Board().Grid().GetGridObject(below));
        EXPECT_EQ(SeenAt(corner), each.Seen) << "nothing hides it any more";
        TakeAllOff();
        game.Seconds(0.2);
    }
}

TEST_F(BoardViews, AThingStaysInTheHandAndGlowsOverWhatItMergesWith) {
    Put("plant_1", {2, 2});
    Put("plant_1", {5, 5});
    Put("wood_1", {5, 2});
    auto& held = ViewAt({2, 2});
    auto scaleOfPartner = [] { return ViewAt({5, 5}).Find("sprite")->LocalScale().x; };

    game.Press(PlaceOf({2, 2}));
    EXPECT_NE(held.Find("sprite")->LocalScale().x, 1) << "it answers at once";
    game.Move(PlaceOf({5, 2}));
    game.Seconds(0.2);
    EXPECT_GT(scaleOfPartner(), 1.05f) << "new players are shown where it fits";
    EXPECT_EQ(SeenAt({2, 2}) + SeenAt({5, 2}) + SeenAt({5, 5}), "");
    for (auto& object : Board().Grid().All<GridObject>()) object->OnGridObjectUpdated.Raise();
    game.Seconds(0.5);
    EXPECT_EQ(MergeGridService::CellAt(held.Position()), (Vector2Int{5, 2}));
    EXPECT_LT(held.Position().z, ViewAt({5, 2}).Position().z) << "it must cover the other";

    game.Move(PlaceOf({5, 5}));
    EXPECT_EQ(SeenAt({2, 2}) + " " + SeenAt({5, 5}), "glow glow");
    for (Vector2Int edge : {Vector2Int{4, 1}, {4, 9}}) {
        game.Move(PlaceOf(edge));
        EXPECT_EQ(SeenAt({2, 2}) + SeenAt({5, 5}), "");
        EXPECT_FALSE(game.TryFind("carriedThing")) << "it lacks the marks that a thing has on the board";
    }
    game.Move(PlaceOf({5, 5}));
    game.Lift();
    EXPECT_EQ(SeenAt({2, 2}), "") << "it is about to go";
    game.Seconds(0.6);
    EXPECT_EQ(At({5, 5}), "plant_2");
    EXPECT_EQ(SeenAt({5, 5}), "selected");
    EXPECT_EQ(scaleOfPartner(), 1);
}

TEST_F(BoardViews, EveryDragEnds) {
    const Vector2Int from{3, 3}, to{5, 3};
    Put("plant_1", from);
    game.Drag(PlaceOf(from), PlaceOf(to), Game::FrameSeconds);
    EXPECT_EQ(At(to), "plant_1") << "a flick of one frame is a drag, too";

    Put("plant_1", from);
    game.Press(PlaceOf(to));
    game.Move(PlaceOf({5, 5}));
    EXPECT_EQ(SeenAt(from), "");
    EXPECT_TRUE(ViewAt(from).Find("sprite")->Need<Animation>().Playing());
    const float size = ViewAt(from).Find("thing")->Scale().x;
    Board().DisposeGridObject(Board().Grid().GetGridObject(to));  // under the finger
    EXPECT_NEAR(ViewAt(from).Find("thing")->Scale().x, size, 0.01f) << "it comes to rest softly";
    EXPECT_FALSE(ViewAt(from).Find("sprite")->Need<Animation>().Playing()) << "it still beckons";
    game.Seconds(0.3);
    game.Lift();
    EXPECT_EQ(GetService<InputService>().Selected(), nullptr);
    Drag(from, to);
    game.Seconds(0.3);
    EXPECT_EQ(At(to), "plant_1");
    EXPECT_EQ(ViewAt(to).Position(), MergeGridService::GetCellWorldPosition(to));
}

TEST_F(BoardViews, AFlickBetweenTwoPicturesCarriesWhatItBeganOn) {
    Put("plant_1", {2, 3});
    Put("wood_1", {4, 3});
    App::Pointer().Press(PlaceOf({2, 3}));
    App::Pointer().Move(PlaceOf({4, 3}));
    App::Pointer().Release(PlaceOf({6, 3}));
    game.Seconds(0.5);
    EXPECT_EQ(At({2, 3}) + At({4, 3}) + At({6, 3}), "wood_1plant_1");
}

TEST_F(BoardViews, AThumbCarriesWhileTheOtherOneIsLeavingTheGlass) {
    const int beside = 1, thumb = 2;
    for (int framesAlone : {0, 1, 10}) {
        SCOPED_TRACE(framesAlone);
        Put("plant_1", {2, 3});
        App::Pointer().Press(PlaceOf({5, 5}), beside);
        App::Pointer().Press(PlaceOf({2, 3}), thumb);
        game.Frames(2);
        App::Pointer().Move(PlaceOf({4, 3}), thumb);
        game.Frames(2);
        App::Pointer().Release(PlaceOf({5, 5}), beside);
        game.Frames(framesAlone);
        App::Pointer().Release(PlaceOf({4, 3}), thumb);
        game.Seconds(0.5);
        EXPECT_EQ(At({4, 3}), "plant_1");
        TakeAllOff();
    }
}

TEST_F(BoardViews, TheGameCanBeClosedWithAThingInTheHand) {
    Put("plant_1", {2, 2});
    game.Press(PlaceOf({2, 2}));
    game.Move(PlaceOf({4, 4}));
    WithLog log;
    RestartBoard();
    EXPECT_EQ(log.Logged.find("[DragComponent]"), std::string::npos) << log.Logged;
    EXPECT_EQ(CountThings(), 1u);
}

TEST_F(BoardViews, TheBarsStandBesideABoardOfAnySize) {
    for (auto theme : {MergeGridTheme::Grass, MergeGridTheme::Desert}) {
        Board().StartMergeGrid(theme);
        game.Frames();
        const float halfACell = GetService<MergeCameraService>().TilemapCellSize() / 2;
        const float top = PlaceOf({1, 1}).y + halfACell;
        const float bottom = PlaceOf({1, Board().Grid().Size().y}).y - halfACell;
        EXPECT_NEAR(game.PlaceOf("headerWidget").y - top, 162, 10) << NameOf(theme);
        EXPECT_NEAR(bottom - game.PlaceOf("infoWidget").y, 162, 10) << NameOf(theme);
    }
}

TEST_F(BoardViews, WordsToThePlayerStandInTheMiddleOfTheScreen) {
    auto& effects = GetService<EffectService>();
    effects.StartCanvasEffect<SimpleTextEffect>(
        "SimpleTextEffect", {.Text = "Hello!", .StartPosition = effects.OnCanvas(ScreenSize / 2)});
    game.Frames(2);
    EXPECT_FLOAT_EQ(game.PlaceOf("SimpleTextEffect").x, ScreenSize.x / 2);
}

TEST_F(BoardViews, ATapSelectsASourceAndFurtherOnesUseIt) {
    Put("source_plant_2", {4, 5});
    Tap({4, 5});
    EXPECT_TRUE(IsSelected({4, 5}));
    EXPECT_EQ(CountThings(), 1u);
    Tap({4, 5});
    EXPECT_EQ(CountThings(), 2u);

    Drag({4, 5}, {2, 8});
    EXPECT_EQ(CountThings(), 2u) << "letting go is no tap";
    EXPECT_TRUE(IsSelected({2, 8}));
    Tap({2, 8});
    EXPECT_EQ(CountThings(), 3u);
    TapByFinger({2, 8});
    EXPECT_EQ(CountThings(), 4u);

    TakeAllOff();
    Put("source_plant_2", {2, 2});
    Put("source_plant_2", {3, 2});
    Drag({2, 2}, {3, 2});
    EXPECT_EQ(CountThings(), 1u);
    EXPECT_TRUE(IsSelected({3, 2}));
    Tap({3, 2});
    EXPECT_EQ(CountThings(), 2u);
}

TEST_F(BoardViews, WhatTheLastEnergyBringsIsSeenBeforeMoreIsOffered) {
    const Vector2Int source{4, 5};
    Put("source_plant_2", source);
    GetService<InventoryService>().DecreaseInventoryItemStackable("Energy", Energy() - 1);
    Tap(source);
    game.Seconds(0.5);
    Tap(source);
    game.Seconds(0.4);
    EXPECT_FALSE(game.TryFind("PopupRefillEnergy"));
    game.Press(PlaceOf(source));
    game.Move(PlaceOf({2, 8}));
    EXPECT_FALSE(game.TryFind("PopupRefillEnergy")) << "the finger moves something";
    game.Lift();
    EXPECT_TRUE(game.Until([&] { return game.TryFind("PopupRefillEnergy"); }, 1));

    GetService<PopupService>().CloseAllPopup();
    game.Seconds(1);
    GetService<InventoryService>().IncreaseInventoryItemStackable("Energy", 1);
    Tap(source);
    GameManager::Instance->StartGameState(GameState::Beautify);
    game.Seconds(2);
    EXPECT_FALSE(game.TryFind("PopupRefillEnergy")) << "the player has left the board";
}

TEST_F(BoardViews, NothingFliesOnWhenThePlayerLeavesOrAPopupOpens) {
    auto source = Put<SourceMergeObject>("source_plant_2", {4, 5});
    auto expectNothingFliesAfter = [&](const std::function<void()>& change) {
        Board().TrySpawnMergeObject(source);
        Board().Refuse({4, 5}, "No");
        game.Frames(2);
        EXPECT_TRUE(game.TryFind("FlyingIconEffect_V2") && game.TryFind("SimpleTextEffect"));
        change();
        game.Frames();
        EXPECT_FALSE(game.TryFind("FlyingIconEffect_V2") || game.TryFind("SimpleTextEffect"));
    };
    expectNothingFliesAfter([] { GetService<PopupService>().OpenPopup("PopupRefillEnergy"); });
    expectNothingFliesAfter([] { GameManager::Instance->StartGameState(GameState::Beautify); });
    EXPECT_EQ(Board().Grid().All<BaseMergeObject>().size(), 3u);
    for (auto& thing : Board().Grid().All<BaseMergeObject>()) EXPECT_TRUE(thing->View()->Object().Active());
}

TEST_F(BoardViews, WhatStillFliesIsThereAsSoonAsSomethingIsDroppedOnIt) {
    auto source = Put<SourceMergeObject>("source_plant_2", {4, 5});
    for (auto* kind : {"wood_2", "plant_1"}) {
        Put(kind, {1, 1});
        Board().TrySpawnMergeObject(source);
        game.Frames(2);
        Shared<BaseMergeObject> seed;
        for (auto& thing : Board().Grid().All<BaseMergeObject>())
            if (!thing->View()->Object().Active()) seed = thing;
        ASSERT_TRUE(seed);
        Board().Drop(Board().Grid().Get<BaseMergeObject>({1, 1}), *seed->GridPosition());
        EXPECT_TRUE(seed->View()->Object().Active());
        game.Frames(2);
        EXPECT_FALSE(game.TryFind("FlyingIconEffect_V2")) << "it would land on what has come of it";
        TakeAllOff();
        source = Put<SourceMergeObject>("source_plant_2", {4, 5});
    }
}

TEST_F(BoardViews, AFingerUsesOnlyWhatItCameDownOn) {
    const Vector2Int cell{4, 5};
    auto source = Put<SourceMergeObject>("source_plant_2", cell);
    Tap(cell);
    const int energy = Energy();
    game.Press(PlaceOf({4, 7}));
    game.Move(PlaceOf(cell), 0.1);
    game.Lift();
    EXPECT_EQ(CountThings(), 1u);
    EXPECT_EQ(Energy(), energy);

    source->CurrentSpawnObjectCapacity = 1;
    Tap(cell);
    game.Seconds(1);
    GetService<InputService>().ForceDeselect();
    game.Tap(game.PlaceOf("SourceCooldownDisplay"));
    EXPECT_TRUE(IsSelected(cell)) << "the time that it shows lies on the source, not over it";
}

TEST_F(BoardViews, AThingFollowsTheFingerEverywhereUntilItIsCollected) {
    auto& input = GetService<InputService>();
    const Vector2Int cell{2, 7};
    Put("coin_3", cell);
    game.Press(PlaceOf(cell));
    game.Move("buttonBeautify");
    EXPECT_LT((ViewAt(cell).Position() - DragComponent::PlaceUnderFinger()).xy().Length(), 0.01f);
    game.Move(PlaceOf(cell));
    game.Lift();
    game.Seconds(1);

    int selected = 0;
    input.OnSelect.Add(&input, [&] { ++selected; });
    TapByFinger(cell);
    game.Seconds(0.4);  // as newcomers do
    TapByFinger(cell);
    EXPECT_EQ(At(cell), "");
    EXPECT_EQ(input.Selected(), nullptr);
    EXPECT_EQ(selected, 1) << "by the first tap";
}

TEST_F(BoardViews, ASourceShowsHowLongItRests) {
    auto marker = [this] { return game.TryFind("SourceCooldownDisplay"); };
    auto resting = Put("source_chicken&wolf_4", {2, 2});
    game.Frames(2);
    EXPECT_TRUE(marker());
    Drag({2, 2}, {3, 2});
    EXPECT_TRUE(marker()) << "it goes along";
    Board().DisposeGridObject(resting);
    game.Frames(2);
    EXPECT_FALSE(marker()) << "it would be seen over what comes there next";

    auto source = Put<SourceMergeObject>("source_plant_2", {4, 5});
    game.Frames(2);
    EXPECT_TRUE(ViewAt({4, 5}).Find("energy")->Active());
    source->CurrentSpawnObjectCapacity = 1;
    Tap({4, 5});
    Tap({4, 5});
    game.Seconds(1);
    EXPECT_FALSE(ViewAt({4, 5}).Find("energy")->Active());
    EXPECT_TRUE(ViewAt({4, 5}).Find("asleep")->Active());
    ASSERT_TRUE(marker());
    const std::string left = game.Get<Text>("SourceCooldownDisplay/label").Content();
    EXPECT_TRUE(std::regex_match(left, std::regex("0[45]:\\d\\d"))) << left;

    GameManager::Instance->StartGameState(GameState::Beautify);
    EXPECT_FALSE(marker()) << "it belongs to the board";
    const int energy = Energy();
    Tap({4, 5});
    Tap({4, 5});
    EXPECT_EQ(Energy(), energy);
    GameManager::Instance->StartGameState(GameState::MergeGrid);
    EXPECT_TRUE(marker());

    game.Now = game.Now + TimeSpan::FromSeconds(source->Source().SpawnObjectCooldown);
    game.Seconds(1.5);
    EXPECT_FALSE(marker());
    EXPECT_TRUE(ViewAt({4, 5}).Find("energy")->Active());
    EXPECT_FALSE(ViewAt({4, 5}).Find("asleep")->Active());

    Board().PlaceObject(NewMergeObject(Kind("source_chicken&wolf_4")), Vector2Int{2, 2}, {});
    game.Frames(2);
    EXPECT_FALSE(marker()) << "it is still on its way to its cell";
    game.Seconds(1);
    EXPECT_TRUE(marker());
}

TEST_F(BoardViews, BetterThingsAreCelebratedMoreAndNewOnesMost) {
    const struct {
        std::string Kind, Effect;
        bool IsNew;
    } merges[] = {{"plant_1", "MergeSparkleEffect", true},
                  {"plant_1", "MergeSparkleEffect", false},
                  {"plant_3", "MergeSparkleEffect_4", true},
                  {"plant_7", "MergeSparkleEffect_6", true}};
    for (auto& [kind, effect, isNew] : merges) {
        SCOPED_TRACE(kind);
        Put(kind, {2, 2});
        Put(kind, {5, 5});
        Drag({2, 2}, {5, 5});
        EXPECT_TRUE(game.Until([&] { return game.TryFind(effect); }, 1));
        game.Seconds(0.2);  // by then one thing has come of the two
        EXPECT_FALSE(GetService<PopupGate>().IsOpen()) << "what comes by itself would hide it";
        EXPECT_EQ(game.TryFind("DiscoveryEffect") != nullptr, isNew);
        TakeAllOff();
        game.Seconds(1.5);
    }
}

}  // namespace
