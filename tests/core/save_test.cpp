#include "core/save/SaveService.h"

#include <gtest/gtest.h>

#include "core/save/Crypt.h"
#include "core/services/GetService.h"
#include "core/statistics/StatisticService.h"
#include "engine/app/Files.h"
#include "engine/base/Version.h"
#include "engine/describe/Register.h"
#include "support/StartedGame.h"

using namespace game;

namespace {

struct Diary {
    std::vector<std::string> Pages;
    BOOST_DESCRIBE_CLASS(Diary, (), (Pages), (), ())
};

SaveService& Saves() { return GetService<SaveService>(); }

/// What a start tells the owners of records.
struct Notices : Owner {
    int DataReady = 0, NoSave = 0, Incompatible = 0;

    Notices() {
        Saves().OnSaveDataReady.Add(this, [this] { ++DataReady; });
        Saves().OnNoSaveFound.Add(this, [this] { ++NoSave; });
        Saves().OnOldSaveIncompatible.Add(this, [this] { ++Incompatible; });
    }
    bool Are(int dataReady, int noSave, int incompatible) const {
        return DataReady == dataReady && NoSave == noSave && Incompatible == incompatible;
    }
};

struct SaveTest : testing::Test {
    Game game;
    std::filesystem::path File = game.Folder() / "saveData.game";

