#include <gtest/gtest.h>

#include "core/net/NetworkService.h"
#include "core/net/push/WebSocketService.h"
#include "core/statistics/StatisticService.h"
#include "engine/base/Finally.h"
#include "engine/describe/NameOf.h"
#include "engine/web/Web.h"
#include "guilds/GuildRequests.h"
#include "guilds/GuildService.h"
#include "guilds/GuildWindowTest.h"
#include "support/Client.h"
#include "support/SecureProxy.h"
#include "support/Server.h"
#include "support/StartedGame.h"

using namespace game;

namespace {

/// A player whose guilds have just opened, and a friend.
struct GuildServiceTest : testing::Test, WithLog {
    Server server;
    Game game{"Practised", server.Uri()};
    Client zoe{server.Uri()};

    GuildServiceTest() {
        game.Until([] { return HasStarted() && GetService<NetworkService>().UserData(); }, 60);
        GetService<StatisticService>().IncreaseStatistic("OpenTarrowin", 4);
        zoe.Register("tablet");
        zoe.Ask("POST", "/identity-1/metadata", R"({"name":"Zoe","level":7,"countryCode":"de"})");
    }
    template <class Condition>
    bool Soon(Condition condition) {
        return game.Hears(condition);
    }
    std::string Me() { return std::to_string(GetService<NetworkService>().UserId()); }
    void ZoeDoes(const std::string& path, const std::string& body = "") {
        EXPECT_LT(zoe.Ask("POST", "/guilds-1/" + path, body).Status, 300) << path;
    }
    /// The player finds Zoe's guild, which is open to all.
    void JoinZoe() {
        ZoeDoes("create", R"({"tag":"ZOE","name":"Zoe's","description":"Tea","open":true})");
        Guilds().SearchForGuilds("zoe", 1);
        Guilds().OnGuildsSearched.Add(&Guilds(), [](const Shared<GuildSearchResponse>& found) {
            Guilds().ApplyToGuild(found->Guilds.at(0), "");
        });
        Guilds().OnApplyToGuild.Add(&Guilds(), &GuildService::GetCurrentUsersGuild);
        EXPECT_TRUE(Soon([] { return Guilds().GuildHistory() && Guilds().GuildChat(); }));
        game.Seconds(0.2);
    }
    static std::string Said() {
        std::string said;
        for (auto& message : *Guilds().GuildChat()) said += message->Text + " ";
        return said;
    }
    /// "CREATE 1, OPEN_JOIN 2"
    static std::string History() {
        std::string lines;
        for (auto& entry : *Guilds().GuildHistory()) {
            lines += (lines.empty() ? "" : ", ") + NameOf(entry->Action);
            for (auto& info : entry->ActionInfoData) lines += " " + info;
            for (auto& profile : entry->UserMetaDatas) EXPECT_TRUE(profile) << lines;
        }
        return lines;
    }
};

TEST_F(GuildServiceTest, FriendsComeTalkAndGo) {
    Guilds().OnCreateGuild.Add(&Guilds(), &GuildService::GetCurrentUsersGuild);
    Guilds().CreateGuild({"abc", "Alpacas", "", "We merge"});
    ASSERT_TRUE(Soon([] { return Guilds().GuildHistory() && Guilds().GuildChat(); }));
    EXPECT_EQ(Guilds().OwnGuildMetadata()->Tag, "ABC");

    ZoeDoes("apply", R"({"id":1,"text":"May I?"})");
    ASSERT_TRUE(Soon([] { return !Guilds().GuildRecruitments().empty(); }));
    Guilds().AcceptUserApplicationToGuild(static_cast<std::int32_t>(zoe.Id));
    ASSERT_TRUE(Soon([] { return Guilds().OwnGuildMetadata()->Members.size() == 2; }));
    ASSERT_TRUE(Soon([] { return Guilds().OwnGuildMetadata()->Members[1]->UserMetaData.has_value(); }));
    game.Seconds(0.2);
    EXPECT_TRUE(Guilds().GuildRecruitments().empty());
    const std::string her = std::to_string(zoe.Id);
    EXPECT_EQ(History(),
              "CREATE " + Me() + ", CREATE_APPLICATION " + her + ", ACCEPT_APPLICATION " + Me() + " " + her);

    const DateTime before = Guilds().GuildHistory()->back()->At;
    game.Now = game.Now - TimeSpan::FromHours(1);  // a slow clock
    ZoeDoes("chat", "A <b>secret</b>");
    ASSERT_TRUE(Soon([] { return !Guilds().GuildChat()->empty(); }));
    const ChatMessage& message = *Guilds().GuildChat()->back();
    EXPECT_EQ(message.Text, "A <b>secret</b>");
    EXPECT_EQ(message.UserMetaData->UserName, "Zoe");
    EXPECT_GE(message.SendDateTime, before);
    EXPECT_EQ(Logged.find("secret"), std::string::npos);

    // This game hears nothing of it, until the server refuses to give her a role.
    Server silent({}, server.File());
    zoe.Uri = silent.Uri();
    EXPECT_EQ(zoe.Ask("DELETE", "/guilds-1/leave").Status, 200);
    Guilds().SetMemberRole(static_cast<std::int32_t>(zoe.Id), MemberRole::MODERATOR);
    EXPECT_TRUE(Soon([] { return Guilds().OwnGuildMetadata()->Members.size() == 1; }));
}

TEST_F(GuildServiceTest, WhoJoinsIsThereOnceAndStaysWhenTheServerFails) {
    JoinZoe();
    const std::string her = std::to_string(zoe.Id);
    EXPECT_EQ(Guilds().OwnGuildMetadata()->Members.size(), 2u);
    EXPECT_EQ(History(), "CREATE " + her + ", OPEN_JOIN " + Me());

    // On some ways, news come behind answers that knew them.
    ZoeDoes("chat", "Hello!");
    ASSERT_TRUE(Soon([] { return Guilds().GuildChat()->size() == 1; }));
    auto hear = [](const auto& packet) { GetService<WebSocketService>().OnReceivePacket.Raise(packet); };
    hear(GuildGotNewMemberPacket{GetService<NetworkService>().UserId()});
    hear(GuildGotNewMessagePacket{Guilds().GuildChat()->back()->MessageId, 0, 0, false, "Hello!"});
    EXPECT_EQ(Guilds().OwnGuildMetadata()->Members.size(), 2u);
    EXPECT_EQ(Guilds().GuildChat()->size(), 1u);
    EXPECT_EQ(History(), "CREATE " + her + ", OPEN_JOIN " + Me());
    const auto owner = static_cast<std::int32_t>(zoe.Id);
    for (int i = 0; i < 2; ++i) hear(GuildMemberRoleChangedPacket{owner, owner, MemberRole::MODERATOR});
    EXPECT_EQ(Guilds().GuildHistory()->size(), 4u) << "what happens again stands there again";

    EXPECT_FALSE(Guilds().IsOutdated());
    server.Stop();
    Guilds().GetCurrentUsersGuild();
    ASSERT_TRUE(Soon([] { return Guilds().IsOutdated(); }));
    EXPECT_TRUE(Guilds().UserInGuild());
}

TEST_F(GuildServiceTest, WhoWasInvitedOnceIsHeardWhenTheyKnock) {
    JoinZoe();
    auto hear = [](const auto& packet) { GetService<WebSocketService>().OnReceivePacket.Raise(packet); };
    const auto inviter = static_cast<std::int32_t>(zoe.Id), friendOfBoth = inviter + 1;
    hear(GuildGotInvitePacket{friendOfBoth, inviter, 1, "Come!"});
    // Meanwhile they have been in another guild, which nobody tells this one.
    hear(GuildGotApplicationPacket{friendOfBoth, "Is there still room?"});
    ASSERT_EQ(Guilds().GuildRecruitments().size(), 1u);
    EXPECT_EQ(Guilds().GuildRecruitments()[0]->Text, "Is there still room?");
}

TEST_F(GuildServiceTest, WhatIsSaidWhileTheChatLoadsIsNotLost) {
    JoinZoe();
    Guilds().GetCurrentUsersGuild();
    for (int i = 0; i < 20; ++i) {
        game.Frames();
        ZoeDoes("chat", std::to_string(i));  // the game's question is answered before that
    }
    ASSERT_TRUE(Soon([] {
        const auto& chat = Guilds().GuildChat();
        return chat && !chat->empty() && chat->back()->Text == "19";
    }));
    auto isQuiet = [&, frames = 0]() mutable { return ++frames > 50 && !App::Web().Busy(); };
    ASSERT_TRUE(Soon(isQuiet));
    EXPECT_EQ(Said(), "0 1 2 3 4 5 6 7 8 9 10 11 12 13 14 15 16 17 18 19 ");

    // A long evening leaves the last ones, and what is pinned.
    Guilds().GuildChat()->front()->Pinned = true;
    for (std::int32_t i = 0; i < 300; ++i)
        GetService<WebSocketService>().OnReceivePacket.Raise(GuildGotNewMessagePacket{1000 + i});
    EXPECT_EQ(Guilds().GuildChat()->size(), 201u);
    EXPECT_EQ(Guilds().GuildChat()->front()->Text, "0");
}

/// The line comes back, but the answer that would tell what was said meanwhile gets lost.
TEST_F(GuildServiceTest, WhatWasSaidDuringAPauseComesWithTheNextNews) {
    JoinZoe();
    SecureProxy proxy(server.Uri());
    const SecureProxy::Trust trust(proxy);
    const Finally quit = [this] { game.Quit(); };  // the proxy waits for that
    game.ServerUri = proxy.Uri();
    game.Restart();
    ASSERT_TRUE(Soon([] { return HasStarted() && Guilds().GuildChat(); }));

    server.Start({"--lose", "guilds/metadata=1"});
    zoe.Uri = server.Uri();
    ZoeDoes("chat", "Where");
    proxy.Forward(server.Uri());
    ASSERT_TRUE(Soon([] { return Guilds().IsAvailable() && Guilds().IsOutdated(); }));
    EXPECT_EQ(Said(), "");
    ZoeDoes("chat", "are");
    ZoeDoes("chat", "you?");
    EXPECT_TRUE(Soon([] { return Said() == "Where are you? "; })) << Said();

    // The line says nothing more, and nobody has found out yet.
    Server silent({}, server.File());
    proxy.Forward(silent.Uri());
    Guilds().SendGuildChatMessage("Here!");
    EXPECT_TRUE(Soon([] { return Said() == "Where are you? Here! "; })) << Said();
}

TEST_F(GuildServiceTest, OthersGuildsCanBeLookedAt) {
    ZoeDoes("create", R"({"tag":"ZOE","name":"Zoe's","description":"Tea","open":true})");
    auto byId = Ask<GetGuildMetadataRequest>(1);
    auto byMember = Ask<GetUserGuildMetadataRequest>(static_cast<std::int32_t>(zoe.Id));
    auto members = Ask<GetGuildMembersRequest>(1);
    auto none = Ask<GetGuildMetadataRequest>(2);
    ASSERT_TRUE(Soon([&] { return none->IsDone(); }));
    EXPECT_EQ(byId->Result()->Tag, "ZOE");
    EXPECT_EQ(byMember->Result()->Name, "Zoe's");
    ASSERT_EQ(members->Result().size(), 1u);
    EXPECT_EQ(members->Result()[0]->Role, MemberRole::OWNER);
    EXPECT_EQ(none->StatusCode(), 404);
}

TEST_F(GuildServiceTest, WhatThePlayerDoesOnAnotherDeviceShowsHere) {
    Client tablet{server.Uri(), GetService<NetworkService>().GetUserJWT()};
    auto does = [&](const char* verb, const std::string& path, const std::string& body = "") {
        EXPECT_LT(tablet.Ask(verb, "/guilds-1/" + path, body).Status, 300) << path;
    };
    does("POST", "create", R"({"tag":"ABC","name":"Alpacas","description":"We merge"})");
    ASSERT_TRUE(Soon([] { return Guilds().UserInGuild(); }));
    EXPECT_EQ(Guilds().OwnGuildMetadata()->Tag, "ABC");
    does("DELETE", "leave");
    ASSERT_TRUE(Soon([] { return !Guilds().UserInGuild(); }));
}

/// Who has changed guilds on another device, while this one heard nothing, talks to other people now.
TEST_F(GuildServiceTest, WhatWasWrittenForOneGuildStaysOutOfTheNext) {
    Server silent({}, server.File());
    Client tablet{silent.Uri(), GetService<NetworkService>().GetUserJWT()};
    for (const std::string tag : {"ABC", "BEE"}) {
        tablet.Ask("DELETE", "/guilds-1/leave");
        const std::string guild =
            R"({"tag":")" + tag + R"(","name":"Our )" + tag + R"(","description":"We merge"})";
        EXPECT_EQ(tablet.Ask("POST", "/guilds-1/create", guild).Status, 200);
        Guilds().GetCurrentUsersGuild();
        ASSERT_TRUE(Soon([&] { return Guilds().UserInGuild() && Guilds().OwnGuildMetadata()->Tag == tag; }));
        EXPECT_EQ(Guilds().ChatDraft(), "");
        Guilds().SetChatDraft("Who else can't stand bees?");
    }
}

TEST_F(GuildServiceTest, WhoHasAskedAGuildThatEndsWaitsNoLonger) {
    ZoeDoes("create", R"({"tag":"ZOE","name":"Zoe's","description":"Tea"})");
    Guilds().ApplyToGuild(MakeShared<GuildMetadata>(GuildMetadata{.Id = 1}), "May I?");
    ASSERT_TRUE(Soon([] { return !Guilds().UserRecruitments().empty(); }));
    EXPECT_EQ(zoe.Ask("DELETE", "/guilds-1/leave").Status, 200);
    EXPECT_TRUE(Soon([] { return Guilds().UserRecruitments().empty(); }));
}

TEST_F(GuildServiceTest, WhoIsRemovedIsOutEvenWhenTheServerSaysNoMore) {
    JoinZoe();
    ZoeDoes("kick/" + Me());
    server.Stop();
    ASSERT_TRUE(Soon([] { return !Guilds().UserInGuild() && Guilds().IsOutdated(); }));
    EXPECT_EQ(Guilds().HoppingCooldownEnd(), GuildService::UnknownEnd);
}

TEST_F(GuildServiceTest, WhoLeavesCoolsDown) {
    JoinZoe();
    bool told = false;
    Guilds().OnOwnGuildUpdated.Add(&Guilds(), [&](const Shared<GuildMetadata>& guild) { told = !guild; });
    Guilds().LeaveGuild();
    ASSERT_TRUE(Soon([&] { return told; }));
    const double hours = (Guilds().HoppingCooldownEnd() - game.Now).TotalHours();
    EXPECT_NEAR(hours, 12, 0.1);
}

}  // namespace
