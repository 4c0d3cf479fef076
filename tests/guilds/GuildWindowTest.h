#pragma once

#include "core/net/NetworkService.h"
#include "engine/ui/Text.h"
#include "guilds/GuildService.h"
#include "guilds/windows/GuildWindow.h"
#include "support/Client.h"
#include "support/Server.h"
#include "support/StartedGame.h"
#include "ui/UIService.h"

inline game::GuildService& Guilds() { return game::GetService<game::GuildService>(); }

/// A player in front of the guild windows, and Poppy, who asks the server by hand.
struct GuildWindowTest : testing::Test, WithLog {
    Server server;
    Client poppy{server.Uri()};
    Game game;

    explicit GuildWindowTest(const std::vector<std::string>& options = {})
        : server(options), game("Guilds", server.Uri()) {
        poppy.Register("phone");
    }

    static void Found(Client& founder, const std::string& tag, const std::string& name, bool open) {
        EXPECT_EQ(Ask(founder, "create",
                      {{"tag", tag},
                       {"name", name},
                       {"languageCode", "en"},
                       {"description", "Soup for forty"},
                       {"open", open}}),
                  200);
    }
    /// Sends a record to the guilds' API; says with which status it answers.
    static int Ask(Client& client, const std::string& path, const boost::json::value& record) {
        return client.Ask("POST", "/guilds-1/" + path, boost::json::serialize(record)).Status;
    }
    /// Invites the player. Without a text it accepts what they have asked.
    static int Invite(Client& member, const std::string& text) {
        return Ask(member, "invite",
                   {{"id", game::GetService<game::NetworkService>().UserId()}, {"text", text}});
    }

    void OpenWindow() {
        ASSERT_TRUE(
            Hears([] { return HasStarted() && game::GetService<game::NetworkService>().UserData(); }));
        game.Seconds(1);
        game.Tap("buttonGuild");
        game.Seconds(1);
    }
    void Write(const char* field, const std::string& text) {
        game.Tap(field);
        game.Type(text);
    }
    template <class Condition>
    bool Hears(const Condition& condition) {
        return game.Hears(condition);
    }
    bool Sees(std::string_view what) { return game.TryFind(what) != nullptr; }
    std::string Read(std::string_view what) { return game.Get<engine::Text>(what).Content(); }
    /// How many guild windows there are, also below others.
    std::size_t Windows() {
        game.Seconds(1);
        return game::GetService<game::UIService>().Object().AllInChildren<game::GuildWindow>().size();
    }
};
