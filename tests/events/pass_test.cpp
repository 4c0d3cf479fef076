#include <map>
#include <random>

#include "core/GameManager.h"
#include "core/items/CreditItem.h"
#include "core/items/InventoryService.h"
#include "core/save/SaveService.h"
#include "core/statistics/StatisticService.h"
#include "engine/scene/Area.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"
#include "events/core/EventService.h"
#include "events/pass/EventBattlePass.h"
#include "merge/StartedBoard.h"
#include "shop/store/IAPService.h"
#include "story/scenes/CutsceneService.h"
#include "support/Bought.h"
#include "support/Server.h"
#include "trials/EventSwitches.h"
#include "ui/input/InputService.h"
#include "ui/popup/PopupService.h"

using namespace game;

namespace {

EventBattlePass& Pass() { return *GetService<EventService>().GetEventOfType<EventBattlePass>(); }
EventDataBattlePass& Record() { return Pass().EventData(); }
void Do(const BattlePassQuest& quest, int times = 1) {
    GetService<StatisticService>().IncreaseStatistic(quest.QuestStatisticName,
                                                     quest.QuestStatisticAmount * times);
}
bool IsRunning() { return GetService<EventService>().IsActive(Pass()); }

struct PassTest : StartedGame {
    explicit PassTest(std::string scene = "Events") : StartedGame(std::move(scene)) {}

