#include <algorithm>
#include <limits>

#include "core/items/CreditItem.h"
#include "core/items/InventoryService.h"
#include "core/statistics/StatisticService.h"
#include "engine/base/Random.h"
#include "engine/draw/Stage.h"
#include "merge/hud/MergeGridHUD.h"
#include "merge/StartedBoard.h"
#include "park/displays/StageMarkers.h"
#include "park/objects/BeautifyObject.h"
#include "park/objects/BeautifyObjectVisual.h"
#include "park/service/BeautifyService.h"
#include "quests/QuestService.h"
#include "ui/popup/PopupService.h"
#include "ui/UIService.h"

using namespace game;

namespace {

/// A new player with good eyes: delivers, merges whatever fits, and taps for what is wished for. Authors who
/// change lines, boards and wishes see here whether that still is a good start.
struct FirstSession : StartedBoard {
    int Freed = 0, Delivered = 0;

    static std::vector<Shared<BaseMergeObject>> Things() { return Board().Grid().All<BaseMergeObject>(); }
    static bool IsStatic(const Shared<BaseMergeObject>& thing) {
        return thing->State == MergeObjectState::Static;
    }
    static int Has(const std::string& item) {
        return GetService<InventoryService>().GetInventoryItemStackableAmount(item);
    }
    static int Merges() { return GetService<StatisticService>().GetStatisticAmount("merge"); }
    static bool HasStorage() {
        return GetService<UIService>().Hud<MergeGridHUD>().MergeInventoryButton().Object().Active();
    }

    /// So many that merging it leaves enough for those who wish for one.
    static bool HasToSpare(const BaseMergeObject& target) {
        if (!GetService<QuestService>().IsNeeded(*target.Template)) return true;
        const auto things = Things();
        const auto free = std::count_if(things.begin(), things.end(), [&](auto& thing) {
            return thing->State == MergeObjectState::Free && thing->Template == target.Template;
        });
        return free > 2;
    }
    bool MergesSomething() {
        auto targets = Things(), things = targets;
        std::stable_partition(targets.begin(), targets.end(), IsStatic);  // they open the board
        for (auto& target : targets) {
            if (!HasToSpare(*target)) continue;
            for (auto& thing : things) {
                if (thing->State != MergeObjectState::Free || !Board().MayMerge(*target, *thing)) continue;
                Freed += IsStatic(target);
                Board().Drop(thing, *target->GridPosition());
                Board().FinishMerge(*target);
                return true;
            }
        }
        return false;
    }
    bool Delivers() {
        auto& quests = GetService<QuestService>();
        for (auto& quest : quests.GetAllCurrentQuests()) {
            if (!quest->Submittable()) continue;
            const int coins = Has("Coin"), reward = quests.GetCoinQuestReward(*quest);
            EXPECT_TRUE(quests.TryFinishQuest(quest));
            EXPECT_EQ(Has("Coin"), coins + reward);
            ++Delivered;
            return true;
        }
        return false;
    }
    static bool CollectsSomething() {
        const auto things = Things();
        return std::any_of(things.begin(), things.end(), [](auto& thing) {
            Board().Collect(thing);
            return !thing->GridPosition();
        });
    }
    static bool Taps(ItemType wanted) {
        const auto sources = Board().Grid().All<SourceMergeObject>();
        return std::any_of(sources.begin(), sources.end(), [&](auto& source) {
            return source->Source().Gives(wanted) && Board().TrySpawnMergeObject(source);
        });
    }
    /// For the first wish that lacks something, or else for anything.
    static bool TapsSomething() {
        for (auto& quest : GetService<QuestService>().GetAllCurrentQuests()) {
            for (auto& objective : quest->QuestObjectives)
                if (!objective.IsFulfilled() && Taps(objective.NeededItem->Type)) return true;
        }
        const auto sources = Board().Grid().All<SourceMergeObject>();
        return std::any_of(sources.begin(), sources.end(),
                           [](auto& source) { return Board().TrySpawnMergeObject(source); });
    }
    /// What is worth least, when the board is full.
    static bool SellsSomething() {
        auto things = Things();
        std::stable_sort(things.begin(), things.end(),
                         [](auto& a, auto& b) { return a->Template->Level < b->Template->Level; });
        return Board().Grid().IsGridFull() && std::any_of(things.begin(), things.end(), [](auto& thing) {
                   return HasToSpare(*thing) && Board().SellObject(thing);
               });
    }

    /// If all that it lacks came from the first level on.
    static int TapsForSmallestWish() {
        int fewest = std::numeric_limits<int>::max();
        for (auto& quest : GetService<QuestService>().GetAllCurrentQuests()) {
            int taps = 0;
            for (auto& objective : quest->QuestObjectives)
                if (!objective.IsFulfilled()) taps += 1 << (objective.NeededItem->Level - 1);
            fewest = std::min(fewest, taps);
        }
        return fewest;
    }

