#include <gtest/gtest.h>

#include "support/Client.h"
#include "support/Server.h"

namespace {

TEST(TrialStoreTest, APaymentIsGoodForOnePlayerAndOneProductUntilItIsConfirmed) {
    Server server;
    Client momo{server.Uri()}, greta{server.Uri()};
    momo.Register("phone");
    greta.Register("tablet");
    const std::string momos = momo.Ask("POST", "/payment-1/start/any/diamonds_1").Body,
                      another = momo.Ask("POST", "/payment-1/start/any/diamonds_2").Body,
                      gretas = greta.Ask("POST", "/payment-1/start/any/diamonds_1").Body;
    EXPECT_EQ(momo.Ask("POST", "/payment-1/completed/" + momos).Status, 403) << "nothing is paid";
    EXPECT_FALSE(momo.AskJson("POST", "/store-1/ask/diamonds_2").at("IsPaid").as_bool());

    const auto purchase = momo.AskJson("POST", "/store-1/buy/diamonds_1");
    EXPECT_EQ(momo.AskJson("POST", "/store-1/buy/diamonds_1"), purchase) << "it waits to be confirmed";
    const std::string receipt(purchase.at("Receipt").as_string());
    struct Case {
        Client& Player;
        std::string Path, Body;
        int Status;
    };
    const Case cases[] = {{momo, "/payment-1/completed/" + another, "", 403},
                          {greta, "/payment-1/completed/" + gretas, "", 403},
                          {greta, "/payment-1/completed/" + momos, "", 404},
                          {greta, "/store-1/confirm", receipt, 404},
                          {momo, "/payment-1/start/any/free_lunch", "", 404},
                          {momo, "/store-1/buy/free_lunch", "", 404},
                          {momo, "/payment-1/completed/" + momos, "", 200},
                          {momo, "/store-1/confirm", receipt, 200},
                          {momo, "/payment-1/completed/" + momos, "", 403}};
    for (auto& [player, path, body, status] : cases)
        EXPECT_EQ(player.Ask("POST", path, body).Status, status) << path;

    // What is sold once can be asked for again until it is confirmed, and then no more.
    const auto castle = greta.AskJson("POST", "/store-1/buy/park_castle");
    EXPECT_EQ(greta.AskJson("POST", "/store-1/buy/park_castle"), castle);
    EXPECT_EQ(greta.Ask("POST", "/store-1/confirm", std::string(castle.at("Receipt").as_string())).Status,
              200);
    for (auto* way : {"/store-1/buy/park_castle", "/store-1/ask/park_castle"})
        EXPECT_EQ(greta.Ask("POST", way).Status, 409);
    EXPECT_EQ(momo.Ask("POST", "/store-1/buy/park_castle").Status, 200) << "somebody else has none";
    EXPECT_EQ(momo.Ask("POST", "/store-1/buy/diamonds_1").Status, 200) << "again and again";

    server.Start({"--prices", ""});
    momo.Uri = server.Uri();
    for (auto* path : {"/payment-1/start/any/diamonds_1", "/store-1/buy/diamonds_1"})
        EXPECT_EQ(momo.Ask("POST", path).Status, 404) << "it would give everything away";
}

}  // namespace