    void Begin() {
        GetService<EventSwitches>().Offer("BattlePass");
        Press("PopupBattlePassStart/continueButton");
        ASSERT_TRUE(game.Until([&] { return game.TryFind("PopupBattlePassQuests"); }));
        EXPECT_EQ(game.Find("PopupBattlePass/page").LocalPosition().y, 0) << "it still rises";
        Press("PopupBattlePassQuests/continueButton");
    }
    /// A pass of the test's own, in place of all others.
    static BattlePassTemplate& OnlyPass() {
        auto pass = MakeShared<BattlePassTemplate>(*Pass().BattlePassTemplates[0]);
        Pass().BattlePassTemplates = {pass};
        return *pass;
    }
    void Press(const char* button) {
        ASSERT_TRUE(game.Until([&] { return game.TryFind(button); })) << button;
        game.Seconds(1);
        game.Tap(button);
        game.Seconds(1);
    }
    void Later(int days) {
        game.Now = game.Now + TimeSpan::FromDays(days);
        game.Seconds(1.1);
    }
};

TEST_F(PassTest, QuestsLeadFromGiftToGift) {
    Begin();
    ASSERT_EQ(Record().ActiveQuestIdentifiers.size(), 6u);
    const auto quests = Pass().Quests().Active();
    EXPECT_EQ(quests[0]->QuestType, BattlePassQuestType::Endless);
    Press("PopupBattlePass/closeButton");
    Do(*quests[0], 2);  // 5 each
    Do(*quests[1]);     // 15
    EXPECT_EQ(Pass().CountWaiting(), 3);
    EXPECT_EQ(game.Get<Text>("BattlePassButton/count").Content(), "3");

    game.Tap("BattlePassButton");
    ASSERT_TRUE(game.Until([&] { return game.TryFind("PopupBattlePassQuests"); }));
    EXPECT_EQ(game.Find("PopupBattlePassQuests/quests").ChildCount(), 2u) << "a line for each quest";
    Press("PopupBattlePassQuests/continueButton");
    ASSERT_TRUE(game.Until([] { return Record().BattlePassStepIndex == 2; }));
    game.Seconds(2);
    EXPECT_EQ(Pass().HeldAmount(), 25 - 5 - 10);
    EXPECT_EQ(game.Get<Text>("purse/label").Content(), "10/15");

    const int energy = Owned("Energy");
    game.Tap("free/claimRewardButton");
    EXPECT_EQ(Owned("Energy"), energy + 20);
    Press("PopupEventReward/closeButton");
    Press("PopupBattlePass/closeButton");
    Restart();
    EXPECT_EQ(Pass().CountWaiting(), 1) << "the gift of the second step";
    EXPECT_EQ(Pass().HeldAmount(), 10);
}

TEST_F(PassTest, BehindTheLastStepNothingCallsThePlayerButGifts) {
    OnlyPass().BattlePassSteps.resize(2);
    Begin();
    const auto quests = Pass().Quests().Active();
    Do(*quests[1]);  // 15, which both steps take
    Press("PopupBattlePass/closeButton");
    game.Tap("BattlePassButton");
    Press("PopupBattlePassQuests/continueButton");
    ASSERT_TRUE(game.Until([] { return !Pass().CurrentStep(); }));
    game.Seconds(2);
    EXPECT_FALSE(game.TryFind("questRow"));
    Press("PopupBattlePass/closeButton");
    Do(*quests[0]);
    EXPECT_EQ(Pass().CountWaiting(), 2) << "gifts";
    Later(7);
    game.Seconds(2);
    EXPECT_FALSE(GetService<PopupService>().IsAnyPopupOpen());
}

/// Of which others may ask, too.
TEST_F(PassTest, AQuestMayCountAnything) {
    auto& pass = OnlyPass();
    auto quest = MakeShared<BattlePassQuest>(*pass.BattlePassQuests[0]);
    quest->QuestStatisticName = "merge";
    quest->QuestStatisticAmount = 5;
    quest->QuestType = BattlePassQuestType::Endless;
    pass.BattlePassQuests = {quest};
    auto& statistics = GetService<StatisticService>();
    statistics.SetStatistic("merge", 100);
    Begin();
    statistics.IncreaseStatistic("merge", 2);
    EXPECT_EQ(game.Get<Text>("quest/questProgressSlider/label").Content(), "2/5") << "as a gift's coins may";
    Press("PopupBattlePass/closeButton");
    statistics.IncreaseStatistic("merge", 10);
    EXPECT_EQ(Pass().FinishQuests(), 2 * quest->QuestRewardAmount);
    EXPECT_EQ(Pass().Quests().Amount(*quest), 2);
    EXPECT_EQ(statistics.GetStatisticAmount("merge"), 112);
    statistics.SetStatistic("merge", 0);  // as some are by whoever counts them
    EXPECT_EQ(Pass().CountWaiting(), 0);
}

TEST_F(PassTest, NobodyNeedsToWatchWhatABusyWeekHasBrought) {
    Begin();
    Press("PopupBattlePass/closeButton");
    for (auto& quest : Pass().Quests().Active()) Do(*quest);
    game.Tap("BattlePassButton");
    Press("PopupBattlePassQuests/continueButton");
    const auto flies = [&] { return game.TryFind("FlyingIconEffect_V4") != nullptr; };
    EXPECT_TRUE(game.Until(flies));
    game.Tap("premiumButton");
    game.Seconds(1);
    EXPECT_FALSE(game.Until(flies, 5)) << "over what the player reads";
    Pass().OnPremiumBought.Raise();
    EXPECT_TRUE(game.Until(flies));
    EXPECT_LT(game.Get<Slider>("purse/progressSlider").Value(), 1) << "the rest is still to come";
    game.Tap("PopupBattlePass/closeButton");
    EXPECT_TRUE(game.Until([&] { return !game.TryFind("PopupBattlePass"); }));
    EXPECT_FALSE(game.TryFind("FlyingIconEffect_V4")) << "it would land in the park";
    EXPECT_EQ(Record().BattlePassStepIndex, 6) << "95 were paid, and taken";
    EXPECT_EQ(game.Get<Text>("BattlePassButton/count").Content(), "6") << "gifts wait";
}

TEST_F(PassTest, EachWeekBringsOtherQuestsAndPaysThoseThatAreDone) {
    Begin();
    Press("PopupBattlePass/closeButton");
    const auto quests = Pass().Quests().Active();
    Do(*quests[0]);
    Do(*quests[2]);
    GetService<StatisticService>().IncreaseStatistic(quests[0]->QuestStatisticName, 3);
    auto& other = GetService<PopupService>().OpenPopup("PopupFilmTicket");
    Later(7);
    GetService<StatisticService>().IncreaseStatistic("EventCount_PassMerge", 1);
    game.Seconds(1);
    EXPECT_FALSE(game.TryFind("PopupBattlePassQuests")) << "it would lie over the other one";
    other.Close();
    Press("PopupBattlePassQuests/continueButton");
    EXPECT_EQ(Pass().Quests().Active()[0], quests[0]) << "goes on";
    EXPECT_EQ(Pass().Quests().Amount(*quests[0]), 3);
    EXPECT_EQ(Record().ActiveQuestIdentifiers.size(), 6u);
    EXPECT_EQ(Record().BattlePassStepIndex, 2) << "20 were paid, and the open pass has taken 15";
    for (auto& quest : Pass().Quests().Active())
        if (quest != quests[0]) EXPECT_LE(Pass().Quests().Amount(*quest), 1);

    game.Now = game.Now - TimeSpan::FromDays(5);
    game.Seconds(1.1);
    EXPECT_LE(Record().QuestEndTime, game.Now + TimeSpan::FromDays(7)) << "with the clock put back";
}

/// With nothing counted since the old one ended, for who opens the page, and for who has it open.
TEST_F(PassTest, ANewWeekMayBeginOnThePage) {
    Begin();
    for (int steps : {2, 3}) {
        Do(*Pass().Quests().Active()[1]);  // 15, for 5 and 10, and then for 15
        const bool isOpen = steps == 3;
        if (!isOpen) Press("PopupBattlePass/closeButton");
        Later(7);
        if (!isOpen) game.Tap("BattlePassButton");
        Press("PopupBattlePassQuests/continueButton");
        EXPECT_EQ(Record().BattlePassStepIndex, steps);
        EXPECT_EQ(game.Get<Text>("purse/label").Content(), "0/15");
    }
    Press("PopupBattlePass/closeButton");
    EXPECT_FALSE(game.TryFind("PopupBattlePass")) << "it has opened twice";
}

TEST_F(PassTest, WhoLeavesThePageAtOnceHearsOfNewQuestsNextTime) {
    Begin();
    Press("PopupBattlePass/closeButton");
    Later(7);
    game.Tap("BattlePassButton");
    game.Seconds(0.3);
    game.Tap("PopupBattlePass/closeButton");
    game.Seconds(1);
    EXPECT_FALSE(GetService<PopupService>().IsAnyPopupOpen());
    Press("BattlePassButton");
    EXPECT_TRUE(game.TryFind("PopupBattlePassQuests"));
}

/// Else it would have the page behind itself, blurred, for as long as it is open.
TEST_F(PassTest, WhatComesNextWaitsUntilThePageHasGone) {
    Begin();
    GetService<EventSwitches>().Offer("MergeMadness");
    game.Seconds(1);
    game.Tap("PopupBattlePass/closeButton");
    ASSERT_TRUE(game.Until([&] { return game.TryFind("PopupMergeRushStart"); }));
    EXPECT_FALSE(game.TryFind("PopupBattlePass"));
}

TEST_F(PassTest, AtTheEndThePlayerGetsWhatIsListed) {
    Begin();
    Press("PopupBattlePass/closeButton");
    const int energy = Owned("Energy");
    Do(*Pass().Quests().Active()[1]);
    GetService<EventSwitches>().End("BattlePass");
    game.Seconds(2);
    EXPECT_EQ(Owned("Energy"), energy);
    EXPECT_EQ(Pass().GetAlreadyUnlockedRewards().size(), 2u);
    Restart();
    EXPECT_TRUE(IsRunning()) << "who leaves now loses nothing";
    Press("PopupBattlePassEnd/collectButton");
    EXPECT_GE(Owned("Energy"), energy + 20);
    EXPECT_EQ(Owned("merge_reward_plant_4"), 1);
    EXPECT_EQ(Owned("Pass_Garden"), 0);
    EXPECT_FALSE(IsRunning());
    EXPECT_FALSE(GetService<EventService>().IsAnyEventStartingOrEnding());
}

TEST_F(PassTest, AStepMayHaveAnyGifts) {
    const BattlePassReward free{.RewardItems = {{"Diamond", 1}}},
        golden{.RewardType = BattlePassRewardType::Premium, .RewardItems = {{"Diamond", 10}}};
    OnlyPass().BattlePassSteps = {{5, {golden}}, {5, {}}, {5, {free, golden, free, golden}}, {5, {golden}}};
    Begin();
    Press("PopupBattlePass/closeButton");
    GameManager::Instance->StartGameState(GameState::MergeGrid);
    CreditItem("Pass_Garden", 15);
    Pass().OpenEventPopup();
    game.Seconds(1);
    EXPECT_EQ(Pass().CountWaiting(), 2);
    const int diamonds = Owned("Diamond");
    Press("step3/free/claimRewardButton");
    EXPECT_EQ(Owned("Diamond"), diamonds + 1);
    Record().BattlePassPremium = true;
    EXPECT_EQ(Pass().CountWaiting(), 1 + 3);
}

TEST_F(PassTest, OneWithoutQuestsIsOnlyItsPage) {
    OnlyPass().BattlePassQuests.clear();
    GetService<EventSwitches>().Offer("BattlePass");
    Press("PopupBattlePassStart/continueButton");
    ASSERT_TRUE(game.Until([&] { return game.TryFind("PopupBattlePass"); }));
    Later(8);
    EXPECT_FALSE(game.TryFind("PopupBattlePassQuests"));
    Press("PopupBattlePass/closeButton");
    EXPECT_FALSE(GetService<PopupService>().IsAnyPopupOpen());
}

TEST_F(PassTest, TheNextStepStaysInSightAboveHighOnes) {
    const BattlePassReward golden{.RewardType = BattlePassRewardType::Premium,
                                  .RewardItems = {{"Diamond", 10}}};
    OnlyPass().BattlePassSteps = {{5, {}}, {1000, {}}, {5, {}}, {5, {golden, golden, golden, golden}}};
    Begin();
    Press("PopupBattlePass/closeButton");
    Do(*Pass().Quests().Active()[0]);
    game.Tap("BattlePassButton");
    Press("PopupBattlePassQuests/continueButton");
    game.Seconds(5);
    EXPECT_EQ(Record().BattlePassStepIndex, 1);
    EXPECT_TRUE(game.Get<ScrollView>("PopupBattlePass/scrollRect").Shows(game.Get<Area>("step2")));
}

struct PassWithScenes : PassTest {
    PassWithScenes() : PassTest("FirstRush") {}
};

TEST_F(PassWithScenes, AGiftMayBeAScene) {
    Begin();
    Press("PopupBattlePass/closeButton");
    CreditItem("Pass_Garden", 250);
    GameManager::Instance->StartGameState(GameState::MergeGrid);
    game.Seconds(2);
    Pass().OpenEventPopup();
    game.Seconds(1);
    EXPECT_EQ(Record().BattlePassStepIndex, 10);
    const int coins = Owned("Coin");
    game.Tap("step10/free/claimRewardButton");
    game.Seconds(1);
    EXPECT_TRUE(GetService<CutsceneService>().CutscenePlaying());
    EXPECT_FALSE(game.TryFind("PopupBattlePass"));
    EXPECT_EQ(GameManager::Instance->GameState(), GameState::Beautify);
    EXPECT_TRUE(game.Until([] { return !GetService<CutsceneService>().CutscenePlaying(); }, 30));
    EXPECT_EQ(Owned("Coin"), coins) << "not this time";
    game.Seconds(1);
    Pass().OpenEventPopup();
    game.Seconds(1);
    EXPECT_TRUE(game.TryFind("step10/free/rewardClaimedObject"));
}

TEST_F(PassWithScenes, ASceneWaitsForTheOneBeforeIt) {
    const auto gift = [](const char* scene) {
        return BattlePassReward{.RewardItems = {{"Coin", 1}},
                                .Cutscene = App::Content().Get<CutsceneData>(scene)};
    };
    BattlePassReward first = gift("PassGarden"), second = gift("PassSeaside"), golden = gift("PassForest");
    second.NeededCutscene = golden.NeededCutscene = first.Cutscene;
    golden.RewardType = BattlePassRewardType::Premium;
    OnlyPass().BattlePassSteps = {{5, {first}}, {5, {second, golden}}};
    Begin();
    Press("PopupBattlePass/closeButton");
    CreditItem("Pass_Garden", 10);
    Pass().OpenEventPopup();
    game.Seconds(1);
    EXPECT_EQ(Pass().GetAlreadyUnlockedPremiumRewards().at(0).ItemIdentifier, "") << "sold as a scene";
    game.Tap("step2/claimRewardButton");
    game.Seconds(0.5);
    EXPECT_TRUE(game.TryFind("SimpleTextEffect")) << "says why not";
    EXPECT_EQ(Pass().CountWaiting(), 2);
    for (auto* step : {"step1/claimRewardButton", "step2/claimRewardButton"}) {
        game.Tap(step);
        game.Seconds(1);
        EXPECT_TRUE(GetService<CutsceneService>().CutscenePlaying());
        EXPECT_TRUE(game.Until([] { return !GetService<CutsceneService>().CutscenePlaying(); }, 30));
        Pass().OpenEventPopup();
        game.Seconds(1);
    }
    EXPECT_EQ(Pass().CountWaiting(), 0);
}

TEST_F(PassWithScenes, ItMayBeginWithOne) {
    OnlyPass().Cutscene = App::Content().Get<CutsceneData>("PassGarden");
    GetService<EventSwitches>().Offer("BattlePass");
    Press("PopupBattlePassStart/continueButton");
    EXPECT_TRUE(GetService<CutsceneService>().CutscenePlaying());
    EXPECT_TRUE(game.Until([&] { return game.TryFind("PopupBattlePass"); }, 20));
    EXPECT_FALSE(GetService<CutsceneService>().CutscenePlaying());
}

TEST_F(PassTest, OneThatAnUpdateHasRemovedEndsQuietly) {
    Begin();
    Record().BattlePassPremium = true;
    RestartWith("\"BattlePassIdentifier\":\"Garden\"", "\"BattlePassIdentifier\":\"Dinosaurs\"");
    EXPECT_TRUE(game.Until([] { return !IsRunning(); }));
    EXPECT_FALSE(GetService<PopupService>().IsAnyPopupOpen());
    Begin();
    EXPECT_TRUE(IsRunning());
    EXPECT_TRUE(Record().BattlePassPremium) << "it is paid for";
}

/// Two passes of somebody who looks in for a moment every few days, taps here and there, and may buy the
/// golden row on any day, with all that can happen to a payment.
struct PaidPassTest : testing::Test, WithLog {
    Server server{{"--allow-after", "1000000"}};
    Game game{"Events", server.Uri()};
    std::mt19937 random{26};
    std::map<std::string, int> Before, Earned;  // of what nothing else gives in this scene
    int GoldenRows = 0;