    bool DoesSomething() {
        return Delivers() || MergesSomething() || CollectsSomething() || SellsSomething() || TapsSomething();
    }
    /// Until the energy is gone, or all sources rest.
    void Play() {
        while (Has("Energy") > 0 && DoesSomething()) {
            game.Frames();
            // So it is for four players of five; with less luck the smallest may take 20 for a while.
            if (Has("Energy") > 0 && Delivered < 10)
                EXPECT_LE(TapsForSmallestWish(), 16) << "after " << Delivered << " wishes";
        }
    }

    /// The player has a source for all that somebody lacks.
    static bool HasWishToWorkOn() {
        const auto sources = Board().Grid().All<SourceMergeObject>();
        auto isPossible = [&](const QuestObjective& objective) {
            return objective.IsFulfilled() || std::any_of(sources.begin(), sources.end(), [&](auto& source) {
                       return source->Source().Gives(objective.NeededItem->Type);
                   });
        };
        const auto quests = GetService<QuestService>().GetAllCurrentQuests();
        return std::any_of(quests.begin(), quests.end(), [&](auto& quest) {
            return std::all_of(quest->QuestObjectives.begin(), quest->QuestObjectives.end(), isPossible);
        });
    }

    void ClosePopups() {
        game.Seconds(1);  // until the last thing has landed
        GetService<PopupService>().CloseAllPopup();
        game.Seconds(1);
    }
    void GoToThePark() {
        ClosePopups();  // there is more energy to be had
        game.Tap("buttonBeautify");
        game.Seconds(2);
    }
    void CollectsLevel() {
        if (game.TryFind("collectButton")) game.Tap("collectButton");
        game.Seconds(1);
    }
    /// Spends the coins in the park, as its markers lead, and answers how many stages that gave.
    int Builds() {
        auto& park = GetService<BeautifyService>();
        int built = 0;
        for (auto& [identifier, object] : park.BeautifyObjects()) {
            auto* next = object->GetNextVisualBeautifyObjectVisual();
            auto* marker = GetService<StageMarkers>().FindButton(identifier);
            if (!marker || !next->BeautifyObjectVisualData()->UpgradeCostFulfilled()) continue;
            park.ShowNextStage(identifier);
            game.Seconds(1);
            game.Tap(*marker);
            game.Seconds(1);
            game.Tap("PopupUpgradeBeautifyObject/button");
            game.Seconds(1);
            game.Until([&] { return !park.Beautifying(); });
            game.Seconds(4);
            CollectsLevel();
            ++built;
        }
        return built;
    }
};

TEST_F(FirstSession, NeverWaitsAlwaysHasAGoalAndLeavesSomethingForLater) {
    App::Random().Seed(2);
    int merges = 0;
    for (; MergesSomething(); game.Frames()) ++merges;
    EXPECT_GE(merges, 4) << "things to merge before the first tap";
    EXPECT_TRUE(Delivers()) << "the first wish is fulfilled by then";
    EXPECT_FALSE(HasStorage());
    Play();
    const auto things = Things();
    const auto stuck = std::count_if(things.begin(), things.end(), IsStatic);
    EXPECT_GE(Freed, 8);
    EXPECT_GE(stuck, 12);
    EXPECT_GE(Delivered, 6);
    EXPECT_TRUE(HasStorage());

    CreditItem("Energy", 100);  // the first refill is free
    Play();
    EXPECT_EQ(Has("Energy"), 0) << "sources rest before it is spent";
    EXPECT_GE(Merges(), 120) << "bubbles rise from here on";
    EXPECT_LT(Merges(), 250) << "currencies in bubbles come later in the day";
}

TEST_F(FirstSession, BuildsUpThePark) {
    App::Random().Seed(2);
    Play();
    GoToThePark();
    int built = 0;
    while (const int more = Builds()) built += more;
    EXPECT_GE(built, 3) << "with " << Has("Coin") << " coins left";
    EXPECT_EQ(GetService<BeautifyService>().BeautifyLevel(), 2);
    EXPECT_FALSE(GetService<PopupService>().IsAnyPopupOpen());
    game.Tap("buttonMap");
    game.Seconds(1);
    EXPECT_TRUE(game.TryFind("savannah/lockedSign")) << "something to long for";
}

TEST_F(FirstSession, IsFollowedByAWeekInWhichSomebodyAlwaysWantsSomething) {
    App::Random().Seed(2);
    for (int visit = 1; visit <= 21; ++visit) {
        Play();
        game.Seconds(90);  // until the next wishes have come
        EXPECT_TRUE(HasWishToWorkOn()) << "at the end of visit " << visit;
        GoToThePark();
        while (Builds()) {
        }
        game.Seconds(5);
        CollectsLevel();
        game.Minimise();
        game.Restore(TimeSpan::FromHours(visit % 3 ? 5 : 14));
        game.Seconds(3);
        ClosePopups();  // such as "Do you like it here?"
        Enter();
    }
    EXPECT_GE(Delivered, 50) << "seven wishes a day";
}

}  // namespace
