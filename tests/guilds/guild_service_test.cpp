#include <gtest/gtest.h>

#include "core/services/GetService.h"
#include "core/statistics/StatisticService.h"
#include "guilds/GuildService.h"
#include "support/Client.h"
#include "support/Server.h"
#include "support/StartedGame.h"

using namespace game;

namespace {

GuildService& Guilds() { return GetService<GuildService>(); }

TEST(GuildServiceTest, FoundedGuildIsThere) {
    Server server;
    Game game("Practised", server.Uri());
    ASSERT_TRUE(game.Until(HasStarted, 60));
    GetService<StatisticService>().IncreaseStatistic("OpenTarrowin", 4);
    ASSERT_TRUE(Guilds().IsUnlocked());
    GuildService::Code code = 0;
    Guilds().OnCreateGuild.Add(&Guilds(), [&](bool, GuildService::Code status) { code = status; });
    Guilds().CreateGuild({"abc", "Alpacas", "", "We merge"});
    ASSERT_TRUE(game.Until([&] { return code; }));
    EXPECT_EQ(code, 200);
    Guilds().GetCurrentUsersGuild();
    ASSERT_TRUE(game.Until([&] { return Guilds().GuildChat() && Guilds().GuildHistory(); }));
    EXPECT_EQ(Guilds().OwnGuildMetadata()->Tag, "ABC");
    Guilds().SendGuildChatMessage("Hello <b>\"");
    ASSERT_TRUE(game.Until([&] { return !Guilds().GuildChat()->empty(); }));
    EXPECT_EQ(Guilds().GuildChat()->back()->Text, "Hello <b>\"");
}

}  // namespace
