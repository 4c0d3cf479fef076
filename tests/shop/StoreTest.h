#pragma once

#include <string>
#include <vector>

#include "core/statistics/StatisticService.h"
#include "engine/scene/World.h"
#include "engine/ui/Text.h"
#include "shop/store/IAPService.h"
#include "support/Bought.h"
#include "support/Server.h"
#include "support/StartedGame.h"
#include "ui/popups/PopupStandard.h"

/// The real game on the real server, whose trial store waits until `Allow` with payments that need
/// permission.
struct StoreTest : testing::Test, WithLog {
    Server server;
    Game game;

    explicit StoreTest(std::string scene = "Practised",
                       const std::vector<std::string>& options = {"--allow-after", "1000000"})
        : server(options), game(std::move(scene), server.Uri()) {
        WaitForStore();
    }

    static game::IAPService& Purchases() { return game::GetService<game::IAPService>(); }
    static int Counted(const std::string& what) {
        return game::GetService<game::StatisticService>().GetStatisticAmount(what);
    }
    /// As for who plays for the second day, and has made the first journey.
    static void UnlockOffers() {
        auto& statistics = game::GetService<game::StatisticService>();
        statistics.SetStatistic("OpenTarrowin", 2);
        statistics.SetStatistic("merge", 400);
        statistics.SetStatistic("Story_HolidayCamp", 1);
        for (const char* source : {"SourcePlant", "SourceWoodClay"})
            statistics.SetStatistic("Grass_" + std::string(source) + "_lvl_2", 1);
    }
    void WaitForStore() {
        ASSERT_TRUE(game.Until([] { return HasStarted() && Purchases().IAPInitialized(); }, 60));
        game.Seconds(1);
    }
    /// Ends the game, and starts it and its server anew.
    void RestartWith(const std::vector<std::string>& options) {
        game.Quit();
        server.Start(options);
        game.ServerUri = server.Uri();
        game.Restart();
        ASSERT_TRUE(game.Until(HasStarted, 60));
    }
    void Allow() { AllowPayments(server); }
    void Choose(const std::string& choice) {
        ASSERT_TRUE(game.Until([&] { return game.TryFind("TrialStoreSheet"); }));
        game.Seconds(0.5);
        game.Tap("TrialStoreSheet/" + choice);
    }
    std::string Title() const {
        return game.TryFind("PopupStandard") ? game.Get<engine::Text>("PopupStandard/title").Content() : "";
    }
    /// What the player reads within that time, one message after another.
    std::string Read(double seconds) {
        std::string all;
        for (double waited = 0; waited < seconds; waited += 1) {
            auto messages = engine::App::World().Root().AllInChildren<game::PopupStandard>();
            if (!messages.empty()) {
                auto& title = *messages.back()->Object().Find("title");
                all += (all.empty() ? "" : ", ") + title.Need<engine::Text>().Content();
                messages.back()->PressCloseButton();
            }
            game.Seconds(1);
        }
        return all;
    }
};
