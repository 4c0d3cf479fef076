#include <gtest/gtest.h>

#include "core/net/push/WebSocketService.h"
#include "engine/describe/Register.h"
#include "server/Lines.h"
#include "support/Client.h"
#include "support/Server.h"
#include "support/StartedGame.h"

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
    server::Lines lines(100);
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

/// Nobody can have all lines, however many games they start; and who gets none now comes back later.
TEST(ServerLineTest, EachPlayerHasOneBeforeOthersHaveSeveral) {
    Server server({"--most-lines", "3"});
    Client greedy[] = {{server.Uri()}, {server.Uri()}, {server.Uri()}},
           others[] = {{server.Uri()}, {server.Uri()}, {server.Uri()}};
    greedy[0].Register("phone");
    for (Client& each : greedy) {
        each.Bearer = greedy[0].Bearer;
        each.OpenLine();
    }
    auto isOpen = [](Client& client) {
        client.Ask("GET", "/identity/status");
        return client.Line->IsOpen();
    };
    for (Client& each : others) {
        each.Register("tablet");
        each.OpenLine();
    }
    EXPECT_EQ(greedy[0].Hear() + greedy[1].Hear() + others[2].Hear(), "");
    EXPECT_FALSE(isOpen(greedy[0]) || isOpen(greedy[1]));
    EXPECT_TRUE(isOpen(greedy[2]) && isOpen(others[0]) && isOpen(others[1]));
    EXPECT_FALSE(isOpen(others[2])) << "but the server answers";

    Game game("Practised", server.Uri());
    ASSERT_TRUE(game.Until(HasStarted));
    auto& line = game::GetService<game::WebSocketService>();
    EXPECT_TRUE(game.Until([&] { return !line.IsConnected(); }));
    others[0].Line = nullptr;
    game.Seconds(5);
    EXPECT_FALSE(line.IsConnected()) << "it doesn't hurry";
    EXPECT_TRUE(game.Until([&] { return line.IsConnected(); }, 60));
}

}  // namespace
