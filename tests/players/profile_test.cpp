#include <filesystem>

#include "core/net/NetworkService.h"
#include "core/statistics/StatisticService.h"
#include "engine/app/App.h"
#include "engine/content/Content.h"
#include "engine/ui/Image.h"
#include "park/service/BeautifyService.h"
#include "players/avatars/AvatarService.h"
#include "players/leaderboards/LeaderboardService.h"
#include "players/profile/PlayerProfile.h"
#include "players/profile/PopupSetUserName.h"
#include "support/Client.h"
#include "support/Names.h"
#include "support/Server.h"
#include "ui/popup/PopupService.h"

using namespace game;

namespace {

const std::optional<UserData>& Own() { return GetService<NetworkService>().UserData(); }
AvatarService& Avatars() { return GetService<AvatarService>(); }

/// "Momo 7/2": the name, the face and the frame that others see.
std::string Seen(const std::optional<UserData>& profile) {
    return (profile ? profile->UserName : "") + " " +
           std::to_string(Avatars().GetAvatarTemplateOfUser(profile)->Identifier) + "/" +
           std::to_string(Avatars().GetFrameTemplateOfUser(profile)->Identifier);
}

/// The whole game with a profile on the real server.
struct ProfileTest : testing::Test, WithLog {
    Server server;
    Game game{"Practised", server.Uri()};

    ProfileTest() { WaitForProfile(); }