    PaidPassTest() {
        WaitForStore();
        for (auto* item : {"Diamond", "AdCoin", "merge_reward_plant_4", "merge_reward_source_battlepass_1"})
            Before[item] = Owned(item);
    }
    void WaitForStore() {
        ASSERT_TRUE(game.Until([] { return HasStarted() && GetService<IAPService>().IAPInitialized(); }, 60));
        GetService<EventService>().OnEventEnded.Add(&Pass(), [this] { Count(); });
        game.Seconds(1);
    }
    /// What a run was worth, when all has been given.
    void Count() {
        auto& run = Record();
        GetService<SaveService>().ExternalSave();  // or an empty battery would have it end once more
        GoldenRows += run.BattlePassPremium;
        for (int i = 0; i < run.BattlePassStepIndex; ++i) {
            for (auto& reward : Pass().Steps()[i].BattlePassRewards) {
                if (reward.RewardType == BattlePassRewardType::Premium && !run.BattlePassPremium) continue;
                for (auto& gift : reward.Items()) Earned[gift.ItemIdentifier] += gift.ItemAmount;
            }
        }
    }
    void PlayABit() {
        for (auto& quest : Pass().Quests().Active())
            GetService<StatisticService>().IncreaseStatistic(
                quest->QuestStatisticName, static_cast<int>(random() % quest->QuestStatisticAmount) / 3);
    }
    void TapSomething() {
        static constexpr const char* Buttons[] = {"TrialStoreSheet/payButton",
                                                  "TrialStoreSheet/askButton",
                                                  "TrialStoreSheet/refuseButton",
                                                  "PopupStandard/actionButton",
                                                  "PopupEventReward/closeButton",
                                                  "PopupBattlePassBuy/buyButton",
                                                  "PopupBattlePassBuy/closeButton",
                                                  "continueButton",
                                                  "collectButton",
                                                  "claimRewardButton",
                                                  "premiumButton",
                                                  "PopupBattlePass/closeButton",
                                                  "BattlePassButton"};
        const char* button = Buttons[random() % std::size(Buttons)];
        const bool isSheet = std::string_view(button).starts_with("TrialStore");
        if (game.TryFind(button) && (isSheet || random() % 2 == 0))
            game.Tap(game.PlaceOf(button));  // whatever lies over it
        game.Seconds(0.4);
    }
    void Visit() {
        for (int i = 0; i < 25; ++i) {
            if (i % 12 == 5 && IsRunning()) PlayABit();
            TapSomething();
        }
        if (random() % 2 == 0) AllowPayments(server);
        if (random() % 3 != 0) return;
        if (random() % 2 == 0) game.Find("saveService").Destroy();  // no last save, as with an empty battery
        game.Restart();
        WaitForStore();
    }
};

TEST_F(PaidPassTest, APaymentThatComesLateOpensTheRowOfTheNextPass) {
    auto press = [&](const char* button) {
        ASSERT_TRUE(game.Until([&] { return game.TryFind(button); }, 30)) << button;
        game.Seconds(1);
        for (int i = 0; i < 2 && game.TryFind("PopupStandard"); ++i) {  // tell of the payment
            game.Get<BasePopup>("PopupStandard").Close();
            game.Seconds(1);
        }
        if (game.TryFind(button)) game.Tap(button);
        game.Seconds(1);
    };
    GetService<EventSwitches>().Offer("BattlePass");
    for (auto* button : {"PopupBattlePassStart/continueButton", "PopupBattlePassQuests/continueButton",
                         "premiumButton", "PopupBattlePassBuy/buyButton", "TrialStoreSheet/askButton"})
        press(button);
    Record().EventEndDate = game.Now;
    EXPECT_FALSE(Record().BattlePassPremium);
    for (auto* button : {"PopupBattlePass/closeButton", "PopupBattlePassEnd/collectButton"}) press(button);
    // Meanwhile an update has given each pass a product of its own.
    for (auto& pass : Pass().BattlePassTemplates) {
        auto updated = MakeShared<BattlePassTemplate>(*pass);
        updated->PremiumProduct = App::Content().Get<ProductTemplate>("diamonds_2");
        pass = updated;
    }
    // The player has it at once, and reads so: stores don't keep a payment for weeks.
    AllowPayments(server);
    EXPECT_TRUE(game.Until([&] { return Bought(server, "battle_pass", "confirmed = 1") == 1; }, 20));
    EXPECT_EQ(Owned("GoldenRow"), 1);
    press("PopupBattlePassStart/continueButton");
    EXPECT_TRUE(game.Until([] { return Record().BattlePassPremium; }));
    EXPECT_EQ(Owned("GoldenRow"), 0);
}

TEST_F(PaidPassTest, EachGiftComesOnceAndEachPaymentOpensOneRow) {
    GetService<EventSwitches>().Offer("BattlePass");
    auto ended = [] { return GetService<StatisticService>().GetStatisticAmount("EventEnded_BattlePass"); };
    for (int visit = 0; ended() < 2 && visit < 60; ++visit) {
        Visit();
        game.Now = game.Now + TimeSpan::FromDays(1 + static_cast<int>(random() % 3));
        ASSERT_FALSE(HasFailure());
    }
    EXPECT_EQ(ended(), 2);
    for (auto& [item, before] : Before) EXPECT_EQ(Owned(item) - before, Earned[item]) << item;
    EXPECT_GT(Earned["Diamond"], 0);
    if (IsRunning()) GoldenRows += Record().BattlePassPremium;
    EXPECT_EQ(Bought(server, "battle_pass", "confirmed = 1"), GoldenRows + Owned("GoldenRow"));
}

}  // namespace
