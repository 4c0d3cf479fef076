#include <arpa/inet.h>
#include <gtest/gtest.h>
#include <sys/socket.h>
#include <unistd.h>

#include <boost/json.hpp>

#include "engine/app/Files.h"
#include "server/Database.h"
#include "support/Client.h"
#include "support/Server.h"

using engine::WebAnswer;
namespace json = boost::json;

namespace {

TEST(ServerTest, ADeviceFindsItsAccountAgain) {
    Server server;
    Client client{server.Uri()};
    WebAnswer first = client.Ask("POST", "/identity/discover/phone/");
    EXPECT_EQ(first.Status, 201);
    json::value account = json::parse(first.Body);
    client.RefreshToken = account.at("refreshToken").as_string();

    server.Start();
    client.Uri = server.Uri();
    WebAnswer second = client.Ask("POST", "/identity-1/discover/phone/1");
    EXPECT_EQ(second.Status, 200);
    EXPECT_EQ(json::parse(second.Body),
              (json::value{{"userId", account.at("id")}, {"supportId", account.at("supportId")}}));

    client.Refresh();
    std::string bearer = client.Bearer;
    WebAnswer fetched = client.Ask("GET", "/identity-1/fetch/phone");
    EXPECT_EQ(fetched.Status, 201);
    EXPECT_EQ(*fetched.Headers.Find("Content-Type"), "text/plain");
    client.RefreshToken = fetched.Body;
    client.Refresh();
    for (const std::string& token : {bearer, client.Bearer}) {
        client.Bearer = token;
        EXPECT_EQ(client.Ask("GET", "/identity-1/termsOfService").Body, "false");
    }
    EXPECT_EQ(client.Ask("POST", "/identity-1/termsOfService").Status, 200);
    EXPECT_EQ(client.Ask("GET", "/identity-1/termsOfService").Body, "true");

    EXPECT_EQ(client.Ask("POST", "/identity-1/refresh/phone", "guessed").Status, 404);
    EXPECT_EQ(client.Ask("GET", "/identity-1/fetch/other-phone").Status, 404);
    server.Stop();
    std::string kept = *engine::ReadFile(server.File());
    EXPECT_NE(kept.find("phone"), std::string::npos);
    EXPECT_EQ(kept.find(client.RefreshToken), std::string::npos) << "a stolen file must open no account";
    EXPECT_EQ(kept.find(client.Bearer), std::string::npos);
}

TEST(ServerTest, ABearerTokenExpires) {
    Server server;
    Client client{server.Uri()};
    client.Register("phone");
    server::Database(server.File()).Run("UPDATE bearerTokens SET expires = expires - 3601");
    EXPECT_EQ(client.Ask("GET", "/identity-1/metadata").Status, 401);
    client.Refresh();
    EXPECT_EQ(client.Ask("GET", "/identity-1/metadata").Status, 404) << "known, but without a profile";
}

TEST(ServerTest, NamesOfProfilesAreUnique) {
    Server server;
    Client zoe{server.Uri()}, eve{server.Uri()};
    zoe.Register("phone");
    eve.Register("tablet");
    json::object profile{{"name", "Zoë'; DROP TABLE profiles; --"},
                         {"level", 3},
                         {"countryCode", "de"},
                         {"metadata", nullptr}};
    auto save = [&](Client& client) {
        return client.Ask("POST", "/identity-1/metadata", serialize(profile));
    };
    WebAnswer saved = save(zoe);
    EXPECT_EQ(saved.Status, 200);
    json::object seen = json::parse(saved.Body).as_object();
    EXPECT_TRUE(seen.at("lastActive").as_string().ends_with("Z"));
    EXPECT_EQ(seen.at("userId"), zoe.Id);
    for (auto& [key, value] : profile) EXPECT_EQ(seen.at(key), value);

    EXPECT_EQ(save(eve).Status, 409);
    profile["level"] = 4;
    EXPECT_EQ(save(zoe).Status, 200) << "it is her own name";
    for (const char* name : {"Mia 👩‍🌾", "花　子", "100%"}) {
        profile["name"] = name;
        EXPECT_EQ(save(eve).Status, 200) << name;
    }
    profile["metadata"] = "{\"avatar\": 7}";
    EXPECT_EQ(save(eve).Status, 200);
    for (const char* name : {"", " ", "\\u200b\\u3164", "zo\\u00ade", "two\\nlines", "broken \xC3"}) {
        EXPECT_EQ(eve.Ask("POST", "/identity-1/metadata", "{\"name\": \"" + std::string(name) + "\"}").Status,
                  400);
    }

    auto idsOf = [](const json::value& profiles) {
        std::vector<std::int64_t> ids;
        for (auto& each : profiles.as_array()) ids.push_back(each.at("userId").as_int64());
        return ids;
    };
    std::string ids = "?ids[]=" + std::to_string(eve.Id) + "&ids[]=99&ids[]=" + std::to_string(zoe.Id);
    ids += ids.substr(ids.rfind('&'));  // once is enough
    EXPECT_EQ(idsOf(zoe.AskJson("GET", "/identity-1/metadata/users" + ids)), (std::vector{eve.Id, zoe.Id}));
    EXPECT_EQ(idsOf(zoe.AskJson("GET", "/identity-1/metadata/users?")), std::vector<std::int64_t>{});
    json::value page = zoe.AskJson("GET", "/identity-1/search?query=0%25&page=1");
    EXPECT_EQ(idsOf(page.at("items")), std::vector{eve.Id});
    EXPECT_EQ(page.at("total"), 1);
    EXPECT_EQ(page.at("lastPage"), 1);
    page = zoe.AskJson("GET", "/identity-1/search?query=zo&page=2");
    EXPECT_EQ(idsOf(page.at("items")), std::vector<std::int64_t>{});
    EXPECT_EQ(page.at("currentPage"), 2);
}

TEST(ServerTest, TheTokenTellsWhoseSaveIsMeant) {
    Server server;
    Client zoe{server.Uri()}, eve{server.Uri()};
    zoe.Register("phone");
    eve.Register("tablet");
    std::string save(4 << 20, 'x');
    EXPECT_EQ(zoe.Ask("POST", "/cloudsave-1/record", "first").Status, 200);
    EXPECT_EQ(zoe.Ask("POST", "/cloudsave-1/record", save).Status, 200);
    EXPECT_EQ(zoe.Ask("POST", "/cloudsave-1/record", save + "x").Status, 413) << "and the old one stays";
    EXPECT_EQ(eve.Ask("GET", "/cloudsave-1/record").Status, 404);

    // Another server on the same file, as when two games run.
    Server second({}, server.File());
    eve.Uri = second.Uri();
    EXPECT_EQ(eve.Ask("POST", "/cloudsave-1/record", "hers").Status, 200);
    server.Start();
    zoe.Uri = server.Uri();
    WebAnswer own = zoe.Ask("GET", "/cloudsave-1/record");
    EXPECT_EQ(own.Status, 200);
    EXPECT_EQ(*own.Headers.Find("Content-Type"), "text/plain");
    EXPECT_TRUE(own.Body == save);
    const std::string hers = "/cloudsave-1/record/" + std::to_string(eve.Id);
    EXPECT_EQ(zoe.Ask("GET", hers).Status, 403);
    server.Start({"--support", std::to_string(zoe.Id)});
    zoe.Uri = server.Uri();
    EXPECT_EQ(zoe.Ask("GET", hers).Body, "hers");

    zoe.Bearer = "";
    for (const char* path : {"/cloudsave-1/record", "/cloudsave-1/record/2", "/identity-1/search?page=1"}) {
        EXPECT_EQ(zoe.Ask("GET", path).Status, 401) << path;
    }
    EXPECT_EQ(zoe.Ask("POST", "/cloudsave-1/record", save).Status, 401) << "and nothing of it is read";
}

TEST(ServerTest, OldClientsAreRefused) {
    struct {
        std::vector<std::string> Options;
        std::string Version;
        int Status;
    } cases[] = {
        {{}, "0.0.1", 200},
        {{"--oldest-client", "0.2.23"}, "0.2.23", 200},
        {{"--oldest-client", "0.2.23"}, "0.2.9", 404},
        {{"--oldest-client", "0.2.23"}, "1.0", 200},
        {{"--oldest-client", "0.2.23"}, "unknown", 404},
        {{"--oldest-client", "1.2.0"}, "1.2", 404},
        {{"--maintenance"}, "1.0.0", 503},
        {{"--fail", "version=500"}, "1.0.0", 500},
        {{"--fail", "version=204"}, "1.0.0", 204},
    };
    Server server;
    for (auto& [options, version, status] : cases) {
        server.Start(options);
        Client client{server.Uri()};
        WebAnswer answer = client.Ask("GET", "/version/status/production/" + version);
        EXPECT_EQ(answer.Status, status) << version << " " << testing::PrintToString(options);
        if (status == 200) EXPECT_EQ(json::parse(answer.Body).at(0).at("name"), "identity");
        EXPECT_EQ(client.Ask("GET", "/identity/status").Status, 200) << "the other APIs are not meant";
    }
}

TEST(ServerTest, MalformedRequestsAreRefusedAndTheNextOneIsServed) {
    Server server;
    Client client{server.Uri()};
    client.Register("phone");
    struct {
        std::string Verb, Path, Body;
        int Status;
    } cases[] = {
        {"G@T", "/", "", 400},
        {"GET", "/%4", "", 400},
        {"GET", "/%zz/status", "", 400},
        {"GET", "/cloudsave/record/1%00", "", 400},
        {"GET", "/cloudsave/record/99999999999", "", 400},
        {"POST", "/tracking/app_start", "{\"version\": ", 400},
        {"POST", "/tracking/app_start", "{\"version\": 7}", 400},
        {"POST", "/tracking/app_start", "{\"version\": \"1.0.0\"}", 200},
        {"POST", "/tracking/app_start", std::string(100'000, ' '), 401},
        {"POST", "/cloudsave/record", "", 400},
        {"DELETE", "/cloudsave/record", "", 404},
        {"GET", "/cloudsave/record/1/2", "", 404},
        {"GET", "/nothing/here", "", 404},
        {"GET", "/", "", 404},
    };
    for (auto& [verb, path, body, status] : cases) {
        EXPECT_EQ(client.Ask(verb, path, body).Status, status) << verb << " " << path << " " << body;
    }
}

TEST(ServerTest, APurchaseThatIsToldTwiceIsKeptOnce) {
    Server server;
    Client client{server.Uri()};
    client.Register("phone");
    for (const char* token : {"first", "first", "second"}) {
        json::object payment{{"purchaseToken", token},
                             {"productId", "coins"},
                             {"storeId", "shop"},
                             {"priceValue", "4.90"},
                             {"currencyCode", "EUR"}};
        EXPECT_EQ(client.Ask("POST", "/tracking-1/payment", serialize(payment)).Status, 200);
    }
    server.Stop();
    server::Database database(server.File());
    server::Query payments(database, "SELECT count(*) FROM payments");
    ASSERT_TRUE(payments.Next());
    EXPECT_EQ(payments.Number(0), 2);
}

/// A connection that does nothing by itself.
int Connect(const Server& server) {
    sockaddr_in address{.sin_family = AF_INET,
                        .sin_port = htons(std::stoi(server.Uri().substr(server.Uri().rfind(':') + 1))),
                        .sin_addr = {htonl(INADDR_LOOPBACK)}};
    const int line = ::socket(AF_INET, SOCK_STREAM, 0);
    EXPECT_EQ(::connect(line, reinterpret_cast<sockaddr*>(&address), sizeof address), 0);
    return line;
}

TEST(ServerTest, WhoSaysNothingMakesRoomForOthers) {
    Server server;
    Client client{server.Uri()};
    Client eve{server.Uri()}, zoe{server.Uri()};
    eve.Register("phone");
    eve.OpenLine();
    zoe.Line = zoe.Web.OpenLine("ws" + zoe.Uri.substr(4) + "/push");
    while (!zoe.Line->IsDone()) zoe.Web.EveryFrame(1);
    std::vector<int> silent;
    for (int i = 0; i < 900; ++i) silent.push_back(Connect(server));
    EXPECT_EQ(client.Ask("GET", "/identity-1/status").Status, 200);
    char byte;
    EXPECT_EQ(::read(silent.front(), &byte, 1), 0) << "the first ones are closed";
    EXPECT_EQ(zoe.Hear(), "");
    EXPECT_FALSE(zoe.Line->IsOpen()) << "so is a line that has not said whose it is";
    eve.Web.EveryFrame();
    EXPECT_TRUE(eve.Line->IsOpen());
    for (int line : silent) ::close(line);
}

TEST(ServerTest, WhoChangesTooMuchHasToWait) {
    Server server({"--most-changes", "100"});
    Client zoe{server.Uri()}, eve{server.Uri()};
    zoe.Register("phone");
    eve.Register("tablet");
    const std::string save(4 << 20, 'x');
    int saves = 0;
    while (zoe.Ask("POST", "/cloudsave/record", save).Status == 200 && saves < 200) ++saves;
    EXPECT_LT(saves, 200);
    EXPECT_EQ(zoe.Ask("GET", "/cloudsave/record").Status, 200);
    EXPECT_EQ(eve.Ask("POST", "/cloudsave/record", "hers").Status, 200);
}

TEST(ServerTest, WhoDoesNotTakeLongAnswersLosesThem) {
    Server server;
    Client zoe{server.Uri()};
    zoe.Register("phone");
    const std::string save(4 << 20, 'x');
    ASSERT_EQ(zoe.Ask("POST", "/cloudsave-1/record", save).Status, 200);
    const std::string question =
        "GET /cloudsave-1/record HTTP/1.1\r\nHost: x\r\nAuthorization: Bearer " + zoe.Bearer + "\r\n\r\n";
    std::vector<int> lines;
    for (int i = 0; i < 40; ++i) {
        lines.push_back(Connect(server));
        ASSERT_EQ(::send(lines.back(), question.data(), question.size(), 0), question.size());
        char first;
        ASSERT_EQ(::recv(lines.back(), &first, 1, MSG_PEEK), 1);  // else it might be behind Zoe's
    }
    EXPECT_EQ(zoe.Ask("GET", "/cloudsave-1/record").Body.size(), save.size());
    auto taken = [](int line) {
        std::size_t sum = 0;
        std::string part(1 << 16, ' ');
        for (ssize_t count; (count = ::read(line, part.data(), part.size())) > 0;) sum += count;
        ::close(line);
        return sum;
    };
    EXPECT_LT(taken(lines.front()), save.size());
    EXPECT_GT(taken(lines.back()), save.size());
    for (std::size_t i = 1; i + 1 < lines.size(); ++i) ::close(lines[i]);
}

}  // namespace
