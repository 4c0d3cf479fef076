#include <gtest/gtest.h>

#include "core/localization/Loca.h"
#include "engine/base/Contains.h"
#include "engine/base/Finally.h"
#include "engine/scene/Area.h"
#include "engine/text/Fonts.h"
#include "engine/ui/Button.h"
#include "engine/ui/DropDown.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/TextField.h"
#include "guilds/GuildWindowTest.h"
#include "support/SecureProxy.h"
#include "ui/effects/SimpleTextEffect.h"

using namespace game;

namespace {

struct OwnGuildTest : GuildWindowTest {
    /// The player is a member of Poppy's guild.
    void Join() {
        Name(poppy, "$user2$");
        Found(poppy, "SOUP", "The Long Table", false);
        OpenWindow();
        Guilds().ApplyToGuild(MakeShared<GuildMetadata>(GuildMetadata{.Id = 1}), "May I?");
        ASSERT_TRUE(Hears([] { return !Guilds().UserRecruitments().empty(); }));
        EXPECT_EQ(Invite(poppy, ""), 200);
        ASSERT_TRUE(Hears([&] { return Sees("PopupGuild") && Guilds().GuildChat(); }));
        game.Seconds(1);
    }
    /// The player has founded one.
    void Lead() {
        Name(poppy, "Poppy $user$");
        ASSERT_TRUE(Hears([] { return HasStarted() && GetService<NetworkService>().UserData(); }));
        Guilds().CreateGuild({"TEA", "Tea Time", "de", "Biscuits"});
        Guilds().GetCurrentUsersGuild();
        ASSERT_TRUE(Hears([] { return Guilds().UserInGuild() && Guilds().GuildHistory(); }));
        OpenWindow();
    }
    static void Name(Client& client, const std::string& name) {
        boost::json::value profile{
            {"name", name}, {"level", 3}, {"countryCode", "de"}, {"metadata", nullptr}};
        EXPECT_EQ(client.Ask("POST", "/identity-1/metadata", boost::json::serialize(profile)).Status, 200);
    }

