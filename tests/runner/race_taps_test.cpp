#include "animals/feeding/AnimalData.h"
#include "core/items/CreditItem.h"
#include "engine/base/Random.h"
#include "engine/content/Content.h"
#include "engine/draw/Stage.h"
#include "engine/input/Pointer.h"
#include "engine/ui/Button.h"
#include "events/core/EventService.h"
#include "park/map/BiomeService.h"
#include "runner/RaceTest.h"
#include "runner/run/AlpacaRunHelper.h"
#include "runner/window/PopupAlpacaRun.h"
#include "shop/offers/views/PopupShop.h"
#include "shop/StoreTest.h"
#include "trials/EventSwitches.h"
#include "ui/input/InputService.h"
#include "ui/popup/PopupService.h"
#include "ui/UIService.h"

using namespace game;

namespace {

using Amounts = Map<std::string, std::int32_t>;

void Add(Amounts& amounts, const CountedItem& item, std::int32_t times = 1) {
    amounts[item.ItemIdentifier] += item.ItemAmount * times;
}

/// All that the album has paid, by what its record says.
void AddAlbum(Amounts& given) {
    auto& race = TheRace();
    auto& run = race.EventData();
    for (auto& item : race.CollectibleItems()) {
        auto* found = run.UnlockedItems.Find(item->Category);
        auto* isPaid = found ? found->Find(item->Identifier()) : nullptr;
        if (isPaid && *isPaid) Add(given, item->Reward);
    }
    for (auto& category : race.ItemCategories)
        if (auto* isPaid = run.ItemCategoryRewardClaims.Find(category.Category); isPaid && *isPaid)
            Add(given, category.Reward);
    for (auto& reward : race.AlbumRewards)
        if (auto* isPaid = run.AlbumProgressRewardClaims.Find(reward.ScoreToUnlock); isPaid && *isPaid)
            Add(given, reward.Reward);
}

/// Somebody whose fingers are everywhere in the window of the race: they buy or change their mind, leave,
/// come back and travel, and the race may end at any moment. What they have must be what they were given,
/// less what they have paid and taken along.
struct RaceTapsTest : StoreTest, Owner {
    RaceTapsTest() : StoreTest("Events") {
        Chance.Seed(9);
        GetService<StatisticService>().SetStatistic("AlpacaRun_FirstStart", 1);
        for (auto& animal : App::Content().All<AnimalData>())
            GetService<StatisticService>().SetStatistic(animal->UnlockCondition.StatisticName, 1);
        CreditItem("Diamond", 1500);
        Watch();
    }

    static bool IsOn() { return GetService<EventService>().IsActive(TheRace()); }

    void Watch() {
        GetService<EventService>().OnEventStarted.Add(this, [this](const IEvent&) { OpenBooks(); });
        // Alone, one is always first.
        GetService<EventService>().OnEventEnded.Add(this, [this](const IEvent&) {
            if (Owned(EventAlpacaRun::ScoreItemId) == 0) return;
            for (auto& item : TheRace().GetLeaderboardRankRewards(1)) Add(Taken, item);
        });
        Purchases().OnPurchaseInProgress.Add(this,
                                             [this](const IAPService::Product& product, const StoreProduct&) {
                                                 for (auto& payout : product->Payouts)
                                                     Taken[payout.InventoryItemStackableId] += payout.Amount;
                                             });
    }
    void OpenBooks() {
        Start = Taken = {};
        TakeAll("AlpacaRun_Attempts");
        CreditEventItem("AlpacaRun_Attempts", 1);  // the next ones cost something
        AddAlbum(Start);
        for (auto* item : {"Diamond", "AlpacaRun_Attempts", "AlpacaRun_UpgradeCurrency"})
            Start[item] -= Owned(item);
        for (auto booster : BoosterItems) Start[GetItemId(booster)] -= Owned(GetItemId(booster).c_str());
        Day = TheRace().EventData().FreeRewardLastClaimed;
        Began = game.Now;
        ++Races;
    }
    /// What the player must have, as far as it doesn't depend on the time.
    void Check() {
        if (Races == 0) return;
        auto& race = TheRace();
        Amounts due = Taken;
        AddAlbum(due);
        for (auto& [item, amount] : Start) due[item] -= amount;
        std::int32_t diamonds = due["Diamond"];
        const std::int32_t bought = race.EventData().CurrentAttemptPriceId;
        for (std::int32_t i = 0; i < bought; ++i)
            diamonds -= race.AttemptPrices[std::min<std::size_t>(i, race.AttemptPrices.size() - 1)];
        for (auto booster : BoosterItems) {
            const std::int32_t more = Owned(GetItemId(booster).c_str()) - due[GetItemId(booster)];
            EXPECT_GE(more, 0) << NameOf(booster);
            diamonds -= more * GetCost(booster);
        }
        EXPECT_EQ(Owned("Diamond"), diamonds);
        for (auto& animal : race.SelectableAnimals())
            for (auto ability : AbilityTypes)
                for (std::int32_t level = race.GetAbilityLevel(*animal, ability); level > 1; --level)
                    due["AlpacaRun_UpgradeCurrency"] -= animal->GetAbilityCost(ability, level);
        EXPECT_EQ(Owned("AlpacaRun_UpgradeCurrency"), due["AlpacaRun_UpgradeCurrency"]);
        const double refilled = Owned("AlpacaRun_Attempts") - due["AlpacaRun_Attempts"] - bought;
        EXPECT_GE(refilled, 0);
        EXPECT_LE(refilled, (game.Now - Began).TotalHours() / 3 + 1);
    }

