#include <gtest/gtest.h>

#include <algorithm>

#include "core/net/NetworkService.h"
#include "core/services/GetService.h"
#include "core/services/ServiceCore.h"
#include "engine/base/Log.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"
#include "support/Game.h"

using namespace game;

namespace {

struct StartTest : testing::Test {
    std::string Logged;

    StartTest() {
        _before = Log::SetSink([this](Log::Level level, std::string_view line) {
            if (level == Log::Level::Error) Logged.append(line) += "\n";
        });
    }
    ~StartTest() override { Log::SetSink(_before); }

 private:
    Log::Sink _before;
};

TEST_F(StartTest, TheLoadingScreenStaysUntilTheServicesHaveStarted) {
    Game game;
    EXPECT_FALSE(GetService<NetworkService>().IsInitialized());
    auto& version = game.Get<Text>("versionText");
    EXPECT_TRUE(game.Until([&] { return version.Content() == "Version: " + App::Settings().Version; }));
    EXPECT_EQ(game.Get<Text>("userId").Content(), "User ID: ");
    EXPECT_EQ(game.Get<Text>("loadingText").Content(), "Loading…");

    EXPECT_TRUE(game.Until([&] { return !game.TryFind("loadingScreen"); }, 1));
    EXPECT_TRUE(GetService<NetworkService>().IsInitialized());
    EXPECT_TRUE(game.TryFind("Biome_Starter")) << "the park stands there";
    EXPECT_EQ(Logged, "");
}

TEST_F(StartTest, TheBarFollowsSlowServicesAndAFailedOneHoldsUpNobody) {
    Game game("SlowStart");
    std::vector<float> shares{0};
    std::vector<std::string> downloads{""};
    EXPECT_TRUE(game.Until([&] {
        if (!game.TryFind("loadingScreen")) return true;
        float share = game.Get<Slider>("loadingSlider").Value();
        if (share != shares.back()) shares.push_back(share);
        const std::string& download = game.Get<Text>("loadingSlider/label").Content();
        if (download != downloads.back()) downloads.push_back(download);
        return false;
    }));
    EXPECT_TRUE(ServiceCore::Instance->HasFinishedInitializing());
    EXPECT_GE(shares.size(), 6u);
    EXPECT_TRUE(std::is_sorted(shares.begin(), shares.end())) << "the bar never goes back";
    ASSERT_GE(downloads.size(), 6u);
    EXPECT_EQ(downloads[1], "0.00/40.00 MB");
    EXPECT_EQ(downloads.back(), "") << "all is there";
    EXPECT_EQ(Logged,
              "[SlowService] This one fails on purpose\n"
              "[ServiceCore] The start of SlowService failed; the game goes on\n");
}

}  // namespace