    void WaitForStart() { ASSERT_TRUE(game.Until(HasStarted)); }
    void Replace(const std::string& what, const std::string& by) {
        std::string text = ReadSave(File);
        ASSERT_NE(text.find(what), std::string::npos) << text;
        WriteFile(File, text.replace(text.find(what), what.size(), by));
    }
};

TEST_F(SaveTest, RecordsOutlastTheGameInTheirOldOrder) {
    Notices first;
    Saves().Save(SaveType::Default);
    EXPECT_FALSE(std::filesystem::exists(File)) << "a game that is still starting must not be saved";
    WaitForStart();
    EXPECT_TRUE(first.Are(0, 1, 0));

    Saves().SetSaveData("Diary", Diary{{"one", "zwölf 🌻"}});
    Saves().SetSaveData("Numbers", Map<std::string, std::int32_t>{{"b", 1}, {"a", 2}});
    game.Restart();
    Notices second;
    WaitForStart();
    EXPECT_TRUE(second.Are(1, 0, 0));
    EXPECT_EQ(Saves().GetSaveData<Diary>("Diary").Pages, (std::vector<std::string>{"one", "zwölf 🌻"}));
    EXPECT_EQ(Saves().PreviousSaveVersion(), App::Settings().Version);
    EXPECT_THROW(Saves().GetSaveData<Diary>("Absent"), std::exception);

    Saves().SetSaveData("Diary", Diary{});
    game.Quit();
    std::string text = ReadSave(File);
    EXPECT_LT(text.find("Diary"), text.find("Numbers")) << text;
    EXPECT_NE(text.find(R"("Numbers":{"b":1,"a":2})"), std::string::npos) << text;
}

TEST_F(SaveTest, AScrambledSaveIsReadAndABrokenOneIsKept) {
    WaitForStart();
    Saves().SetSaveData("Diary", Diary{{"zwölf 🌻"}});
    game.Quit();
    std::string plain = ReadSave(File);
    std::string scrambled = Crypt(plain);
    EXPECT_EQ(scrambled.find("Diary"), std::string::npos);
    WriteFile(File, scrambled);
    game.Restart();
    WaitForStart();
    EXPECT_EQ(Saves().GetSaveData<Diary>("Diary").Pages.at(0), "zwölf 🌻");

    game.Quit();
    std::string half = plain.substr(0, plain.size() / 2);
    WriteFile(File, half);
    game.Restart();
    Notices notices;
    WaitForStart();
    EXPECT_TRUE(notices.Are(0, 1, 0));
    EXPECT_EQ(ReadFile(game.Folder() / "saveData.game.unreadable"), half);
}

TEST_F(SaveTest, AFileThatCannotBeReadIsMovedAside) {
    std::filesystem::create_directories(File / "unreadable");
    WaitForStart();
    Saves().Save(SaveType::Default);
    EXPECT_TRUE(ReadFile(File));
    EXPECT_TRUE(std::filesystem::exists(game.Folder() / "saveData.game.unreadable" / "unreadable"));
}

TEST_F(SaveTest, ASaveThatIsTooOldIsThrownAway) {
    WaitForStart();
    std::string version = App::Settings().Version;
    game.Quit();
    Replace("\"AppVersion\":\"" + version, "\"AppVersion\":\"0.2.99");
    game.Restart();
    Notices notices;
    WaitForStart();
    EXPECT_TRUE(notices.Are(0, 1, 1));
    EXPECT_EQ(Saves().PreviousSaveVersion(), "0.2.99");
    EXPECT_FALSE(std::filesystem::exists(File));
}

TEST_F(SaveTest, WhatIsKeptGoesIntoTheSaveAfterEverybodyHasChangedIt) {
    WaitForStart();
    auto& statistics = GetService<StatisticService>();  // it has named its member long ago
    Saves().OnBeforeSave.Add(&Saves(), [&] { statistics.SetStatistic("atTheLastMoment", 1); });
    game.Restart();
    int read = 0;
    // A service of the test's own that hears of the data first.
    Saves().OnSaveDataReady.Add(
        &Saves(), [&] { read = GetService<StatisticService>().GetStatisticAmount("atTheLastMoment"); });
    WaitForStart();
    EXPECT_EQ(read, 1);
}

TEST_F(SaveTest, OneWrongLetterInTheNameOfARecordsMemberLosesNothing) {
    WaitForStart();
    game.Quit();
    Replace("\"InventoryItemsStackable\"", "\"InventoryItemsStackablf\"");
    game.Restart();
    WaitForStart();
    EXPECT_NE(ReadFile(game.Folder() / "saveData.game.as-loaded")->find("Stackablf"), std::string::npos);
}

TEST_F(SaveTest, AnOwnerThatFailsCostsNobodyARecord) {
    WaitForStart();
    Saves().SetSaveData("Diary", Diary{{"dear"}});
    Saves().OnBeforeSave.Add(&Saves(), [] { throw std::runtime_error("cannot write"); });
    Saves().OnBeforeSave.Add(&Saves(), [] { Saves().SetSaveData("Later", Diary{}); });
    game.Restart();
    Saves().OnSaveDataReady.Add(&Saves(), [] { throw std::runtime_error("cannot read"); });
    Notices notices;
    WaitForStart();
    EXPECT_TRUE(notices.Are(1, 0, 0));
    EXPECT_TRUE(Saves().HasSaveData("Diary") && Saves().HasSaveData("Later"));
    EXPECT_NE(ReadFile(game.Folder() / "saveData.game.as-loaded")->find("dear"), std::string::npos);

    game.Quit();
    std::filesystem::remove(game.Folder() / "saveData.game.as-loaded");
    Replace("\"dear\"", "1234");
    game.Restart();
    Saves().OnSaveDataReady.Add(&Saves(), [] { Saves().GetSaveData<Diary>("Diary"); });
    WaitForStart();
    EXPECT_TRUE(ReadFile(game.Folder() / "saveData.game.as-loaded")) << "a record was read only in part";
}

TEST_F(SaveTest, WhatCannotBeWrittenLeavesTheOldSaveAndIsToldOnce) {
    WaitForStart();
    Saves().Save(SaveType::Default);
    std::string old = *ReadFile(File);
    std::filesystem::create_directory(File.string() + ".new");  // where a save is put together
    int written = 0;
    Saves().OnAfterSave.Add(&Saves(), [&] { ++written; });
    auto isTold = [&] {
        Saves().Save(SaveType::Default);
        game.Seconds(1);
        const bool isTold = game.TryFind("PopupStandard");
        if (isTold) game.Tap("PopupStandard/actionButton");
        game.Seconds(1);
        return isTold;
    };
    EXPECT_TRUE(isTold());
    EXPECT_FALSE(isTold());
    EXPECT_EQ(written, 0);
    EXPECT_EQ(ReadFile(File), old);

    std::filesystem::remove(File.string() + ".new");
    EXPECT_FALSE(isTold());
    EXPECT_EQ(written, 1);
    std::filesystem::create_directory(File.string() + ".new");
    EXPECT_TRUE(isTold());
}

TEST_F(SaveTest, ItSavesEveryFiveMinutesAndWhenThePlayerLeaves) {
    WaitForStart();
    std::vector<SaveType> saves;
    Saves().OnAfterSave.Add(&Saves(), [&](SaveType type) { saves.push_back(type); });
    for (int i = 0; i < 299; ++i) game.Frame(0.33), game.Frame(0.33), game.Frame(0.33);
    EXPECT_TRUE(saves.empty());
    for (int i = 0; i < 12; ++i) game.Frame(0.33);
    game.SetFocused(false);
    game.Minimise();
    game.Restore();
    game.SetFocused(true);
    EXPECT_EQ(saves, (std::vector{SaveType::Default, SaveType::Pause, SaveType::Pause}));
}

TEST(VersionTest, PartsCountAsNumbers) {
    EXPECT_LT(ReadVersion("0.2.9"), ReadVersion("0.2.23"));
    EXPECT_LT(ReadVersion("1.2"), ReadVersion("1.2.0"));
    for (auto text : {"", "1", "1.", ".1", "1.x", "1.-2", "1.2.3.4.5"})
        EXPECT_FALSE(ReadVersion(text)) << text;
}

}  // namespace
