#include <gtest/gtest.h>

#include "core/localization/DateTexts.h"
#include "core/localization/Loca.h"
#include "core/localization/LocalizationService.h"
#include "core/services/GetService.h"
#include "core/util/TimeSpanFormatter.h"
#include "engine/base/Log.h"
#include "engine/content/Content.h"
#include "engine/scene/Instantiate.h"
#include "engine/scene/World.h"
#include "engine/ui/Text.h"
#include "programs/SourceUses.h"
#include "story/StoryCharacter.h"
#include "support/StartedGame.h"

using namespace game;

namespace {

void WaitForTheStart(Game& game) { ASSERT_TRUE(game.Until(HasStarted)); }

TEST(LocalizationTest, FindsTextsByTableAndKey) {
    Game game;
    WaitForTheStart(game);
    EXPECT_EQ(Loca::Get(LocaTable::Popup, "btn_ok"), "OK");
    EXPECT_EQ(GetService<LocalizationService>().GetLocalizedString("Popup", "btn_ok"), "OK");
    EXPECT_EQ(Loca::Get(LocaTable::AlpacaRun, "no_key"), "Translation missing for: no_key");
    EXPECT_EQ(Loca::Get("ItemDescriptions", "no_key"), "Translation missing for: no_key");
    EXPECT_THROW(Loca::Get("NoTable", "no_key"), std::out_of_range);
}

/// As the first question after a fresh installation may.
TEST(LocalizationTest, WhatAppearsWhileTheGameStartsHasItsWords) {
    Game game;
    auto& localization = GetService<LocalizationService>();
    ASSERT_TRUE(game.Until([&] { return localization.HasStrings(); }));
    ASSERT_FALSE(localization.IsInitialized());
    auto& button = Instantiate(App::Content().GetPrefab("StorySkipButton"), App::World().Root());
    game.Frames(5);
    EXPECT_EQ(button.GetInChildren<Text>()->Content(), "Skip");
}

TEST(LocalizationTest, AnotherLanguageTakesThePlaceOfEnglishWhereItHasTables) {
    Game game("OfflineDialog");
    WaitForTheStart(game);
    auto& localization = GetService<LocalizationService>();
    EXPECT_EQ(localization.Language(), "en");
    EXPECT_EQ(game.Get<Text>("title").Content(), Loca::Get(LocaTable::Popup, "offline_title"));

    localization.SetLanguage("xx");
    game.Frames(5);
    EXPECT_TRUE(localization.IsInitialized());
    EXPECT_EQ(localization.Language(), "xx");
    EXPECT_EQ(Loca::Get(LocaTable::General, "energy_full"), "Voll");
    EXPECT_EQ(Loca::Get(LocaTable::General, "transition_new_day"), "Day $day$") << "its translation is empty";
    EXPECT_EQ(Loca::Get(LocaTable::Popup, "btn_ok"), "OK");

    localization.SetLanguage("a language without tables");
    game.Frames(5);
    EXPECT_EQ(localization.Language(), "en");
    EXPECT_EQ(Loca::Get(LocaTable::General, "energy_full"), "Full");
}

TEST(LocalizationTest, NamesStayInLanguagesThatDoNotWriteThemOtherwise) {
    Game game;
    WaitForTheStart(game);
    auto names = [&](const char* language) {
        GetService<LocalizationService>().SetLanguage(language);
        game.Frames(5);
        auto name = [](const char* who) { return App::Content().Get<StoryCharacter>(who)->ShownName(); };
        return name("MainCharacter") + " " + name("Momo");
    };
    EXPECT_EQ(names("en"), "Boss Momo");
    EXPECT_EQ(names("de"), "Chefin Momo");
    EXPECT_EQ(names("ja"), "ボス モモ");
}

/// The device's time zone, until the end of the test.
struct TimeZone {
    explicit TimeZone(const char* zone) { setenv("TZ", zone, 1); }
    ~TimeZone() { unsetenv("TZ"); }
};

TEST(LocalizationTest, DatesAreThoseOfTheDeviceInItsLanguage) {
    Game game;
    WaitForTheStart(game);
    const DateTime winter(2026, 12, 24, 5, 5), summer(2026, 7, 1, 16, 30);
    auto all = [](DateTime time) {
        return TimeText(time) + " | " + DateText(time) + " | " + DateAndTimeText(time);
    };
    {
        TimeZone newYork("EST5EDT,M3.2.0,M11.1.0");
        EXPECT_EQ(all(OnDeviceClock(winter)), "12:05 AM | Thursday, December 24, 2026 | 12/24/2026 12:05 AM");
        EXPECT_EQ(all(OnDeviceClock(winter - TimeSpan::FromMinutes(6))),
                  "11:59 PM | Wednesday, December 23, 2026 | 12/23/2026 11:59 PM");
        EXPECT_EQ(TimeText(OnDeviceClock(summer)), "12:30 PM");
        EXPECT_EQ(TimeText(summer), "4:30 PM") << "in UTC";
        EXPECT_EQ(OnDeviceClock(DateTime()), DateTime());
    }
    TimeZone berlin("CET-1CEST,M3.5.0,M10.5.0/3");
    GetService<LocalizationService>().SetLanguage("xx");
    game.Frames(5);
    EXPECT_EQ(all(OnDeviceClock(summer)), "18:30 Uhr | Mittwoch, 1. Juli 2026 | 01.07.2026, 18:30");
}

TEST(LocalizationTest, TimesDistancesAndDatesAreWrittenAsTheirLanguageDoes) {
    Game game;
    WaitForTheStart(game);
    const TimeSpan left = DateTime(2026, 1, 2, 3, 4) - DateTime(2026, 1, 1);
    struct {
        const char *Language, *Time, *Distance, *FirstOfMonth, *NumericDate;
    } cases[] = {
        {"en", "1d3h4m", "1,300m", "Tuesday, December 1, 2026", "12/1/2026 12:00 AM"},
        {"de", "1d3h4m", "1.300\u00a0m", "Dienstag, 1. Dezember 2026", "01.12.2026, 00:00"},
        {"fr", "1j3h4min", "1\u00a0300\u00a0m", "mardi 1er décembre 2026", "01/12/2026 00:00"},
        {"es", "1d3h4m", "1.300\u00a0m", "martes, 1 de diciembre de 2026", "1/12/2026, 0:00"},
        {"pt", "1d3h4m", "1.300\u00a0m", "terça-feira, 1º de dezembro de 2026", "01/12/2026 00:00"},
        {"ja", "1日3時間4分", "1,300m", "2026年12月1日 火曜日", "2026/12/1 0:00"},
    };
    for (auto& [language, time, distance, firstOfMonth, numericDate] : cases) {
        GetService<LocalizationService>().SetLanguage(language);
        game.Frames(5);
        EXPECT_EQ(GetTimeString(left, 3), time);
        EXPECT_EQ(Loca::Metres(1300), distance);
        EXPECT_EQ(DateText(DateTime(2026, 12, 1)), firstOfMonth);
        EXPECT_EQ(DateAndTimeText(DateTime(2026, 12, 1)), numericDate);
    }
}

TEST(LocalizationTest, AMissingTableHoldsUpNobody) {
    std::string errors;
    auto before = Log::SetSink([&](Log::Level level, std::string_view line) {
        if (level == Log::Level::Error) errors.append(line);
    });
    Game game("MissingTexts");
    WaitForTheStart(game);
    Log::SetSink(before);
    EXPECT_EQ(errors, "[LocalizationService] The string table Forgotten is missing; its texts are, too");
    EXPECT_EQ(Loca::Get("Forgotten", "key"), "Translation missing for: key");
}

TEST(LocalizationTest, TheBuildFindsTheTextsThatCodeAsksFor) {
    std::string found;
    for (auto& use : FindTextUses(
             "a = Loca::Get(LocaTable::Popup, \"btn\");\n"
             "b = Loca::Get(\n    \"Animal\",\n    \"lion\") + Loca::Get(LocaTable::Shop, \"\");\n"
             "c = Loca::Get(LocaTable::Shop, \"item_\" + id);\n"
             "d = Loca::Get(LocaTable::Shop, id);\n"
             "e = Loca::Get(LocaTable::Shop,\n    Is(Open()) ? \"open\" : id == \"x\" ? \"x_\" : \"shut\");\n"
             "f = {.TitleLocalizationKey = \"hello_title\"};\n"
             "g = Loca::Get(")) {
        found += std::to_string(use.Line) + " " + use.Table + "/" + use.Key + "; ";
    }
    EXPECT_EQ(found,
              "1 Popup/btn; 2 Animal/lion; 4 Shop/; 7 Shop/open; 7 Shop/x_; 7 Shop/shut; "
              "9 Notifications/hello_title; ");
}

TEST(LocalizationTest, AmountsChooseAmongTheFormsOfTheirLanguage) {
    Game game;
    WaitForTheStart(game);
    auto turns = [](const char* amount) {
        return Loca::Filled("{$n$|Reste|Restent} $n$ {$n$|tour|tours} {$m$|a|b}", "$n$", amount);
    };
    EXPECT_EQ(turns("0"), "Restent 0 tours {$m$|a|b}");
    EXPECT_EQ(turns("1"), "Reste 1 tour {$m$|a|b}");
    EXPECT_EQ(turns("5"), "Restent 5 tours {$m$|a|b}");
    EXPECT_EQ(Loca::Filled("{$n$|broken", "$n$", "1"), "{1|broken");
    EXPECT_EQ(Loca::Filled("$n$ of $n$", "$n$", "$n$"), "$n$ of $n$") << "what is put in is no place";
    EXPECT_EQ(Loca::Filled("$n$ of $n$", "$n$", "1"), "1 of 1");

    GetService<LocalizationService>().SetLanguage("fr");
    game.Frames(5);
    EXPECT_EQ(turns("0"), "Reste 0 tour {$m$|a|b}");
    EXPECT_EQ(turns("10"), "Restent 10 tours {$m$|a|b}");
}

}  // namespace
