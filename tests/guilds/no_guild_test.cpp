#include <gtest/gtest.h>

#include <set>

#include "engine/ui/Button.h"
#include "engine/ui/TextField.h"
#include "guilds/GuildWindowTest.h"
#include "guilds/windows/PagedList.h"

using namespace game;

namespace {

using NoGuildTest = GuildWindowTest;

TEST_F(NoGuildTest, WhoKnocksWaitsForAnAnswer) {
    Found(poppy, "SOUP", "The Long Table", false);
    OpenWindow();
    game.Tap("applyButton");
    game.Seconds(0.5);
    Write("inputMessage", "May I <b>sit</b> here?");
    game.Tap("sendButton");
    ASSERT_TRUE(game.Until([&] { return Sees("textRecruitment"); }));
    EXPECT_EQ(Read("textRecruitment"), "May I <b>sit</b> here?");
    EXPECT_FALSE(Sees("containerButtons"));

    // The answer comes while the player writes again.
    game.Seconds(0.5);
    game.Tap("tabJoin");
    game.Seconds(0.5);
    game.Tap("applyButton");
    game.Seconds(0.5);
    EXPECT_EQ(Invite(poppy, ""), 200);
    EXPECT_TRUE(Hears([&] { return Sees("PopupGuild") && !Sees("PopupNoGuild"); }));
    EXPECT_FALSE(Sees("PopupSendMessage"));
    EXPECT_EQ(Windows(), 1);
}

TEST_F(NoGuildTest, WhoWasLetInDuringAPauseFindsTheirGuild) {
    Found(poppy, "SOUP", "The Long Table", false);
    OpenWindow();
    Guilds().ApplyToGuild(MakeShared<GuildMetadata>(GuildMetadata{.Id = 1}), "Hello?");
    ASSERT_TRUE(game.Until([] { return Guilds().UserRecruitments().size() == 1; }));
    game.Tap("closeButton");
    game.Seconds(1);
    Server other({}, server.File());  // this game's line tells nothing of it, like a dead one
    poppy.Uri = other.Uri();
    game.Minimise();
    EXPECT_EQ(Invite(poppy, ""), 200);
    game.Restore(TimeSpan::FromHours(1));
    game.Tap("buttonGuild");
    EXPECT_TRUE(game.Until([&] { return Sees("PopupGuild") && !Sees("PopupNoGuild"); }));
}

TEST_F(NoGuildTest, AnOpenGuildLetsPeopleInAtOnceAndOnce) {
    Found(poppy, "SOUP", "The Long Table", true);
    OpenWindow();
    game.TapOn("applyButton", 3, 30);
    ASSERT_TRUE(game.Until([&] { return Guilds().UserInGuild() && !Sees("PopupNoGuild"); }));
    EXPECT_EQ(Windows(), 1);

    // Who leaves is told when they can join again, and can found a guild meanwhile.
    Guilds().LeaveGuild();
    ASSERT_TRUE(game.Until([&] { return Sees("cooldownNotice") && !Sees("PopupGuild"); }));
    EXPECT_NE(Read("textHoppingCooldown").find("(UTC)"), std::string::npos);
    EXPECT_FALSE(Sees("joinGuildVM"));
    game.Seconds(0.5);
    game.Tap("tabCreate");
    EXPECT_TRUE(Sees("createGuildVM"));
    EXPECT_FALSE(Sees("cooldownNotice"));
    game.Tap("tabJoin");
    game.Minimise();
    game.Restore(TimeSpan::FromMinutes(1));
    game.Seconds(2);
    EXPECT_TRUE(Sees("joinGuildVM")) << "who knows of it may look around";
    game.Tap("applyButton");
    EXPECT_TRUE(game.Until([&] { return Sees("cooldownNotice"); }));
}

TEST_F(NoGuildTest, InvitationsAreAnsweredWhileOthersCome) {
    Client kiki{server.Uri()};
    kiki.Register("tablet");
    Found(poppy, "SOUP", "The Long Table", false);
    Found(kiki, "KITE", "High Up", false);
    OpenWindow();
    EXPECT_FALSE(Sees("exclamationMarcRecruitment"));
    EXPECT_EQ(Invite(poppy, "Soup?"), 204);
    ASSERT_TRUE(Hears([&] { return Sees("exclamationMarcRecruitment"); }));
    game.Tap("tabRecruitment");
    EXPECT_FALSE(Sees("exclamationMarcRecruitment"));
    game.Seconds(0.5);

    game.Tap("buttonBlock");
    game.Seconds(0.5);
    EXPECT_EQ(Invite(kiki, "Wind!"), 204);
    ASSERT_TRUE(Hears([] { return Guilds().UserRecruitments().size() == 2; }));
    game.Tap("actionButton");
    ASSERT_TRUE(game.Until([] { return Guilds().UserRecruitments().size() == 1; }));
    EXPECT_EQ(Read("textRecruitment"), "Wind!");
    EXPECT_EQ(Invite(poppy, "Soup?"), 404);

    game.Seconds(0.5);
    game.Tap("buttonAccept");
    ASSERT_TRUE(game.Until([] { return Guilds().UserInGuild(); }));
    EXPECT_EQ(Guilds().OwnGuildMetadata()->Tag, "KITE");
    EXPECT_EQ(Windows(), 1);
}

TEST_F(NoGuildTest, InvitationsOfGuildsThatAreNoMoreGoAway) {
    OpenWindow();
    for (const std::string answer : {"buttonAccept", "buttonDecline", ""}) {
        Found(poppy, "SOUP", "The Long Table", false);
        EXPECT_EQ(Invite(poppy, "Soup?"), 204);
        ASSERT_TRUE(Hears([] { return !Guilds().UserRecruitments().empty(); }));
        game.Seconds(1);
        game.Tap("tabRecruitment");
        EXPECT_TRUE(Sees("textRecruitment"));
        EXPECT_EQ(poppy.Ask("DELETE", "/guilds-1/leave").Status, 200);
        game.Seconds(0.5);
        if (!answer.empty()) {
            game.Tap(answer);
        } else {
            game.Tap("closeButton");
            game.Seconds(1);
            game.Tap("buttonGuild");
            game.Seconds(1);
            game.Tap("tabRecruitment");
        }
        EXPECT_TRUE(game.Until([&] { return !Sees("textRecruitment"); })) << answer;
        if (answer == "buttonAccept") EXPECT_TRUE(game.Until([&] { return Sees("SimpleTextEffect"); }));
        EXPECT_TRUE(Sees("noInvites"));
    }
}

TEST_F(NoGuildTest, AFounderIsToldWhatOthersHaveAlready) {
    Found(poppy, "SOUP", "The Long Table", false);
    OpenWindow();
    game.Tap("tabCreate");
    game.Seconds(0.5);
    game.Tap("createGuildButton");
    EXPECT_TRUE(game.Get<Button>("createGuildButton").Interactable());  // nothing was sent

    Write("inputTag", "soup");
    Write("inputName", "Tea Time");
    Write("inputDesc", "Biscuits \"for all\"");
    game.Tap("createGuildButton");
    ASSERT_TRUE(game.Until([&] { return game.Get<TextField>("inputTag").Value().empty(); }));
    EXPECT_EQ(game.Get<TextField>("inputName").Value(), "Tea Time");

    // Who looks something up elsewhere meanwhile comes back to the same page.
    game.Minimise();
    game.Restore(TimeSpan::FromMinutes(1));
    game.Seconds(2);
    ASSERT_TRUE(Sees("createGuildButton"));

    Write("inputTag", "tea");
    game.TapOn("createGuildButton", 2, 30);
    ASSERT_TRUE(game.Until([] { return Guilds().UserInGuild(); }));
    EXPECT_EQ(Guilds().OwnGuildMetadata()->Tag, "TEA");
    EXPECT_EQ(Guilds().OwnGuildMetadata()->Description, "Biscuits \"for all\"");
    EXPECT_EQ(Windows(), 1);
}

/// A start that couldn't learn of the player's guild doesn't leave them without one.
TEST_F(NoGuildTest, TheWindowAsksAgainAfterAFailedStart) {
    Found(poppy, "SOUP", "The Long Table", true);
    OpenWindow();
    game.Tap("applyButton");
    ASSERT_TRUE(game.Until([] { return Guilds().UserInGuild(); }));
    game.Quit();
    server.Start({"--lose", "guilds/metadata=1"});
    game.ServerUri = server.Uri();
    game.Restart();
    OpenWindow();
    EXPECT_TRUE(game.Until([&] { return Sees("PopupGuild"); }));
    EXPECT_EQ(Windows(), 1);
}

TEST_F(NoGuildTest, NobodyReadsThatThereIsNoGuildWhenTheServerFails) {
    Found(poppy, "SOUP", "The Long Table", true);
    game.Quit();
    server.Start({"--lose", "guilds/search=2"});
    game.ServerUri = server.Uri();
    game.Restart();
    OpenWindow();
    EXPECT_TRUE(Sees("SimpleTextEffect"));
    EXPECT_FALSE(Sees("noGuilds"));
    game.Tap("tabCreate");
    game.Tap("tabJoin");
    game.Seconds(1);
    EXPECT_FALSE(Sees("noGuilds"));
    game.Tap("searchButton");
    EXPECT_TRUE(game.Until([&] { return Sees("applyButton"); }));
}

TEST_F(NoGuildTest, TheButtonIsMarkedWhenSomethingHappens) {
    Found(poppy, "SOUP", "The Long Table", true);
    OpenWindow();
    game.Tap("applyButton");
    ASSERT_TRUE(game.Until([] { return Guilds().GuildChat() && Guilds().GuildHistory(); }));
    game.Seconds(1);
    game.Tap("closeButton");
    game.Seconds(1);
    EXPECT_FALSE(Sees("buttonGuild/exclamation"));
    game.Tap("buttonGuild");
    game.Seconds(1);
    game.Tap("tabMembers");
    game.Tap("closeButton");
    game.Seconds(1);
    Guilds().GetCurrentUsersGuild();  // as after a pause, when the line was lost
    game.Seconds(1);
    EXPECT_FALSE(Sees("buttonGuild/exclamation")) << "nobody has said anything";

    EXPECT_EQ(poppy.Ask("POST", "/guilds-1/chat", "Soup is ready!").Status, 200);
    EXPECT_TRUE(Hears([&] { return Sees("buttonGuild/exclamation"); }));
    game.Tap("buttonGuild");
    game.Seconds(1);
    EXPECT_FALSE(Sees("buttonGuild/exclamation"));
    EXPECT_TRUE(Sees("exclamationMarcChat"));
    EXPECT_TRUE(Sees("guildMemberOverviewViewModel"));  // where the player was
}

/// With a few dozen guilds to leaf through.
struct ManyGuildsTest : NoGuildTest {
    ManyGuildsTest() : NoGuildTest({"--trial-guilds"}) { OpenWindow(); }
    /// "1/10 [EASN] Early Snails", with the first of five.
    std::string Page() { return Read("pageText") + " " + Read("textName"); }
};

TEST_F(ManyGuildsTest, PagesFollowOneAnother) {
    std::set<std::string> seen{Read("textName")};
    for (std::string page : {"2/10", "3/10", "4/10", "5/10", "6/10", "7/10", "8/10", "9/10", "10/10"}) {
        game.Tap("nextButton");
        game.Seconds(0.5);
        EXPECT_EQ(Read("pageText"), page);
        seen.insert(Read("textName"));
    }
    EXPECT_EQ(seen.size(), 10);
    EXPECT_FALSE(game.Get<Button>("nextButton").Interactable());
    game.Tap("previousButton");
    EXPECT_EQ(Read("pageText"), "9/10");
}

TEST_F(ManyGuildsTest, NoPageIsSkippedByQuickFingers) {
    std::vector<std::int32_t> asked;
    auto& list = game.Get<PagedList>("suggestions");
    list.OnPageWanted.Add(&list, [&](std::int32_t page) { asked.push_back(page); });
    game.TapOn("nextButton", 3, 5);
    EXPECT_TRUE(asked.empty());  // the server tells twenty at once
    game.TapOn("nextButton", 2, 60);
    game.Seconds(0.5);
    EXPECT_EQ(asked, std::vector<std::int32_t>{2});
}

TEST_F(ManyGuildsTest, OnlyTheLatestSearchIsAnswered) {
    const std::string suggested = Page();
    Write("inputSearch", "snails");
    game.Tap("searchButton");
    Write("inputSearch", "otters");
    game.Tap("searchButton");
    game.Seconds(1);
    EXPECT_NE(Page().find("Otters"), std::string::npos) << Page();

    Write("inputSearch", "nobody");
    game.Tap("searchButton");
    game.Seconds(1);
    EXPECT_EQ(Page(), suggested);
    EXPECT_EQ(game.Get<TextField>("inputSearch").Value(), "");
}

}  // namespace
