#include <gtest/gtest.h>

#include "core/net/NetworkService.h"
#include "core/net/profiles/ProfileRequests.h"
#include "engine/ui/Text.h"
#include "park/service/BeautifyService.h"
#include "support/Server.h"
#include "support/StartedGame.h"
#include "ui/popup/PopupService.h"

using namespace game;

namespace {

struct NoticesTest : testing::Test, WithLog {};

TEST_F(NoticesTest, WhoeverMustUpdateFindsTheScreenLockedBehindTheWayToTheStore) {
    Server server({"--oldest-client", "99.0"});
    Game game("Practised", server.Uri());
    ASSERT_TRUE(game.Until(HasStarted));
    game.Seconds(3);
    EXPECT_TRUE(game.TryFind("loadingScreen")) << "the end of the start does not let anybody in";
    EXPECT_EQ(game.Get<Text>("title").Content(), "Time for an update");

    game.Tap("actionButton");
    EXPECT_NE(Logged.find("[Browser] Opens market://details?id=com.brisvane.tarrowin\n"), std::string::npos);
    game.Tap("540,200");
    game.Seconds(1);
    EXPECT_TRUE(game.TryFind("actionButton")) << "there is no way around it";
}

TEST_F(NoticesTest, MaintenanceIsAnnouncedOnceAndAnUpdateGoesFirst) {
    Server server({"--maintenance"});
    for (bool update : {false, true}) {
        Game game("Practised", server.Uri());
        if (update) {
            ASSERT_TRUE(game.Until([] { return GetService<NetworkService>().IsInitialized(); }));
            GetService<NetworkService>().OnClientVersionInvalid.Raise();
        }
        ASSERT_TRUE(game.Until(HasStarted));
        game.Seconds(1);
        EXPECT_EQ(game.Get<Text>("title").Content(), update ? "Time for an update" : "We are tidying up");
        EXPECT_EQ(game.TryFind("actionButton") != nullptr, update);
        GetService<PopupService>().CloseAllPopup();
        game.Seconds(1);
        EXPECT_FALSE(GetService<PopupService>().IsAnyPopupOpen());
        EXPECT_TRUE(game.TryFind("loadingScreen"));
    }
}

/// As every player may see it.
UserData ProfileOf(std::int32_t userId, Game& game) {
    auto request = MakeShared<GetMultipleUserMetadataRequest>(std::vector{userId});
    GetService<NetworkService>().SendRequest(request);
    EXPECT_TRUE(game.Until([&] { return request->IsDone(); }));
    return request->Result().empty() ? UserData() : request->Result()[0];
}

TEST_F(NoticesTest, AConnectionThatBreaksOffLocksTheScreen) {
    Server server;
    Game game("OfflineDevice", server.Uri());
    ASSERT_TRUE(game.Until(HasStarted));
    game.Seconds(1);
    EXPECT_FALSE(game.TryFind("loadingScreen"));
    server.Stop();
    GetService<NetworkService>().SendRequest(MakeShared<GetCurrentUserMetadataRequest>());
    ASSERT_TRUE(game.Until([&] { return game.TryFind("okButton") != nullptr; }));
    game.Seconds(1);
    game.Tap("okButton");
    game.Seconds(1);
    EXPECT_EQ(game.Get<Text>("lockedText").Content(), "Please open the game again");
}

TEST_F(NoticesTest, TheProfileOfAPlayerFollowsTheParksLevel) {
    Server server;
    Game game("Practised", server.Uri());
    ASSERT_TRUE(game.Until(HasStarted));
    auto& network = GetService<NetworkService>();
    std::int32_t id = network.UserId();
    ASSERT_TRUE(game.Until([&] { return network.UserData().has_value(); }));
    UserData created = ProfileOf(id, game);
    EXPECT_EQ(created.UserName, "Keeper#" + network.SupportId());
    EXPECT_EQ(created.CountryIsoCode, "en");
    EXPECT_EQ(created.Level, 1);

    GetService<BeautifyService>().OnBeautifyLevelUp.Raise(7, {});
    EXPECT_TRUE(game.Until([&] { return ProfileOf(id, game).Level == 7; }));

    network.SendRequest(MakeShared<UpdateCurrentUserMetadataRequest>(
        UserData{.UserName = "Momo", .Level = 7, .CountryIsoCode = "de", .Additionaldata = "panda"}));
    game.Restart();
    ASSERT_TRUE(game.Until(HasStarted));
    ASSERT_TRUE(game.Until([&] { return ProfileOf(id, game).Level == 1; })) << "that of the park";
    UserData kept = ProfileOf(id, game);
    EXPECT_EQ(kept.UserName + kept.CountryIsoCode + kept.Additionaldata.value_or(""), "Momodepanda");

    game.Quit();
    server.Stop();
    Logged.clear();
    game.Restart();
    ASSERT_TRUE(game.Until(HasStarted));
    EXPECT_TRUE(GetService<BeautifyService>().OnBeautifyLevelUp.TryRaise(2, {}));
    game.Seconds(1);
    EXPECT_EQ(Logged.find("metadata"), std::string::npos) << "offline there is nothing to send";
}

}  // namespace
