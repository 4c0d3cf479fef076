#include "core/items/CreditItem.h"
#include "core/items/InventoryService.h"
#include "core/statistics/StatisticService.h"
#include "engine/input/Pointer.h"
#include "engine/ui/Text.h"
#include "merge/inventory/MergeInventoryService.h"
#include "merge/objects/SelectableRewardObject.h"
#include "merge/popups/PopupMergeInventorySlot.h"
#include "merge/popups/PopupSelectableReward.h"
#include "merge/StartedBoard.h"
#include "merge/view/GridObjectViewModel.h"
#include "ui/input/InputService.h"
#include "ui/popup/PopupService.h"

using namespace game;

namespace {

/// An empty board, and a player who has just been given the storage.
struct StorageTest : StartedBoard {
    static constexpr Vector2Int Cell{3, 4};

    StorageTest() {
        TakeAllOff();
        EXPECT_FALSE(game.TryFind("mergeInventoryButton")) << "new players have no use for it";
        GetService<StatisticService>().SetStatistic("merge", 40);
        game.Seconds(1);
    }

    static MergeInventoryService& Storage() { return GetService<MergeInventoryService>(); }
    /// What lies in the slots, from the first to the last that is open.
    static std::string Stored() {
        std::string stored;
        for (auto& slot : Storage().GetMergeInventorySlots()) {
            if (slot->Unlocked) stored += (slot->IsEmpty() ? "-" : slot->MergeObject->TemplateId) + " ";
        }
        return stored;
    }
    static int Amount(const char* item) {
        return GetService<InventoryService>().GetInventoryItemStackableAmount(item);
    }

