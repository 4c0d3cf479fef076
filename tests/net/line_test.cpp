#include <gtest/gtest.h>

#include "core/net/NetworkService.h"
#include "core/net/push/WebSocketService.h"
#include "core/services/GetService.h"
#include "engine/ui/Text.h"
#include "server/Database.h"
#include "support/Client.h"
#include "support/SecureProxy.h"
#include "support/Server.h"
#include "support/StartedGame.h"

using namespace game;

namespace {

WebSocketService& Push() { return GetService<WebSocketService>(); }

/// Waits while half a minute of the game takes a moment.
template <class Condition>
bool Soon(Game& game, const Condition& condition) {
    return game.Hears(condition, 0.5);
}

TEST(LineTest, WhatIsSaidWhileTheLineIsDownArrivesOnce) {
    WithLog log;
    Server server({"--pass-on"});
    Client zoe{server.Uri()};
    zoe.Register("tablet");
    Game game("Chat", server.Uri());
    ASSERT_TRUE(game.Until([] { return HasStarted() && Push().IsConnected(); }, 60));
    auto say = [&](std::string_view text) {
        game.Tap("field");
        game.Type(text);
        game.Tap("say");
    };
    const std::string me = "Player " + std::to_string(GetService<NetworkService>().UserId());
    std::string tokens;
    // Who opens more lines than the server allows loses the oldest. By then the token is over.
    Client others{server.Uri()};
    std::vector<engine::Shared<engine::WebLine>> lines;
    auto loseLine = [&] {
        others.Bearer = GetService<NetworkService>().GetUserJWT();
        tokens += others.Bearer + "\n";
        for (int i = 0; i < 25 && Push().IsConnected(); ++i) {
            others.OpenLine();
            lines.push_back(others.Line);
            game.Frames();
        }
        server::Database(server.File()).Run("UPDATE bearerTokens SET expires = 1");
    };

    for (const char* text : {"first", "second -~# part"}) {
        loseLine();
        say(text);
        ASSERT_FALSE(Push().IsConnected());
        zoe.Refresh();
        zoe.OpenLine();
        ASSERT_TRUE(Soon(game, [] { return Push().IsConnected(); }));
        game.Frames();
        EXPECT_EQ(zoe.Hear(), "1000-~#{\"From\":\"" + me + "\",\"Text\":\"" + text + "\"}");
        say("now");
        EXPECT_EQ(zoe.Hear(), "1000-~#{\"From\":\"" + me + "\",\"Text\":\"now\"}") << "and nothing else";

        // What the game cannot read does not keep it from the rest.
        std::string letter;
        for (int i = 0; i < 1500; ++i) letter += "äx";
        for (const char* other : {"999-~#{}", "no packet", "1000 -~#{}", "1000-~#{\"Text\":"})
            zoe.Line->Send(other);
        zoe.Line->Send("1000-~#{\"From\":\"Zoe\",\"Text\":\"" + letter + " -~# end\"}");
        zoe.Web.EveryFrame();
        EXPECT_TRUE(Soon(game, [&] {
            return game.Get<Text>("talk").Content().find("Zoe: " + letter + " -~# end\n") !=
                   std::string::npos;
        }));
        game.Get<Text>("talk").SetText("");
    }
    std::istringstream shown(tokens);
    for (std::string token; std::getline(shown, token);) EXPECT_EQ(log.Logged.find(token), std::string::npos);
}

/// Encrypted all the way, as outside of this machine.
struct SecureLineTest : testing::Test {
    Server server;
    SecureProxy proxy{server.Uri()};
};

TEST_F(SecureLineTest, WhoHasLostTheLineGetsItBackOnReturning) {
    SecureProxy::Trust trust(proxy);
    Game game("Practised", proxy.Uri());
    ASSERT_TRUE(game.Until(HasStarted, 60));
    ASSERT_TRUE(Push().IsConnected());
    int lost = 0, back = 0;
    Push().OnWebSocketConnectionLost.Add(&Push(), [&] { ++lost; });
    Push().OnWebSocketReConnected.Add(&Push(), [&] { ++back; });
    auto comeBack = [&] {
        game.SetFocused(false);
        game.SetFocused(true);
        for (int i = 0; i < 100; ++i) game.Frame(0.5);
    };

    server.Stop();
    ASSERT_TRUE(Soon(game, [] { return Push().FailedToReconnect(); }));
    EXPECT_EQ(lost, 2);
    comeBack();
    EXPECT_EQ(lost, 2) << "nobody is told again";
    server.Start();
    proxy.Forward(server.Uri());
    for (int i = 0; i < 100; ++i) game.Frame(0.5);
    EXPECT_EQ(back, 0) << "nobody tries while the player is there";
    comeBack();
    ASSERT_TRUE(Soon(game, [] { return Push().IsConnected(); }));
    EXPECT_EQ(back, 1);
    EXPECT_FALSE(Push().FailedToReconnect());
}

TEST_F(SecureLineTest, WhoseLineBrokeInTheirSleepHasItBackAtOnce) {
    SecureProxy::Trust trust(proxy);
    Game game("Practised", proxy.Uri());
    ASSERT_TRUE(game.Until([] { return HasStarted() && Push().IsConnected(); }, 60));
    int lost = 0, back = 0;
    Push().OnWebSocketConnectionLost.Add(&Push(), [&] { ++lost; });
    Push().OnWebSocketReConnected.Add(&Push(), [&] { ++back; });
    auto startServer = [&] {
        server.Start();
        proxy.Forward(server.Uri());
    };
    auto fallAsleep = [&] {
        game.Minimise();
        server.Stop();
        EXPECT_TRUE(game.Hears([] { return !Push().IsConnected(); }));
    };

    fallAsleep();
    startServer();
    game.Restore(engine::TimeSpan::FromMinutes(1));
    EXPECT_TRUE(game.Hears([&] { return back == 1; }));
    EXPECT_EQ(lost, 0) << "nobody is told of it";

    fallAsleep();
    game.Restore(engine::TimeSpan::FromMinutes(1));
    EXPECT_TRUE(game.Hears([&] { return lost == 1; })) << "the phone has woken before its network";
    startServer();
    EXPECT_TRUE(Soon(game, [&] { return back == 2; }));
}

TEST_F(SecureLineTest, OnlyAServerThatProvesItsNameIsSpokenTo) {
    auto errorAt = [](const std::string& uri) {
        Client client{uri};
        auto answer = client.Ask("GET", "/identity/status");
        auto line = client.Web.OpenLine("wss" + uri.substr(5) + "/push");
        while (!line->IsDone()) client.Web.EveryFrame(1);
        EXPECT_EQ(line->IsOpen(), answer.Status == 200);
        EXPECT_EQ(line->Error(), answer.Error);
        return answer.Error;
    };
    EXPECT_NE(errorAt(proxy.Uri()).find("certificate"), std::string::npos) << "nobody vouches for it";
    SecureProxy::Trust trust(proxy);
    EXPECT_EQ(errorAt(proxy.Uri()), "");
    EXPECT_NE(errorAt(proxy.Uri("127.0.0.1")).find("certificate"), std::string::npos) << "another name";
}

TEST(SecretsTest, LeaveTheMachineOnlyEncrypted) {
    for (const char* uri :
         {"https://example.org/x", "wss://example.org", "http://127.0.0.1:80/", "ws://localhost"})
        EXPECT_TRUE(KeepsSecrets(uri)) << uri;
    for (const char* uri :
         {"http://example.org", "ws://10.0.0.1/push", "http://127.0.0.1.example.org", "", "x"})
        EXPECT_FALSE(KeepsSecrets(uri)) << uri;
}

TEST(OfflineLineTest, AStartWithoutAServerTriesNothing) {
    Game game;
    ASSERT_TRUE(game.Until(HasStarted, 1)) << "and waits for nothing";
    EXPECT_TRUE(Push().FailedToReconnect());
}

}  // namespace
