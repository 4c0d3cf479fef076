#include "merge/hud/MergeGridHeaderWidget.h"

#include "core/GameManager.h"
#include "core/items/CreditItem.h"
#include "core/items/InventoryService.h"
#include "core/statistics/StatisticService.h"
#include "engine/scene/Area.h"
#include "engine/ui/Image.h"
#include "merge/hud/MergeGridHUD.h"
#include "merge/StartedBoard.h"
#include "trials/EventSwitches.h"
#include "trials/TrialHeaderEntries.h"
#include "ui/flights/ItemPlace.h"
#include "ui/flights/RewardFlights.h"
#include "ui/popup/PopupService.h"
#include "ui/popups/PopupStandard.h"
#include "ui/UIService.h"

using namespace game;

namespace {

struct HeaderRowTest : StartedBoard {
    explicit HeaderRowTest(std::string scene = "Practised") : StartedBoard(std::move(scene)) { TakeAllOff(); }

    static MergeGridHeaderWidget& Row() { return GetService<UIService>().Hud<MergeGridHUD>().HeaderWidget(); }
    /// The names of the entries, from left to right.
    std::string Seen() {
        game.Seconds(0.6);  // until all have got there
        std::map<float, std::string> names;
        SceneObject& entries = game.Find("entries");
        for (std::size_t i = 0; i < entries.ChildCount(); ++i) {
            if (entries.Child(i).Active()) names[entries.Child(i).Position().x] = entries.Child(i).Name();
        }
        std::string seen;
        for (auto& [x, name] : names) seen += (seen.empty() ? "" : " ") + name;
        return seen;
    }
    bool IsInView(const std::string& name) {
        const float half = game.Find(name).Area()->Size().x / 2, middle = game.PlaceOf(name).x;
        return middle - half > 0 && middle + half < ScreenSize.x;
    }
    static std::string Hint() {
        SceneObject* target = Row().HintTarget();
        return target ? target->Name() : "";
    }
    static int Amount(const std::string& item) {
        return GetService<InventoryService>().GetInventoryItemStackableAmount(item);
    }
};

struct TrialRowTest : HeaderRowTest {
    TrialRowTest() : HeaderRowTest("HeaderRow") { game.Frames(2); }

