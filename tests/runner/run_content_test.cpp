#include <gtest/gtest.h>

#include <algorithm>
#include <map>

#include "engine/app/App.h"
#include "engine/content/Content.h"
#include "runner/event/EventAlpacaRun.h"
#include "support/Game.h"

using namespace game;

namespace {

/// What authors write of the race must make runs that are worth running.
struct RunContentTest : testing::Test {
    Game game;

    const std::vector<Shared<const CollectibleItem>> Items = App::Content().All<CollectibleItem>();
    const std::vector<Shared<const SelectableAnimal>> Animals = App::Content().All<SelectableAnimal>();
};

/// Else places on the way stay empty.
TEST_F(RunContentTest, SomethingPlainLiesAtEveryMetreOfEveryLandscape) {
    const auto liesAt = [&](std::int32_t metre, TrackType track, ItemCategory category,
                            const SelectableAnimal& animal) {
        return std::ranges::any_of(Items, [&](auto& item) {
            return item->Category == category && item->Rarity == ItemRarity::Star1 &&
                   item->LiesIn({track}, {}) && item->MinDistance <= metre &&
                   metre <= item->GetMaxDistance() &&
                   (!item->FavouriteOf || item->FavouriteOf->Identifier() == animal.Identifier());
        });
    };
    for (auto track :
         {TrackType::Starter, TrackType::Savanna, TrackType::Asia, TrackType::Jungle, TrackType::Winter})
        for (auto category : {ItemCategory::LostProperty, ItemCategory::Food, ItemCategory::Animals})
            for (auto& animal : Animals)
                for (std::int32_t metre = 0; metre <= 540; metre += 10)
                    ASSERT_TRUE(liesAt(metre, track, category, *animal))
                        << NameOf(category) << " for " << animal->Identifier() << " at " << metre << " m";
}

/// Somebody who always fills most of the bag, and has the animal learn what is cheapest.
TEST_F(RunContentTest, AnAnimalLearnsFromItsFirstRunOnAndKnowsAllAfterThirty) {
    double worth = 0;  // of a thing that lies on the way
    for (auto rarity :
         {ItemRarity::Star1, ItemRarity::Star2, ItemRarity::Star3, ItemRarity::Star4, ItemRarity::Star5}) {
        CollectibleItem item;
        item.Rarity = rarity;
        worth += GetSpawnWeight(rarity) / 100.0 * item.GetUpgradeCurrency();
    }
    for (auto& animal : Animals) {
        SCOPED_TRACE(animal->Identifier());
        AbilityLevels levels;
        double horseshoes = 0;
        int runs = 0, firstRaise = 0;
        const auto cheapest = [&] {
            const AbilityType* best = nullptr;
            const auto cost = [&](AbilityType ability) {
                return animal->GetAbilityCost(ability, levels[ability] + 1);
            };
            for (auto& ability : AbilityTypes)
                if (levels[ability] < animal->GetAbilityMaxLevel(ability) &&
                    (!best || cost(ability) < cost(*best)))
                    best = &ability;
            return std::pair(best, best ? cost(*best) : 0);
        };
        for (auto ability : AbilityTypes) levels[ability] = 1;
        while (cheapest().first && runs < 100) {
            ++runs;
            horseshoes += 0.85 * worth *
                          animal->GetAbilityValue(AbilityType::Inventory, levels[AbilityType::Inventory]);
            for (auto next = cheapest(); next.first && next.second <= horseshoes; next = cheapest()) {
                horseshoes -= next.second;
                ++levels[*next.first];
                if (!firstRaise) firstRaise = runs;
            }
        }
        EXPECT_EQ(firstRaise, 1);
        EXPECT_NEAR(runs, 30, 6);
    }
}

TEST_F(RunContentTest, EveryGiftOfTheAlbumCanBeReached) {
    auto& event = *App::Content().GetPrefab("AlpacaRun").Prefab().Tree().Get<EventAlpacaRun>();
    for (auto& reward : event.AlbumRewards)
        EXPECT_LE(reward.ScoreToUnlock, static_cast<std::int32_t>(Items.size()));
}

/// So that a player can tell from its stars what a find pays.
TEST_F(RunContentTest, FindsAreRewardedByTheirStars) {
    std::map<ItemRarity, CountedItem> rewards;
    for (auto& item : Items) {
        const auto& reward = rewards.emplace(item->Rarity, item->Reward).first->second;
        EXPECT_EQ(item->Reward.ItemIdentifier, reward.ItemIdentifier) << item->Identifier();
        EXPECT_EQ(item->Reward.ItemAmount, reward.ItemAmount) << item->Identifier();
    }
}

}  // namespace
