#include <gtest/gtest.h>

#include "core/net/identity/IdentityRequests.h"
#include "core/net/NetworkService.h"
#include "core/net/profiles/ProfileRequests.h"
#include "core/save/CloudsaveRequests.h"
#include "core/save/SaveService.h"
#include "core/services/GetService.h"
#include "core/services/ServiceCore.h"
#include "engine/app/Files.h"
#include "engine/describe/Json.h"
#include "engine/describe/Register.h"
#include "engine/ui/Text.h"
#include "server/Database.h"
#include "shop/store/TrialStoreRequests.h"
#include "support/CannedServer.h"
#include "support/Server.h"
#include "support/StartedGame.h"

using namespace game;

namespace {

struct Progress {
    std::int32_t Merges = 0;
    BOOST_DESCRIBE_CLASS(Progress, (), (Merges), (), ())
};

/// The real game on the real server.
struct ConnectionTest : testing::Test {
    Server server;
    Game game{"Practised", server.Uri()};

    static NetworkService& Network() { return GetService<NetworkService>(); }
    static SaveService& Saves() { return GetService<SaveService>(); }

    void WaitForStart() { ASSERT_TRUE(game.Until(HasStarted, 60)); }
    void StartAgain(std::vector<std::string> serverOptions = {}) {
        game.Quit();
        server.Stop();
        server.Start(std::move(serverOptions));
        game.ServerUri = server.Uri();
        game.Restart();
    }
    /// The last save stays on this device, as when the connection breaks off.
    void RestartWithoutLastUpload() {
        server.Stop();
        StartAgain();
        WaitForStart();
    }
    void Reinstall(std::vector<std::string> serverOptions = {}) {
        game.Quit();
        for (auto& file : std::filesystem::directory_iterator(game.Folder())) remove_all(file.path());
        StartAgain(std::move(serverOptions));
    }
    void Answer(std::string_view button) {
        ASSERT_TRUE(game.Until([&] { return game.TryFind(button) != nullptr; }));
        game.Seconds(1);
        game.Tap(button);
        WaitForStart();
    }