    /// Poppy writes into the chat.
    void Say(const std::string& text) {
        EXPECT_EQ(poppy.Ask("POST", "/guilds-1/chat", text).Status, 200);
        ASSERT_TRUE(Hears(
            [&] { return !Guilds().GuildChat()->empty() && Guilds().GuildChat()->back()->Text == text; }));
    }
    ScrollView& Lines() { return game.Get<ScrollView>("chatScrollRect"); }
    /// What the chat shows, from the top, without tags.
    std::vector<std::string> ChatLines() {
        std::vector<std::string> lines;
        for (std::size_t i = 0; i < game.Find("chatScrollRect/content").ChildCount(); ++i) {
            SceneObject& line = game.Find("chatScrollRect/content").Child(i);
            if (!line.Active()) continue;
            for (const char* text : {"textDate", "textMessage"})
                if (auto* found = line.Find(text)) lines.push_back(found->Need<Text>().Content());
        }
        return lines;
    }
    std::string Said() { return Read("SimpleTextEffect/text"); }
    void SearchFriends(const std::string& name) {
        for (const char* button : {"tabMembers", "buttonRecruitment", "tabInvites"}) {
            game.Tap(button);
            game.Seconds(0.5);
        }
        Write("inputUserSearch", name);
        game.Tap("buttonSearchUser");
    }
    void Choose(const char* dropDown, const std::string& option) {
        game.Tap(dropDown);
        game.Seconds(0.5);
        for (auto* button : GetService<UIService>().Object().AllInChildren<Button>()) {
            auto* label = button->Object().Find("label");
            if (button->Name() == "option" && label && label->Need<Text>().Content() == option)
                return game.Tap(button->Object());
        }
        FAIL() << "There is no " << option;
    }
};

TEST_F(OwnGuildTest, TheChatShowsWhatWasWrittenLetterByLetter) {
    Join();
    EXPECT_TRUE(Sees("textMemberCount"));
    EXPECT_FALSE(Sees("textApplicationCount")) << "members don't hear who has asked";
    Client kiki{server.Uri()};
    kiki.Register("tablet");
    EXPECT_EQ(Ask(kiki, "apply", {{"id", 1}, {"text", "Soup?"}}), 204);
    ASSERT_TRUE(Hears([] { return !Guilds().GuildRecruitments().empty(); }));
    game.Seconds(1);
    EXPECT_FALSE(Sees("exclamationMarcMembers")) << "nor does a mark lead them there";
    EXPECT_TRUE(Sees("exclamationMarcChat"));
    game.Tap("tabChat");
    EXPECT_FALSE(Sees("exclamationMarcChat"));
    EXPECT_TRUE(Sees("emptyNotice"));
    auto name = [](const std::string& who) { return "<color=#d7fffe>" + Fonts::Escaped(who) + "</color>"; };
    EXPECT_EQ(ChatLines().back(),
              name("$user2$") + " let " + name(GetService<NetworkService>().UserData()->UserName) + " in");

    Say("<b>Soup</b> for $user1$");
    EXPECT_FALSE(Sees("emptyNotice"));
    EXPECT_EQ(ChatLines().back(), "<b>Soup</b> for $user1$");
    EXPECT_EQ(Read("OtherGuildMessage/textUserName"), "$user2$");
    EXPECT_FALSE(Sees("buttonPin")) << "members pin nothing";

    Write("inputMessage", "With \"bread\"?");
    EXPECT_EQ(Read("characterCountText"), "13/255");
    game.TapOn("sendMessageButton", 2);
    ASSERT_TRUE(Hears([&] { return Sees("OwnGuildMessage"); }));
    EXPECT_EQ(ChatLines().back(), "With \"bread\"?");
    EXPECT_EQ(Guilds().GuildChat()->size(), 2);
}

TEST_F(OwnGuildTest, WhoOpensTheWindowReadsTheNamesOfToday) {
    Join();
    game.Tap("tabChat");
    Say("Soup!");
    const std::string name(32, 'W');  // the longest and widest
    Name(poppy, name);
    game.Tap("PopupGuild/closeButton");
    game.Seconds(1);
    game.Tap("buttonGuild");
    game.Seconds(1);
    game.Tap("tabChat");
    ASSERT_TRUE(Hears([&] { return Read("OtherGuildMessage/textUserName") == name; }));
    SceneObject& line = game.Find("OtherGuildMessage");
    EXPECT_LT(line.Find("bubble")->Area()->Size().x, line.Area()->Size().x);
    EXPECT_NE(Read("GuildHistoryLine/textMessage").find(name), std::string::npos);
    game.Tap("tabMembers");
    EXPECT_EQ(Read("ownerContainer/textUserName"), name);
}

TEST_F(OwnGuildTest, WhoReadsFurtherUpIsNotMoved) {
    Join();
    for (int i = 0; i < 30; ++i) Say("Spoon " + std::to_string(i));
    game.Tap("tabChat");
    EXPECT_TRUE(Lines().IsAtEnd());
    Say("Fork");
    EXPECT_TRUE(Lines().IsAtEnd());

    game.Drag(Vector2(540, 1000), Vector2(540, 600));
    game.Seconds(3);
    EXPECT_FALSE(Lines().IsAtEnd());
    const Vector3 place = game.Find("chatScrollRect/content").Child(12).Position();
    Say("Knife");
    game.Seconds(1);
    EXPECT_EQ(game.Find("chatScrollRect/content").Child(12).Position(), place);
    game.Tap("scrollToBottomButton");
    EXPECT_TRUE(Lines().IsAtEnd());

    game.Tap("systemFilterToggle");
    EXPECT_TRUE(Lines().Shows(*game.Find("GuildHistoryLine").Area())) << "what is left is seen at once";
}

TEST_F(OwnGuildTest, AMessageThatGotLostStandsInTheFieldAgain) {
    Join();
    game.Quit();
    server.Start({"--lose", "guilds/chat=3"});  // twice it can't be read, and once not written
    game.ServerUri = server.Uri();
    game.Restart();
    OpenWindow();
    game.Tap("tabChat");
    Write("inputMessage", "Soup");
    game.Tap("sendMessageButton");
    ASSERT_TRUE(Hears([&] { return Sees("SimpleTextEffect"); }));
    EXPECT_EQ(Said(), Loca::Get(LocaTable::Guild, "chat_not_sent"));
    EXPECT_EQ(game.Get<TextField>("inputMessage").Value(), "Soup");
    game.Tap("PopupGuild/closeButton");
    game.Seconds(0.5);
    EXPECT_FALSE(Sees("SimpleTextEffect")) << "it went with the window";
}

TEST_F(OwnGuildTest, NothingThatWasWrittenIsLostWithTheLineOrSaidTwice) {
    Guilds().SetChatDraft("Hello");  // in a window whose guild is still loading
    Join();
    SecureProxy proxy(server.Uri());
    const SecureProxy::Trust trust(proxy);
    const Finally quit = [this] { game.Quit(); };  // the proxy waits for that
    game.ServerUri = proxy.Uri();
    game.Tap("tabChat");
    auto field = [&] { return game.Get<TextField>("inputMessage").Value(); };
    EXPECT_EQ(field(), "Hello");
    game.Restart();
    OpenWindow();
    game.Tap("tabChat");

    // The others have a message whose sending seems to have failed.
    Client self{server.Uri(), GetService<NetworkService>().GetUserJWT()};
    auto arrives = [&](const char* message) {
        EXPECT_EQ(self.Ask("POST", "/guilds-1/chat", message).Status, 200);
        ASSERT_TRUE(Hears([&] { return Contains(ChatLines(), message); }));
    };
    Server deaf({"--fail", "guilds=500"}, server.File());
    proxy.Forward(deaf.Uri());
    Write("inputMessage", "Salt");
    game.Tap("sendMessageButton");
    ASSERT_TRUE(Hears([&] { return field() == "Salt"; }));
    arrives("Salt");
    EXPECT_EQ(field(), "");

    // Three messages are under way, of which one arrives, and another one is half written.
    deaf.Pause();
    for (const char* message : {"Pepper", "Soup", "Bread"}) {
        Write("inputMessage", message);
        game.Tap("sendMessageButton");
        EXPECT_EQ(field(), "");
    }
    arrives("Pepper");
    Write("inputMessage", "With bu");
    int unsent = 0;
    Guilds().OnGuildMessageNotSent.Add(&Guilds(), [&] { ++unsent; });
    deaf.GoOn();
    ASSERT_TRUE(Hears([&] { return unsent == 2; }));
    EXPECT_EQ(Said(), Loca::Get(LocaTable::Guild, "chat_not_sent"));
    EXPECT_EQ(field(), "With bu");
    server.Start();
    proxy.Forward(server.Uri());
    ASSERT_TRUE(Hears([&] { return Sees("PopupStandard") && !Sees("PopupGuild"); }));
    game.Tap("actionButton");
    ASSERT_TRUE(Hears([] { return Guilds().IsAvailable(); }));
    game.Seconds(1);

    game.Tap("buttonGuild");
    game.Seconds(1);
    game.Tap("tabChat");
    for (const char* message : {"With bu", "Soup", "Bread"}) {
        EXPECT_EQ(field(), message);
        game.Tap("sendMessageButton");
    }
    EXPECT_EQ(field(), "");
    ASSERT_TRUE(Hears([] { return Guilds().GuildChat()->size() == 5; }));
    EXPECT_EQ(ChatLines().back(), "Bread");
}

TEST_F(OwnGuildTest, WhoComesBackFromAPauseReadsAllThatWasSaid) {
    Join();
    game.Tap("tabChat");
    Server other({}, server.File());  // this game's line tells nothing of it, like a dead one
    poppy.Uri = other.Uri();
    auto isAwayWhilePoppySays = [&](const char* text) {
        game.Minimise();
        EXPECT_EQ(poppy.Ask("POST", "/guilds-1/chat", text).Status, 200);
        game.Restore(TimeSpan::FromHours(1));
    };
    auto reads = [&](const char* text) { return Contains(ChatLines(), text); };
    isAwayWhilePoppySays("Soup!");
    EXPECT_TRUE(game.Until([&] { return reads("Soup!"); })) << "in the window that was open";

    game.Tap("tabOverview");
    game.Minimise();
    game.Restore(TimeSpan::FromHours(1));
    game.Seconds(1);
    EXPECT_FALSE(Sees("exclamationMarcChat")) << "nobody has said anything";
    game.Tap("PopupGuild/closeButton");
    game.Seconds(1);
    isAwayWhilePoppySays("Bread!");
    game.Tap("buttonGuild");
    game.Seconds(1);
    EXPECT_TRUE(Sees("exclamationMarcChat"));
    game.Tap("tabChat");
    EXPECT_TRUE(game.Until([&] { return reads("Bread!"); }));
}

TEST_F(OwnGuildTest, LinesStandByTimeUnderTheDaysOfTheDevice) {
    setenv("TZ", "EST5EDT,M3.2.0,M11.1.0", 1);
    Join();
    const DateTime midnight(2026, 2, 1, 5);
    auto& chat = *Guilds().GuildChat();
    auto add = [&](const char* text, DateTime time) {
        chat.push_back(
            MakeShared<ChatMessage>(static_cast<std::int32_t>(chat.size()) + 100, 1, 1, false, time, text));
    };
    add("late", midnight - TimeSpan::FromMinutes(1));
    add("one", midnight);
    add("two", midnight);
    add("three", midnight);
    add("early", midnight - TimeSpan::FromHours(4));
    game.Tap("tabChat");
    std::vector<std::string> lines = ChatLines();
    lines.resize(7);
    EXPECT_EQ(lines, (std::vector<std::string>{"Saturday, January 31, 2026", "early", "late",
                                               "Sunday, February 1, 2026", "one", "two", "three"}));
    EXPECT_EQ(chat[3]->SendDateTime, midnight + TimeSpan::FromSeconds(2));
    unsetenv("TZ");
}

TEST_F(OwnGuildTest, TheOwnerLetsPeopleInAndGivesThemRoles) {
    Lead();
    EXPECT_EQ(Ask(poppy, "apply", {{"id", 1}, {"text", "I bring <b>soup</b>"}}), 204);
    ASSERT_TRUE(Hears([&] { return Sees("exclamationMarcMembers"); }));
    game.Tap("tabMembers");
    game.Seconds(0.5);
    EXPECT_EQ(Read("applicationNumber"), "Applications: 1");
    EXPECT_FALSE(Sees("dropdownRole"));
    game.Tap("buttonLeaveGuild");
    game.Seconds(0.5);
    EXPECT_EQ(Read("PopupStandard/text"), Loca::Get(LocaTable::Guild, "desc_leaveguild_last"));
    game.Tap("PopupStandard/closeButton");
    game.Seconds(0.5);
    game.Tap("buttonRecruitment");
    game.Seconds(0.5);
    EXPECT_EQ(Read("textRecruitment"), "I bring <b>soup</b>");
    game.TapOn("buttonAccept", 2);
    ASSERT_TRUE(Hears([&] { return Sees("SimpleTextEffect"); }));
    EXPECT_EQ(Said(), Loca::Get(LocaTable::Guild, "memberguild_accepted"));
    ASSERT_TRUE(Hears([&] { return Sees("noApplications"); }));
    game.Seconds(0.5);
    EXPECT_EQ(Said(), Loca::Get(LocaTable::Guild, "memberguild_accepted")) << "the second tap says nothing";
    game.Tap("backButton");
    game.Seconds(0.5);

    // Handing the guild over can be thought over.
    Choose("dropdownRole", "Owner");
    game.Seconds(0.5);
    game.Tap("PopupStandard/closeButton");
    game.Seconds(0.5);
    EXPECT_EQ(game.Get<DropDown>("dropdownRole").Chosen(), 2);
    Choose("dropdownRole", "Moderator");
    ASSERT_TRUE(Hears([&] { return Sees("moderatorContainer"); }));
    game.Seconds(0.5);

    // A question is still good when the list has changed under it.
    game.Tap("buttonKick");
    game.Seconds(0.5);
    EXPECT_EQ(Read("PopupStandard/title"), "Remove Poppy $user$?");
    Guilds().SetMemberRole(static_cast<std::int32_t>(poppy.Id), MemberRole::MEMBER);
    ASSERT_TRUE(Hears([&] { return !Sees("moderatorContainer"); }));
    game.Tap("actionButton");
    ASSERT_TRUE(Hears([&] { return !Sees("memberContainer"); }));
    EXPECT_EQ(Guilds().OwnGuildMetadata()->Members.size(), 1);
}

TEST_F(OwnGuildTest, WhoIsLeftAloneHearsThatTheGuildWouldEnd) {
    Join();
    game.Tap("tabMembers");
    game.Seconds(0.5);
    game.Tap("buttonLeaveGuild");
    game.Seconds(0.5);
    EXPECT_EQ(Read("PopupStandard/text"), Loca::Get(LocaTable::Guild, "desc_leaveguild"));
    EXPECT_EQ(poppy.Ask("DELETE", "/guilds-1/leave").Status, 200);
    ASSERT_TRUE(Hears([] { return Guilds().OwnGuildMetadata()->Members.size() == 1; }));
    game.Tap("actionButton");
    game.Seconds(1);
    ASSERT_TRUE(Guilds().UserInGuild());
    EXPECT_EQ(Read("PopupStandard/text"), Loca::Get(LocaTable::Guild, "desc_leaveguild_last"));
    game.Tap("actionButton");
    EXPECT_TRUE(game.Until([&] { return Sees("PopupNoGuild"); }));
}

TEST_F(OwnGuildTest, ApplicationsThatAreNoMoreGoAwayWhenTheyAreAnswered) {
    Lead();
    game.Tap("tabMembers");
    game.Seconds(0.5);
    game.Tap("buttonRecruitment");
    Server other({}, server.File());  // this game's line tells nothing of what happens there, like a dead one
    for (const std::string answer : {"buttonDecline", "buttonAccept"}) {
        Client friendly{server.Uri()};
        friendly.Register(answer);
        EXPECT_EQ(Ask(friendly, "apply", {{"id", 1}, {"text", "Soup?"}}), 204);
        ASSERT_TRUE(Hears([&] { return Sees(answer); }));
        game.Seconds(0.5);
        friendly.Uri = other.Uri();
        Found(friendly, answer.substr(6, 4), "The " + answer.substr(6), false);
        game.Tap(answer);
        EXPECT_TRUE(game.Until([&] { return Sees("noApplications"); })) << answer;
        if (answer == "buttonAccept") EXPECT_EQ(Said(), "They have a guild already");
    }
}

TEST_F(OwnGuildTest, FriendsAreFoundByNameAndInvited) {
    Lead();
    SearchFriends("Po");
    EXPECT_EQ(Said(), Loca::Get(LocaTable::Guild, "inviteuser_error_insufficientchars"));
    game.Tap("tabApplications");
    EXPECT_FALSE(Sees("SimpleTextEffect")) << "it speaks of the other tab";
    game.Tap("tabInvites");
    game.Seconds(0.5);
    Write("inputUserSearch", "Poppy");
    game.Tap("buttonSearchUser");
    ASSERT_TRUE(Hears([&] { return Sees("buttonInvite"); }));
    game.Seconds(0.5);
    EXPECT_EQ(Read("InviteRow/textUserName"), "Poppy $user$");
    auto invite = [&](const char* text) {
        game.Tap("buttonInvite");
        game.Seconds(0.5);
        game.Tap("sendButton");
        EXPECT_EQ(Said(), Loca::Get(LocaTable::Guild, "createguild_error_missingfields"));
        Write("inputMessage", text);
        game.TapOn("sendButton", 2, 20);
        game.Seconds(1);
    };
    invite("Biscuits \"for all\"");
    const auto heard = poppy.AskJson("GET", "/guilds-1/recruitments?forGuild=0");
    ASSERT_EQ(heard.as_array().size(), 1);
    EXPECT_EQ(heard.at(0).at("text"), "Biscuits \"for all\"");
    invite("Please!");
    EXPECT_EQ(Said(), Loca::Get(LocaTable::Guild, "inviteuser_error_alreadysent"));
}

TEST_F(OwnGuildTest, EachInvitationHasItsOwnAnswer) {
    Client poppa{server.Uri()};
    poppa.Register("tablet");
    Name(poppa, "Poppa");
    Lead();
    Found(poppy, "SOUP", "The Long Table", false);  // so she can't come
    SearchFriends("Popp");
    ASSERT_TRUE(Hears([&] { return Sees("buttonInvite"); }));
    game.Seconds(0.5);
    SceneObject& rows = *game.Find("InviteRow").Parent();
    auto rowOf = [&](std::string_view name) -> SceneObject& {
        const bool first = rows.Child(0).Find("textUserName")->Need<Text>().Content() == name;
        return rows.Child(first ? 0 : 1);
    };

    server.Pause();
    for (const char* name : {"Poppy $user$", "Poppa"}) {
        game.Tap(*rowOf(name).Find("buttonInvite"));
        game.Seconds(0.5);
        Write("inputMessage", "Biscuits?");
        game.Tap("sendButton");
        game.Seconds(0.5);
    }
    server.GoOn();
    ASSERT_TRUE(Hears([&] { return Sees("SimpleTextEffect"); }));
    EXPECT_EQ(Said(), Loca::Get(LocaTable::Guild, "inviteuser_error_userhasguild"));
    auto distanceTo = [&](std::string_view name) {  // from where words above that row begin
        return std::abs(game.Find("SimpleTextEffect").Position().y - rowOf(name).Position().y - 1);
    };
    EXPECT_LT(distanceTo("Poppy $user$"), distanceTo("Poppa"));
    EXPECT_TRUE(Hears([] { return Guilds().GuildRecruitments().size() == 1; }));
}

TEST_F(OwnGuildTest, WhatIsRefusedStaysAsItWas) {
    Lead();
    Found(poppy, "SOUP", "The Long Table", false);
    game.Tap("buttonEditGuild");
    game.Seconds(0.5);
    Write("inputTag", "soup");
    Write("inputDesc", " and tea");
    game.Tap("updateGuildButton");
    ASSERT_TRUE(Hears([&] { return game.Get<TextField>("inputTag").Value() == "TEA"; }));
    EXPECT_EQ(Said(), Loca::Get(LocaTable::Guild, "createguild_error_tag"));
    game.Tap("updateGuildButton");
    ASSERT_TRUE(Hears([&] { return !Sees("updateGuildViewModel"); }));
    EXPECT_EQ(Read("textDescription"), "Biscuits and tea");
}

TEST_F(OwnGuildTest, TwoWhoChangeTheGuildAtOnceUndoNothing) {
    Join();
    const std::int32_t me = GetService<NetworkService>().UserId();
    EXPECT_EQ(Ask(poppy, "roles/change", {{"targetUserId", me}, {"newRole", "MODERATOR"}}), 200);
    ASSERT_TRUE(Hears([&] { return Sees("buttonEditGuild"); }));
    game.Tap("buttonEditGuild");
    game.Seconds(0.5);
    Write("inputDesc", " and bread");
    EXPECT_EQ(Ask(poppy, "",
                  {{"tag", "SOUP"},
                   {"name", "The Longer Table"},
                   {"languageCode", "de"},
                   {"description", "Soup for fifty"},
                   {"open", true}}),
              200);
    ASSERT_TRUE(Hears([] { return Guilds().OwnGuildMetadata()->InstantJoinAllowed; }));
    game.Tap("updateGuildButton");
    ASSERT_TRUE(Hears([&] { return !Sees("updateGuildViewModel"); }));
    const GuildMetadata& now = *Guilds().OwnGuildMetadata();
    EXPECT_EQ(now.Name + now.LanguageCode, "The Longer Tablede");
    EXPECT_EQ(now.Description, "Soup for forty and bread");
    EXPECT_TRUE(now.InstantJoinAllowed);
}

}  // namespace
