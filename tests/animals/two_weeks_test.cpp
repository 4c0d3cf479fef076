#include <algorithm>
#include <map>

#include "animals/feeding/AnimalService.h"
#include "core/items/CreditItem.h"
#include "core/items/InventoryService.h"
#include "core/statistics/StatisticService.h"
#include "engine/app/App.h"
#include "engine/content/Content.h"
#include "park/map/BiomeService.h"
#include "park/objects/BeautifyObject.h"
#include "park/objects/BeautifyObjectVisual.h"
#include "park/service/BeautifyService.h"
#include "quests/missions/CalendarMissionService.h"
#include "quests/special/SpecialQuestData.h"
#include "support/StartedGame.h"
#include "ui/popup/PopupService.h"

using namespace game;

namespace {

/// A keen player, as those who wrote the missions and the park expect: 375 merges a day, six stages on the
/// first day and then three, whatever mission steps that fulfils, and all the rewards of these. What animals
/// like is fed at once.
struct TwoWeeksTest : StartedGame {
    static AnimalService& Animals() { return GetService<AnimalService>(); }
    static int Has(const std::string& item) {
        return GetService<InventoryService>().GetInventoryItemStackableAmount(item);
    }

    /// The scenes that bring the animals.
    static void See(const std::string& scene) {
        GetService<StatisticService>().SetStatistic("Cutscene_" + scene, 1);
    }

    void Merge(int day) {
        auto& statistics = GetService<StatisticService>();
        statistics.SetStatistic("merge", 375 * day);
        if (day == 1) See("Arrival");
        if (day == 3) See("WandaArrives");
        for (auto* line : {"Tool", "Drink", "Feed", "Love"})
            statistics.SetStatistic(std::string("merge_") + line, 30 * day);
        for (int wish = 1; wish <= 9 * day; ++wish)
            statistics.SetStatistic("PreCoin_CoinQuest_Pre_" + std::to_string(wish), 1);
        CreditItem("Coin", 2000);
    }

    /// The cheapest one that is open; wishes take about as long as 500 coins.
    void BuildStage() {
        auto& park = GetService<BeautifyService>();
        const BeautifyObjectVisual* cheapest = nullptr;
        std::string where;
        int price = 0;
        for (auto& [name, object] : park.BeautifyObjects()) {
            const auto* stage = object->GetNextBeautifyObjectVisual();
            if (!stage || !stage->BeautifyObjectVisualData()->ConditionFulfilled()) continue;
            int coins = 500;
            for (auto& each : stage->BeautifyObjectVisualData()->Prices())
                if (each.ItemIdentifier == "Coin") coins = each.ItemAmount;
            if (cheapest && price <= coins) continue;
            cheapest = stage, where = name, price = coins;
        }
        if (!cheapest) {  // this place is finished
            ASSERT_EQ(GetService<BiomeService>().BiomeType(), BiomeType::Starter);
            GetService<BiomeService>().StartBiomeChange(BiomeType::Savannah);
            ASSERT_TRUE(game.Until([] { return !GetService<BiomeService>().IsLoading(); }));
            game.Seconds(3);
            See("Savannah");
            return BuildStage();
        }
        park.UpgradeByQuests(where, cheapest->BeautifyObjectVisualData()->Level, true);
        ASSERT_TRUE(game.Until([&] { return !park.Beautifying(); }, 30));
        game.Seconds(0.5);
        if (where == "ElephantBath") See("HugoArrives");
        while (park.CanLevelUp()) park.LevelUp();
    }
    static void SolveSpecialQuests(int day) {
        for (auto& quest : App::Content().All<SpecialQuestData>()) {
            const int known = quest->StartCondition.StatisticAmount / 375 + 1;
            if (day != known + 1) continue;
            for (auto& reward : quest->RewardItems) CreditItem(reward.ItemIdentifier, reward.ItemAmount);
        }
    }

    /// What it loves most comes first.
    static void Feed(const AnimalData& animal) {
        while (Animals().IsAnimalLevelUpPossible(animal)) {
            auto pieces = Animals().PiecesFor(animal);
            std::ranges::reverse(pieces);
            for (auto& piece : pieces)
                Animals().AddPuzzle(animal, piece, Animals().PiecesToLevelUp(animal, piece));
        }
    }
};

TEST_F(TwoWeeksTest, ThereIsAlwaysAnAnimalThatRisesSoon) {
    game.Seconds(1);
    int day = 0;
    std::vector<int> risenOn;  // the days
    std::map<std::string, int> movedIn;
    int eaten = 0, used = 0;  // in experience
    Animals().OnAnimalLevelUp.Add(&Animals(), [&](const AnimalData& animal, int level) {
        risenOn.push_back(day);
        const std::string lastReward = "Animal_" + animal.Name() + "_ClaimedRewards_7";
        const bool hasRisen = GetService<StatisticService>().GetStatisticAmount(lastReward) == 0;
        used += animal.LevelRewards.at(hasRisen ? level - 2 : level - 1).Experience;
    });
    std::map<std::string, int> values;
    for (auto& animal : Animals().Animals())
        for (auto& piece : Animals().PiecesFor(*animal))
            values[piece.AnimalPuzzleItemIdentifier] = piece.AnimalPuzzleItemValue;
    GetService<InventoryService>().OnInventoryItemChanged.Add(
        &Animals(), [&](const InventoryItem& item, std::int32_t change) {
            if (change < 0 && values.contains(item.Identifier)) eaten -= change * values[item.Identifier];
        });
    for (day = 1; day <= 14; ++day) {
        SCOPED_TRACE("day " + std::to_string(day));
        Merge(day);
        for (int stage = 0; stage < (day == 1 ? 6 : 3); ++stage) BuildStage();
        while (GetService<CalendarMissionService>().CompleteStep()) {
        }
        SolveSpecialQuests(day);
        for (auto& animal : Animals().Animals()) {
            if (!animal->IsUnlocked()) continue;
            movedIn.try_emplace(animal->Name(), day);
            Feed(*animal);
        }
        GetService<PopupService>().CloseAllPopup();
        game.Seconds(1);

        const int lastDay = risenOn.empty() ? 0 : risenOn.back();
        EXPECT_LE(day - lastDay, day <= 7 ? 1 : 2) << "days without anything to celebrate";
    }
    EXPECT_EQ(movedIn["Lulu"], 1);
    EXPECT_EQ(movedIn["Wanda"], 3);
    const auto inFirstWeek = std::ranges::count_if(risenOn, [](int day) { return day <= 7; });
    EXPECT_NEAR(inFirstWeek, 7, 1);
    EXPECT_NEAR(risenOn.size() - inFirstWeek, 4, 1);

    for (auto& animal : Animals().Animals()) {
        SCOPED_TRACE(animal->Name());
        used += Animals().ExperienceOf(*animal);
        if (!animal->IsUnlocked()) continue;
        for (int level = 1; level <= Animals().LevelOf(*animal); ++level) {
            std::map<std::string, int> expected;
            for (auto& reward : animal->LevelRewards[level - 1].Rewards)
                expected[reward.ItemIdentifier] = Has(reward.ItemIdentifier) + reward.ItemAmount;
            for (int i = 0; i < 2; ++i) Animals().Claim(*animal, level);
            for (auto& [item, amount] : expected) EXPECT_EQ(Has(item), amount) << item;
        }
    }
    EXPECT_EQ(eaten, used);
}

}  // namespace
