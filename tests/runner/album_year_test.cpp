#include <random>
#include <set>

#include "core/util/ScrollToObject.h"
#include "engine/scene/Area.h"
#include "engine/ui/Button.h"
#include "engine/ui/ScrollView.h"
#include "park/map/BiomeService.h"
#include "runner/AlbumTest.h"
#include "runner/run/TrackGenerator.h"
#include "runner/window/AlpacaRunAlbumItem.h"
#include "runner/window/AlpacaRunAlbumReward.h"

using namespace game;

namespace {

using Items = std::vector<Shared<const CollectibleItem>>;

/// Somebody who runs in each race of a year: in eager weeks eight times a day, in lazy ones now and then.
/// What lies on the way is drawn here by the rules of the way.
struct AlbumYearTest : AlbumTest {
    std::int32_t Between(std::int32_t low, std::int32_t high) {
        return std::uniform_int_distribution(low, high)(Chance);
    }
    std::int32_t ValueOf(AbilityType ability) const {
        return Animal->GetAbilityValue(ability,
                                       Race().EventData().AnimalSave.At(Animal->Identifier()).At(ability));
    }

    Shared<const CollectibleItem> Draw(const Items& items, std::int32_t metre) {
        for (auto rarity = TrackGenerator::GetRandomRarity(Between(0, 99));;
             rarity = GetPreviousRarity(rarity)) {
            Items there;
            for (auto& item : items) {
                const bool isHere = item->MinDistance <= metre && metre <= item->GetMaxDistance();
                if (isHere && item->Rarity == rarity && (!item->FavouriteOf || item->FavouriteOf == Animal))
                    there.push_back(item);
            }
            if (!there.empty()) return there[Chance() % there.size()];
            if (rarity == ItemRarity::Star1) return nullptr;
        }
    }
    Items Finds() {
        Items finds;
        const auto active = Race().GetActiveCollectibleItems();
        const std::int32_t metres = ValueOf(AbilityType::Shoe) * Between(50, 100) / 100;
        for (std::int32_t i = ValueOf(AbilityType::Inventory) * 3 / 4; i > 0; --i) {
            auto& category = *(active.begin() + Chance() % active.Count());
            if (auto item = Draw(category.second, Between(0, metres))) finds.push_back(item);
        }
        return finds;
    }
    /// A day's runs are one here, which brings home what all of them have found.
    void Run(int times) {
        ASSERT_TRUE(Race().StartRun({.Animal = Animal->Identifier()}));
        Arrive();
        std::vector<CollectedItem> finds;
        for (; times > 0; --times) {
            for (auto& item : Finds()) {
                auto known = std::ranges::find(finds, item, &CollectedItem::Item);
                if (known == finds.end()) known = finds.insert(known, {item});
                ++known->Count;
            }
        }
        Race().FinishRun(finds);
        Race().ReturnFromRun();
        Arrive();
        CloseWindow();
    }
    void Arrive() {
        for (int i = 0; i < 400 && GetService<BiomeService>().IsLoading(); ++i) game.Frame(0.1);
    }

    /// All that the horseshoes are enough for. True when there was something.
    bool Learn() {
        bool hasLearnt = false;
        for (bool again = true; again;) {
            again = false;
            for (auto ability : AbilityTypes) again |= Race().TryUpgradeAbility(*Animal, ability);
            hasLearnt |= again;
        }
        return hasLearnt;
    }

    /// Takes all that is marked in the album. True when there was something.
    bool ClaimAll() {
        const std::size_t claimed = Claimed.size();
        OpenAlbum();
        for (std::string chapter : {"LostProperty", "Food", "Animals"}) {
            if (game.TryFind("tab" + chapter + "/rewardIndicator")) Tap("tab" + chapter);
            while (auto* sticker = Marked()) {
                const auto item = sticker->Item();
                ScrollTo(*sticker);
                Tap(sticker->Object());
                Take("rewardButton", item->Identifier(), item->Reward);
                Tap("PopupAlpacaRunAlbumItems/closeButton");
            }
        }
        for (auto& category : Race().ItemCategories) {
            Tap("tab" + NameOf(category.Category));
            auto* button = game.TryFind("rewardClaimButton");
            if (button && button->Need<Button>().Interactable())
                Take("rewardClaimButton", NameOf(category.Category), category.Reward);
        }
        for (auto& reward : Race().AlbumRewards) {
            const std::string name = "reward" + std::to_string(reward.ScoreToUnlock);
            auto& entry = game.Get<AlpacaRunAlbumReward>(name);
            if (!entry.Need<Button>().Interactable()) continue;
            ScrollTo(entry);
            Take(name, name, reward.Reward);
        }
        CloseWindow();
        return Claimed.size() > claimed;
    }
    AlpacaRunAlbumItem* Marked() const {
        for (auto* sticker : game.Find("albumItemGroupContainer").AllInChildren<AlpacaRunAlbumItem>())
            if (sticker->Object().Find("rewardIndicator")->Active()) return sticker;
        return nullptr;
    }
    void ScrollTo(const Component& thing) {
        SceneObject* above = thing.Object().Parent();
        while (!above->Get<ScrollView>()) above = above->Parent();
        auto& view = above->Need<ScrollView>();
        SetScrollRectToObjectNormalizedPosition(view, view.Window(), thing.Need<Area>());
        game.Frames();
    }
    void Take(const std::string& button, const std::string& name, const EventItem& reward) {
        SCOPED_TRACE(name);
        const std::int32_t before = Owned(reward.ItemIdentifier);
        Claim(button);
        EXPECT_EQ(Owned(reward.ItemIdentifier), before + reward.ItemAmount);
        EXPECT_TRUE(Claimed.insert(name).second) << "once";
    }

    std::mt19937 Chance{5};
    Shared<const SelectableAnimal> Animal;
    std::set<std::string> Claimed;
};

TEST_F(AlbumYearTest, ItOnlyGrowsAndThereIsSomethingToRaiseOrToClaimOnMostDays) {
    int played = 0, good = 0;
    std::int32_t firstMonth = 0;
    for (int month = 1; month <= 12; ++month) {
        Begin({2026, month, 8, 9});
        CloseWindow();
        Animal = Race().SelectableAnimals()[month % Race().SelectableAnimals().size()];
        for (int day = 8; day <= 17; ++day) {
            SCOPED_TRACE(testing::Message() << "on " << month << "-" << day);
            const bool isEager = (month + day / 7) % 4 != 0;
            if (!isEager && Between(0, 1)) continue;
            game.Now = {2026, month, day, 9};
            Wait();
            const std::int32_t found = Race().CountUnlockedItems();
            Run(isEager ? 8 : 2);
            EXPECT_GE(Race().CountUnlockedItems(), found);
            const bool hasLearnt = Learn(), hasClaimed = ClaimAll();
            ++played;
            good += hasLearnt || hasClaimed;
            ASSERT_FALSE(HasFailure());
        }
        if (month == 1) firstMonth = Race().CountUnlockedItems();
        const std::int32_t found = Race().CountUnlockedItems();
        Race().EndEvent();
        EXPECT_EQ(Race().CountUnlockedItems(), found);
    }
    const auto all = static_cast<double>(Race().CollectibleItems().size());
    EXPECT_NEAR(firstMonth / all, 0.33, 0.1);
    EXPECT_GT(Race().CountUnlockedItems() / all, 0.8);
    EXPECT_GT(good, played * 2 / 3);
    EXPECT_FALSE(Race().IsAnyItemRewardClaimable());
}

}  // namespace