    /// Changes an entry, as its feature would.
    template <class Change>
    void Let(const std::string& name, const Change& change) {
        change(Row().Object().Find(name)->Need<TrialHeaderEntry>());
        Row().NewRefresh();
    }
};

TEST_F(TrialRowTest, EntriesStandInTheirOrderWhichHintsFollow) {
    EXPECT_EQ(Seen(), "cook farmer grandmother carpenter");
    EXPECT_EQ(Hint(), "");
    CreditItem("merge_reward_plant_3", 1);
    EXPECT_EQ(Seen(), "cook WaitingReward farmer grandmother carpenter");
    EXPECT_EQ(Hint(), "WaitingReward");

    Let("carpenter", [](auto& entry) { entry.WantsAttention = true; });
    Let("farmer", [](auto& entry) { entry.Place = HeaderPlace::Waiting; });
    EXPECT_EQ(Seen(), "cook WaitingReward grandmother carpenter farmer");
    EXPECT_EQ(Hint(), "WaitingReward");
    Let("farmer", [](auto& entry) { entry.Place = HeaderPlace::Mission, entry.WantsAttention = true; });
    EXPECT_EQ(Seen(), "cook farmer WaitingReward grandmother carpenter");
    EXPECT_EQ(Hint(), "farmer");

    for (auto name : {"grandmother", "carpenter"}) Let(name, [](auto& entry) { entry.IsOver = true; });
    EXPECT_EQ(Seen(), "cook farmer WaitingReward noMissions");
    Let("carpenter", [](auto& entry) { entry.IsOver = false; });
    EXPECT_EQ(Seen(), "cook farmer WaitingReward carpenter");
}

TEST_F(TrialRowTest, TheRowStaysAsItIsWhileAFeatureHoldsIt) {
    auto& feature = GetService<TrialHeaderEntries>();
    feature.Holds = true;
    Let("farmer", [](auto& entry) { entry.IsOver = true; });
    CreditItem("merge_reward_plant_3", 1);
    EXPECT_EQ(Seen(), "cook farmer grandmother carpenter");
    feature.Holds = false;
    EXPECT_EQ(Seen(), "cook WaitingReward grandmother carpenter");

    CreditItem("merge_reward_wood_1", 1);
    game.Seconds(0.5);
    feature.Holds = true;
    for (int i = 0; i < 2; ++i) game.Tap("WaitingReward");
    EXPECT_EQ(Board().Grid().All<GridObject>().size(), 2u) << "the next thing is to be had at once";
}

TEST_F(TrialRowTest, WhatWantsAttentionComesIntoViewOnce) {
    EXPECT_FALSE(IsInView("carpenter"));
    Let("carpenter", [](auto& entry) { entry.WantsAttention = true; });
    game.Seconds(1);
    EXPECT_TRUE(IsInView("carpenter"));

    game.Drag("grandmother", "1000,1940");
    game.Seconds(1);
    EXPECT_FALSE(IsInView("carpenter"));
    EXPECT_EQ(Hint(), "") << "a hand would point at nothing";
    Row().NewRefresh();
    game.Seconds(1);
    EXPECT_FALSE(IsInView("carpenter")) << "the player has looked elsewhere since";

    game.Drag("grandmother", "100,1940");
    GameManager::Instance->StartGameState(GameState::Beautify);
    Let("carpenter", [](auto& entry) { entry.WantsAttention = false; });  // while nobody sees the row
    game.Seconds(1);
    GameManager::Instance->StartGameState(GameState::MergeGrid);
    game.Seconds(1);
    EXPECT_TRUE(IsInView("cook")) << "it begins at its beginning";
}

TEST_F(TrialRowTest, AnEventsCoinsAreOrdinaryOnesWhileItIsShown) {
    auto kind = MakeShared<MergeObjectTemplate>();
    kind->Type = ItemType::FoxCoin;
    kind->CollectableAmount = 7;
    std::vector<ItemType> collected;
    Board().OnMergeObjectCollected.Add(&Row(), [&](ItemType type, int) { collected.push_back(type); });
    auto collect = [&] {
        Board().SpawnMergeObjectAt(kind, MergeObjectState::Free, {4, 5});
        Board().Collect(Board().Grid().Get<BaseMergeObject>({4, 5}));
        game.Seconds(3);
    };
    collect();
    EXPECT_EQ(Amount("FoxCoin"), 7);
    EXPECT_EQ(Amount("Coin"), 0);
    game.Find("farmer").Add<ItemPlace>().SetItems({"FoxCoin"});
    collect();
    EXPECT_EQ(Amount("FoxCoin"), 7);
    EXPECT_EQ(Amount("Coin"), 7);
    EXPECT_EQ(collected, std::vector(2, ItemType::FoxCoin));
}

TEST_F(TrialRowTest, ThingsForTheBoardFlyToWhereTheyWait) {
    auto landing = [&] {
        game.Tap("cook");  // who gives three
        game.Seconds(1.4);
        const Vector2 place = game.PlaceOf("FlyingIconEffect");
        game.Seconds(2);
        return (place - game.PlaceOf("WaitingReward")).Length();
    };
    EXPECT_LT(landing(), 250) << "about where the first will wait";
    EXPECT_EQ(Amount("merge_reward_plant_4"), 2);
    EXPECT_LT(landing(), 120);
}

TEST_F(TrialRowTest, WhatThePlayerHasAlreadyFliesToItsCard) {
    for (auto* card : {"a new one", "one that has been scrolled away"}) {
        CreditItem("merge_reward_plant_4", 1);
        GetService<RewardFlights>().Celebrate({{"merge_reward_plant_4", 1}}, false);
        game.Seconds(1.45);
        EXPECT_LT((game.PlaceOf("FlyingIconEffect_V3") - game.PlaceOf("WaitingReward")).Length(), 60) << card;
        game.Drag("grandmother", "0,1940");
        game.Seconds(1);
        EXPECT_FALSE(IsInView("WaitingReward"));
    }
}

struct CrowdedRowTest : HeaderRowTest {
    CrowdedRowTest() : HeaderRowTest("Events") {}