    static void Play(std::int32_t merges) { Saves().SetSaveData("Progress", Progress{merges}); }
    static std::int32_t Merges() {
        return Saves().HasSaveData("Progress") ? Saves().GetSaveData<Progress>("Progress").Merges : 0;
    }
    std::filesystem::path SaveFile() const { return game.Folder() / "saveData.game"; }
};

TEST_F(ConnectionTest, APlayerIsKnownFromTheFirstStartOn) {
    WaitForStart();
    EXPECT_TRUE(Network().IsConnectedToServer());
    std::int32_t id = Network().UserId();
    std::string supportId = Network().SupportId();
    EXPECT_GT(id, 0);
    EXPECT_FALSE(supportId.empty());

    WithLog log;
    game.Restart();
    EXPECT_TRUE(game.Until([&] { return game.Get<Text>("userId").Content() == "User ID: " + supportId; }));
    WaitForStart();
    EXPECT_TRUE(Network().IsConnectedToServer());
    EXPECT_EQ(Network().UserId(), id);
    EXPECT_EQ(Network().SupportId(), supportId);
    game.Quit();
    EXPECT_EQ(log.Logged.find(game.DeviceIdentifier), std::string::npos) << "it opens the account";
    auto token = ReadFile(game.Folder() / "account.token");
    auto rights = std::filesystem::status(game.Folder() / "account.token").permissions();
    EXPECT_EQ(rights, std::filesystem::perms::owner_read | std::filesystem::perms::owner_write);
    EXPECT_EQ(ReadFile(game.Folder() / "preferences.json")->find(*token), std::string::npos);
}

TEST_F(ConnectionTest, WhatOlderVersionsKeptOfThePlayerIsTakenOver) {
    WaitForStart();
    std::int32_t id = Network().UserId();
    std::string supportId = Network().SupportId();
    game.Quit();
    auto tokenFile = game.Folder() / "account.token", preferences = game.Folder() / "preferences.json";
    std::string token = *ReadFile(tokenFile), lowerCase = supportId;
    std::transform(lowerCase.begin(), lowerCase.end(), lowerCase.begin(), ::tolower);
    std::filesystem::remove(tokenFile);
    WriteFile(preferences,
              ToJson(engine::Map<std::string, std::string>{
                  {"User_Id", std::to_string(id)}, {"Support_Id", lowerCase}, {"Refresh_Token", token}}));
    game.Restart();
    WaitForStart();
    EXPECT_TRUE(Network().IsConnectedToServer());
    EXPECT_EQ(Network().UserId(), id);
    EXPECT_EQ(Network().SupportId(), supportId);
    EXPECT_EQ(ReadFile(tokenFile), token);
    EXPECT_EQ(ReadFile(preferences)->find(token), std::string::npos);
}

TEST_F(ConnectionTest, AfterAReinstallationThePlayerChoosesTheAccount) {
    WaitForStart();
    std::int32_t id = Network().UserId();
    Play(70);
    Reinstall();
    Answer("yesBtn");
    EXPECT_EQ(Network().UserId(), id);
    EXPECT_EQ(Merges(), 70);

    Reinstall();
    Answer("noBtn");
    EXPECT_TRUE(Network().IsConnectedToServer());
    EXPECT_NE(Network().UserId(), id);
    EXPECT_EQ(Merges(), 0);
}

TEST_F(ConnectionTest, ALostSaveFileComesBackFromTheServer) {
    WaitForStart();
    Play(1234);
    game.Seconds(60);
    game.Quit();
    std::filesystem::remove(SaveFile());
    game.Restart();
    WaitForStart();
    EXPECT_EQ(Merges(), 1234);

    game.Quit();
    std::string whole = *ReadFile(SaveFile());
    WriteFile(SaveFile(), whole.substr(0, whole.size() / 2));
    game.Restart();
    WaitForStart();
    EXPECT_EQ(Merges(), 1234);
}

TEST_F(ConnectionTest, ASaveThatIsTooLongForTheServerStaysOnTheDevice) {
    WaitForStart();
    Play(1);
    Saves().SetSaveData("Diary", Map<std::string, std::string>{{"long", std::string(5 << 20, 'x')}});
    WithLog log;
    game.Restart();
    EXPECT_NE(log.Logged.find("status code 413"), std::string::npos) << log.Logged;
    WaitForStart();
    EXPECT_EQ(Merges(), 1);
}

TEST_F(ConnectionTest, AGameBegunWhileTheServerWasIllDoesNotReplaceTheOldOne) {
    WaitForStart();
    Play(5000);
    Reinstall({"--fail", "cloudsave=500"});
    Answer("yesBtn");
    EXPECT_EQ(Merges(), 0);
    Play(3);
    game.Seconds(60);
    StartAgain();
    WaitForStart();
    EXPECT_EQ(Merges(), 5000);
    // A crash before the first save: what lies on the disk is still as it was at the start.
    std::string begun = *ReadFile(SaveFile()), preferences = *ReadFile(game.Folder() / "preferences.json");
    server.Stop();
    game.Quit();
    WriteFile(SaveFile(), begun);
    WriteFile(game.Folder() / "preferences.json", preferences);
    StartAgain();
    WaitForStart();
    EXPECT_EQ(Merges(), 5000) << "the old game is still the one to go on with";
    EXPECT_NE(ReadFile(game.Folder() / "saveData.game.replaced")->find(R"({"Merges":3})"), std::string::npos);

    Play(5001);
    StartAgain();
    WaitForStart();
    EXPECT_EQ(Merges(), 5001);
}

TEST_F(ConnectionTest, TheLaterSaveWinsAndTheServersWithinASecond) {
    WaitForStart();
    Play(1);
    for (auto [secondsLater, localWins] : {std::pair{-5.0, false}, {0.0, false}, {1.0, false}, {1.5, true}}) {
        game.Quit();
        std::string text = ReadSave(SaveFile());
        std::size_t time = text.find("\"Quistel\":\"") + 11, length = text.find('"', time) - time;
        DateTime saved = *DateTime::FromText(text.substr(time, length));
        text.replace(time, length, (saved + TimeSpan::FromSeconds(secondsLater)).ToText());
        text.replace(text.find("\"Merges\":1"), 10, "\"Merges\":2");
        WriteFile(SaveFile(), text);
        game.Restart();
        WaitForStart();
        EXPECT_EQ(Merges(), localWins ? 2 : 1) << secondsLater;
    }
}

TEST_F(ConnectionTest, WhatIsLostBetweenTwoDevicesIsKeptAsACopy) {
    WaitForStart();
    const std::filesystem::path copy = game.Folder() / "saveData.game.replaced";
    Play(1);
    game.Restart();
    WaitForStart();
    Play(2);
    RestartWithoutLastUpload();
    EXPECT_FALSE(std::filesystem::exists(copy)) << "the server's is a part of the past";

    for (bool isOtherLater : {true, false}) {
        SCOPED_TRACE(isOtherLater);
        Saves().ExternalSave();
        const std::string common = *ReadFile(SaveFile());
        const DateTime start = game.Now;
        auto playOn = [&](std::int32_t merges, double seconds) {
            game.Restart();
            WaitForStart();
            game.Seconds(seconds);
            Play(merges);
        };
        // This device plays, and nobody hears of it.
        playOn(3, isOtherLater ? 1 : 60);
        server.Stop();
        game.Quit();
        const std::string here = *ReadFile(SaveFile());
        // Meanwhile another one goes on from the same save.
        WriteFile(SaveFile(), common);
        game.Now = start + TimeSpan::FromSeconds(0.001);
        server.Start();
        game.ServerUri = server.Uri();
        playOn(4, isOtherLater ? 60 : 1);
        game.Quit();
        WriteFile(SaveFile(), here);
        game.Restart();
        WaitForStart();
        EXPECT_EQ(Merges(), isOtherLater ? 4 : 3);
        const std::string lost = isOtherLater ? R"({"Merges":3})" : R"({"Merges":4})";
        EXPECT_NE(ReadFile(copy).value_or("").find(lost), std::string::npos);
        std::filesystem::remove(copy);
    }
}

TEST_F(ConnectionTest, AClockThatIsPutRightCostsNoProgress) {
    WaitForStart();
    DateTime right = game.Now;
    game.Now = right + TimeSpan::FromSeconds(86400);
    game.Frames();
    Play(1);
    game.Restart();
    WaitForStart();
    game.Now = right;
    game.Frames();
    Play(2);
    RestartWithoutLastUpload();
    EXPECT_EQ(Merges(), 2);
}

TEST_F(ConnectionTest, ACopyThatThisVersionCannotReadReplacesNothing) {
    WaitForStart();
    Play(7);
    Saves().Save(SaveType::Default);
    std::string text = ReadSave(SaveFile());
    text.replace(text.find("\"AppVersion\":\"") + 14, App::Settings().Version.size(), "0.2.0");
    text.replace(text.find("\"Quistel\":\"") + 11, 4, "2999");
    auto upload = MakeShared<CloudsaveRecordPostRequest>(text);
    Network().SendRequest(upload);
    ASSERT_TRUE(game.Until([&] { return upload->IsDone(); }));
    RestartWithoutLastUpload();
    EXPECT_EQ(Merges(), 7);
}

TEST_F(ConnectionTest, ALocalSaveThatIsTooOldDoesNotEndTheGameThatTheServerHas) {
    WaitForStart();
    Play(7);
    const std::size_t length = App::Settings().Version.size();
    game.Quit();
    std::string text = ReadSave(SaveFile());
    text.replace(text.find("\"AppVersion\":\"") + 14, length, "0.2.0");
    text.replace(text.find("\"Quistel\":\"") + 11, 4, "2999");
    WriteFile(SaveFile(), text);
    game.Restart();
    WaitForStart();
    EXPECT_EQ(Merges(), 7);
}

TEST_F(ConnectionTest, WithoutAServerTheGameIsPlayedOffline) {
    WaitForStart();
    Play(12);
    game.Quit();
    server.Stop();
    game.Restart();
    WaitForStart();
    EXPECT_FALSE(Network().IsConnectedToServer());
    EXPECT_TRUE(Network().IsConnectedToNetwork()) << "it is the server that is down, not the device";
    EXPECT_EQ(Merges(), 12);
    auto request = MakeShared<CloudsaveRecordGetRequest>(9);
    NetworkResponse refusal;
    request->OnError.Add(&Saves(), [&, request](const NetworkResponse& response) { refusal = response; });
    Network().SendRequest(request);
    EXPECT_TRUE(request->IsDone());
    EXPECT_EQ(refusal.WebRequestResult, WebRequestResult::InProgress);
    EXPECT_EQ(request.Pointer().use_count(), 1) << "callbacks may hold their request, but not for ever";
}

TEST_F(ConnectionTest, AServerThatRefusesTheGameOrIsInMaintenanceIsAnnounced) {
    WaitForStart();
    int invalid = 0, maintenance = 0;
    auto listen = [&] {
        Network().OnClientVersionInvalid.Add(&Network(), [&] { ++invalid; });
        Network().OnBrisvaneServerMaintenance.Add(&Network(), [&] { ++maintenance; });
        WaitForStart();
        EXPECT_FALSE(Network().IsConnectedToServer());
    };
    StartAgain({"--maintenance"});
    listen();
    EXPECT_EQ(maintenance, 1);
    StartAgain({"--oldest-client", "99.0"});
    listen();
    EXPECT_EQ(invalid, 1);
    EXPECT_EQ(maintenance, 1);
}

TEST_F(ConnectionTest, ToolsOfTheSupportCanReadAnotherPlayersSave) {
    WaitForStart();
    StartAgain({"--support", std::to_string(Network().UserId())});
    WaitForStart();
    Play(88);
    Saves().Save(SaveType::Default);
    std::string answer;
    Saves().OnPlayerCloudSaveReceived.Add(&Saves(), [&] { answer = "received"; });
    Saves().OnPlayerCloudSaveNotFound.Add(&Saves(), [&] { answer = "not found"; });
    Saves().OnPlayerCloudSaveError.Add(&Saves(), [&] { answer = "error"; });
    Saves().GetCloudSaveByPlayerId(Network().UserId());
    ASSERT_TRUE(game.Until([&] { return !answer.empty(); }));
    EXPECT_EQ(answer, "received");
    EXPECT_EQ(Saves().GetPlayerSaveData<Progress>("Progress").Merges, 88);

    answer.clear();
    Saves().GetCloudSaveByPlayerId(Network().UserId() + 1);
    ASSERT_TRUE(game.Until([&] { return !answer.empty(); }));
    EXPECT_EQ(answer, "not found");
}

TEST_F(ConnectionTest, ATokenThatIsOverIsRenewedBeforeWhatWaits) {
    StartAgain({"--token-lifetime", "100"});
    WaitForStart();
    std::string old = Network().GetUserJWT();
    game.Now = game.Now + TimeSpan::FromSeconds(200);
    game.Frames();
    auto create = MakeShared<UpdateCurrentUserMetadataRequest>(UserData{.UserName = "Ann & Co", .Level = 7});
    auto search = MakeShared<SearchUserRequest>("n & c", 1);
    auto unknown = MakeShared<GetMultipleUserMetadataRequest>(std::vector{Network().UserId(), 999});
    for (Shared<NetworkRequest> request : std::vector<Shared<NetworkRequest>>{create, search, unknown}) {
        Network().SendRequest(request);
    }
    ASSERT_TRUE(game.Until([&] { return unknown->IsDone(); }));
    EXPECT_NE(Network().GetUserJWT(), old);
    EXPECT_EQ(Network().UserData()->UserName, "Ann & Co");
    ASSERT_EQ(search->Result().Users.size(), 1u);
    EXPECT_EQ(search->Result().Users[0].Level, 7);
    EXPECT_EQ(unknown->Result().size(), 1u);
}

/// The server alone tells when a token is over.
TEST_F(ConnectionTest, AClockThatIsWrongByADayLocksNobodyOut) {
    WaitForStart();
    for (int days : {-1, 1}) {
        SCOPED_TRACE(days);
        game.Now = game.Now + TimeSpan::FromHours(24 * days);
        for (int round = 0; round < 2; ++round) {
            server::Database database(server.File());
            database.Run("UPDATE bearerTokens SET expires = 1");
            std::vector<Shared<NetworkRequest>> requests{
                MakeShared<CloudsaveRecordPostRequest>("{}"), MakeShared<CloudsaveRecordPostRequest>("{}"),
                MakeShared<SearchUserRequest>("n", 1), MakeShared<StoreProductsRequest>()};
            for (auto& request : requests) Network().SendRequest(request);
            for (auto& request : requests) {
                ASSERT_TRUE(game.Until([&] { return request->IsDone(); }));
                EXPECT_TRUE(request->Succeeded()) << request->ServerAPI();
            }
            server::Query tokens(database, "SELECT COUNT(*) FROM bearerTokens");
            tokens.Next();
            EXPECT_EQ(tokens.Number(0), 1) << "one is enough for all";
        }
        game.Now = game.Now - TimeSpan::FromHours(24 * days);
    }
}

struct WeatherRequest : NetworkRequest {
    explicit WeatherRequest(const std::string& uri)
        : NetworkRequest({.ServerAPI = "weather",
                          .Method = "",
                          .AdditionalHeaders = {{"Place", "Hamburg"}},
                          .CustomUri = uri}) {}
};

TEST_F(ConnectionTest, AnotherServerIsToldNothingOfThePlayer) {
    WaitForStart();
    CannedServer other("HTTP/1.1 401 Unauthorized\r\nForecast: rain\r\nContent-Length: 0\r\n\r\n");
    auto request = MakeShared<WeatherRequest>(other.Uri + "/today");
    std::string forecast;
    request->OnError.Add(&Network(), [&](const NetworkResponse& response) {
        if (auto* found = response.ResponseHeaders.Find("forecast")) forecast = *found;
    });
    const std::string token = Network().GetUserJWT();
    Network().SendRequest(request);
    ASSERT_TRUE(game.Until([&] { return request->IsDone(); }));
    EXPECT_EQ(forecast, "rain");
    EXPECT_EQ(Network().GetUserJWT(), token) << "the other server has not refused it";
    EXPECT_EQ(other.Asked, "GET /today HTTP/1.1\r\nConnection: close\r\nHost: " + other.Uri.substr(7) +
                               "\r\nPlace: Hamburg\r\n\r\n");
}

TEST(OfflineDeviceTest, ThePlayerIsToldOnce) {
    Game game("OfflineDevice", "http://127.0.0.1:9");
    ASSERT_TRUE(game.Until([&] { return game.TryFind("okButton") != nullptr; }));
    EXPECT_FALSE(GetService<NetworkService>().IsConnectedToNetwork());
    game.Seconds(1);
    game.Tap("okButton");
    ASSERT_TRUE(game.Until(HasStarted));
    game.Seconds(1);
    EXPECT_FALSE(game.TryFind("okButton"));
    EXPECT_FALSE(game.TryFind("loadingScreen")) << "the game is played offline";
}

TEST(TermsTest, AreAcceptedOnce) {
    Server server;
    Game game("Terms", server.Uri());
    ASSERT_TRUE(game.Until([&] { return game.TryFind("buttonAccept") != nullptr; }));
    game.Seconds(2);
    EXPECT_FALSE(HasStarted()) << "nobody plays without accepting them";
    game.Tap("buttonAccept");
    ASSERT_TRUE(game.Until(HasStarted));
    EXPECT_TRUE(GetService<NetworkService>().IsConnectedToServer());
    game.Restart();
    ASSERT_TRUE(game.Until(HasStarted));
    EXPECT_TRUE(GetService<NetworkService>().IsConnectedToServer());

    IdentityGetTermsOfService terms;
    NetworkResponse answer{.StatusCode = 200, .Text = "True\n"};
    answer.ResponseHeaders["Content-Type"] = "application/json";
    terms.RequestSucceeded(answer);
    EXPECT_TRUE(terms.Accepted()) << "whatever another server calls that";
}

}  // namespace
