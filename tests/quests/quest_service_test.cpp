#include <set>

#include "engine/app/App.h"
#include "engine/content/Content.h"
#include "quests/Quests.h"
#include "support/Allocations.h"

using namespace game;

namespace {

TEST_F(Quests, WhatLiesOnTheBoardFulfilsWishesAndIsPaidOnce) {
    Put("plant_5", {1, 1}, MergeObjectState::BubbleTrapped);
    EXPECT_EQ(Wishes(), "CoinQuest_Pre_1 plant_5 0/1\n") << "only what is free counts";
    EXPECT_EQ(Service().DemandFor(*Kind("plant_5")), Demand::Wanted);
    EXPECT_FALSE(Service().TryFinishQuest(Find("CoinQuest_Pre_1")));

    Put("plant_5", {2, 2});
    EXPECT_EQ(Wishes(), "CoinQuest_Pre_1 plant_5 1/1\n");
    EXPECT_EQ(Service().DemandFor(*Kind("plant_5")), Demand::Ready);
    auto quest = Find("CoinQuest_Pre_1");
    int coinsWhenTold = 0;
    Service().OnQuestFinished.Add(&Service(), [&] { coinsWhenTold = Has("Coin"); });
    EXPECT_TRUE(Service().TryFinishQuest(quest));
    EXPECT_EQ(coinsWhenTold, 20);
    EXPECT_TRUE(quest->Submittable()) << "it keeps its ticks while it says goodbye";
    EXPECT_EQ(At({2, 2}), "");
    EXPECT_FALSE(Service().TryFinishQuest(quest));
    EXPECT_EQ(Has("Coin"), 20);
    EXPECT_EQ(Wishes(), "CoinQuest_Pre_3 plant_3 0/1\nCoinQuest_Pre_3 plant_2 0/1\n")
        << "the next one is there";
    EXPECT_EQ(Service().GetCoinQuestReward(*Find("CoinQuest_Pre_3")),
              Kind("plant_3")->CoinQuestReward + Kind("plant_2")->CoinQuestReward);

    RestartBoard();
    EXPECT_EQ(Wishes(), "CoinQuest_Pre_3 plant_3 0/1\nCoinQuest_Pre_3 plant_2 0/1\n");
}

TEST_F(Quests, TwoMayRelyOnTheSameThingUntilOneGetsIt) {
    Count("PreCoin_CoinQuest_Pre_1", 1);
    Count("PreCoin_CoinQuest_Pre_4", 1);
    game.Seconds(1.5);  // until somebody has a new wish
    Put("plant_4", {1, 1});
    Put("wood_2", {2, 1});
    Put("plant_3", {3, 1});
    Put("plant_2", {4, 1});
    auto first = Find("CoinQuest_Pre_6"), second = Find("CoinQuest_Pre_2");
    Count("merge", 3);
    game.Seconds(1.5);
    second = Find("CoinQuest_Pre_2");
    ASSERT_TRUE(first && second);
    EXPECT_TRUE(first->Submittable() && second->Submittable()) << Wishes();
    EXPECT_TRUE(Service().TryFinishQuest(first));
    EXPECT_FALSE(second->Submittable()) << "in the same frame";
}

TEST_F(Quests, CountingTheSameAgainTakesNoMemory) {
    Put("plant_5", {1, 1});
    Put("wood_1", {2, 1});
    game.Seconds(1);
    Board().ExitMergeGrid();  // or the next hint would be prepared as well
    Board().OnMergeGridUpdated.Raise();
    const Allocations allocations;
    Board().OnMergeGridUpdated.Raise();
    EXPECT_EQ(allocations.Count(), 0);
}

TEST_F(Quests, NewWishesAreMadeUpAfterAWhile) {
    Put("source_plant_2", {7, 9});
    Put("source_woodclay_2", {6, 9});
    SkipFirstHour();
    ASSERT_EQ(CountGenerated(), 3u) << Wishes();
    std::set<std::string> askers;
    for (auto& quest : Service().GetAllCurrentQuests()) askers.insert(quest->ProviderName);
    EXPECT_EQ(askers.size(), 3u) << "each from somebody else";

    auto quest = Service().GetAllCurrentQuests()[0];
    for (auto& objective : quest->QuestObjectives) Put(objective.NeededItemId, Free());
    EXPECT_TRUE(Service().TryFinishQuest(quest));
    game.Seconds(1.5);
    EXPECT_EQ(CountGenerated(), 2u) << "not at once";
    game.Now = game.Now + TimeSpan::FromMinutes(2);
    game.Seconds(1.5);
    EXPECT_EQ(CountGenerated(), 3u);

    const std::string wish = Service().GetAllCurrentQuests()[0]->QuestObjectives[0].NeededItemId;
    RestartWith("\"NeededItemId\":\"" + wish + "\"", "\"NeededItemId\":\"of_old\"");
    EXPECT_EQ(CountGenerated(), 2u) << "there is no such thing any more";
    game.Now = game.Now - TimeSpan::FromDays(10);
    game.Seconds(1.5);
    EXPECT_EQ(CountGenerated(), 3u) << "the clock was put back";
}

TEST_F(Quests, ASpecialQuestTakesItsLinesAlong) {
    Count("merge", 1800);
    ASSERT_EQ(Special().UnlockedSpecialQuests().size(), 1u);
    EXPECT_FALSE(Special().FinishSpecialQuest());
    EXPECT_TRUE(Special().StartSpecialQuest());
    const std::string source = "merge_reward_source_chicken&wolf_4";
    EXPECT_EQ(Has(source), 1);
    Put("chickwolf_4", {1, 1});
    RestartBoard();
    EXPECT_EQ(Has(source), 1) << "it is given once";
    EXPECT_NE(Wishes().find("Chick&Wolf chickwolf_4 1/1"), std::string::npos) << Wishes();
    EXPECT_FALSE(Special().StartSpecialQuest()) << "one at a time";

    EXPECT_FALSE(Special().FinishSpecialQuest());
    Put("chickwolf_6", {2, 1});
    Put("chickwolf_1", {3, 1});
    EXPECT_TRUE(Special().FinishSpecialQuest());
    EXPECT_EQ(At({1, 1}) + At({2, 1}) + At({3, 1}), "coin_1") << "nobody can do anything with them any more";
    EXPECT_EQ(Special().RemovedItemTypes().size(), 2u);
    RestartBoard();
    EXPECT_EQ(Special().RemovedItemTypes().size(), 2u);
    EXPECT_TRUE(Special().UnlockedSpecialQuests().empty());
}

TEST_F(Quests, ASpecialQuestMayWaitForNothingAndNeedSeveralOfAKind) {
    auto& quest = const_cast<SpecialQuestData&>(*App::Content().Get<SpecialQuestData>("Chick&Wolf"));
    quest.StartCondition = {};
    quest.NeededItems = {{Kind("plant_1"), 3}};
    Count("merge", 1);
    EXPECT_TRUE(Special().StartSpecialQuest());
    for (int i = 0; i < 2; ++i) Put("plant_1", Free());
    EXPECT_NE(Wishes().find("Chick&Wolf plant_1 2/3"), std::string::npos) << Wishes();
    EXPECT_FALSE(Special().FinishSpecialQuest());
    Put("plant_1", Free());
    EXPECT_TRUE(Special().FinishSpecialQuest());
}

TEST_F(Quests, AWrittenOneMayPayOtherThingsThanCoins) {
    const auto next = App::Content().Get<QuestCoinPredefinedData>("CoinQuest_Pre_3");
    const_cast<QuestCoinPredefinedData&>(*next).QuestRewards = {{"Diamond", 3}};
    auto deliver = [](const char* name) {
        const auto quest = Find(name);
        for (auto& objective : quest->QuestObjectives) Put(objective.NeededItemId, Free());
        EXPECT_TRUE(Service().TryFinishQuest(quest));
    };
    deliver("CoinQuest_Pre_1");
    const int coins = Has("Coin"), diamonds = Has("Diamond");
    deliver("CoinQuest_Pre_3");
    EXPECT_EQ(Has("Diamond"), diamonds + 3);
    EXPECT_EQ(Has("Coin"), coins);
}

}  // namespace
