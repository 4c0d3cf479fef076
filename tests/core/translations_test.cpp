#include "programs/Translations.h"

#include <gtest/gtest.h>

namespace {

std::string Table(const std::string& language, const std::string& name, const std::string& texts) {
    return R"({ "type": "StringTable", "labels": [")" + language + R"("], "assets": { ")" + name +
           "\": { \"Texts\": {\n" + texts + "} } } }\n";
}

TEST(TranslationsTest, TheListHasWhatIsLeftToDo) {
    const std::string english = Table("en", "Shop",
                                      "    // Buttons.\n"
                                      "    \"buy\": \"Buy\",\n"
                                      "    \"sell\": \"Sell\",\n"
                                      "\n"
                                      "    \"left\": \"$n$ {$n$|turn|turns} left\",\n"
                                      "    \"say\": \"<b>\\\"Hello!\\\"</b>\",\n"
                                      "    \"none\": \"\",\n");
    const std::string german = Table("de", "de/Shop",
                                     "    \"buy\": \"Kaufen\",\n"
                                     "    \"left\": \"{$n$|Eine|Einige} von vielen Drehungen: $n$\",\n"
                                     "    \"gone\": \"Weg\",\n");
    engine::Problems problems;
    const Translations translations({{"Shop.json", english}, {"de/Shop.json", german}, {"other.json", "{}"}},
                                    problems);
    EXPECT_TRUE(problems.empty()) << problems.front();
    ASSERT_EQ(translations.ToDo.size(), 1);
    EXPECT_EQ(translations.ToDo[0].Name, "de/Shop.json");
    EXPECT_EQ(translations.ToDo[0].Text,
              Table("de", "de/Shop",
                    "    // Buttons.\n"
                    "    \"sell\": \"Sell\",  // 11\n"
                    "\n"
                    "    \"left\": \"{$n$|Eine|Einige} von vielen Drehungen: $n$\",  // takes 32 of 24: "
                    "\"$n$ {$n$|turn|turns} left\"\n"
                    "    \"say\": \"<b>\\\"Hello!\\\"</b>\",  // 16\n"
                    "    \"gone\": \"Weg\",  // English no longer has it\n"));
    EXPECT_EQ(translations.Summary[0],
              "de: 2 of 4 texts are missing, 1 are too long, 1 are no longer needed");
}

TEST(TranslationsTest, NamesStayUnlessALanguageWritesThemInItsOwnLetters) {
    const std::string english = Table("en", "Names", R"("Boss": "Boss", "Momo": "Momo", "Lulu": "Lulu")");
    const std::string german = Table("de", "de/Names", R"("Boss": "Chefin")");
    const std::string japanese = Table("ja", "ja/Names", R"("Boss": "ボス", "Momo": "モモ")");
    engine::Problems problems;
    const Translations translations({{"en", english}, {"de", german}, {"ja", japanese}}, problems);
    ASSERT_EQ(translations.ToDo.size(), 1);
    EXPECT_EQ(translations.ToDo[0].Text, Table("ja", "ja/Names", "    \"Lulu\": \"Lulu\",  // 11\n"));
}

TEST(TranslationsTest, WhatPlayersWouldSeeBrokenStopsTheBuild) {
    const std::string english =
        Table("en", "Shop", R"("a": "In $time$", "b": "%%NAME%% asks", "c": "<b>Now</b>", "d": "$n$ left")");
    struct {
        const char *Name, *Texts, *Problem;
    } cases[] = {
        {"de/Shop", R"("a": "$time$, ja, $time$", "d": "Noch {$n$|einer|$n$}")", ""},
        {"de/Shop", R"("a": "In $zeit$")", R"(x: "a" has $zeit$, but in English $time$)"},
        {"de/Shop", R"("b": "Jemand fragt")", R"(x: "b" has, but in English %%NAME%%)"},
        {"de/Shop", R"("c": "<b>Jetzt")", R"(x: "c" has <b>, but in English </b> <b>)"},
        {"de/Shop", R"("d": "$n$ {$n$|Stück")", R"(x: "d" has $n$ { |, but in English $n$)"},
        {"fr/Shop", "", R"(x: "fr/Shop" and the label "de" name two languages)"},
        {"de/Sjop", "", R"(x: there is no English table "Sjop")"},
    };
    for (auto& [name, texts, problem] : cases) {
        engine::Problems problems;
        Translations({{"en", english}, {"x", Table("de", name, texts)}}, problems);
        EXPECT_EQ(problems, problem[0] ? engine::Problems{problem} : engine::Problems()) << texts;
    }
}

}  // namespace
