#include <algorithm>

#include "core/items/CreditItem.h"
#include "core/items/InventoryService.h"
#include "engine/base/Random.h"
#include "merge/StartedBoard.h"

using namespace game;

namespace {

/// A new player with good eyes: merges whatever fits, then taps on. Authors who change lines and boards see
/// here whether that still is a good start.
struct FirstSession : StartedBoard {
    int Freed = 0;

    static std::vector<Shared<BaseMergeObject>> Things() { return Board().Grid().All<BaseMergeObject>(); }
    static bool IsStatic(const Shared<BaseMergeObject>& thing) {
        return thing->State == MergeObjectState::Static;
    }
    static int Energy() { return GetService<InventoryService>().GetInventoryItemStackableAmount("Energy"); }

    bool MergesSomething() {
        auto targets = Things(), things = targets;
        std::stable_partition(targets.begin(), targets.end(), IsStatic);  // they open the board
        for (auto& target : targets) {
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
    static bool CollectsSomething() {
        const auto things = Things();
        return std::any_of(things.begin(), things.end(), [](auto& thing) {
            Board().Collect(thing);
            return !thing->GridPosition();
        });
    }
    static bool TapsSomething() {
        const auto sources = Board().Grid().All<SourceMergeObject>();
        return std::any_of(sources.begin(), sources.end(),
                           [](auto& source) { return Board().TrySpawnMergeObject(source); });
    }

    /// Until the energy is gone.
    void Play() {
        while (Energy() > 0) {
            ASSERT_TRUE(MergesSomething() || CollectsSomething() || TapsSomething())
                << "nothing can be done with " << Energy() << " energy left";
            game.Frames();
        }
    }
};

TEST_F(FirstSession, NeverWaitsAndLeavesSomethingForLater) {
    App::Random().Seed(1);
    int merges = 0;
    for (; MergesSomething(); game.Frames()) ++merges;
    EXPECT_GE(merges, 4) << "things to merge before the first tap";
    Play();
    const auto things = Things();
    const auto stuck = std::count_if(things.begin(), things.end(), IsStatic);
    EXPECT_GE(Freed, 8);
    EXPECT_GE(stuck, 12);

    CreditItem("Energy", 100);  // the first refill is free
    Play();
}

}  // namespace
