#include <gtest/gtest.h>

#include <memory>
#include <vector>

#include "server/FullLeaderboard.h"
#include "support/Client.h"
#include "support/Server.h"

namespace json = boost::json;

namespace {

const std::string Pools = "/ranking-1/users/pools/run", Plain = "/ranking-1/users/run";

struct RankingTest : testing::Test {
    Server server;

    Client& NewPlayer() {
        players.push_back(std::unique_ptr<Client>(new Client{server.Uri()}));
        players.back()->Register("phone" + std::to_string(players.size()));
        return *players.back();
    }
    /// "3 1": the scores of a list, the best first. Its places count from the given one.
    static std::string Scores(const json::value& entries, std::int64_t place = 1) {
        std::string scores;
        for (auto& entry : entries.as_array()) {
            EXPECT_EQ(entry.at("ranking"), place++);
            scores += (scores.empty() ? "" : " ") + json::serialize(entry.at("score"));
        }
        return scores;
    }

    std::vector<std::unique_ptr<Client>> players;
};

TEST_F(RankingTest, WhoReachedAScoreFirstIsAhead) {
    Client &zoe = NewPlayer(), &eve = NewPlayer(), &guest = NewPlayer();
    for (const std::string& board : {Pools, Plain}) {
        SCOPED_TRACE(board);
        EXPECT_EQ(zoe.Ask("GET", board + "/top100").Status, 404);
        for (auto& [client, points] : {std::pair(&zoe, "3"), {&eve, "5"}, {&zoe, "2"}})
            EXPECT_EQ(client->Ask("POST", board, points).Status, 200);
        json::value top = guest.AskJson("GET", board + "/top100");
        EXPECT_EQ(Scores(top), "5 5");
        EXPECT_EQ(top.at(0).at("memberId").as_string(), std::to_string(eve.Id));
        EXPECT_EQ(zoe.AskJson("GET", board),
                  (json::value{{"memberId", std::to_string(zoe.Id)}, {"score", 5}, {"ranking", 2}}));
        EXPECT_EQ(guest.Ask("GET", board).Status, 404);
        EXPECT_EQ(guest.Ask("GET", board + "/around").Status, 404);
    }
}

TEST_F(RankingTest, PointsAreAWholeNumberAboveNothing) {
    Client& client = NewPlayer();
    for (const char* points : {"", "0", "-1", "1.5", "1 ", "0x1", "many", "2147483648"})
        EXPECT_EQ(client.Ask("POST", Pools, points).Status, 400) << points;
    EXPECT_EQ(client.Ask("GET", Pools).Status, 404) << "and nobody has joined";
    for (const char* points : {"2147483647", "2147483647", "1"})
        EXPECT_EQ(client.Ask("POST", Pools, points).Status, 200);
    EXPECT_EQ(client.AskJson("GET", Pools).at("score"), 2147483647);

    client.Bearer = "";
    EXPECT_EQ(client.Ask("POST", Pools, "1").Status, 401);
    EXPECT_EQ(client.Ask("GET", Pools + "/top100").Status, 401);
}

TEST_F(RankingTest, APoolHasRoomForAHundred) {
    for (bool hasPools : {true, false}) FillLeaderboard(server.File(), "run", hasPools, 99);
    Client &last = NewPlayer(), &next = NewPlayer(), &guest = NewPlayer();
    for (const std::string& board : {Pools, Plain}) {
        last.Ask("POST", board, "50");
        next.Ask("POST", board, "5");
    }
    EXPECT_EQ(last.AskJson("GET", Pools).at("ranking"), 51);
    EXPECT_EQ(next.AskJson("GET", Pools).at("ranking"), 1);
    EXPECT_EQ(next.AskJson("GET", Plain).at("ranking"), 97);
    EXPECT_EQ(last.AskJson("GET", Pools + "/top100").as_array().size(), 100u);
    EXPECT_EQ(last.AskJson("GET", Plain + "/top100").as_array().size(), 100u);
    EXPECT_EQ(Scores(guest.AskJson("GET", Pools + "/top100")), "5") << "there one would be";

    EXPECT_EQ(Scores(last.AskJson("GET", Pools + "/around"), 46), "54 53 52 51 50 50 49 48 47 46 45");
    EXPECT_EQ(Scores(next.AskJson("GET", Plain + "/around"), 92), "9 8 7 6 5 5 4 3 2 1");
    last.Ask("POST", Pools, "50");
    EXPECT_EQ(Scores(last.AskJson("GET", Pools + "/around")), "100 99 98 97 96 95") << "who joined, stays";
}

}  // namespace