    /// Mostly a button, also one that something else covers. Some are more tempting than others.
    Vector2 Somewhere() {
        constexpr const char* Tempting[] = {"startButton", "offerTab", "buyButton",
                                            "payButton",   "startTab", "closeButton"};
        if (auto* button = game.TryFind(Tempting[Chance.Index(6)]); button && Chance.Index(3) == 0)
            return App::Stage().PlaceOnScreen(*button).value();
        auto& root =
            GetService<PopupService>().IsAnyPopupOpen() ? game.Find("popupCanvas") : game.Find("gameManager");
        auto buttons = root.AllInChildren<Button>();
        const Vector2 anywhere{Chance.Between(0.0f, ScreenSize.x), Chance.Between(0.0f, ScreenSize.y)};
        if (buttons.empty() || Chance.Index(6) == 0) return anywhere;
        return App::Stage().PlaceOnScreen(buttons[Chance.Index(buttons.size())]->Object()).value_or(anywhere);
    }
    void Touch() {
        const Vector2 place = Somewhere();
        for (int taps = Chance.Between(1, 3); taps > 0; --taps) {
            App::Pointer().Press(place);
            game.Frames(Chance.Between(1, 8));
            App::Pointer().Release(place);
            game.Frames(Chance.Between(1, 30));
        }
        Look();
    }
    /// Notes what the last taps have done that no record tells later.
    void Look() {
        if (Races == 0) return;
        auto& race = TheRace();
        if (const DateTime claimed = race.EventData().FreeRewardLastClaimed; claimed != Day) {
            Day = claimed;
            for (auto& item : race.FreeRewards) Add(Taken, item);
        }
        if (!race.IsInRun() || std::exchange(IsRunning, true)) return;
        ++Runs;
        --Taken["AlpacaRun_Attempts"];
        for (auto booster : race.Choice().Boosters) --Taken[GetItemId(booster)];
    }
    /// Chance says what a run brings. Some leave the game instead.
    void Run() {
        game.Until([] { return !GetService<BiomeService>().IsLoading(); });
        if (AlpacaRunHelper::Instance) AlpacaRunHelper::Instance->SetActive(false);
        auto& items = TheRace().CollectibleItems();
        auto& haul = TheRace().FinishRun({{items[Chance.Index(items.size())], Chance.Between(1, 40)}});
        if (haul.Counts) Taken["AlpacaRun_UpgradeCurrency"] += haul.UpgradeCurrency;
        if (Chance.Index(4) == 0) return ComeBack();
        TheRace().ReturnFromRun();
        game.Until([] { return !TheRace().IsInRun(); });
        IsRunning = false;
        game.Seconds(2);
    }
    void ComeBack() {
        game.Restart(TimeSpan::FromMinutes(Chance.Between(0, 400)));
        Watch();
        WaitForStore();
        IsRunning = false;
    }
    void DoSomethingElse() {
        switch (Chance.Index(20)) {
            case 0:
                return ComeBack();
            case 1:
                game.Minimise();
                return game.Restore(TimeSpan::FromMinutes(Chance.Between(0, 400)));
            case 2:
                GetService<EventSwitches>().End("AlpacaRun");
                return game.Seconds(1.1);
            case 3:
                if (GetService<BiomeService>().IsLoading()) return;
                return GetService<BiomeService>().StartBiomeChange(
                    GetService<BiomeService>().BiomeType() == BiomeType::Starter ? BiomeType::Savannah
                                                                                 : BiomeType::Starter);
            default:
                if (!TheRace().IsRunning()) {
                    if (IsOn()) return void(TakeLeave(game));
                    GetService<EventSwitches>().Offer("AlpacaRun");
                    AnswerCall(game);
                    return game.Seconds(3);
                }
                if (!IsOpen<PopupAlpacaRun>()) TheRace().OpenEventPopup();
        }
    }
    template <class T>
    static bool IsOpen() {
        return GetService<PopupService>().CheckPopupOpen<T>();
    }
    void CloseAll() {
        for (int i = 0; i < 40 && (i < 5 || GetService<PopupService>().IsAnyPopupOpen()); ++i) {
            GetService<PopupService>().CloseAllPopup();
            game.Seconds(0.5);
        }
    }

    Random Chance;
    Amounts Start, Taken;
    DateTime Day, Began;
    int Races = 0, Runs = 0;
    bool IsRunning = false;
};

TEST_F(RaceTapsTest, WhateverTheyTouchAddsUp) {
    // How soon the server answers changes what they do, and so how long a race keeps them.
    auto isEnough = [&](int steps) { return steps >= 500 && Races > 1 && Runs > 2; };
    for (int step = 0; step < 3000 && !isEnough(step) && !HasFailure(); ++step) {
        SCOPED_TRACE(step);
        if (TheRace().IsInRun()) {
            Run();
        } else if (!IsOpen<PopupAlpacaRun>() || Chance.Index(25) == 0) {
            DoSomethingElse();
        } else if (IsOpen<PopupShop>()) {
            CloseAll();  // there is too much else to buy
        } else {
            Touch();
        }
        Look();
        Check();
    }
    EXPECT_GT(Races, 1);
    EXPECT_GT(Runs, 2);
    if (TheRace().IsInRun()) Run();
    CloseAll();
    Check();
    EXPECT_TRUE(GetService<InputService>().InputAllowed());
    EXPECT_TRUE(GetService<UIService>().GetInactiveCanvasNames().empty());
}

}  // namespace
