#include <gtest/gtest.h>

#include "core/analytics/AppsFlyerService.h"
#include "core/analytics/FirebaseService.h"
#include "core/analytics/TrackEvent.h"
#include "core/services/GetService.h"
#include "core/statistics/StatisticService.h"
#include "engine/base/Log.h"
#include "support/StartedGame.h"

using namespace game;

namespace {

std::string Joined(const AnalyticsService& service) {
    std::string all;
    for (auto& event : service.Sdk.Events()) all += event + "; ";
    return all;
}

TEST(AnalyticsTest, MilestonesOfStatisticsAreSent) {
    struct {
        const char* Statistic;
        int Total;
        std::string Attribution, Analytics;
    } cases[] = {
        {"TutorialSteps", 3, "brv_tutorial_3; ", "brv_tutorial_3; "},
        {"LevelUps", 12, "brv_level_12; ", "brv_level_12; "},
        {"WatchedAds", 1, "ad_watched; brv_watched_ads_1; ", "brv_watched_ads_1; "},
        {"WatchedAds", 10, "ad_watched; brv_watched_ads_10; ", "brv_watched_ads_10; "},
        {"WatchedAds", 11, "ad_watched; ", ""},
        {"WatchedAds", 150, "ad_watched; ", ""},
        {"WatchedAds", 200, "ad_watched; brv_watched_ads_200; ", "brv_watched_ads_200; "},
        {"MissionEnd", 1, "", ""},
        {"wof_event_started", 1, "", ""},
    };
    Game game;
    ASSERT_TRUE(game.Until(HasStarted));
    auto& attribution = GetService<AppsFlyerService>();
    auto& analytics = GetService<FirebaseService>();
    EXPECT_EQ(Joined(analytics), "login; Open_Beautify; ");
    for (auto& [statistic, total, toAttribution, toAnalytics] : cases) {
        std::string before = Joined(attribution), beforeAnalytics = Joined(analytics);
        GetService<StatisticService>().SetStatistic(statistic, total);
        EXPECT_EQ(Joined(attribution), before + toAttribution) << statistic << " " << total;
        EXPECT_EQ(Joined(analytics), beforeAnalytics + toAnalytics) << statistic << " " << total;
    }
}

TEST(AnalyticsTest, AFailedStartHoldsUpNobodyAndLosesNoEvent) {
    std::string log;
    auto before = Log::SetSink([&](Log::Level, std::string_view line) { log.append(line) += "\n"; });
    {
        Game game;
        GetService<FirebaseService>().Sdk.Status = 3;
        EXPECT_TRUE(game.Until(HasStarted));
        EXPECT_FALSE(GetService<FirebaseService>().IsInitialized());
        EXPECT_TRUE(GetService<AppsFlyerService>().IsInitialized());
        TrackEvent("Open_MergeGrid");
        EXPECT_EQ(Joined(GetService<FirebaseService>()), "Open_Beautify; Open_MergeGrid; ");
    }
    Log::SetSink(before);
    for (auto* line : {"[FirebaseService] Analytics lacks something on this device: status 3\n",
                       "[Attribution] Open_MergeGrid\n", "[Analytics] Open_MergeGrid\n"}) {
        EXPECT_NE(log.find(line), std::string::npos) << line << "is not in\n" << log;
    }
}

}  // namespace
