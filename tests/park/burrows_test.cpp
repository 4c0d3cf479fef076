#include <algorithm>
#include <set>

#include "core/GameManager.h"
#include "park/life/MeerkatSpawner.h"
#include "support/StartedGame.h"

using namespace game;

namespace {

/// The real park.
struct Burrows : StartedGame {
    std::vector<MeerkatSpawn*> Animals =
        game.Get<MeerkatSpawner>("burrows").Object().AllInChildren<MeerkatSpawn>();
};

TEST_F(Burrows, AnimalsPeepOutNowHereAndNowThere) {
    std::set<SceneObject*> spots;
    std::size_t most = 0;
    bool wasQuiet = false;
    for (int second = 0; second < 600; ++second) {
        game.Seconds(1);
        std::set<SceneObject*> taken;
        for (auto* animal : Animals)
            if (animal->IsAnimating()) EXPECT_TRUE(taken.insert(animal->ActualTransform().Get()).second);
        most = std::max(most, taken.size());
        wasQuiet |= taken.empty();
        spots.merge(taken);
    }
    EXPECT_EQ(spots.size(), 7u) << "each burrow has its turn";
    EXPECT_GE(most, 2u);
    EXPECT_TRUE(wasQuiet);

    GameManager::Instance->StartGameState(GameState::MergeGrid);
    game.Seconds(60);
    EXPECT_TRUE(std::ranges::none_of(Animals, &MeerkatSpawn::IsAnimating)) << "the player is elsewhere";
}

}  // namespace
