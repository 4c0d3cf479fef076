#include <gtest/gtest.h>

#include <ctime>
#include <memory>

#include "server/Database.h"
#include "support/Client.h"
#include "support/Server.h"

namespace json = boost::json;

namespace {

std::string Repeated(int count, const std::string& text) {
    std::string all;
    while (count-- > 0) all += text;
    return all;
}

std::string Founding(const std::string& tag, const std::string& name, bool open = false,
                     const std::string& description = "We merge.") {
    return json::serialize(json::value{
        {"tag", tag}, {"name", name}, {"languageCode", "en"}, {"description", description}, {"open", open}});
}
std::string Asking(int id, const std::string& text = "") {
    return json::serialize(json::value{{"id", id}, {"text", text}});
}
std::string Role(int player, const std::string& role) {
    return json::serialize(json::value{{"targetUserId", player}, {"newRole", role}});
}

/// A request to the API, and what comes of it.
struct Step {
    int Player;
    std::string Request, Body;  // "POST create"
    int Status;
    std::vector<std::string> Heard = {};  // who hears what
};

struct GuildTest : testing::Test {
    Server server{{"--pass-on", "--guild-cooldown", "0", "--most-changes", "100"}};
    std::vector<std::unique_ptr<Client>> players;  // the accounts 1 and up

    void AddPlayers(int count) {
        for (int i = 0; i <= count; ++i) {
            players.push_back(std::unique_ptr<Client>(new Client{server.Uri()}));
            players.back()->Register("phone");
            players.back()->OpenLine();
        }
        _referee = std::move(players.back());
        players.pop_back();
    }

    engine::WebAnswer Ask(int player, const std::string& request, const std::string& body = "") {
        const std::size_t space = request.find(' ');
        return players.at(player - 1)
            ->Ask(request.substr(0, space), "/guilds-1/" + request.substr(space + 1), body);
    }
    json::value Get(int player, const std::string& path) {
        return players.at(player - 1)->AskJson("GET", "/guilds-1/" + path);
    }

    void Play(const std::vector<Step>& steps) {
        for (auto& step : steps) {
            SCOPED_TRACE(std::to_string(step.Player) + " " + step.Request + " " + step.Body);
            const auto answer = Ask(step.Player, step.Request, step.Body);
            EXPECT_EQ(answer.Status, step.Status) << answer.Body;
            EXPECT_EQ(Heard(), step.Heard);
        }
    }

    /// What the players have heard since the last call, without quotes: "12 105 {UserId:3}" is what 1 and 2
    /// have.
    std::vector<std::string> Heard() {
        _referee->Line->Send("End");  // is passed on to all, behind what was sent before
        _referee->Ask("GET", "/identity-1/status");
        std::vector<std::pair<std::string, std::string>> heard;
        for (auto& player : players) {
            for (std::string text; (text = player->Hear()) != "End";) {
                if (text.empty()) throw std::runtime_error("A line was lost");
                auto known = std::ranges::find(heard, text, &std::pair<std::string, std::string>::second);
                if (known == heard.end()) known = heard.insert(known, {"", text});
                known->first += std::to_string(player->Id);
            }
        }
        std::vector<std::string> lines;
        for (auto& [who, text] : heard) {
            std::erase(text, '"');
            lines.push_back(who + " " + text.replace(3, 3, " "));
        }
        return lines;
    }

    /// "1 OWNER, 2 MEMBER"
    std::string Members(int guild) {
        const json::value listed = Get(1, "members/" + std::to_string(guild));
        std::string members;
        for (auto& member : listed.as_array()) {
            members += (members.empty() ? "" : ", ") + json::serialize(member.at("userId")) + " " +
                       std::string(member.at("role").as_string());
        }
        return members;
    }

