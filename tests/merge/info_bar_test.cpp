#include "core/items/InventoryService.h"
#include "core/localization/LocalizationService.h"
#include "engine/ui/Button.h"
#include "engine/ui/Group.h"
#include "engine/ui/Text.h"
#include "merge/locked/Locks.h"
#include "merge/StartedBoard.h"
#include "merge/view/GridObjectViewModel.h"
#include "support/BetweenTicks.h"
#include "ui/input/InputService.h"

using namespace game;

namespace {

/// An empty board, and the bar below it.
struct InfoBar : StartedBoard {
    const Vector2Int Cell{4, 5};

    InfoBar() { TakeAllOff(); }

    template <class T = BaseMergeObject>
    Shared<T> PutAndTap(const std::string& kind, MergeObjectState state = MergeObjectState::Free) {
        auto thing = Put(kind, Cell, state);
        thing->AddWatchRewardItemName = "adverts_test";
        thing->AddsToWatch = 3;
        game.Seconds(0.3);
        game.Tap(PlaceOf(Cell));
        game.Seconds(0.3);
        return thing.template As<T>();
    }
    static std::string StateAt(Vector2Int cell) {
        auto object = Board().Grid().Get<BaseMergeObject>(cell);
        return object ? object->TemplateId + " " + NameOf(object->State) : "";
    }
    static int Has(const std::string& item) {
        return GetService<InventoryService>().GetInventoryItemStackableAmount(item);
    }
    std::string Says() const {
        return game.TryFind("objectInfoText") ? game.Get<Text>("objectInfoText").Content() : "";
    }
    /// What stands on the buttons, such as "Keep 3, Keep".
    std::string Offers() const {
        std::string all;
        for (auto name : {"buttonText", "buttonSell", "buttonDelete", "popBubbleButton", "buttonPrice",
                          "videoButton", "specialVideoButton"}) {
            auto* button = game.TryFind(name);
            if (!button) continue;
            std::string words;
            for (auto* text : button->AllInChildren<Text>())
                if (text->Object().ActiveInHierarchy()) words += (words.empty() ? "" : " ") + text->Content();
            all += (all.empty() ? "" : ", ") + words;
        }
        return all;
    }
    void Tap(const Aim& what) {
        game.Tap(what);
        game.Seconds(0.3);
    }
    void Begin(std::string_view video) {
        EXPECT_TRUE(game.Until([&] { return game.Get<Button>(video).Interactable(); }));
        game.Tap(video);
    }
    void Watch(std::string_view button) {
        Begin(button);
        EXPECT_TRUE(game.Until([&] { return game.TryFind("StandInAdvert"); }));
        EXPECT_TRUE(game.Until([&] { return !game.TryFind("StandInAdvert"); }));
        game.Seconds(0.3);
    }
};

TEST_F(InfoBar, SaysWhatEachThingIsGoodForAndWhatCanBeDone) {
    using enum MergeObjectState;
    const struct {
        std::string Kind;
        MergeObjectState State;
        std::string Says, Offers;
    } cases[] = {
        {"plant_5", Free, "Merge two", "Sell +12"},
        {"plant_1", Free, "Merge two", "Remove"},
        {"plant_8", Free, "The best", "Sell +96"},
        {"source_plant_1", Free, "Merge two", ""},
        {"diamond_3", Free, "Diamonds: +7", "Collect +7"},
        {"wheeloffortunedefault_2", Free, "Tickets: +3", "Collect +3"},
        {"selectableresourceobject_1", Free, "A surprise", "Choose"},
        {"source_plant_2", Free, "Tap it", ""},
        {"source_boxgreen_1", Free, "Still closed", "Open 10m"},
        {"source_chicken&wolf_2", Free, "Awake in <b>", "Now 20, -15 min"},
        {"plant_4", BubbleTrapped, "Keep it", "Pop, Keep 3, Keep"},
        {"plant_6", BubbleTrapped, "Keep it", "Pop, Keep 12"},  // too good for an advert
        {"energy_2", BubbleTrapped, "Keep it", "Keep"},         // and this is a gift
        {"plant_5", Static, "Stuck", ""},
        {"plant_5", PayBlocked, "A few more videos", "16, Keep 0/3"},
        {"tool_3", PayBlocked, "First find", ""},
        {"plant_5", SpecialPayBlocked, "Yours for a video. Or", "Keep, Upgrade"},
        {"plant_8", SpecialPayBlocked, "One video", "Keep"},
    };
    for (auto& each : cases) {
        SCOPED_TRACE(each.Kind + " " + NameOf(each.State));
        EXPECT_EQ(Says() + Offers(), "");
        EXPECT_TRUE(game.TryFind("baseInfoText"));
        PutAndTap(each.Kind, each.State);
        EXPECT_NE(Says().find(each.Says), std::string::npos) << Says();
        EXPECT_EQ(Offers(), each.Offers);
        Board().DisposeGridObject(Board().Grid().GetGridObject(Cell));
        game.Frames(2);
    }
    PutAndTap("plant_5");
    Tap("buttonInfo");
    EXPECT_TRUE(game.TryFind("PopupMergeInfo"));
}

TEST_F(InfoBar, ItsButtonsCanBeReadInEachLanguage) {
    constexpr float Readable = 28;
    const std::pair<std::string, MergeObjectState> cases[] = {
        {"source_chicken&wolf_2", MergeObjectState::Free}, {"plant_4", MergeObjectState::BubbleTrapped},
        {"plant_8", MergeObjectState::BubbleTrapped},  // costs most
        {"plant_5", MergeObjectState::PayBlocked},         {"plant_5", MergeObjectState::SpecialPayBlocked},
    };
    for (auto language : {"en", "de", "es", "fr", "ja", "pt"}) {
        GetService<LocalizationService>().SetLanguage(language);
        for (auto& [kind, state] : cases) {
            PutAndTap(kind, state);
            for (auto* text : game.Find("infoWidget").AllInChildren<Text>()) {
                if (!text->Object().ActiveInHierarchy()) continue;
                for (auto& letter : text->Layout().Letters) {
                    EXPECT_GE(letter.Size, Readable) << language << ": " << text->Content();
                    if (letter.Size < Readable) break;
                }
            }
            Board().DisposeGridObject(Board().Grid().GetGridObject(Cell));
            game.Frames(2);
        }
    }
}

TEST_F(InfoBar, AnAdvertIsForTheThingThatItWasWatchedFor) {
    const Vector2Int bubble{1, 1}, skipped{2, 2};
    Put("love_4", bubble, MergeObjectState::BubbleTrapped);
    Put("love_4", skipped, MergeObjectState::BubbleTrapped);
    game.Seconds(0.3);
    Tap(PlaceOf(bubble));
    Begin("videoButton");
    game.Seconds(1);
    auto lock = Put("plant_5", Cell, MergeObjectState::PayBlocked);
    lock->AddWatchRewardItemName = "adverts_test";
    lock->AddsToWatch = 2;
    GetService<InputService>().ForceSelect(lock->View()->Need<ISelectable>());
    game.Now = game.Now + TimeSpan::FromMinutes(2);
    game.Seconds(1.2);
    EXPECT_EQ(StateAt(skipped), "coin_1 Free") << "its minute is over";
    EXPECT_TRUE(Says().starts_with("A few more")) << "the bar follows the selection all the same";

    game.Until([&] { return !game.TryFind("StandInAdvert"); });
    game.Seconds(0.3);
    EXPECT_EQ(StateAt(bubble), "love_4 Free");
    EXPECT_EQ(StateAt(Cell), "plant_5 PayBlocked");
    EXPECT_EQ(Locks::WatchedAdverts(*lock), 0);
    EXPECT_EQ(Offers(), "Sell +6") << "what was freed is selected";

    // Who skips the advert gets nothing but the time that was left.
    Put("love_4", skipped + Vector2Int{1, 0}, MergeObjectState::BubbleTrapped);
    game.Seconds(0.3);
    Tap(PlaceOf(skipped + Vector2Int{1, 0}));
    Begin("videoButton");
    game.Seconds(1);
    game.Now = game.Now + TimeSpan::FromMinutes(2);
    game.Tap("StandInAdvert/closeButton");
    game.Seconds(1);
    EXPECT_EQ(Offers(), "Keep") << "nobody pays for a reward that may still come";
    game.Seconds(5);
    EXPECT_EQ(Offers(), "Pop, Keep 3, Keep");
    game.Now = game.Now + TimeSpan::FromMinutes(1);
    game.Seconds(1.5);
    EXPECT_EQ(Offers(), "Collect +5") << "the coin that is left of it";
}

TEST_F(InfoBar, ItsHintDoesNotFlashUpWithEachMerge) {
    Put("plant_5", {1, 1});
    PutAndTap("plant_5");
    game.Press(PlaceOf(Cell));
    game.Move(PlaceOf({1, 1}));
    game.Seconds(0.5);
    EXPECT_FALSE(game.TryFind("baseInfoText"));
    game.Lift();
    float hint = 0;
    auto isResultSelected = [&] {
        if (auto* words = game.TryFind("baseInfoObject")) hint = std::max(hint, words->Need<Group>().Alpha());
        return !Offers().empty();
    };
    EXPECT_TRUE(game.Until(isResultSelected));
    EXPECT_EQ(hint, 0);
}

TEST_F(InfoBar, ItsButtonsSellCollectAndThrowAway) {
    PutAndTap("plant_5");
    Tap("buttonSell");
    EXPECT_TRUE(game.TryFind("baseInfoText"));
    PutAndTap("plant_1");
    Tap("buttonDelete");
    PutAndTap("diamond_3");
    Tap("buttonText");
    game.Seconds(2);
    EXPECT_EQ(Board().Grid().All<GridObject>().size(), 0u);
    EXPECT_EQ(Has("Coin"), 12);
    EXPECT_EQ(Has("Diamond"), 207);
}

TEST_F(InfoBar, ItsButtonsOpenASourceAndShortenItsWaits) {
    auto chest = PutAndTap<SourceMergeObject>("source_boxgreen_1");
    auto bearsLock = [&] { return chest->View()->Object().Find("closed")->Active(); };
    Tap("buttonText");
    EXPECT_EQ(Offers(), "Now 10, Now");
    EXPECT_TRUE(bearsLock()) << "the key is still turning";
    game.Seconds(61);
    EXPECT_EQ(Offers(), "Now 9, Now");
    Tap("buttonPrice");
    EXPECT_TRUE(chest->IsOpen() && !bearsLock());
    EXPECT_EQ(Says() + Offers(), "Tap it, and see\nwhat comes out!");
    EXPECT_EQ(Has("Diamond"), 191);

    TakeAllOff();
    auto nest = PutAndTap<SourceMergeObject>("source_chicken&wolf_2");
    const double left = nest->CurrentSpawnObjectCooldown;
    Watch("videoButton");
    game.Seconds(1);
    EXPECT_NEAR(left - nest->CurrentSpawnObjectCooldown, 15 * 60, 10);
    EXPECT_EQ(Offers(), "Now 5, Now");
    Watch("videoButton");
    game.Seconds(1);
    EXPECT_FALSE(nest->IsResting());
    EXPECT_EQ(Offers(), "");
}

TEST_F(InfoBar, ItsButtonsFreeWhatIsLocked) {
    PutAndTap("plant_5", MergeObjectState::PayBlocked);
    Watch("videoButton");
    EXPECT_EQ(Offers(), "16, Keep 1/3");
    Watch("videoButton");
    EXPECT_EQ(Says() + Offers(), "One more video\nsets it free.16, Keep 2/3");
    Watch("videoButton");
    EXPECT_EQ(Offers(), "Sell +12");

    TakeAllOff();
    PutAndTap("plant_5", MergeObjectState::PayBlocked);
    Tap("buttonPrice");
    EXPECT_EQ(Offers() + " " + std::to_string(Has("Diamond")), "Sell +12 184");

    TakeAllOff();
    PutAndTap("source_plant_1", MergeObjectState::SpecialPayBlocked);
    Begin("specialVideoButton");
    game.Seconds(0.5);
    EXPECT_FALSE(game.TryFind("videoButton")) << "one advert at a time";
    game.Until([&] { return !game.TryFind("StandInAdvert"); });
    game.Seconds(0.3);
    EXPECT_EQ(StateAt(Cell) + ", " + Offers(), "source_plant_2 SpecialPayBlocked, Keep");
    Watch("videoButton");
    EXPECT_EQ(StateAt(Cell) + Offers(), "source_plant_2 Free");
}

TEST_F(InfoBar, ABubbleIsPoppedOnlyByWhoMeansIt) {
    PutAndTap("plant_4", MergeObjectState::BubbleTrapped);
    Tap("popBubbleButton");
    Tap("PopupPopBubbleConfirmation/closeButton");
    EXPECT_EQ(StateAt(Cell), "plant_4 BubbleTrapped");
    Tap("popBubbleButton");
    game.Tap("confirmationButton");
    EXPECT_EQ(StateAt(Cell), "plant_4 BubbleTrapped") << "the player sees it burst";
    game.Seconds(0.3);
    EXPECT_FALSE(game.TryFind("PopupPopBubbleConfirmation"));
    EXPECT_EQ(StateAt(Cell), "coin_1 Free");
    EXPECT_EQ(Has("Diamond"), 200);

    TakeAllOff();
    PutAndTap("plant_4", MergeObjectState::BubbleTrapped);
    Tap("popBubbleButton");
    game.Now = game.Now + TimeSpan::FromMinutes(1);
    game.Seconds(1.5);
    EXPECT_FALSE(game.TryFind("PopupPopBubbleConfirmation")) << "there is nothing left to pop";
}

TEST_F(InfoBar, ACountdownAllocatesNothingBetweenTwoTicks) {
    PutAndTap("source_chicken&wolf_2");
    game.Seconds(3);
    const std::string before = Says();
    EXPECT_EQ(AllocationsBetweenTicks(game), 0);
    game.Seconds(1);
    EXPECT_NE(Says(), before) << "it counts";
}

}  // namespace
