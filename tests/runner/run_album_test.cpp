#include "engine/ui/Button.h"
#include "engine/ui/Group.h"
#include "runner/AlbumTest.h"

using namespace game;

namespace {

/// In June it leads through the savannah.
struct RunAlbumTest : AlbumTest {
    RunAlbumTest() {
        Begin({2026, 6, 8, 9});
        CloseWindow();
    }

    static void Find(const char* identifier) {
        auto item = Item(identifier);
        Race().EventData().UnlockedItems[item->Category][identifier] = false;
    }
    static void FindAll(ItemCategory category) {
        for (auto& item : Race().CollectibleItems())
            if (item->Category == category) Find(item->Identifier().c_str());
    }
};

TEST_F(RunAlbumTest, APlaceThatIsEmptyTellsHowRareItsFindIsAndWhereItBegins) {
    Find("Umbrella");
    Find("Kite");  // of the park
    OpenAlbum();
    EXPECT_EQ(TextOf("albumScore"), "2");
    EXPECT_EQ(TextOf("rewardProgressLabel"),
              "2/" + std::to_string(std::ranges::count(Race().CollectibleItems(), ItemCategory::LostProperty,
                                                       [](auto& item) { return item->Category; })));
    EXPECT_EQ(TextOf("stickerCamera/lockedDistance"), "0m");
    EXPECT_FALSE(game.TryFind("stickerUmbrella/lockedDistance"));
    EXPECT_TRUE(game.TryFind("stickerUmbrella/rewardIndicator"));
    EXPECT_FALSE(game.TryFind("stickerCamera/rewardIndicator"));
    game.TapOn("stickerCamera", 2);
    EXPECT_FALSE(game.TryFind("PopupAlpacaRunAlbumItems"));

    const auto groupOf = [&](const char* sticker) {
        return game.Find(sticker).Parent()->Parent()->Find("groupName")->Need<Text>().Content();
    };
    EXPECT_EQ(groupOf("stickerUmbrella"), "On the way this month");
    EXPECT_EQ(groupOf("stickerKite"), "In other months");
}

TEST_F(RunAlbumTest, WhatAnUpdateHasPutIntoAnotherChapterIsFoundThere) {
    Race().EventData().UnlockedItems[ItemCategory::Food]["Umbrella"] = true;
    Restart();
    EXPECT_TRUE(Race().IsItemRewardClaimed(*Item("Umbrella")));
    EXPECT_EQ(Race().CountUnlockedItems(), 1);
}

TEST_F(RunAlbumTest, FindsArePagedThroughAndPayOnce) {
    for (auto* find : {"Umbrella", "Camera", "Broom", "Kite"}) Find(find);
    OpenAlbum();
    Tap("stickerCamera");
    EXPECT_EQ(TextOf("PopupAlpacaRunAlbumItems/title"), "Camera");
    const std::string line = TextOf("descriptionText");
    EXPECT_FALSE(game.TryFind("itemDescription"));
    Tap("buttonInfo");
    EXPECT_EQ(TextOf("itemDescription"), "Where and when:\nEverywhere");
    EXPECT_EQ(TextOf("horseshoes/label"), "20");
    for (auto* next : {"Broom", "Kite", "Umbrella", "Camera", "Broom", "Kite"}) {
        Tap("panel/buttonNext");
        EXPECT_EQ(TextOf("PopupAlpacaRunAlbumItems/title"), Item(next)->GetItemName());
    }
    EXPECT_EQ(TextOf("itemDescription"), "Where and when:\nPark");
    Tap("panel/buttonPrevious");
    EXPECT_EQ(TextOf("itemDescription"), "Where and when:\nEverywhere and Halloween");
    Tap("panel/buttonPrevious");
    EXPECT_EQ(TextOf("PopupAlpacaRunAlbumItems/title"), "Camera");
    Tap("buttonInfo");
    EXPECT_EQ(TextOf("descriptionText"), line);

    const std::int32_t energy = Owned("Energy");
    Claim("rewardButton");
    EXPECT_EQ(Owned("Energy"), energy + 10);
    EXPECT_FALSE(game.TryFind("rewardButton"));
    Tap("panel/buttonNext");
    EXPECT_TRUE(game.TryFind("rewardButton"));
    Tap("PopupAlpacaRunAlbumItems/closeButton");
    EXPECT_FALSE(game.TryFind("stickerCamera/rewardIndicator"));
    EXPECT_TRUE(game.TryFind("stickerKite/rewardIndicator"));
    EXPECT_TRUE(game.TryFind("tabLostProperty/rewardIndicator"));
    EXPECT_FALSE(game.TryFind("tabFood/rewardIndicator"));
}

TEST_F(RunAlbumTest, SoManyFindsPayAndSoDoesAFullPage) {
    FindAll(ItemCategory::Food);
    OpenAlbum();
    EXPECT_FALSE(game.Get<Button>("rewardClaimButton").Interactable());
    Tap("tabFood");
    Claim("rewardClaimButton");
    EXPECT_FALSE(game.TryFind("rewardClaimButton"));
    const std::int32_t scanners = Owned("AlpacaRun_Scanner");
    Claim("reward5");
    Claim("reward10");
    EXPECT_EQ(Owned("AlpacaRun_Scanner"), scanners + 2);
    game.TapOn("reward10", 2);
    Wait();
    EXPECT_FALSE(game.TryFind("PopupEventReward"));

    Tap("startTab");
    Tap("albumTab");
    EXPECT_TRUE(game.TryFind("stickerApple")) << "the player was there";
    EXPECT_FALSE(game.TryFind("rewardClaimButton"));
}

TEST_F(RunAlbumTest, WhatTheChosenAnimalLikesComesFirst) {
    Find("Carrot");
    Find("Clover");
    const auto alphaOf = [&](const char* sticker) { return game.Get<Group>(sticker).Alpha(); };
    for (auto* animal : {"Lulu", "Wanda"}) {
        SCOPED_TRACE(animal);
        Race().EventData().LastSelectedAnimal = animal;
        if (game.TryFind("PopupAlpacaRun")) {
            Tap("startTab");
            Tap("albumTab");
        } else {
            OpenAlbum();
            Tap("tabAnimals");
        }
        const bool isLulu = std::string(animal) == "Lulu";
        EXPECT_EQ(TextOf("groupName"), std::string("What ") + animal + " likes");
        EXPECT_EQ(alphaOf("stickerCarrot"), isLulu ? 1 : 0.5f);
        EXPECT_EQ(alphaOf("stickerClover"), isLulu ? 0.5f : 1);
    }
}

}  // namespace