    void Begin(const std::string& event) {
        GetService<EventSwitches>().Offer(event);
        for (int quiet = 0; quiet < 4; ++quiet) {
            game.Seconds(0.5);
            if (!GetService<PopupService>().IsAnyPopupOpen()) continue;
            GetService<PopupService>().CloseAllPopup();
            quiet = 0;
        }
    }
};

TEST_F(CrowdedRowTest, TheFirstWishIsInSightWhateverElseGoesOn) {
    Begin("MergeMadness");
    Begin("BattlePass");
    GetService<StatisticService>().SetStatistic("merge", 2000);                 // there is a special quest,
    GetService<StatisticService>().SetStatistic("PreCoin_CoinQuest_Pre_1", 1);  // a mission is done,
    CreditItem("merge_reward_plant_3", 1);                                      // and something waits
    EXPECT_TRUE(
        Seen().starts_with("SpecialQuestStartViewModel MissionCard WaitingReward MergeRushCard "
                           "BattlePassCard QuestViewModel"))
        << Seen();
    EXPECT_TRUE(IsInView("QuestViewModel"));
}

TEST_F(CrowdedRowTest, WhatMergesBringForARushIsSeenToArrive) {
    Begin("MergeMadness");
    Begin("BattlePass");
    GetService<StatisticService>().SetStatistic("merge", 2000);
    GetService<StatisticService>().SetStatistic("PreCoin_CoinQuest_Pre_1", 1);
    game.Seconds(1);
    game.Drag("QuestViewModel", "0,1940");
    game.Seconds(1);
    EXPECT_FALSE(IsInView("MergeRushCard"));
    Put("wood_1", {2, 2});
    Put("wood_1", {4, 2});
    Drag({2, 2}, {4, 2});
    float last = -1;
    game.Until([&] {
        auto* chestnut = game.TryFind("MergeMadnessEffect");
        if (chestnut) last = game.PlaceOf(*chestnut).x;
        return last >= 0 && !chestnut;
    });
    EXPECT_GT(last, 50) << "its card has been scrolled away";
}

/// A thing of one kind waits, and then two of another.
struct WaitingRewardsTest : HeaderRowTest {
    static constexpr auto First = "merge_reward_plant_3", Second = "merge_reward_source_plant_1";

    WaitingRewardsTest() {
        CreditItem(First, 1);
        CreditItem(Second, 2);
        game.Seconds(0.5);
    }

