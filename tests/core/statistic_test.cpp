#include <fstream>
#include <limits>

#include "core/statistics/StatisticService.h"
#include "programs/CheckNames.h"
#include "support/Folders.h"
#include "support/Server.h"
#include "support/StartedGame.h"

using namespace game;

namespace {

constexpr std::int32_t Most = std::numeric_limits<std::int32_t>::max();
constexpr std::int32_t Least = std::numeric_limits<std::int32_t>::min();

StatisticService& Statistics() { return GetService<StatisticService>(); }

struct StatisticTest : StartedGame {};

TEST_F(StatisticTest, TellsOfEveryChange) {
    std::string told;
    int sum = 0;
    Statistics().OnStatisticUpdated.Add(&Statistics(), [](const std::string&, std::int32_t) {
        throw std::runtime_error("a listener that fails stops neither the others nor the caller");
    });
    Statistics().OnStatisticUpdated.Add(&Statistics(), [&](const std::string& name, std::int32_t count) {
        told += name + " " + std::to_string(count) + ", ";
    });
    Statistics().OnUpdated("merge").Add(&Statistics(), [&](std::int32_t count) { sum += count; });
    Statistics().DecreaseStatistic("merge", 3);
    Statistics().IncreaseStatistic("merge", 0);
    Statistics().SetStatistic("merge", -3);
    Statistics().IncreaseStatistic(DefaultStatisticName::Purchased_, 1);
    EXPECT_EQ(told, "merge -3, merge -3, merge -3, Purchased_ 1, ");
    EXPECT_EQ(sum, -9);

    EXPECT_EQ(Statistics().GetStatisticAmount("absent"), 0);
    EXPECT_FALSE(Statistics().Statistics().Contains("absent"));
}

TEST_F(StatisticTest, CountsStopAtTheEndsOfTheirRange) {
    Statistics().SetStatistic("high", Most - 1);
    Statistics().IncreaseStatistic("high", 5);
    EXPECT_EQ(Statistics().GetStatisticAmount("high"), Most);
    Statistics().SetStatistic("low", -2);
    Statistics().DecreaseStatistic("low", Most);
    EXPECT_EQ(Statistics().GetStatisticAmount("low"), Least);
    Statistics().DecreaseStatistic("low", Least);
    EXPECT_EQ(Statistics().GetStatisticAmount("low"), 0);
}

TEST_F(StatisticTest, AListenerMayCountToo) {
    std::string first = Statistics().Statistics().begin()->first, last;
    Statistics().OnStatisticUpdated.Add(&Statistics(), [first](const std::string& name, std::int32_t) {
        for (int i = 0; name == first && i < 100; ++i)
            Statistics().SetStatistic("more" + std::to_string(i), i);
    });
    Statistics().OnStatisticUpdated.Add(&Statistics(),
                                        [&](const std::string& name, std::int32_t) { last = name; });
    Statistics().IncreaseStatistic(first, 1);
    EXPECT_EQ(last, first) << "the table has moved meanwhile";
}

TEST_F(StatisticTest, CountsOutlastTheGame) {
    Statistics().IncreaseStatistic("merge", 2);
    Statistics().SetStatistic("build", 0);
    Restart();
    EXPECT_EQ(Statistics().GetStatisticAmount("merge"), 2);
    EXPECT_TRUE(Statistics().Statistics().Contains("build"));

    RestartWith("\"StatisticSaveData\"", "\"SomethingElse\"");
    EXPECT_FALSE(Statistics().Statistics().Contains("merge"));
    EXPECT_EQ(Statistics().GetStatisticAmount("Default"), 1);
}

TEST_F(StatisticTest, TheServerIsToldOfStartsAndPurchases) {
    auto logged = [this](const char* what) { return Logged.find(what) != std::string::npos; };
    EXPECT_TRUE(logged("session start tracking failed!")) << "there is no server";
    Server server;
    game.ServerUri = server.Uri();
    Restart();
    EXPECT_TRUE(game.Until([&] { return logged("session start tracking successfully!"); }));
    TrackingPaymentPostData payment{"secret-token", "diamonds_100", "store", "4.90", "EUR"};
    Statistics().TrackPayment(payment);
    EXPECT_TRUE(game.Until([&] { return logged("payment tracking successfully!"); }));

    EXPECT_TRUE(logged("diamonds_100 in store: 4.90 EUR"));
    EXPECT_FALSE(logged("secret-token"));
    EXPECT_EQ(TrackingPaymentRequest(payment).WebRequest().Body,
              R"({"purchaseToken":"secret-token","productId":"diamonds_100","storeId":"store",)"
              R"("priceValue":"4.90","currencyCode":"EUR"})");
}

TEST(Names, ThatLeadNowhereAreTold) {
    const std::filesystem::path folder = FreshFolder(), sources = FreshFolder();
    std::ofstream(sources / "counts.cpp") << R"(Count("merge"); Count("Story_" + name);)";
    std::ofstream(folder / "stories.json") << R"({ "assets": {
        "TheDrawer": { "StatisticName": "merge" }, "TheKey": { "StatisticName": "Story_TheDrawer" },
        "TheList": { "StatisticName": "mrege" }, "TheLamp": { "StatisticName": "mrege" },
        "TheTulip": { "comesWith": ["Story_TheKey", "Story_TheKeys"] },
        "Hand": { "children": [{ "name": "coins" }], "pointsAt": ["Hand/coins", "coin"] } } })";
    EXPECT_EQ(CheckNames(folder, sources),
              (Problems{"stories.json: StatisticName: nothing counts \"mrege\"",
                        "stories.json: StatisticName: nothing counts \"mrege\"",
                        "stories.json: comesWith: nothing counts \"Story_TheKeys\"",
                        "stories.json: pointsAt: there is no \"coin\""}));
    for (auto& each : {folder, sources}) std::filesystem::remove_all(each);
}

}  // namespace
