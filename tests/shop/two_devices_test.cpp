#include <gtest/gtest.h>

#include <random>

#include "core/save/SaveService.h"
#include "shop/store/IAPService.h"
#include "support/Bought.h"
#include "support/DistantGame.h"
#include "support/StartedGame.h"

using namespace game;

namespace {

int Diamonds() { return Owned("Diamond"); }
int Turns() { return Owned("ExtraTurn"); }

void Start(Game& game, const std::string& serverUri) {
    game.ServerUri = serverUri;
    game.Restart();
    game.Until([&] { return HasStarted() || game.TryFind("yesBtn"); }, 60);
    if (!HasStarted()) game.Seconds(1), game.Tap("yesBtn");  // the account that the other device has, too
    game.Until(HasStarted);
    if (!serverUri.empty()) game.Until([] { return GetService<IAPService>().IAPInitialized(); });
    game.Seconds(0.5);
}

void Buy(Game& game, const char* product) {
    const int before = Diamonds() + Turns();
    GetService<IAPService>().PurchaseProduct(product);
    game.Until([&] { return game.TryFind("TrialStoreSheet"); }, 2);
    game.Seconds(0.4);
    if (game.TryFind("TrialStoreSheet")) game.Tap("TrialStoreSheet/payButton");
    game.Until([&] { return Diamonds() + Turns() != before; }, 2);
}

/// What a player does on a device.
enum Step { Join, Return, PlayOffline, Crash, BuyDiamonds, BuyTurns, PlayOn, CountDiamonds, CountTurns };

std::vector<DistantGame::Step> StepsOn(const Server& server, const std::string& account) {
    auto nothing = [](auto step) {
        return [step](Game& game) {
            step(game);
            return 0;
        };
    };
    const std::string uri = server.Uri();
    return {nothing([=](Game& game) {
                game.Quit();
                for (auto& file : std::filesystem::directory_iterator(game.Folder())) remove_all(file.path());
                game.DeviceIdentifier = account;
                Start(game, uri);
            }),
            nothing([=](Game& game) { Start(game, uri); }),
            nothing([](Game& game) { Start(game, ""); }),
            nothing([=](Game& game) {
                game.Find("saveService").Destroy();  // no last save, as with an empty battery
                game.Frames();
                Start(game, uri);
            }),
            nothing([](Game& game) { Buy(game, "diamonds_1"); }),
            nothing([](Game& game) { Buy(game, "extra_turns"); }),
            nothing([](Game& game) {
                for (int i = 0; i < 5; ++i) game.Frame(1);
                GetService<SaveService>().ExternalSave();
                game.Seconds(0.2);
            }),
            [](Game&) { return Diamonds(); },
            [](Game&) { return Turns(); }};
}

/// Whatever a player does on two devices at once, and whichever save wins, all that was paid for is there in
/// the end, once.
TEST(TwoDevicesTest, ShareAllThatWasPaidFor) {
    Server server;
    const std::vector<DistantGame::Step> steps = StepsOn(server, "two-devices");
    DistantGame devices[] = {DistantGame(steps), DistantGame(steps)};
    for (DistantGame& device : devices) device.Do(Join);
    const int before = devices[0].Do(CountDiamonds);
    for (unsigned seed = 1; seed <= 20; ++seed) {
        SCOPED_TRACE(seed);
        std::mt19937 random(seed);
        for (int i = 0; i < 4; ++i) {
            constexpr Step Choices[] = {Return,   PlayOffline, Crash,  BuyDiamonds, BuyDiamonds,
                                        BuyTurns, BuyTurns,    PlayOn, PlayOn,      PlayOn};
            devices[random() % 2].Do(Choices[random() % std::size(Choices)]);
        }
        DistantGame& last = devices[random() % 2];
        last.Do(Return);
        EXPECT_EQ(last.Do(CountDiamonds) - before, 100 * Bought(server, "diamonds_1"));
        EXPECT_EQ(last.Do(CountTurns), 250 * Bought(server, "extra_turns"));
    }
    EXPECT_GT(Bought(server, "diamonds_1"), 10);
    EXPECT_GT(Bought(server, "extra_turns"), 2);
}

}  // namespace