    static std::size_t CountThings() { return Board().Grid().All<GridObject>().size(); }
    static void FillAllBut(std::size_t free) {
        while (Board().Grid().FreeCells().size() > free)
            Board().SpawnMergeObject(Kind("wood_1"), MergeObjectState::Free);
    }
    std::string Icon() { return game.Get<Image>("WaitingReward/icon").Sprite().Name(); }
    bool IsIconAtHome() {
        return (game.PlaceOf("WaitingReward/icon") - game.PlaceOf("WaitingReward/home")).Length() < 1;
    }
};

TEST_F(WaitingRewardsTest, TheyArePlacedWhereThereIsRoom) {
    const Vector2Int free{4, 5}, occupied{2, 2}, outside{4, 0};
    const struct {
        const char* Case;
        std::size_t FreeCells;
        std::optional<Vector2Int> To;  // none: a tap
        bool IsPlaced, IsTold;
    } cases[] = {
        {"a tap on a full board", 0, std::nullopt, false, true},
        {"a drag on a full board", 0, free, false, true},
        {"a drag to an occupied cell", 62, occupied, false, true},
        {"a drag to nowhere", 62, outside, false, false},
        {"a drag to a free cell", 62, free, true, false},
        {"a tap", 1, std::nullopt, true, false},
    };
    for (auto& each : cases) {
        SCOPED_TRACE(each.Case);
        TakeAllOff();
        Put("wood_1", occupied);
        FillAllBut(each.FreeCells);
        game.Seconds(1.5);
        EXPECT_EQ(Hint(), each.FreeCells > 0 ? "WaitingReward" : "");
        const int waiting = Amount(First) + Amount(Second);
        const std::size_t things = CountThings();

        each.To ? game.Drag("WaitingReward", PlaceOf(*each.To)) : game.Tap("WaitingReward");
        game.Frames(2);
        EXPECT_EQ(game.TryFind("SimpleTextEffect") != nullptr, each.IsTold);
        EXPECT_EQ(game.TryFind("FlyingIconEffect_V2") != nullptr, each.IsPlaced && !each.To) << "it is there";
        game.Seconds(1);
        EXPECT_EQ(Amount(First) + Amount(Second), waiting - each.IsPlaced);
        EXPECT_EQ(CountThings(), things + each.IsPlaced);
        if (each.IsPlaced && each.To) EXPECT_EQ(At(*each.To), "plant_3");
        EXPECT_TRUE(IsIconAtHome());
        EXPECT_EQ(Icon(), Amount(First) > 0 ? "plant_3" : "sourceplant_1");

        RestartBoard();
        EXPECT_EQ(Amount(First) + Amount(Second), waiting - each.IsPlaced);
        EXPECT_EQ(CountThings(), things + each.IsPlaced);
    }
    TakeAllOff();
    game.Tap("WaitingReward");
    EXPECT_EQ(Seen(), "QuestViewModel") << "of the first wish";
}

TEST_F(WaitingRewardsTest, EveryDragEnds) {
    auto& popups = GetService<PopupService>();
    const std::function<void()> interruptions[] = {
        [&] { popups.OpenPopup<PopupStandard>(OkMessage("Hello", "Look at this!")); },
        [] { GameManager::Instance->StartGameState(GameState::Beautify); },
    };
    for (auto& interrupt : interruptions) {
        game.Press("WaitingReward");
        game.Move(PlaceOf({4, 5}));
        EXPECT_FALSE(IsIconAtHome());
        CreditItem("merge_reward_wood_1", 1);
        interrupt();
        game.Seconds(0.5);
        game.Lift();
        game.Seconds(0.5);
        popups.CloseAllPopup();
        GameManager::Instance->StartGameState(GameState::MergeGrid);
        game.Seconds(1);
        EXPECT_EQ(CountThings(), 0u);
        EXPECT_TRUE(IsIconAtHome());
    }
    game.Press("WaitingReward");
    game.Move(PlaceOf({4, 5}));
    RestartBoard();
    EXPECT_EQ(CountThings(), 0u);
    game.Drag("WaitingReward", PlaceOf({4, 5}));
    EXPECT_EQ(At({4, 5}), "plant_3");
}

TEST_F(WaitingRewardsTest, OneOfAKindThatIsGoneWaitsForAVersionThatKnowsIt) {
    const std::string known = "\"MergeObjectTemplateId\":\"plant_3\"";
    const std::string gone = "\"MergeObjectTemplateId\":\"dinosaur_3\"";
    RestartWith(known, gone);
    Enter();
    EXPECT_EQ(Icon(), "sourceplant_1");
    RestartWith(gone, known);
    Enter();
    EXPECT_EQ(Icon(), "plant_3");
}

}  // namespace
