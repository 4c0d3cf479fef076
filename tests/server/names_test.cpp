#include <gtest/gtest.h>

#include "engine/base/HiddenLetters.h"
#include "server/Database.h"
#include "support/Client.h"
#include "support/Server.h"

namespace json = boost::json;

namespace {

TEST(NamesTest, HideNoLetters) {
    for (const char* honest :
         {"Zoë", "Zoe\u0308", "Mia 👩‍🌾", "❤️‍🔥", "1️⃣2️⃣",
          "🇯🇵🏴󠁧󠁢󠁳󠁣󠁴󠁿", "👍🏽 ©️", "花　子", "김민준", "کتاب‌ها",
          "محمد", "क्‍षमा", "র‍্যাচেল", "שרה", "'; --%"}) {
        EXPECT_FALSE(engine::HidesLetters(honest)) << honest;
    }
    for (const char* hidden :
         {"Zo\u200Be", "Zo\u00ADe", "Zo\u200De", "Zoe\uFE0F", "\u202EeoZ", "Zoe\u200F", "\u2066Zoe",
          "花\u200D子", "김\uFE0F민준", "دا\u200Cود", "محمد\u200C", "👩\u200D", "❤\uFE0F\uFE0F", "Zoe\u3164",
          "Zoe\u00A0Z", "Zoe\U000E0041", "1\uFE0F"}) {
        EXPECT_TRUE(engine::HidesLetters(hidden)) << hidden;
    }
}

/// Players with such names, in a file from before names were indexed.
struct SearchTest : testing::Test {
    Server server;
    Client player;

    void Fill(const std::vector<std::string>& names) {
        server.Stop();
        std::filesystem::remove(server.File());
        {
            server::Database database(server.File());
            server::Transaction all(database);
            for (auto& name : names) {
                database.Run("INSERT INTO accounts (device, supportId, lastActive) VALUES ('phone', ?, 0)",
                             name);
                database.Run(
                    "INSERT INTO profiles (account, name, level, country) SELECT max(id), ?, 1, '' FROM "
                    "accounts",
                    name);
            }
            all.Commit();
        }
        server.Start();
        player.Uri = server.Uri();
        player.Register("tablet");
    }
    void Rename(const std::string& name) {
        EXPECT_EQ(player.Ask("POST", "/identity/metadata", serialize(json::object{{"name", name}})).Status,
                  200);
    }
    /// The names on the page, and how many there are on all.
    std::string Find(const std::string& text, int page = 1) {
        std::string query;
        for (unsigned char byte : text) {
            constexpr char Digits[] = "0123456789ABCDEF";
            query += {'%', Digits[byte / 16], Digits[byte % 16]};
        }
        const json::value found =
            player.AskJson("GET", "/identity/search?query=" + query + "&page=" + std::to_string(page));
        std::string names;
        for (auto& each : found.at("items").as_array())
            names += std::string(each.at("name").as_string()) + ", ";
        return names + std::to_string(found.at("total").as_int64());
    }
};

TEST_F(SearchTest, FindsAnyPartOfANameInWhateverCase) {
    Fill({"zoe", "Bo", "Limbo", "Зоя", "花子", "山田花子", "100%_\"'", "Ölaf"});
    const struct {
        std::string Text, Found;
    } cases[] = {{"ZOE", "zoe, 1"},
                 {"bo", "Bo, Limbo, 2"},
                 {"O", "Bo, Limbo, zoe, 3"},
                 {"ЗОЯ", "Зоя, 1"},
                 {"Я", "Зоя, 1"},
                 {"花子", "山田花子, 花子, 2"},
                 {"子", "山田花子, 花子, 2"},
                 {"田花子", "山田花子, 1"},
                 {"öl", "Ölaf, 1"},
                 {"0%_\"'", "100%_\"', 1"},
                 {"%", "100%_\"', 1"},
                 {"_", "100%_\"', 1"},
                 {"\"", "100%_\"', 1"},
                 {"z*", "0"},
                 {"bo\x01", "0"},
                 {"zo\\", "0"},
                 {std::string("zoe\0", 4), "0"},
                 {"\xC3", "0"},
                 {"limbo zoe", "0"}};
    for (auto& [text, found] : cases) EXPECT_EQ(Find(text), found) << text;

    Rename("Moon");
    EXPECT_EQ(Find("moo"), "Moon, 1");
    Rename("  Sun  rise ");
    EXPECT_EQ(Find("moo"), "0");
    EXPECT_EQ(Find("un ri"), "Sun rise, 1") << "nobody sees more spaces";
}

/// What most have in their names is found in another way.
TEST_F(SearchTest, LeafsThroughLongLists) {
    std::vector<std::string> names;
    for (int i = 1000; i <= 2002; ++i) names.push_back("Keeper#" + std::to_string(i));
    Fill(names);
    for (const char* text : {"", "KEEPER", "r#"}) {
        EXPECT_TRUE(Find(text).starts_with("Keeper#1000, Keeper#1001, ")) << text;
        EXPECT_EQ(Find(text, 51), "Keeper#2000, Keeper#2001, Keeper#2002, 1003") << text;
        EXPECT_EQ(Find(text, 52), "1003") << text;
    }
    EXPECT_EQ(Find("#20"), "Keeper#2000, Keeper#2001, Keeper#2002, 3");
}

}  // namespace
