#include <random>

#include "core/items/InventoryService.h"
#include "park/map/BiomeService.h"
#include "park/visitors/VisitorService.h"
#include "support/StartedGame.h"
#include "ui/input/InputService.h"

using namespace game;

namespace {

/// A player who looks in when they like, for two weeks, and does whatever comes to their mind.
struct Weeks : StartedGame {
    Weeks() : StartedGame("LivingPark") { CountTickets(); }

    void CountTickets() {
        GetService<VisitorService>().OnTicketBuy.Add(&_owner, [this](std::int32_t coins) { _paid += coins; });
    }
    void Stay(double seconds) {
        for (double passed = 0; passed < seconds; passed += 0.1) game.Frame(0.1);
    }

    void Act(int chosen) {
        switch (chosen) {
            case 0:
                return Travel();
            case 1:
                game.Minimise();
                return game.Restore(TimeSpan::FromHours(Hours(1, 30)));
            case 2:
                Restart(TimeSpan::FromHours(Hours(1, 30)));
                return CountTickets();
            case 3:
                game.Now = game.Now - TimeSpan::FromHours(Hours(1, 60));
                return;  // the clock is put back
            case 4:
                game.Now = game.Now.Date() + TimeSpan::FromSeconds(86395);
                return;  // midnight comes
            default:
                Sweep();
        }
    }
    double Hours(int low, int high) { return std::uniform_int_distribution(low, high)(_chance); }
    void Travel() {
        auto& biomes = GetService<BiomeService>();
        if (biomes.IsLoading()) return;
        biomes.StartBiomeChange(BiomeType(1 + (int(biomes.BiomeType()) + _chance() % 2) % 3));
    }
    /// Across the screen, and sometimes something comes in between.
    void Sweep() {
        game.Press("200,800");
        game.Move("900,1500", 0.2);
        if (_chance() % 3 == 0) Act(static_cast<int>(_chance() % 5));
        game.Lift();
    }

    std::mt19937 _chance{18};
    std::int64_t _paid = 0;
    Owner _owner;
};

TEST_F(Weeks, TheParkIsOpenWheneverThePlayerIsThereAndNobodyPaysTwice) {
    const DateTime end = game.Now + TimeSpan::FromDays(14);
    for (int visit = 0; visit < 100 && game.Now < end; ++visit) {
        const int action = static_cast<int>(_chance() % 9);
        SCOPED_TRACE(std::to_string(visit) + ": " + std::to_string(action));
        Act(action);
        Stay(12);
        auto& visitors = GetService<VisitorService>();
        ASSERT_FALSE(GetService<BiomeService>().IsLoading());
        ASSERT_TRUE(visitors.IsOpen());
        ASSERT_GT(visitors.GetVisitor(), 0);
        ASSERT_LE(visitors.GetVisitor(), visitors.GetVisitorTotalMaximum());
        ASSERT_LE(visitors.LastPaid(), visitors.LastSpawned());
        ASSERT_EQ(GetService<InventoryService>().GetInventoryItemStackableAmount("Coin"), _paid);
        ASSERT_TRUE(GetService<InputService>().InputAllowed());
    }
    EXPECT_GT(_paid, 1000);
}

}  // namespace
