#include <gtest/gtest.h>

#include "engine/describe/Register.h"
#include "server/Lines.h"
#include "support/Client.h"
#include "support/Server.h"

namespace {

TEST(ServerLineTest, IsClosedUnlessItSaysWhoseItIs) {
    Server server;
    Client zoe{server.Uri()};
    zoe.Register("phone");
    const std::string token = "1-~#{\"UserJWT\":\"" + zoe.Bearer + "\"}";
    for (const std::string& text :
         {std::string("1-~#{\"UserJWT\":\"guessed\"}"), std::string("1-~#{}"), std::string("1-~#{"),
          std::string(), std::string("1000-~#{}"), std::string(10'000, ' ') + token}) {
        zoe.OpenLine(text);
        EXPECT_EQ(zoe.Hear(), "");
        EXPECT_FALSE(zoe.Line->IsOpen()) << text.substr(0, 50);
    }
    zoe.OpenLine();
    EXPECT_TRUE(zoe.Line->IsOpen());
    zoe.Line->Send("1000-~#{}");
    EXPECT_EQ(zoe.Hear(), "");
    EXPECT_FALSE(zoe.Line->IsOpen()) << "nothing is passed on unless the server is told to";
}

struct Gift {
    std::string From;
};
BOOST_DESCRIBE_STRUCT(Gift, (), (From))

struct Heard : server::Line {
    std::string Texts;
    bool IsCut = false;
    void Send(std::string text) override { Texts += text + "\n"; }
    void Cut() override { IsCut = true; }
};

TEST(ServerLineTest, PlayersAreToldOnAllTheirLinesAndOnlyOfWhatStands) {
    server::Lines lines;
    auto phone = std::make_shared<Heard>(), tablet = std::make_shared<Heard>(),
         other = std::make_shared<Heard>();
    lines.Add(1, phone);
    lines.Add(1, tablet);
    lines.Add(2, other);
    lines.Send(1, 7, Gift{"failed"});
    lines.Forget();
    lines.Send(1, 7, Gift{"Zoe"});
    lines.Send(3, 7, Gift{"nobody"});
    EXPECT_EQ(phone->Texts, "");
    lines.Deliver();
    EXPECT_EQ(phone->Texts, "7-~#{\"From\":\"Zoe\"}\n");
    EXPECT_EQ(tablet->Texts, phone->Texts);
    EXPECT_EQ(other->Texts, "");

    // A phone that changes networks comes back before anybody knows that it was gone.
    std::vector<std::shared_ptr<Heard>> changes;
    for (int i = 0; i < 9; ++i) lines.Add(1, changes.emplace_back(std::make_shared<Heard>()));
    EXPECT_TRUE(phone->IsCut);
    EXPECT_FALSE(tablet->IsCut || other->IsCut || changes.back()->IsCut);
}

}  // namespace