    void WaitForProfile() {
        EXPECT_TRUE(game.Until([] { return HasStarted() && Own(); }, 60));
        game.Seconds(0.5);  // its level is on the way
    }
    void Reinstall() {
        game.Quit();
        for (auto& file : std::filesystem::directory_iterator(game.Folder())) remove_all(file.path());
        game.Restart();
    }
    /// The choices that bear a mark, on both pages.
    std::string Marked() {
        std::string marked;
        for (auto* page : {"facePage", "framePage"}) {
            SceneObject& choices = *game.Find("PopupAvatar").Find(page);
            for (std::size_t i = 0; i < choices.ChildCount(); ++i)
                if (choices.Child(i).Find("mark")->Active()) marked += choices.Child(i).Name() + " ";
        }
        return marked;
    }
};

TEST_F(ProfileTest, OthersSeeTheLastChoiceOfEach) {
    auto& park = GetService<BeautifyService>();
    EXPECT_TRUE(Avatars().ChangeAvatarSprite(5));
    EXPECT_TRUE(Avatars().ChangeAvatarFrame(1));
    auto renamed = GetService<PlayerProfile>().Rename("Zoë");
    park.OnBeautifyLevelUp.Raise(2, {});
    EXPECT_TRUE(Avatars().ChangeAvatarSprite(3));
    auto last = GetService<PlayerProfile>().Rename("Momo");
    ASSERT_TRUE(game.Until([&] { return last->IsDone(); }));
    EXPECT_TRUE(renamed->Succeeded());
    EXPECT_EQ(Seen(Own()), "Momo 3/1");
    EXPECT_EQ(game.Get<Image>("topHUD/face").Sprite(), Avatars().AvatarTemplates().at(3)->AvatarSprite);
    Client tablet{.Uri = server.Uri(), .Bearer = GetService<NetworkService>().GetUserJWT()};
    tablet.Ask("POST", "/identity/metadata", R"({"name":"Momo II","metadata":"{\"a\":3,\"b\":1}"})");
    park.OnBeautifyLevelUp.Raise(3, {});
    game.Seconds(0.5);
    EXPECT_EQ(Seen(Own()), "Momo II 3/1") << "the player's other device has renamed them";
    GetService<LeaderboardService>().IncreasePoolUserScore("run", 7);
    game.Seconds(0.5);

    const std::string device = std::exchange(game.DeviceIdentifier, "another-phone");
    Reinstall();
    WaitForProfile();
    std::string ranking;
    GetService<LeaderboardService>().MultipleUserDataReady.Add(
        &GetService<LeaderboardService>(), [&](const std::vector<LeaderboardUserData>& players) {
            for (auto& player : players)
                ranking += Seen(player.UserData) + " has " + std::to_string(player.Score) + "\n";
        });
    GetService<LeaderboardService>().GetPoolTop100Users("run");
    game.Until([&] { return !ranking.empty(); });
    EXPECT_EQ(ranking, "Momo II 3/1 has 7\n");

    game.DeviceIdentifier = device;
    server.Start({"--lose", "identity/metadata=1"});  // the profile is asked for again
    game.ServerUri = server.Uri();
    Reinstall();
    ASSERT_TRUE(game.Until([&] { return game.TryFind("yesBtn") != nullptr; }));
    game.Seconds(1);
    game.Tap("yesBtn");
    WaitForProfile();
    EXPECT_EQ(Seen(Own()), "Momo II 3/1");
    EXPECT_EQ(game.Get<Image>("topHUD/face").Sprite(), Avatars().AvatarTemplates().at(3)->AvatarSprite);
}

TEST_F(ProfileTest, TheLastTouchIsMarkedUntilTheServerRefuses) {
    game.Tap("topHUD/avatar");
    game.Seconds(0.5);
    EXPECT_EQ(Marked(), "face0 frame0 ");
    for (auto* choice : {"face1", "face2", "face6"}) game.Tap(choice);
    EXPECT_EQ(Marked(), "face2 frame0 ") << "the fox is still locked";
    game.Tap("frameTab");
    game.Seconds(0.5);
    game.Tap("frame1");
    for (int i = 0; i < 60; ++i) {
        EXPECT_EQ(Marked(), "face2 frame1 ");
        game.Frames();
    }
    EXPECT_EQ(Seen(Own()), Own()->UserName + " 2/1");

    game.Tap("faceTab");
    game.Seconds(0.5);
    server.Pause();
    game.Tap("face3");
    game.Tap("PopupAvatar/closeButton");
    game.Seconds(0.5);
    game.Tap("topHUD/avatar");  // where is it?
    game.Seconds(0.5);
    EXPECT_EQ(Marked(), "face2 frame1 ");
    server.GoOn();
    EXPECT_TRUE(game.Until([&] { return Marked() == "face3 frame1 "; }));

    server.Stop();
    game.Tap("face4");
    EXPECT_EQ(Marked(), "face4 frame1 ");
    EXPECT_TRUE(game.Until([&] { return Marked() == "face3 frame1 "; }));
    EXPECT_EQ(Said(game), "No connection.\nPlease try again later.");

    game.Tap("PopupAvatar/closeButton");
    game.Seconds(0.5);
    GetService<StatisticService>().SetStatistic("BeautifyLevel", 2);
    game.Tap("topHUD/avatar");
    game.Seconds(0.5);
    game.Tap("face6");
    EXPECT_EQ(Marked(), "face6 frame1 ");
}

TEST_F(ProfileTest, AFaceMayBeASecretUntilItIsUnlocked) {
    auto& fox = const_cast<AvatarTemplate&>(*Avatars().AvatarTemplates().at(6));
    fox.LockedSprite = Avatars().AvatarTemplates().at(0)->AvatarSprite;
    for (const Sprite& shown : {Sprite(fox.LockedSprite), fox.AvatarSprite}) {
        game.Tap("topHUD/avatar");
        game.Seconds(0.5);
        EXPECT_EQ(game.Get<Image>("face6/face").Sprite(), shown);
        game.Tap("PopupAvatar/closeButton");
        game.Seconds(0.5);
        GetService<StatisticService>().SetStatistic("BeautifyLevel", 2);
    }
}

TEST_F(ProfileTest, AFriendAsksForTheNameOnce) {
    const std::string Taken = "That did not work.\nTry another name, or try later.", before = Own()->UserName;
    auto isOpen = [&] { return game.TryFind("PopupSetUserName") != nullptr; };
    auto ask = [&] {
        GetService<PopupService>().OpenPopup<PopupSetUserName>();
        game.Seconds(0.5);
    };
    GetService<StatisticService>().IncreaseStatistic("Story_ANameForTheCup", 1);
    ASSERT_TRUE(game.Until(isOpen));
    game.Seconds(0.5);
    EXPECT_EQ(game.Get<TextField>("userNameInputField").Value(), before);
    auto& button = game.Get<Button>("setUserNameButton");
    const std::string letters(32, 'm');
    WriteName(game, letters + "m");
    EXPECT_EQ(Said(game), "Please use 32 letters at most");
    EXPECT_FALSE(button.Interactable());
    WriteName(game, letters);
    EXPECT_TRUE(button.Interactable());
    for (auto* nothing : {"", "  ", "\u200B\u3164"}) {
        WriteName(game, nothing);
        EXPECT_FALSE(button.Interactable());
    }
    EXPECT_EQ(Said(game), "This name has letters\nthat nobody can see");
    game.Seconds(3);
    WriteName(game, "Momo");
    game.Tap("setUserNameButton");
    EXPECT_TRUE(game.Until([&] { return !isOpen(); }));
    EXPECT_EQ(Own()->UserName, "Momo");

    server.Stop();
    ask();
    WriteName(game, "Nobody hears this");
    game.Tap("setUserNameButton");
    EXPECT_TRUE(game.Until([&] { return !isOpen(); }));
    EXPECT_EQ(Said(game), Taken);
    EXPECT_EQ(Own()->UserName, "Momo");
    GetService<StatisticService>().IncreaseStatistic("Story_ANameForTheCup", 1);
    game.Seconds(2);
    EXPECT_FALSE(isOpen());
}

/// Tests begin elsewhere, so it may be missing where everybody plays.
TEST(RealGame, OpensWhatFollowsADialogue) {
    Game game("Main");
    ASSERT_TRUE(game.Until(HasStarted));
    const std::pair<const char*, const char*> cases[] = {{"Story_ANameForTheCup", "PopupSetUserName"},
                                                         {"Story_TheDrawer", "PopupFilmTicket"}};
    for (auto& [story, popup] : cases) {
        GetService<StatisticService>().IncreaseStatistic(story, 1);
        EXPECT_TRUE(game.Until([&] {
            if (game.TryFind(popup)) return true;
            GetService<PopupService>().CloseAllPopup();  // a new player's comic and what comes after it
            return false;
        })) << popup;
    }
}

struct FacesTest : StartedGame {};

TEST_F(FacesTest, AProfileShowsWhatThisVersionKnows) {
    const std::pair<std::optional<std::string>, std::string> cases[] = {
        {{}, " 0/0"},
        {"", " 0/0"},
        {"{\"a\":7,\"b\":2}", " 7/2"},
        {"{\"a\":7,\"b\":999}", " 7/0"},
        {"{\"b\":2}", " 0/2"},
        {"{\"a\":7,\"b\":2,\"hat\":1}", " 7/2"},
        {"{\"a\":7,\"b\":", " 0/0"},
        {"[7]", " 0/0"},
    };
    for (auto& [text, seen] : cases)
        EXPECT_EQ(Seen(UserData{.Additionaldata = text}), seen) << text.value_or("");
    EXPECT_EQ(Seen({}), " 0/0");
    auto& faces = const_cast<std::vector<Shared<const AvatarTemplate>>&>(Avatars().AvatarTemplates());
    faces.erase(faces.begin());
    EXPECT_EQ(Seen({}), " 1/0") << "the first that is there";
    faces.clear();
    EXPECT_EQ(Seen({}), " 0/0") << "one without a picture";
}

TEST_F(FacesTest, OfflineNothingCanBeChosen) {
    std::string answers;
    Avatars().OnChangeAvatar.Add(&Avatars(), [&](std::int32_t face, bool succeeded) {
        answers += std::to_string(face) + (succeeded ? " yes " : " no ");
    });
    for (std::int32_t face : {1, 23, 999}) EXPECT_FALSE(Avatars().ChangeAvatarSprite(face));
    EXPECT_EQ(answers, "1 no 23 no 999 no ");
    EXPECT_EQ(Avatars().AvatarTemplates().size(), App::Content().All<AvatarTemplate>().size())
        << "no identifier stands there twice";
    EXPECT_EQ(Avatars().FrameTemplates().size(), App::Content().All<FrameTemplate>().size());
}

}  // namespace
