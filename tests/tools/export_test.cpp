#include <gtest/gtest.h>

#include "support/WithLog.h"
#include "tools/statistics/FunnelAssetFileReader.h"

using namespace game;

namespace {

TEST(ExportTest, EveryLineCountsThatCanBeRead) {
    const std::string headers =
        "Country,Clicks,Media Source (pid),Installs,f_qs_Obstacle_Stump_2 (Unique users),f_qs_End (Users)\n";
    const struct {
        std::string Text, Logged;
        int Installs, Stump;
    } cases[] = {
        {headers + "DE,7,Friends,100,40,1\nDE,7,Organic,10,4,1\n", "", 110, 44},
        {headers + "DE,7,Friends,100,40,1\nDE,7,Organic,10,4,1", "", 110, 44},
        {"\xEF\xBB\xBF"
         "Country,Installs,f_qs_Obstacle_Stump_2 (Unique users)\r\nDE,100,40\r\nFR,9,9\r\n",
         "", 100, 40},
        {headers + "DE,7,Friends,many,40,1\nDE,7,Organic,10,4,1\n",
         "Line 2 is left out: \"many\" is no number of \"Installs\"", 10, 4},
        {headers + "DE,7,Friends,100\nDE,7,Organic,10,4,1\n",
         "Line 2 is left out: it ends before \"f_qs_Obstacle_Stump_2 (Unique users)\"", 10, 4},
        {"Country,f_qs_Obstacle_Stump_2 (Unique users)\nDE,40\n", "", 0, 40},
    };
    for (auto& [text, logged, installs, stump] : cases) {
        WithLog log;
        const FunnelStats stats = FunnelAssetFileReader().LoadAppsflyerData(text);
        EXPECT_EQ(stats.Columns, (std::vector<std::string>{"installs", "obstacle_stump_2"}));
        auto users = stats.FilterByCountryInstalls({"DE"});
        EXPECT_EQ(users["installs"], installs) << text;
        EXPECT_EQ(users["obstacle_stump_2"], stump) << text;
        EXPECT_EQ(log.Logged.find("left out") != std::string::npos, !logged.empty()) << log.Logged;
        EXPECT_NE(log.Logged.find(logged), std::string::npos) << log.Logged;
    }
    EXPECT_EQ(FunnelAssetFileReader().LoadAppsflyerData("").Rows.size(), 0u);
}

}  // namespace
