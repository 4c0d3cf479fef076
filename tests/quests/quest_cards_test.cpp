#include <algorithm>

#include "core/GameManager.h"
#include "engine/scene/Area.h"
#include "engine/ui/Button.h"
#include "merge/view/GridObjectViewModel.h"
#include "quests/coin/QuestRewardEventAdditionalSettings.h"
#include "quests/Quests.h"
#include "quests/views/PopupSpecialQuest.h"
#include "quests/views/QuestObjectiveViewModel.h"
#include "quests/views/QuestViewModel.h"
#include "ui/popup/PopupService.h"
#include "ui/popups/PopupStandard.h"

using namespace game;

namespace {

struct QuestCards : Quests {
    using Quests::Quests;

    /// "tick", and "ready" when all is there that somebody wants; empty where nobody wants the thing.
    static std::string MarkAt(Vector2Int cell) {
        SceneObject& thing = Board().Grid().GetGridObject(cell)->View()->Object();
        const bool isReady = thing.Find("underlay")->Active();
        return !thing.Find("check")->Active() ? "" : isReady ? "ready" : "tick";
    }
    std::size_t CountSeen(const std::string& name) const {
        const auto parts = game.Find("entries").AllInChildren<Area>();
        return static_cast<std::size_t>(
            std::count_if(parts.begin(), parts.end(), [&](auto* part) { return part->Name() == name; }));
    }
    /// How far something that flies is from what the card wishes for.
    float FromWish(const QuestViewModel& card, const char* flying) const {
        const auto& wish = card.Object().GetInChildren<QuestObjectiveViewModel>()->Object();
        return (game.PlaceOf(flying) - game.PlaceOf(wish)).Length();
    }
};

/// Who has never played merges what fits, and is paid for it.
struct FirstQuest : StartedBoard {};

TEST_F(FirstQuest, IsFulfilledByTheFirstMergesAndBringsTheNext) {
    const std::pair<Vector2Int, Vector2Int> merges[] = {
        {{3, 4}, {4, 4}}, {{4, 4}, {4, 3}}, {{4, 3}, {2, 7}}, {{2, 7}, {2, 3}}};
    for (auto& [from, to] : merges) {
        EXPECT_FALSE(game.TryFind("buttonSubmit"));
        Drag(from, to);
        game.Seconds(0.5);
    }
    EXPECT_EQ(At({2, 3}), "plant_5");
    game.Tap("buttonSubmit");
    auto& inventory = GetService<InventoryService>();
    EXPECT_EQ(inventory.GetInventoryItemStackableAmount("Coin"), 20) << "before any icon flies";
    EXPECT_EQ(At({2, 3}), "");
    game.Seconds(2);
    EXPECT_FALSE(game.TryFind("buttonSubmit"));
    EXPECT_TRUE(game.TryFind("Figure_Momo")) << "who has the next wish";
    EXPECT_FALSE(game.TryFind("Figure_Jonas"));
}

TEST_F(QuestCards, WhoeverLosesTheirThingToAnotherLosesTickAndButton) {
    Count("merge", 3);
    Count("PreCoin_CoinQuest_Pre_4", 1);
    game.Seconds(1.5);
    Put("wood_2", {2, 1});
    EXPECT_EQ(MarkAt({2, 1}), "ready");
    Put("plant_4", {1, 1});
    game.Seconds(1);
    ASSERT_EQ(CountSeen("buttonSubmit"), 2u) << Wishes();
    Put("wood_2", {3, 1});
    game.Press(PlaceOf({3, 1}));
    game.Move(PlaceOf({4, 2}));
    EXPECT_EQ(MarkAt({3, 1}), "tick") << "it has left its cell";
    game.Lift();
    EXPECT_EQ(MarkAt({4, 2}), "ready");
    Board().DisposeGridObject(Board().Grid().GetGridObject({4, 2}));

    const std::size_t cards = CountSeen("QuestViewModel");
    game.Get<Button>("buttonSubmit").OnClicked.Raise();
    EXPECT_EQ(CountSeen("buttonSubmit"), 0u) << "in the same frame";
    game.Seconds(0.5);
    EXPECT_EQ(CountSeen("QuestViewModel"), cards) << "the row stays as it is";
    game.Seconds(2);
    EXPECT_EQ(CountSeen("tick"), 1u) << "for the tree, which is still there";
}

TEST_F(QuestCards, TheThingsOfANewWishComeOneAfterAnother) {
    Put("plant_5", Free());
    ASSERT_TRUE(Service().TryFinishQuest(Service().GetAllCurrentQuests()[0]));
    auto things = [&] { return game.Find("entries").AllInChildren<QuestObjectiveViewModel>(); };
    ASSERT_TRUE(game.Until([&] { return things().size() == 2; })) << Wishes();
    game.Seconds(0.2);
    EXPECT_GT(things()[0]->Object().LocalScale().x, 0.5f);
    EXPECT_EQ(things()[1]->Object().LocalScale().x, 0);
    game.Seconds(1);
    for (auto* thing : things()) EXPECT_EQ(thing->Object().LocalScale().x, 1);
}

TEST_F(QuestCards, WhoeverLeavesWhileACardPopsInFindsItInFullSize) {
    Put("plant_5", Free());
    ASSERT_TRUE(Service().TryFinishQuest(Service().GetAllCurrentQuests()[0]));
    auto cards = [&] { return game.Find("entries").AllInChildren<QuestViewModel>(); };
    auto isPoppingIn = [&] { return !cards().empty() && cards().back()->Object().LocalScale().x < 0.9f; };
    ASSERT_TRUE(game.Until(isPoppingIn)) << Wishes();
    GameManager::Instance->StartGameState(GameState::Beautify);
    game.Seconds(1);
    GameManager::Instance->StartGameState(GameState::MergeGrid);
    game.Seconds(1);
    EXPECT_EQ(cards().back()->Object().LocalScale().x, 1);
}

TEST_F(QuestCards, WhoeverComesFirstNowGlidesThere) {
    Count("merge", 3);
    game.Seconds(1.5);
    const auto cards = game.Find("entries").AllInChildren<QuestViewModel>();
    ASSERT_EQ(cards.size(), 2u) << Wishes();
    const float first = cards[0]->Position().x, second = cards[1]->Position().x;
    Put(cards[1]->QuestSaveData()->QuestObjectives[0].NeededItemId, {2, 1});
    game.Seconds(0.1);
    EXPECT_LT(cards[1]->Position().x, second);
    EXPECT_GT(cards[1]->Position().x, first) << "it is on its way";
    game.Seconds(0.87);
    EXPECT_LT(FromWish(*cards[1], "FlyingSparkleEffect"), 50) << "the spark finds it there";
    game.Seconds(1);
    EXPECT_EQ(cards[1]->Position().x, first);
    EXPECT_EQ(cards[0]->Position().x, second);
}

TEST_F(QuestCards, WhatIsHandedInFindsItsCardAlsoWhileTheOneBeforeItGoes) {
    Count("merge", 3);
    game.Seconds(1.5);
    const auto cards = game.Find("entries").AllInChildren<QuestViewModel>();
    ASSERT_EQ(cards.size(), 2u) << Wishes();
    for (auto* card : cards) Put(card->QuestSaveData()->QuestObjectives[0].NeededItemId, Free());
    game.Seconds(1.5);
    game.Tap(cards[0]->ButtonSubmit().Object());
    game.Seconds(0.9);
    game.Tap(cards[1]->ButtonSubmit().Object());
    const float before = cards[1]->Position().x;
    game.Seconds(0.45);
    EXPECT_LT(cards[1]->Position().x, before - 1);
    EXPECT_LT(FromWish(*cards[1], "DeliveredThingEffect"), 50);
}

TEST_F(QuestCards, TheSparkFindsItsCardAlsoWhileTheOneBeforeItGoes) {
    Count("merge", 3);
    game.Seconds(1.5);
    const auto cards = game.Find("entries").AllInChildren<QuestViewModel>();
    ASSERT_EQ(cards.size(), 2u) << Wishes();
    auto fulfil = [](auto* card) { Put(card->QuestSaveData()->QuestObjectives[0].NeededItemId, Free()); };
    fulfil(cards[0]);
    game.Seconds(1.5);
    game.Tap("buttonSubmit");
    game.Seconds(0.6);
    fulfil(cards[1]);
    game.Seconds(0.97);
    EXPECT_LT(FromWish(*cards[1], "FlyingSparkleEffect"), 50);
}

TEST_F(QuestCards, ADeliveryThatIsBrokenOffLosesAndBlocksNothing) {
    const struct {
        const char* Case;
        std::vector<const char*> Wished;
        std::function<void()> Interrupt, GoOn;
    } cases[] = {
        {"the player leaves the board",
         {"plant_5"},
         [] { GameManager::Instance->StartGameState(GameState::Beautify); },
         [] { GameManager::Instance->StartGameState(GameState::MergeGrid); }},
        {"a popup opens",
         {"plant_3", "plant_2"},
         [] { GetService<PopupService>().OpenPopup<PopupStandard>(OkMessage("Hello", "Look at this!")); },
         [] { GetService<PopupService>().CloseAllPopup(); }},
        {"the game ends", {"wood_4"}, [&] { Restart(); }, [&] { Enter(); }},
    };
    int coins = 0;
    for (auto& each : cases) {
        SCOPED_TRACE(each.Case);
        for (auto* thing : each.Wished) Put(thing, Free());
        game.Seconds(1);
        coins += Service().GetCoinQuestReward(*Service().GetAllCurrentQuests()[0]);
        game.Tap("buttonSubmit");
        game.Seconds(0.3);
        each.Interrupt();
        game.Seconds(0.5);
        each.GoOn();
        game.Seconds(2);
        EXPECT_EQ(Has("Coin"), coins);
        EXPECT_TRUE(Board().Grid().All<GridObject>().empty());
        EXPECT_EQ(CountSeen("QuestViewModel"), Service().GetAllCurrentQuests().size()) << Wishes();
        EXPECT_FALSE(game.TryFind("buttonSubmit"));
    }
}

TEST_F(QuestCards, ASpecialQuestGoesFromItsOfferToItsReward) {
    Count("merge", 1800);
    game.Seconds(1);
    game.Tap("SpecialQuestStartViewModel");
    game.Seconds(1);
    game.Tap("closeButton");
    game.Seconds(1);
    EXPECT_FALSE(Special().ActiveSpecialQuest()) << "only looked at";
    game.Tap("SpecialQuestStartViewModel");
    GetService<PopupService>().OpenPopup<PopupSpecialQuest>({Special().UnlockedSpecialQuests()[0]});
    for (int i = 0; i < 2; ++i) {
        game.Seconds(1);
        game.Tap("solveButton");
    }
    game.Seconds(1);
    EXPECT_FALSE(game.TryFind("SpecialQuestStartViewModel"));
    EXPECT_TRUE(game.TryFind("SpecialQuestViewModel"));
    EXPECT_EQ(Has("merge_reward_source_chicken&wolf_4"), 1);

    RestartBoard();
    Put("chickwolf_4", {1, 1});
    Put("chickwolf_6", {2, 1});
    EXPECT_EQ(MarkAt({1, 1}), "ready");
    game.Seconds(1);
    const int diamonds = Has("Diamond");
    game.Tap("SpecialQuestViewModel/buttonSubmit");
    game.Seconds(4);
    EXPECT_EQ(Has("Diamond"), diamonds + 40);
    EXPECT_EQ(Has("merge_reward_selectableresourcesource_3"), 1);
    EXPECT_FALSE(game.TryFind("SpecialQuestViewModel"));
}

TEST(EventRewards, GrowWithTheCoinsOfAQuest) {
    const struct {
        int Coins;
        float Rate;
        int Expected;
    } cases[] = {{25, 10, 2}, {35, 10, 4}, {5, 10, 1}, {30, 4, 8}, {10, 4, 2}, {1, 4, 1}, {30, 0, 1}};
    for (auto& each : cases) {
        QuestRewardEventAdditionalSettings settings;
        settings.CoinToRewardRate = each.Rate;
        EXPECT_EQ(settings.RewardFor(each.Coins).ItemAmount, each.Expected)
            << each.Coins << " coins, one for " << each.Rate;
    }
}

struct QuestEvent : QuestCards {
    QuestEvent() : QuestCards("QuestEvent") {}
};

TEST_F(QuestEvent, WhileItRunsQuestsPayForIt) {
    EXPECT_EQ(CountSeen("EventQuestRewardViewModel"), 1u);
    game.Until([&] { return game.TryFind("fair start"); }, 20);
    game.Seconds(0.5);
    game.Tap("actionButton");
    game.Seconds(1);
    GetService<PopupService>().CloseAllPopup();
    game.Seconds(0.5);
    EXPECT_EQ(CountSeen("EventQuestRewardViewModel"), 2u);
    Put("plant_5", {1, 1});
    game.Seconds(0.5);
    game.Tap("buttonSubmit");
    EXPECT_EQ(Has("Ticket"), 2) << "20 coins, one for 8 of them";
    EXPECT_EQ(Has("Coin"), 20);
}

}  // namespace
