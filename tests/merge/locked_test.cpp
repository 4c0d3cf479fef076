#include "core/items/CreditItem.h"
#include "core/items/InventoryService.h"
#include "core/statistics/StatisticService.h"
#include "events/core/EventService.h"
#include "merge/hud/BarContent.h"
#include "merge/locked/AdvertRewards.h"
#include "merge/locked/Bubbles.h"
#include "merge/locked/Locks.h"
#include "merge/objects/SelectableRewardObject.h"
#include "merge/StartedBoard.h"
#include "merge/view/GridObjectViewModel.h"
#include "trials/EventSwitches.h"
#include "ui/input/InputService.h"
#include "ui/popup/PopupService.h"

using namespace game;

namespace {

/// An empty board; 200 diamonds are in the purse.
struct LockedThings : StartedBoard {
    const Vector2Int Cell{4, 5};

    LockedThings() { TakeAllOff(); }

    static int Count(const std::string& statistic) {
        return GetService<StatisticService>().GetStatisticAmount(statistic);
    }
    static int Has(const std::string& item) {
        return GetService<InventoryService>().GetInventoryItemStackableAmount(item);
    }
    /// What lies there, and how.
    static std::string StateAt(Vector2Int cell) {
        auto object = Board().Grid().Get<BaseMergeObject>(cell);
        return object ? object->TemplateId + " " + NameOf(object->State) : "";
    }
    static std::size_t CountThings() { return Board().Grid().All<BaseMergeObject>().size(); }
    static bool IsSelected(Vector2Int cell) {
        return GetService<InputService>().Selected() ==
               Board().Grid().GetGridObject(cell)->View()->Get<ISelectable>();
    }
    void Pass(TimeSpan time) {
        game.Now = game.Now + time;
        game.Seconds(1.2);
    }
};

TEST_F(LockedThings, ABubbleBurstsAfterAMinuteUnlessItIsKept) {
    auto& bubbles = GetService<Bubbles>();
    auto lost = Put("love_5", {1, 1}, MergeObjectState::BubbleTrapped);
    auto kept = Put("love_5", {3, 1}, MergeObjectState::BubbleTrapped);
    auto watched = Put("love_5", {5, 1}, MergeObjectState::BubbleTrapped);
    EXPECT_TRUE(bubbles.BurstBubbleObject(kept, true));
    EXPECT_EQ(Has("Diamond"), 200 - Bubbles::BurstBubblePrice(*Kind("love_5")).ItemAmount);
    game.Frames(2);
    EXPECT_TRUE(IsSelected({3, 1}));

    Pass(TimeSpan::FromSeconds(50));
    bubbles.PauseLife(*watched, true);
    Pass(TimeSpan::FromSeconds(50));
    EXPECT_EQ(StateAt({1, 1}), "coin_1 Free");
    EXPECT_EQ(StateAt({3, 1}), "love_5 Free");
    EXPECT_EQ(StateAt({5, 1}), "love_5 BubbleTrapped") << "its time stands still";
    bubbles.PauseLife(*watched, false);
    Pass(TimeSpan::FromSeconds(5));
    EXPECT_EQ(StateAt({5, 1}), "love_5 BubbleTrapped");
    Pass(TimeSpan::FromSeconds(5));
    EXPECT_EQ(StateAt({5, 1}), "coin_1 Free");
    EXPECT_FALSE(bubbles.BurstBubbleObject(lost, false)) << "an advert that comes too late";
    EXPECT_EQ(StateAt({1, 1}), "coin_1 Free");

    auto dear = Put("love_5", Cell, MergeObjectState::BubbleTrapped);
    TakeAll("Diamond");
    EXPECT_FALSE(bubbles.BurstBubbleObject(dear, true));
    Pass(TimeSpan::FromMinutes(2));
    EXPECT_EQ(StateAt(Cell), "love_5 BubbleTrapped") << "the player buys diamonds for it";
    GetService<PopupService>().CloseAllPopup();
    game.Seconds(1);
    Pass(TimeSpan::FromMinutes(1));
    EXPECT_EQ(StateAt(Cell), "coin_1 Free");

    Put("love_5", {1, 3}, MergeObjectState::BubbleTrapped);
    RestartBoard();
    EXPECT_EQ(StateAt({1, 3}), "coin_1 Free");
}

TEST_F(LockedThings, DiamondsOrSomeAdvertsOpenALock) {
    auto& locks = GetService<Locks>();
    auto open = Put("plant_5", {1, 1}, MergeObjectState::PayBlocked);
    const int price = 10 + Bubbles::BurstBubblePrice(*Kind("plant_5")).ItemAmount;
    GetService<InventoryService>().DecreaseInventoryItemStackable("Diamond", 200 - price + 1);
    EXPECT_FALSE(locks.UnlockPayBlockedObjectDiamonds(open));
    EXPECT_EQ(StateAt({1, 1}), "plant_5 PayBlocked");
    CreditItem("Diamond", 1);
    EXPECT_TRUE(locks.UnlockPayBlockedObjectDiamonds(open));
    EXPECT_EQ(StateAt({1, 1}) + " " + std::to_string(Has("Diamond")), "plant_5 Free 0");

    auto source = Put("source_feed_3", Cell, MergeObjectState::PayBlocked);
    source->AddWatchRewardItemName = "adverts_test";
    source->AddsToWatch = 3;
    const UnlockPayBlockedObjectAdReward advert(source);
    for (int watched = 0; watched < 3; ++watched) {
        EXPECT_EQ(Locks::WatchedAdverts(*source), watched);
        EXPECT_EQ(StateAt(Cell), "source_feed_3 PayBlocked");
        advert.Credit();
    }
    EXPECT_EQ(Has("adverts_test"), 0);
    advert.Credit();  // one that was under way
    EXPECT_EQ(Has("adverts_test"), 0);
    game.Frames(2);
    ASSERT_TRUE(Board().Grid().Get<SourceMergeObject>(Cell)) << "it is a source only now";
    EXPECT_TRUE(IsSelected(Cell));

    // Two that count together
    auto first = Put("plant_2", {2, 1}, MergeObjectState::PayBlocked);
    auto second = Put("plant_3", {3, 1}, MergeObjectState::PayBlocked);
    for (auto& [thing, adverts] : {std::pair{first, 3}, {second, 5}}) {
        thing->AddWatchRewardItemName = "adverts_test";
        thing->AddsToWatch = adverts;
    }
    for (int watched = 0; watched < 4; ++watched) UnlockPayBlockedObjectAdReward(second).Credit();
    EXPECT_EQ(Locks::WatchedAdverts(*first), 2) << "the last one is still to be watched";
    UnlockPayBlockedObjectAdReward(first).Credit();
    EXPECT_EQ(StateAt({2, 1}), "plant_2 Free");
    EXPECT_EQ(Locks::WatchedAdverts(*second), 2) << "what was watched for it alone";
}

TEST_F(LockedThings, AnOfferComesEveryFewHoursAndCanBeMadeBetterOnce) {
    Put("source_plant_2", Cell);
    Put("source_woodclay_2", {1, 1});
    GetService<StatisticService>().SetStatistic("merge", 400);
    auto offer = [] {
        for (auto& thing : Board().Grid().All<BaseMergeObject>())
            if (thing->State == MergeObjectState::SpecialPayBlocked) return thing;
        return Shared<BaseMergeObject>();
    };
    const auto hours = [](double count) { return TimeSpan::FromHours(count); };
    Pass(hours(7.9));
    EXPECT_FALSE(offer());
    RestartBoard(-hours(100));  // the clock is put back, which makes nobody wait longer than the whole time
    Pass(hours(8.1));
    ASSERT_TRUE(offer());

    const auto level = offer()->Template->Level;
    EXPECT_GE(level, 3);
    LevelUpSpecialPayBlockedObjectAdReward(offer()).Credit();
    EXPECT_EQ(offer()->Template->Level, level + 1);
    game.Seconds(0.1);
    EXPECT_GT(offer()->View()->Picture().LocalScale().x, 1.05f) << "it bounces";
    EXPECT_EQ(Count(Locks::UpgradedStat), 1);
    RestartBoard(hours(100));
    ASSERT_TRUE(offer()) << "it waits for the player, and no other comes";
    EXPECT_EQ(CountThings(), 3u);

    // This version of the game no longer knows it.
    RestartWith(R"("TemplateId":")" + offer()->TemplateId + '"', R"("TemplateId":"gone_3")");
    Enter();
    Pass(hours(8.1));
    EXPECT_EQ(CountThings(), 3u) << "one has come, and not two";

    // Its whole line leaves the game: the next offer must come all the same.
    Board().RemoveItemType(offer()->Template->Type);
    EXPECT_EQ(Count(Locks::UpgradedStat), 0);
    Pass(hours(8.1));
    ASSERT_TRUE(offer());
    const UnlockSpecialPayBlockedObjectAdReward advert(offer());
    advert.Credit();
    EXPECT_EQ(advert.MergeObject->State, MergeObjectState::Free);
    Pass(hours(8.1));
    EXPECT_TRUE(offer());
}

TEST_F(LockedThings, EachOfferOfTheLayoutCanBeMadeBetter) {
    auto first = Put("plant_5", {1, 1}, MergeObjectState::SpecialPayBlocked);
    auto second = Put("wood_5", {2, 1}, MergeObjectState::SpecialPayBlocked);
    LevelUpSpecialPayBlockedObjectAdReward(first).Credit();
    EXPECT_FALSE(BarContentForOffer(second).SpecialVideo) << "one after another";
    UnlockSpecialPayBlockedObjectAdReward(Board().Grid().Get<BaseMergeObject>({1, 1})).Credit();
    EXPECT_EQ(StateAt({1, 1}), "plant_6 Free");
    EXPECT_TRUE(BarContentForOffer(second).SpecialVideo);
}

TEST_F(LockedThings, AfterAnOfferOfTheLayoutOthersCome) {
    Put("source_plant_2", Cell);
    Put("plant_5", {1, 1}, MergeObjectState::SpecialPayBlocked);
    GetService<StatisticService>().SetStatistic("merge", 400);
    RestartBoard();
    UnlockSpecialPayBlockedObjectAdReward(Board().Grid().Get<BaseMergeObject>({1, 1})).Credit();
    Pass(TimeSpan::FromHours(8.1));
    EXPECT_EQ(Count("spawned_random_payblocked"), 1);
}

TEST_F(LockedThings, AfterEnoughMergesACurrencyRisesInABubble) {
    GetService<StatisticService>().SetStatistic("merge", 250);
    int merges = 0;
    for (; merges < 60 && Count("FirstRandomBubble") == 0; ++merges) {
        TakeAllOff();
        Put("plant_1", {1, 1});
        Board().Drop(Put("plant_1", {2, 2}), {1, 1});
        game.Seconds(0.5);
    }
    EXPECT_GE(merges, 30);
    EXPECT_LE(merges, 40);
    std::string found;
    for (auto& thing : Board().Grid().All<BaseMergeObject>()) found += StateAt(*thing->GridPosition()) + " ";
    EXPECT_TRUE(found.find("_2 BubbleTrapped") != std::string::npos) << found;
}

TEST_F(LockedThings, QuestsTakeFreeThingsFromTheEndOfTheBoardAndAllAtOnce) {
    Put("plant_1", {1, 1});
    Put("plant_1", {2, 2});
    Put("plant_1", {3, 3});
    Put("plant_1", {4, 4}, MergeObjectState::BubbleTrapped);
    Put("wood_2", {5, 5});
    const std::vector<QuestObjective> wishes{QuestObjective(Kind("plant_1"), 2),
                                             QuestObjective(Kind("wood_2"))},
        tooMuch{QuestObjective(Kind("plant_1"), 4)};
    EXPECT_FALSE(Board().TrySubmitObjectsForQuest(tooMuch, {{"Coin", 9}}, false));
    EXPECT_EQ(CountThings(), 5u);

    std::size_t told = 0, updates = 0;
    Board().OnSubmitItemsForMission.Add(&Board(), [&](const std::vector<Shared<BaseMergeObject>>& things) {
        for (auto& thing : things) told += thing->GridPosition().has_value();
    });
    Board().OnMergeGridUpdated.Add(&Board(), [&] { ++updates; });
    EXPECT_TRUE(Board().TrySubmitObjectsForQuest(wishes, {{"Coin", 9}}, true));
    EXPECT_EQ(told, 3u);
    EXPECT_EQ(updates, 1u);
    EXPECT_EQ(At({1, 1}) + At({2, 2}) + At({3, 3}) + At({4, 4}) + At({5, 5}), "plant_1plant_1");
    EXPECT_EQ(Has("Coin"), 9);
    EXPECT_EQ(Has("plant_1"), 2) << "the park is built of these";
}

TEST_F(LockedThings, SellingPaysAndSourcesStay) {
    EXPECT_TRUE(Board().SellObject(Put("plant_5", Cell)));
    EXPECT_FALSE(Board().SellObject(Put("source_plant_2", {1, 1})));
    EXPECT_FALSE(Board().SellObject(Put("plant_5", {2, 1}, MergeObjectState::BubbleTrapped)));
    game.Seconds(2);
    EXPECT_EQ(Has("Coin"), Kind("plant_5")->SellPrice.ItemAmount);
    EXPECT_EQ(CountThings(), 2u);
}

TEST(EventMerges, BringTheEventsOwnThings) {
    Game game("TrialEvents");
    game.Until([&] { return game.TryFind("party"); });
    auto& board = GetService<MergeGridService>();
    game.Until([&] { return board.Grid().Cells().size() > 0; });
    GetService<StatisticService>().SetStatistic("merge", 200);
    for (auto& object : board.Grid().All<GridObject>()) board.DisposeGridObject(object);
    // Bubbles come now and then, too.
    auto countIces = [&] {
        int ices = 0;
        for (int merges = 0; merges < 10; ++merges) {
            const auto kind = board.Lines().GetMergeObjectTemplate("plant_1");
            for (Vector2Int cell : {Vector2Int{1, 1}, {4, 4}})
                board.SpawnMergeObjectAt(kind, MergeObjectState::Free, cell);
            board.Drop(board.Grid().Get<BaseMergeObject>({4, 4}), {1, 1});
            game.Seconds(0.5);
            for (auto& object : board.Grid().All<BaseMergeObject>()) {
                ices += object->TemplateId == "icecream_1";
                board.DisposeGridObject(object);
            }
        }
        return ices;
    };
    EXPECT_EQ(countIces(), 0);
    GetService<EventSwitches>().Offer("Summer party");
    EXPECT_TRUE(GetService<EventService>().StartEvent("Summer party"));
    game.Frames(2);
    EXPECT_GT(countIces(), 5);
}

}  // namespace
