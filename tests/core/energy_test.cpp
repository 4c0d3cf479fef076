#include "core/items/CreditItem.h"
#include "core/items/InventoryService.h"
#include "core/save/SaveService.h"
#include "engine/ui/Text.h"
#include "support/StartedGame.h"
#include "ui/energy/EnergyRegeneration.h"
#include "ui/energy/PopupRefillEnergy.h"
#include "ui/popup/PopupService.h"

using namespace game;

namespace {

struct EnergyTest : StartedGame {
    static std::int32_t Energy() {
        return GetService<InventoryService>().GetInventoryItemStackableAmount("Energy");
    }
    static void Spend(std::int32_t amount) {
        GetService<InventoryService>().DecreaseInventoryItemStackable("Energy", amount);
    }
    /// Begins a new wait of two minutes when that is below 100.
    void SetEnergy(std::int32_t amount) {
        CreditItem("Energy", 1000);
        Pass(120);
        Spend(Energy() - amount);
    }
    /// That time, and the next tick.
    void Pass(double seconds) {
        game.Frame(seconds);
        game.Seconds(1.1);
    }
    /// `next` is the time until the next energy, or 0 when none is on its way.
    static void Expect(std::int32_t energy, double next) {
        EXPECT_EQ(Energy(), energy);
        auto& regeneration = GetService<EnergyRegeneration>();
        ASSERT_EQ(static_cast<bool>(regeneration.CurrentEnergyRefillProcess()), next > 0);
        if (next > 0) EXPECT_NEAR(regeneration.NextEnergyRegeneration().TotalSeconds(), next, 2);
    }
};

TEST_F(EnergyTest, ComesBackWhileThePlayerIsAway) {
    struct State {
        std::int32_t Energy;
        double Next;
    };
    struct Case {
        std::int32_t Energy;
        double Away;
        State Closed, Minimised;  // the timer that ran when a pause began adds one as well
    };
    const Case cases[] = {
        {50, 100, {50, 20}, {50, 20}},      // not enough for one
        {50, 240, {52, 120}, {53, 120}},    // two
        {50, 600, {55, 120}, {56, 120}},    // five
        {95, 3600, {100, 0}, {100, 0}},     // no more than 100
        {99, 3600, {100, 0}, {100, 0}},     // the last one
        {120, 3600, {120, 0}, {120, 0}},    // nothing is missing
        {50, -3600, {50, 120}, {50, 120}},  // the clock was put back
    };
    for (auto& [energy, seconds, closed, minimised] : cases) {
        SCOPED_TRACE(testing::Message() << energy << " energy, away for " << seconds << " s");
        auto away = TimeSpan::FromSeconds(seconds);
        SetEnergy(energy);
        Restart(away);
        Expect(closed.Energy, closed.Next);

        SetEnergy(energy);
        game.Minimise();
        game.Restore(away);
        game.Seconds(1.1);
        Expect(minimised.Energy, minimised.Next);
    }
}

TEST_F(EnergyTest, ACrashGivesNothingTwice) {
    SetEnergy(50);
    game.Minimise();
    game.Restore(TimeSpan::FromSeconds(600));
    game.Seconds(1.1);
    Expect(56, 120);
    GetService<SaveService>().ExternalSave();
    std::string save = SaveText();
    game.Quit();
    engine::WriteFile(SaveFile(), save);  // the game never came to its last one
    Restart(TimeSpan::FromSeconds(240));
    Expect(58, 120);
}

TEST_F(EnergyTest, ComesBackAsSoonAsSomeIsMissing) {
    Expect(100, 0);
    CreditItem("Energy", 20);
    Spend(20);
    Expect(100, 0);
    CreditItem("Energy", 20);
    Spend(22);
    Expect(98, 120);
    Pass(60);
    Spend(1);
    Expect(97, 60);
    for (int energy = 98; energy < 100; ++energy) {
        Pass(120);
        Expect(energy, 120);
    }
    Pass(120);
    Expect(100, 0);
    Pass(120);
    Expect(100, 0);
}

TEST_F(EnergyTest, ARefillBeginsTheWaitAnew) {
    Spend(90);
    Pass(100);
    GetService<PopupService>().OpenPopup<PopupRefillEnergy>();
    game.Seconds(1);
    game.Tap("PopupRefillEnergy/priceButton");
    Expect(110, 0);
    Spend(30);
    Expect(80, 120);
}

TEST_F(EnergyTest, NobodyReadsThatNoneIsLeftOnceSomeIsBack) {
    Spend(100);
    ASSERT_TRUE(game.Until([&] { return game.TryFind("PopupRefillEnergy"); }));
    EXPECT_EQ(game.Get<engine::Text>("PopupRefillEnergy/title").Content(), "No energy left");
    Pass(120);
    EXPECT_EQ(game.Get<engine::Text>("PopupRefillEnergy/title").Content(), "More energy?");
}

}  // namespace