 private:
    std::unique_ptr<Client> _referee;
};

TEST_F(GuildTest, ComingAndGoingIsToldToWhomItConcerns) {
    AddPlayers(6);
    Play({
        {1, "POST create", Founding("ABC", "Alpacas"), 200, {"1 100 {UserId:1}"}},
        {2, "POST apply", Asking(1, "May I?"), 204, {"1 102 {UserId:2,Text:May I?}"}},
        {2, "POST apply", Asking(1, "May I?"), 409},
        {1, "POST invite", Asking(2, "Come!"), 200, {"12 109 {NewMemberUserId:2,InviterUserId:1}"}},
        {2, "POST invite", Asking(3, "Come!"), 403},
        {1,
         "POST roles/change",
         Role(2, "MODERATOR"),
         200,
         {"12 107 {ResponsibleUserId:1,ChangedUserId:2,NewAssignedRole:1}"}},
        {2,
         "POST invite",
         Asking(3, "Come!"),
         204,
         {"123 108 {InvitedUserId:3,InviterUserId:2,GuildId:1,Text:Come!}"}},
        {1, "POST invite", Asking(3, "Come!"), 409},
        {3, "POST apply", Asking(1), 200, {"123 109 {NewMemberUserId:3,InviterUserId:2}"}},
        {1, "POST invite", Asking(3, "Come!"), 410},
    });
    EXPECT_EQ(Members(1), "1 OWNER, 2 MODERATOR, 3 MEMBER");

    // Who blocks the other side may still ask.
    Play({
        {1,
         "POST invite",
         Asking(4, "Come!"),
         204,
         {"1234 108 {InvitedUserId:4,InviterUserId:1,GuildId:1,Text:Come!}"}},
        {4, "DELETE invite/1/1", "", 204, {"123 101 {InvitedUserId:4,InviterUserId:1}"}},
        {1, "POST invite", Asking(4, "Come!"), 404},
        {4, "POST apply", Asking(1, "Now?"), 204, {"123 102 {UserId:4,Text:Now?}"}},
        {2, "DELETE apply/4/1", "", 204, {"1234 106 {DeniedUser:4,ResponsibleUser:2,GuildId:1}"}},
        {4, "POST apply", Asking(1, "Please?"), 404},
    });

    // Who joins or founds a guild asks no others any more.
    Play({
        {4, "POST create", Founding("DEF", "Deer"), 200, {"4 100 {UserId:4}"}},
        {5, "POST apply", Asking(1, "Hello"), 204, {"123 102 {UserId:5,Text:Hello}"}},
        {5, "POST apply", Asking(2, "Hello"), 204, {"4 102 {UserId:5,Text:Hello}"}},
        {4,
         "POST ",
         Founding("DEF", "Deer", true),
         200,
         {"4 103 {UserId:4,Tag:DEF,Name:Deer,Description:We merge.,LanguageCode:en,Open:true}"}},
        {4, "POST ", Founding("DEF", "Deer", true), 200},
        {5, "POST apply", Asking(2), 200, {"1234 110 {UserId:5}", "45 100 {UserId:5}"}},
        {6, "POST apply", Asking(1, "Hello"), 204, {"123 102 {UserId:6,Text:Hello}"}},
        {6, "POST create", Founding("GHI", "Geese"), 200, {"123 110 {UserId:6}", "6 100 {UserId:6}"}},
    });

    // There is always one owner.
    Play({
        {1,
         "DELETE leave",
         "",
         200,
         {"123 107 {ResponsibleUserId:1,ChangedUserId:2,NewAssignedRole:0}", "123 105 {UserId:1}"}},
        {2,
         "POST roles/change",
         Role(3, "OWNER"),
         200,
         {"23 107 {ResponsibleUserId:2,ChangedUserId:3,NewAssignedRole:0}",
          "23 107 {ResponsibleUserId:2,ChangedUserId:2,NewAssignedRole:1}"}},
    });
    EXPECT_EQ(Members(1), "2 MODERATOR, 3 OWNER");
    Play({
        {3, "POST kick/2", "", 204, {"23 104 {KickedUserId:2,ResponsibleUserId:3}"}},
        {1, "POST apply", Asking(1, "Again?"), 204, {"3 102 {UserId:1,Text:Again?}"}},
        {3,
         "DELETE leave",
         "",
         200,
         {"1 106 {DeniedUser:1,ResponsibleUser:3,GuildId:1}", "3 105 {UserId:3}"}},
        {3, "GET metadata", "", 404},
        {3, "GET metadata/1", "", 404},
    });
    {
        server::Database database(server.File());
        for (std::string table : {"guildHistory", "recruitments", "recruitmentBlocks"})
            EXPECT_FALSE(server::Query(database, "SELECT 1 FROM " + table + " WHERE guild = 1").Next())
                << table;
    }
    Play({
        {4,
         "DELETE leave",
         "",
         200,
         {"45 107 {ResponsibleUserId:4,ChangedUserId:5,NewAssignedRole:0}", "45 105 {UserId:4}"}},
    });
    EXPECT_EQ(Members(2), "5 OWNER") << "a member takes over where there is no moderator";
}

TEST_F(GuildTest, WhoHasLeftCoolsDown) {
    AddPlayers(3);
    server.Start();
    for (auto& player : players) player->Uri = server.Uri();
    Ask(1, "POST create", Founding("ABC", "Alpacas", true));
    Ask(2, "POST apply", Asking(1));
    Ask(2, "DELETE leave");
    const auto own = Ask(2, "GET metadata");
    EXPECT_EQ(own.Status, 403);
    EXPECT_NEAR(std::stod(own.Body), std::time(nullptr) + 12 * 3600, 60);
    EXPECT_EQ(Ask(2, "POST apply", Asking(1)).Status, 404);
    EXPECT_EQ(Ask(1, "POST invite", Asking(2, "Come back!")).Status, 404);
    EXPECT_EQ(Ask(2, "POST create", Founding("DEF", "Deer")).Status, 200) << "founding is always possible";
    Ask(2, "DELETE leave");

    server.Start({"--guild-cooldown", "0"});
    for (auto& player : players) player->Uri = server.Uri();
    EXPECT_EQ(Ask(2, "GET metadata").Status, 404);
    EXPECT_EQ(Ask(2, "POST apply", Asking(1)).Status, 200);
}

TEST_F(GuildTest, RequestsByHandChangeNothingThatIsForbidden) {
    AddPlayers(7);
    // 2 is a moderator and 3 a member of the owner 1, 4 has a guild of their own, 5 is invited there and 6
    // applies.
    Ask(1, "POST create", Founding("ABC", "Alpacas", true));
    for (int player : {2, 3}) Ask(player, "POST apply", Asking(1));
    Ask(1, "POST ", Founding("ABC", "Alpacas"));
    Ask(1, "POST roles/change", Role(2, "MODERATOR"));
    Ask(4, "POST create", Founding("DEF", "Deer"));
    Ask(4, "POST invite", Asking(5, "Come!"));
    Ask(6, "POST apply", Asking(1, "May I?"));
    Ask(1, "POST chat", "Hello");
    Ask(4, "POST chat", "Alone");
    Heard();
    auto everything = [&] {
        std::string all;
        for (int player : {1, 4})
            for (const char* path : {"metadata", "chat", "history", "recruitments?forGuild=1"})
                all += Ask(player, std::string("GET ") + path).Body + "\n";
        return all;
    };
    const std::string before = everything(), tags = "<b>\"';--</b>", llamas = Repeated(128, "🦙");

    Play({
        // without a guild
        {5, "GET chat", "", 404},
        {5, "GET history", "", 404},
        {5, "GET recruitments?forGuild=1", "", 404},
        {5, "POST chat", "Hello", 404},
        {5, "POST ", Founding("XYZ", "Mine"), 404},
        {5, "POST invite", Asking(7, "Come!"), 404},
        {5, "DELETE leave", "", 404},
        {5, "POST kick/3", "", 404},
        {5, "POST apply", Asking(1), 404},  // nobody has invited them there,
        {5, "DELETE invite/1/1", "", 404},  // so there is nothing to decline
        {5, "POST apply", Asking(99, "Hello"), 404},
        {6, "POST apply", Asking(1), 404},  // can't accept for the guild
        {6, "DELETE apply/6/0", "", 404},
        // as a member
        {3, "GET recruitments?forGuild=1", "", 403},
        {3, "POST ", Founding("XYZ", "Mine"), 403},
        {3, "POST invite", Asking(6), 403},
        {3, "DELETE apply/6/1", "", 403},
        {3, "PUT chat/pin/1", "", 403},
        {3, "PUT chat/unpin/1", "", 403},
        {3, "POST roles/change", Role(3, "OWNER"), 403},
        {3, "POST create", Founding("XYZ", "Mine"), 409},
        {3, "POST apply", Asking(2, "Hello"), 404},
        // as a moderator
        {2, "POST kick/3", "", 403},
        {2, "POST roles/change", Role(2, "OWNER"), 403},
        {2, "POST invite", Asking(4, "Come!"), 410},
        {2, "POST invite", Asking(7), 404},
        {2, "POST invite", Asking(99, "Come!"), 404},
        {2, "DELETE apply/7/1", "", 404},
        {2, "PUT chat/pin/2", "", 404},  // of another guild
        // as the owner
        {1, "POST kick/1", "", 400},
        {1, "POST kick/4", "", 404},
        {1, "POST roles/change", Role(1, "MEMBER"), 400},
        {1, "POST roles/change", Role(4, "MEMBER"), 404},
        {1, "POST roles/change", Role(2, "KING"), 400},
        {1, "POST roles/change", Role(2, "MODERATOR"), 200},  // as they are
        // texts
        {1, "POST chat", "", 400},
        {1, "POST chat", " \n ", 400},
        {1, "POST chat", llamas, 400},
        {1, "POST chat", "a" + Repeated(20, "\n") + "tower", 400},
        {1, "POST chat", "broken \xC3", 400},
        {1, "POST chat", std::string("\0x", 2), 400},
        {7, "POST apply", Asking(1, llamas), 400},
        {1, "POST invite", Asking(7, llamas), 400},
        {1, "POST roles/change", "{\"targetUserId\":", 400},
        {7, "POST create",
         R"({"tag":"XYZ","name":"Mine","description":"x","languageCode":"a long language"})", 400},
        {7, "GET search?page=1'--", "", 400},
    });
    struct {
        std::string Body, Number;
    } refused[] = {
        {Founding("X", "Mine"), "101"},
        {Founding("XYZXYZ", "Mine"), "101"},
        {Founding("X Y", "Mine"), "101"},
        {Founding("def", "Mine"), "101"},  // another has it
        {Founding("XYZ", "Us"), "102"},
        {Founding("XYZ", Repeated(13, "🦙")), "102"},
        {Founding("XYZ", "two\nlines"), "102"},
        {Founding("XYZ", " \u200B "), "102"},
        {Founding("XYZ", "Mi\u200Bne"), "102"},
        {Founding("XYZ", "DEER"), "102"},
        {Founding("XYZ", "Mine", false, ""), "103"},
        {Founding("XYZ", "Mine", false, llamas), "103"},
    };
    for (auto& [body, number] : refused) {
        for (auto [player, request] : {std::pair(7, "POST create"), {1, "POST "}}) {
            const auto answer = Ask(player, request, body);
            EXPECT_EQ(answer.Status, 400) << body;
            EXPECT_EQ(answer.Body, number) << body;
        }
    }
    for (const char* path :
         {"metadata", "metadata/1", "metadata/user/1", "members/1", "search?page=1", "chat"}) {
        Client stranger{server.Uri()};
        EXPECT_EQ(stranger.Ask("GET", std::string("/guilds-1/") + path).Status, 401) << path;
    }
    EXPECT_EQ(Heard(), std::vector<std::string>());
    EXPECT_EQ(everything(), before);

    // What is allowed stays as it was written.
    const std::string name = tags + Repeated(6, "🦙"), text = Repeated(121, "🦙") + "\n" + tags;
    EXPECT_EQ(Ask(7, "POST create", Founding("x1", name, false, text)).Status, 200);
    Heard();
    EXPECT_EQ(Ask(7, "POST chat", text).Status, 200);
    EXPECT_EQ(Get(7, "metadata"), (json::value{{"id", 3},
                                               {"tag", "x1"},
                                               {"name", name},
                                               {"description", text},
                                               {"languageCode", "en"},
                                               {"open", false},
                                               {"members", {{{"userId", 7}, {"role", "OWNER"}}}}}));
    EXPECT_EQ(Get(7, "metadata/user/7"), Get(7, "metadata/3"));
    json::value message = Get(7, "chat").at(0);
    EXPECT_TRUE(message.as_object().at("sendAt").as_string().ends_with("Z"));
    message.as_object().erase("sendAt");
    EXPECT_EQ(message,
              (json::value{
                  {"messageId", 3}, {"senderId", 7}, {"channelId", 3}, {"pinned", false}, {"text", text}}));
    EXPECT_EQ(json::parse(players[6]->Hear().substr(6)),
              (json::value{
                  {"MessageId", 3}, {"SenderId", 7}, {"ChannelId", 3}, {"Pinned", false}, {"Text", text}}));
}

TEST_F(GuildTest, ChatAndHistoryKeepWhatIsNew) {
    AddPlayers(2);
    Ask(1, "POST create", Founding("ABC", "Alpacas", true));
    Ask(2, "POST apply", Asking(1));
    {
        server::Database database(server.File());
        for (const char* insert :
             {"guildMessages (guild, sender, moment, text) SELECT 1, 2, 0, n",
              "guildHistory (guild, action, infos, moment) SELECT 1, 10, '[\"9\"]', 0"}) {
            database.Run(
                std::string("WITH RECURSIVE numbers(n) AS (SELECT 1 UNION ALL SELECT n + 1 FROM numbers"
                            " WHERE n < 200) INSERT INTO ") +
                insert + " FROM numbers");
        }
    }
    for (int i = 1; i <= 5; ++i) Ask(1, "PUT chat/pin/" + std::to_string(i));
    Heard();
    Play({
        {1, "PUT chat/pin/6", "", 409},
        {1, "PUT chat/pin/5", "", 200},
        {1, "PUT chat/unpin/5", "", 200, {"12 202 {MessageId:5,ChannelId:1}"}},
        {1, "PUT chat/pin/6", "", 200, {"12 201 {MessageId:6,ChannelId:1}"}},
    });
    for (int i = 0; i < 6; ++i) Ask(2, "POST chat", "new");
    const json::value chat = Get(2, "chat");
    EXPECT_EQ(chat.as_array().size(), 205u);
    EXPECT_EQ(chat.at(0).at("messageId"), 1);
    EXPECT_EQ(chat.at(4).at("messageId"), 6);
    EXPECT_EQ(chat.at(5).at("messageId"), 7) << "5 is pinned no more";

    // One line for each field that has changed.
    Ask(1, "POST ",
        R"({"tag":"ABC","name":"Llamas","description":"We merge.","languageCode":"","open":false})");
    const json::value history = Get(2, "history");
    ASSERT_EQ(history.as_array().size(), 100u);
    std::string news;
    for (std::size_t i = 96; i < 100; ++i) {
        EXPECT_TRUE(history.at(i).at("at").is_string());
        news +=
            json::serialize(history.at(i).at("action")) + json::serialize(history.at(i).at("infos")) + " ";
    }
    EXPECT_EQ(news, R"(10["9"] 1["1","newName","Llamas"] 1["1","newLang",""] 1["1","open","false"] )");
}

/// What a program asks and writes, over and over.
TEST_F(GuildTest, NobodyIsSwampedByOthers) {
    AddPlayers(2);
    Ask(1, "POST create", Founding("ABC", "Alpacas"));
    server::Database database(server.File());
    database.Run(
        "WITH RECURSIVE numbers(n) AS (SELECT 1000 UNION ALL SELECT n + 1 FROM numbers WHERE n < 1149)"
        " INSERT INTO recruitments (guild, account, side, text, moment)"
        " SELECT 1, n, n % 3 = 0, 'Hi', 0 FROM numbers");
    EXPECT_EQ(Ask(2, "POST apply", Asking(1, "May I?")).Status, 204);
    const json::value open = Get(1, "recruitments?forGuild=1");
    EXPECT_EQ(open.as_array().size(), 150u) << "100 applications, and 50 invitations";
    EXPECT_EQ(open.as_array().back().at("userId"), 2);

    // All at once: on a busy machine, one after another would be slow enough to be allowed.
    Client& seller = *players[0];
    std::vector<engine::Shared<engine::WebExchange>> messages;
    for (int i = 0; i < 250; ++i) {
        messages.push_back(seller.Web.Send({.Verb = "POST",
                                            .Uri = seller.Uri + "/guilds-1/chat",
                                            .Headers = {{"Authorization", "Bearer " + seller.Bearer}},
                                            .Body = "Buy my soup!"}));
    }
    while (seller.Web.Busy()) seller.Web.EveryFrame(1);
    EXPECT_GE(std::ranges::count(messages, 429, [](auto& message) { return message->Answer().Status; }), 50);
    EXPECT_EQ(Ask(2, "DELETE leave").Status, 404) << "others go on";
}

TEST_F(GuildTest, TrialGuildsShowLongListsToSomebodyAlone) {
    AddPlayers(1);
    for (int start = 0; start < 2; ++start) server.Start({"--trial-guilds"});
    players[0]->Uri = server.Uri();
    std::string order;
    for (int page = 1; page <= 4; ++page) {
        const json::value found = Get(1, "search?lang=de&query=&page=" + std::to_string(page));
        EXPECT_EQ(found.at("total"), 48);
        EXPECT_EQ(found.at("lastPage"), 3);
        EXPECT_EQ(found.at("currentPage"), page);
        for (auto& guild : found.at("items").as_array()) {
            const bool isFull = guild.at("members").as_array().size() == 10;
            const json::string& language = guild.at("languageCode").as_string();
            const char kind = isFull ? 'f' : language == "de" ? 'd' : language.empty() ? 'a' : 'o';
            if (order.empty() || order.back() != kind) order += kind;
        }
    }
    EXPECT_EQ(order, "daof") << "German, all languages, others, full";
    for (auto [text, count] :
         {std::pair("easn", 1), {"y%20SNAILS", 3}, {"%25", 0}, {"_", 0}, {"%5C", 0}, {"%27--", 0}})
        EXPECT_EQ(Get(1, std::string("search?page=1&query=") + text).at("total"), count) << text;

    Ask(1, "POST create", Founding("ABC", "УТКИ"));
    EXPECT_EQ(Get(1, "search?page=1&query=%D1%83%D1%82%D0%BA%D0%B8").at("total"), 1) << "in small letters";
    const json::value applications = Get(1, "recruitments?forGuild=1");
    ASSERT_GE(applications.as_array().size(), 10u);
    json::value first = applications.at(0);
    EXPECT_EQ(first.at("guildMetadata"), Get(1, "metadata"));
    EXPECT_EQ(first.at("requestingSide"), "USER");
    EXPECT_TRUE(first.at("ttl").is_string());
    int status = 200;
    for (int i = 0; i < 10; ++i) {
        EXPECT_EQ(status, 200);
        status = Ask(1, "POST invite", Asking(applications.at(i).at("userId").as_int64())).Status;
    }
    EXPECT_EQ(status, 404) << "the guild is full";
}

}  // namespace