    void Store(Vector2Int cell) {
        game.Press(PlaceOf(cell));
        game.Move("mergeInventoryButton", 0.2);
        EXPECT_TRUE(game.TryFind("carriedThing")) << "it is seen over the button";
        game.Lift();
        game.Seconds(0.5);
        EXPECT_FALSE(game.TryFind("carriedThing"));
    }
    void OpenStorage() {
        game.Tap("mergeInventoryButton");
        game.Seconds(1);
    }
    /// The first thing in the storage, by finger, back to the board.
    template <class T>
    Shared<T> TakeBack() {
        OpenStorage();
        EXPECT_TRUE(game.TryFind("landscape/ferrisWheel")) << "where the row of wishes has been";
        game.Tap("btnPlace");
        game.Seconds(1);
        EXPECT_EQ(game.Find("slots").AllInChildren<PopupMergeInventorySlot>().size(),
                  Storage().AllSlots().size());
        game.Tap("closeButton");
        game.Seconds(1);
        EXPECT_FALSE(game.TryFind("landscape/ferrisWheel"));
        auto things = Board().Grid().All<T>();
        return things.empty() ? throw std::runtime_error("nothing came back") : things[0];
    }
};

TEST_F(StorageTest, ASourceComesBackWithTheWaitThatItHad) {
    auto source = Put<SourceMergeObject>("source_plant_3", Cell);
    while (!source->IsResting()) source->UseCharge();
    game.Seconds(20);
    Store(Cell);
    EXPECT_EQ(At(Cell), "");
    EXPECT_EQ(Stored(), "source_plant_3 - - - - ");
    const double wait = source->CurrentSpawnObjectCooldown;
    ASSERT_LT(wait, source->Source().SpawnObjectCooldown);
    game.Seconds(20);
    EXPECT_EQ(source->CurrentSpawnObjectCooldown, wait);

    RestartBoard(TimeSpan::FromHours(1));
    auto back = TakeBack<SourceMergeObject>();
    EXPECT_EQ(Stored(), "- - - - - ");
    EXPECT_NEAR(back->CurrentSpawnObjectCooldown, wait, 4) << "a little has passed since then";
    game.Seconds(wait + 2);
    EXPECT_FALSE(back->IsResting());
}

TEST_F(StorageTest, TheInterfaceMeltsAwayBeforeIt) {
    auto counter = [&] { return game.ColorAt("400,2210").r; };
    const float shown = counter();
    game.Tap("mergeInventoryButton");
    EXPECT_NEAR(counter(), shown, 0.1f);
    game.Seconds(1);
    EXPECT_LT(counter(), shown - 0.3f) << "there is the sky";
}

TEST_F(StorageTest, AGiftKeepsItsChoiceAndOpensForIt) {
    Put("selectableresourceobject_2", Cell);
    Store(Cell);
    RestartBoard();
    auto gift = TakeBack<SelectableRewardObject>();
    const Vector2Int cell = *gift->GridPosition();
    auto isOpen = [] { return GetService<PopupService>().CheckPopupOpen<PopupSelectableReward>(); };

    game.Tap(PlaceOf(cell));
    game.Seconds(1);
    EXPECT_FALSE(isOpen()) << "the first tap selects it";
    game.Tap(PlaceOf(cell));
    game.Seconds(1);
    ASSERT_TRUE(isOpen());
    EXPECT_EQ(game.Get<Text>("panel/title").Content(), "Surprise gift");
    game.Tap("closeButton");
    game.Seconds(1);
    EXPECT_EQ(At(cell), "selectableresourceobject_2") << "who can't decide keeps it";

    game.Tap(PlaceOf(cell));
    game.Seconds(1);
    game.Tap(game.Find("choices").Child(1));
    game.Seconds(1);
    EXPECT_FALSE(isOpen());
    ASSERT_EQ(At(cell), gift->SelectabelRewards()[1]->Identifier());
    auto* selected = GetService<InputService>().Selected();
    EXPECT_EQ(selected, Board().Grid().GetGridObject(cell)->View()->Get<ISelectable>());
}

TEST_F(StorageTest, AFingerReachesAllThatIsInAGift) {
    auto gift = Put<SelectableRewardObject>("selectableresourceobject_1", Cell);
    auto large = MakeShared<SelectableRewardMergeObjectTemplate>(
        static_cast<const SelectableRewardMergeObjectTemplate&>(*gift->Template));
    large->SelectabelRewards.assign(8, Kind("plant_3"));
    gift->SetTemplate(large);
    PopupSelectableReward::OpenFor(gift);
    game.Seconds(1);
    game.Tap(game.Find("choices").Child(7));
    EXPECT_EQ(At(Cell), "plant_3");
}

TEST_F(StorageTest, WhatFindsNoRoomStaysWhereItWas) {
    Put("wood_2", Cell, MergeObjectState::BubbleTrapped);
    Store(Cell);
    EXPECT_EQ(At(Cell), "wood_2") << "what is in a bubble can't be put aside";
    TakeAllOff();
    for (int i = 0; i < 5; ++i) {
        Put("wood_1", Cell);
        Store(Cell);
    }
    EXPECT_TRUE(Storage().IsFull());

    Put("plant_1", Cell);
    game.Drag(PlaceOf(Cell), "mergeInventoryButton");
    game.Frames(5);
    EXPECT_EQ(game.Get<Text>("SimpleTextEffect/text").Content(), "Your storage is full");
    EXPECT_TRUE(game.TryFind("carriedThing")) << "it is seen over the button, also on its way back";
    game.Seconds(1);
    EXPECT_EQ(At(Cell), "plant_1");
    EXPECT_EQ(Board().Grid().GetGridObject(Cell)->View()->Position(), Board().GetCellWorldPosition(Cell));

    while (Board().SpawnMergeObject(Kind("plant_1"), MergeObjectState::Free)) {
    }
    OpenStorage();
    game.Tap("btnPlace");
    game.Seconds(1);
    EXPECT_EQ(Stored(), "wood_1 wood_1 wood_1 wood_1 wood_1 ");

    for (Vector2Int free : {Vector2Int{4, 1}, {4, 8}})
        Board().DisposeGridObject(Board().Grid().GetGridObject(free));
    game.Tap("btnPlace");
    EXPECT_EQ(At({4, 1}), "wood_1") << "the open storage lies over the other cell";
}

TEST_F(StorageTest, ThereIsAlwaysRoomForGifts) {
    for (auto* kind : {"wood_1", "wood_1", "wood_1", "wood_1", "wood_1", "selectableresourceobject_1",
                       "selectableresourceobject_1"}) {
        Put(kind, Cell);
        Store(Cell);
        EXPECT_EQ(At(Cell), "");
    }
    EXPECT_TRUE(Storage().IsFull());
    EXPECT_EQ(Stored(), "wood_1 wood_1 wood_1 wood_1 wood_1 ");
    RestartBoard();
    EXPECT_EQ(Storage().AllSlots().size(), 34u);
    TakeBack<SelectableRewardObject>();
    TakeBack<SelectableRewardObject>();
    EXPECT_EQ(Storage().AllSlots().size(), 32u) << "their places go with them";
    EXPECT_EQ(Board().Grid().All<SelectableRewardObject>().size(), 2u);
    Put("source_plant_5", Cell);
    Store(Cell);
    EXPECT_EQ(At(Cell), "") << "nobody gets rid of it otherwise";
    EXPECT_EQ(Storage().AllSlots().at(5)->MergeObject->TemplateId, "source_plant_5") << "not before all else";
}

TEST_F(StorageTest, WhatIsFlickedThereBetweenTwoPicturesIsStored) {
    Put("plant_1", Cell);
    const Vector2 button = game.PlaceOf("mergeInventoryButton");
    App::Pointer().Press(PlaceOf(Cell));
    App::Pointer().Move(button);
    App::Pointer().Release(button);
    game.Seconds(0.5);
    EXPECT_EQ(Stored(), "plant_1 - - - - ");
}

TEST_F(StorageTest, SlotsAreOpenedOneByOne) {
    const auto slots = Storage().GetMergeInventorySlots();
    ASSERT_EQ(slots.size(), 32u);
    for (auto [slot, price] :
         {std::pair{1, 0}, {4, 0}, {5, 22}, {6, 52}, {7, 90}, {10, 275}, {20, 2970}, {32, 27808}})
        EXPECT_EQ(slots[slot - 1]->UnlockPrice().ItemAmount, price) << slot;

    const int diamonds = Amount("Diamond");  // enough for two
    OpenStorage();
    for (int i = 0; i < 3; ++i) {
        game.Tap("btnBuy");
        game.Seconds(0.5);
    }
    EXPECT_EQ(Stored(), "- - - - - - - ");
    EXPECT_EQ(Amount("Diamond"), diamonds - 52 - 90);

    // A purchase brings more than there are closed ones.
    CreditItem(MergeInventoryService::SlotUnit, 26);
    EXPECT_TRUE(slots.back()->Unlocked);
    EXPECT_EQ(Amount(MergeInventoryService::SlotUnit), 1);
    Restart();
    EXPECT_TRUE(Storage().GetMergeInventorySlots().back()->Unlocked);
}

TEST_F(StorageTest, WhatThisVersionDoesNotKnowMakesRoomAndComesBack) {
    Put("plant_7", Cell);
    Store(Cell);
    RestartWith("\"plant_7\"", "\"petunia_7\"");
    Enter();
    Put("wood_1", Cell);
    Store(Cell);
    EXPECT_EQ(Stored(), "wood_1 - - - - ");
    RestartWith("\"petunia_7\"", "\"plant_7\"");
    Enter();
    EXPECT_EQ(TakeBack<BaseMergeObject>()->TemplateId, "plant_7");
    EXPECT_EQ(Stored(), "wood_1 - - - - ");
}

TEST_F(StorageTest, ThingsOfLinesThatAreOutOfPlay) {
    Put("wood_3", Cell);
    Store(Cell);
    // Removed by authors, it is no more than an empty slot, until they bring it back.
    RestartWith(R"("TemplateId":"wood_3")", R"("TemplateId":"gone_3")");
    EXPECT_EQ(Stored(), "- - - - - ");
    RestartWith(R"("TemplateId":"gone_3")", R"("TemplateId":"wood_3")");
    EXPECT_EQ(Stored(), "wood_3 - - - - ");

    Storage().RemoveItemType(ItemType::Plant);
    EXPECT_EQ(Stored(), "wood_3 - - - - ");
    Storage().RemoveItemType(ItemType::Wood);
    EXPECT_EQ(Stored(), "coin_1 - - - - ");
}

}  // namespace
