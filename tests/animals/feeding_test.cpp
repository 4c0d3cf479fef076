#include <algorithm>
#include <set>

#include "animals/feeding/AnimalService.h"
#include "animals/feeding/AnimalViewRewardEntryRewardEntry.h"
#include "animals/feeding/PopupAnimalView.h"
#include "core/items/CreditItem.h"
#include "core/items/InventoryService.h"
#include "core/statistics/StatisticService.h"
#include "engine/app/App.h"
#include "engine/base/Contains.h"
#include "engine/content/Content.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "events/pass/BattlePassTemplate.h"
#include "events/spin/wheel/WheelOfFortuneTemplate.h"
#include "support/StartedGame.h"
#include "ui/popup/PopupService.h"

using namespace game;

namespace {

struct FeedingTest : StartedGame {
    FeedingTest() {
        game.Seconds(1);
        Count("Cutscene_Arrival", 1);
    }

    static AnimalService& Animals() { return GetService<AnimalService>(); }
    static const AnimalData& Lulu() { return *Animals().Animals().at(0); }
    static int Has(const std::string& item) {
        return GetService<InventoryService>().GetInventoryItemStackableAmount(item);
    }
    static void Count(const std::string& name, int amount) {
        GetService<StatisticService>().SetStatistic(name, amount);
    }
    void OpenLulu() {
        game.Tap("buttonAnimal");
        game.Seconds(1);
        game.Tap("AnimalOverviewEntry");
        game.Seconds(1);
    }
    void Feed() {
        game.Tap("useButton");
        game.Seconds(5);
    }
};

TEST_F(FeedingTest, AnAnimalMovesInAndIsMarkedUntilThereIsNothingToDo) {
    EXPECT_FALSE(game.TryFind("buttonAnimal"));
    EXPECT_TRUE(AnimalData().IsUnlocked()) << "one that waits for nothing is there";
    Count("Gate", 1);
    game.Seconds(0.5);
    EXPECT_TRUE(game.TryFind("buttonAnimal/exclamation"));
    game.Tap("buttonAnimal");
    game.Seconds(1);
    EXPECT_TRUE(game.TryFind("AnimalOverviewEntry/exclamation"));
    EXPECT_EQ(game.Get<Text>("AnimalOverviewEntry/animalNameText").Content(), "Lulu");

    game.Tap("AnimalOverviewEntry");
    game.Seconds(1);
    game.Tap("claimButton");
    game.Seconds(1);
    EXPECT_EQ(Has("Energy"), 100 + Lulu().LevelRewards[0].Rewards[0].ItemAmount);
    EXPECT_FALSE(game.TryFind("claimButton")) << "it is given once";
    GetService<PopupService>().CloseAllPopup();
    game.Seconds(1);
    EXPECT_TRUE(game.TryFind("buttonAnimal"));
    EXPECT_FALSE(game.TryFind("buttonAnimal/exclamation"));

    CreditItem("AnimalPiece_Common", 6);
    game.Seconds(0.1);
    EXPECT_TRUE(game.TryFind("buttonAnimal/exclamation")) << "these are enough for a level";
    Restart();
    game.Seconds(1);
    EXPECT_TRUE(game.TryFind("buttonAnimal/exclamation"));
}

TEST_F(FeedingTest, AnimalsAndWhatTheirLevelsBringMayHavePicturesOfTheirOwn) {
    auto animal = [](int index) -> AnimalData& {
        return const_cast<AnimalData&>(*Animals().Animals().at(index));
    };
    auto picture = [&](int index) { return animal(index).StoryCharacter->CharacterSprite; };
    auto shown = [&](const char* name) {
        std::vector<Sprite> sprites;
        for (auto* image : game.Find("popupCanvas").AllInChildren<Image>())
            if (image->Name() == name) sprites.push_back(image->Sprite());
        return sprites;
    };
    animal(0).AvatarSprite = picture(3);
    animal(1).AvatarLockedSprite = picture(4);
    animal(0).LevelRewards[1].GiftIcon = picture(5);
    animal(0).AnimalPuzzleItems[0].AnimalPuzzleItemSprite = picture(1);
    Count("Gate", 1);
    game.Seconds(0.5);
    game.Tap("buttonAnimal");
    game.Seconds(1);
    const auto avatars = shown("animalAvatarImage");
    EXPECT_EQ(std::vector(avatars.begin(), avatars.begin() + 3),
              (std::vector{picture(3), picture(4), picture(2)}));
    game.Tap("AnimalOverviewEntry");
    game.Seconds(1);
    EXPECT_TRUE(Contains(shown("rewardIconImage"), picture(5)));
    EXPECT_TRUE(Contains(shown("iconImage"), picture(1)));
}

TEST_F(FeedingTest, WhatARewardIsCanBeReadUntilTheNextTap) {
    Count("Gate", 1);
    game.Seconds(0.5);
    OpenLulu();
    const auto rewards = game.Find("PopupAnimalView").AllInChildren<AnimalViewRewardEntryRewardEntry>();
    auto tap = [&](const SceneObject& thing) {
        game.Tap(game.PlaceOf(thing));
        game.Seconds(4);
        const auto* description = game.TryFind("description/text");
        return description ? description->Need<Text>().Content() : "";
    };
    const auto &last = *rewards.back(), &other = *rewards.end()[-2];
    EXPECT_EQ(tap(other.Object()), other.Description());
    EXPECT_EQ(tap(last.Object()), last.Description());
    EXPECT_EQ(tap(last.Object()), "");
    EXPECT_EQ(tap(last.Object()), last.Description());
    EXPECT_EQ(tap(game.Find("AnimalViewPuzzleEntry")), "") << "it would lie over what the player does next";
    game.TapOn(last.Object(), 2);
    game.Seconds(1);
    EXPECT_TRUE(game.TryFind("description/text")) << "two quick taps mean the same as one";
}

TEST_F(FeedingTest, OnlyAsManyPiecesFlyAsTheLevelTakes) {
    const_cast<AnimalRewardData&>(Lulu().LevelRewards[1]) = {
        .Experience = 90, .Rewards = {{.ItemIdentifier = "AnimalPiece_Pencil", .ItemAmount = 1}}};
    Count("Gate", 1);
    CreditItem("AnimalPiece_Common", 10);
    game.Seconds(0.5);
    OpenLulu();
    game.Tap("useButton");
    game.Frames(2);
    game.Tap("useButton");  // it does not answer while the animal eats
    game.Seconds(4);
    EXPECT_EQ(Has("AnimalPiece_Common"), 4);
    EXPECT_EQ(Animals().LevelOf(Lulu()), 2);
    EXPECT_EQ(game.Get<Text>("bar/label").Content(), "0/90");
    Feed();
    EXPECT_EQ(Has("AnimalPiece_Common"), 0);
    EXPECT_EQ(game.Get<Text>("bar/label").Content(), "40/90");
    EXPECT_FALSE(game.TryFind("useButton"));
    EXPECT_TRUE(game.TryFind("noFood")) << "where more of it comes from";
    game.Tap("claimButton");
    game.Seconds(1);
    game.Tap("PopupEventReward/closeButton");
    game.Seconds(1);
    Feed();
    EXPECT_EQ(Animals().ExperienceOf(Lulu()), 40 + 15) << "a level may give food, too";
}

TEST_F(FeedingTest, ThereIsRoomForAnyNumberOfGiftsAndOfFavourites) {
    auto& lulu = const_cast<AnimalData&>(Lulu());
    for (auto* piece : {"AnimalPiece_Clover", "AnimalPiece_Leaf"}) {
        lulu.AnimalPuzzleItems.push_back({piece, 15});
        for (int i = 0; i < 2; ++i) lulu.LevelRewards[0].Rewards.push_back(lulu.LastReward[i]);
    }
    Count("Gate", 1);
    game.Seconds(0.5);
    OpenLulu();
    game.Tap("claimButton");
    game.Seconds(1);
    game.Tap("PopupEventReward/closeButton");
    game.Seconds(1);
    EXPECT_GT(game.PlaceOf("AnimalViewPuzzleEntry/iconImage").x, 60);
}

TEST_F(FeedingTest, WhoTapsOnWhenAKindIsEatenUpKeepsTheOthers) {
    Count("Gate", 1);
    CreditItem("AnimalPiece_Carrot", 1);
    CreditItem("AnimalPiece_Common", 3);
    game.Seconds(0.5);
    OpenLulu();
    game.TapOn("useButton", 8);
    game.Seconds(2);
    EXPECT_EQ(Has("AnimalPiece_Carrot"), 0);
    EXPECT_EQ(Has("AnimalPiece_Common"), 3) << "Selma likes them, too";
    Feed();
    EXPECT_EQ(Has("AnimalPiece_Common"), 0);
}

TEST_F(FeedingTest, PiecesThatAreUnderWayArriveWithoutTheirPopup) {
    Count("Gate", 1);
    CreditItem("AnimalPiece_Carrot", 2);
    game.Seconds(0.5);
    OpenLulu();
    game.Tap("useButton");
    game.Seconds(0.3);
    GetService<InventoryService>().DecreaseInventoryItemStackable("AnimalPiece_Carrot", 1);
    GetService<PopupService>().CloseAllPopup();
    game.Seconds(2);
    EXPECT_EQ(Has("AnimalPiece_Carrot"), 0);
    EXPECT_EQ(Animals().ExperienceOf(Lulu()), 25) << "what somebody else has taken feeds nobody";
}

TEST_F(FeedingTest, AFullBarIsOneLevelAndTheRestStays) {
    const auto carrot = Lulu().AnimalPuzzleItems.back();
    CreditItem(carrot.AnimalPuzzleItemIdentifier, 20);
    EXPECT_TRUE(Animals().AddPuzzle(Lulu(), carrot, 19));
    EXPECT_EQ(Animals().LevelOf(Lulu()), 2);
    const int rest = 19 * 25 - 60;
    EXPECT_EQ(Animals().ExperienceOf(Lulu()), rest);
    EXPECT_EQ(Animals().PiecesToLevelUp(Lulu(), carrot), 1) << "or it would never rise again";
    EXPECT_TRUE(Animals().AddPuzzle(Lulu(), carrot, 1));
    EXPECT_EQ(Animals().LevelOf(Lulu()), 3);
    EXPECT_FALSE(Animals().AddPuzzle(Lulu(), carrot, 1)) << "there are none left";

    Animals().Claim(Lulu(), 4);
    EXPECT_EQ(Animals().GetClaimableAmount(Lulu()), 3) << "it has not reached that level";
}

TEST_F(FeedingTest, OnTheHighestLevelEachFullBarPaysAgain) {
    const auto carrot = Lulu().AnimalPuzzleItems.back();
    CreditItem(carrot.AnimalPuzzleItemIdentifier, 100);
    for (int level = 1; level < Lulu().HighestLevel(); ++level)
        Animals().AddPuzzle(Lulu(), carrot, Animals().PiecesToLevelUp(Lulu(), carrot));
    EXPECT_EQ(Animals().LevelOf(Lulu()), 6);
    const int energy = Has("Energy");
    for (int bar = 1; bar <= 2; ++bar) {
        Animals().AddPuzzle(Lulu(), carrot, Animals().PiecesToLevelUp(Lulu(), carrot));
        EXPECT_EQ(Animals().LevelOf(Lulu()), 6);
        EXPECT_EQ(Has("Energy"), energy + bar * Lulu().LastReward[0].ItemAmount);
        EXPECT_EQ(GetService<StatisticService>().GetStatisticAmount("Animal_Lulu_ClaimedRewards_7"), bar);
    }
    EXPECT_EQ(Animals().GetClaimableAmount(Lulu()), 6);
}

/// What missions and the park bring is eaten one day, and no animal knows all its levels by then.
TEST_F(FeedingTest, EventsBringFoodForEveryAnimal) {
    std::set<ItemId> gifts;
    for (auto& pass : App::Content().All<BattlePassTemplate>())
        for (auto& step : pass->BattlePassSteps)
            for (auto& [item, amount] : step.BattlePassRewards.front().RewardItems) gifts.insert(item);
    for (auto& wheel : App::Content().All<WheelOfFortuneTemplate>())
        for (auto& step : wheel->Side(SpinKind::Normal).FillBarConfig)
            gifts.insert(step.RewardItem.ItemIdentifier);
    for (auto& animal : Animals().Animals()) {
        const auto pieces = Animals().PiecesFor(*animal);
        EXPECT_TRUE(std::ranges::any_of(pieces, [&](auto& piece) {
            return gifts.contains(piece.AnimalPuzzleItemIdentifier);
        })) << animal->Name();
    }
}

}  // namespace
