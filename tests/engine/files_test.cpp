#include "engine/app/Files.h"
#include "engine/app/FolderLock.h"
#include "engine/app/LogFile.h"

#include <gtest/gtest.h>
#include <sys/resource.h>
#include <unistd.h>

#include <csignal>
#include <thread>

#include "engine/app/Installation.h"
#include "engine/app/Preferences.h"
#include "engine/base/Finally.h"
#include "engine/base/Log.h"
#include "support/Folders.h"

using namespace engine;

namespace {

struct FilesTest : testing::Test {
    std::filesystem::path Folder = FreshFolder();
    std::filesystem::path File = Folder / "deep" / "preferences.json";
    std::string Logged;
    Log::Sink Before = Log::SetSink([this](Log::Level, std::string_view line) { Logged += line; });

    ~FilesTest() override {
        Log::SetSink(Before);
        std::filesystem::remove_all(Folder);
    }
};

TEST_F(FilesTest, AFullDiskLeavesTheOldFile) {
    ASSERT_TRUE(WriteFile(File, "old"));
    rlimit before;
    getrlimit(RLIMIT_FSIZE, &before);
    auto handler = std::signal(SIGXFSZ, SIG_IGN);
    {
        Finally restore = [&] { setrlimit(RLIMIT_FSIZE, &before), std::signal(SIGXFSZ, handler); };
        rlimit small = {1000, before.rlim_max};
        setrlimit(RLIMIT_FSIZE, &small);
        EXPECT_FALSE(WriteFile(File, std::string(5000, 'x')));
    }
    EXPECT_EQ(ReadFile(File), "old");
    EXPECT_EQ(std::distance(std::filesystem::directory_iterator(File.parent_path()), {}), 1);
}

TEST_F(FilesTest, DamagedPreferencesLoseNothingElse) {
    Preferences(File).SetText("name", "Zoë");
    EXPECT_EQ(Preferences(File).GetText("name"), "Zoë");
    EXPECT_EQ(Logged, "");

    Preferences(File).SetText("cut", std::string("Zoë").substr(0, 3));
    EXPECT_EQ(Preferences(File).GetText("name"), "Zoë") << "half a letter costs nothing else";
    EXPECT_EQ(Logged, "");

    WriteFile(File, R"({"name": "Zoë", "sound": 5, "level": "7"})");
    EXPECT_EQ(Preferences(File).GetText("name"), "Zoë");
    EXPECT_EQ(Preferences(File).GetText("level"), "7");
    EXPECT_NE(std::exchange(Logged, ""), "");
    std::filesystem::remove(File);
    std::filesystem::create_directory(File);
    Preferences unwritable(File);
    EXPECT_NE(std::exchange(Logged, ""), "");
    unwritable.SetText("name", "Zoë");
    EXPECT_NE(std::exchange(Logged, ""), "");
    EXPECT_EQ(unwritable.GetText("name"), "Zoë") << "it holds for this session at least";
    std::filesystem::remove(File);

    for (const char* damaged : {"", "{\"name\": \"Zo", "[]"}) {
        WriteFile(File, damaged);
        Preferences preferences(File);
        EXPECT_NE(std::exchange(Logged, ""), "") << damaged;
        EXPECT_EQ(preferences.GetText("name"), "");
        EXPECT_EQ(ReadFile(File.string() + ".damaged"), damaged);
        preferences.SetText("name", "Zoë");
        EXPECT_EQ(Preferences(File).GetText("name"), "Zoë");
    }
}

TEST_F(FilesTest, TheLogStaysOffTheTerminalAndSmall) {
    testing::internal::CaptureStderr();
    {
        LogFile log(Folder / "log.txt");
        for (int i = 0; i < 3000; ++i) Log::Warning(i, std::string(1000, '.'));
        std::fputs("a library's complaint\n", stderr);
    }
    std::fputs("for the player\n", stderr);
    EXPECT_EQ(testing::internal::GetCapturedStderr(), "for the player\n");

    std::string newest = ReadFile(Folder / "log.txt").value(),
                older = ReadFile(Folder / "log.txt.old").value();
    EXPECT_TRUE(newest.ends_with("a library's complaint\n"));
    EXPECT_NE(newest.find("warning: 2999."), newest.npos);
    EXPECT_LT(newest.size() + older.size(), LogFile::Full * 2.1);
    EXPECT_EQ(std::distance(std::filesystem::directory_iterator(Folder), {}), 2);
}

TEST_F(FilesTest, AFolderIsForOneGameAtATime) {
    auto first = std::make_unique<FolderLock>(File.parent_path());
    EXPECT_FALSE(first->IsTaken());
    EXPECT_TRUE(FolderLock(File.parent_path()).IsTaken());
    std::thread closing([&] {
        std::this_thread::sleep_for(std::chrono::milliseconds(50));
        first.reset();
    });
    EXPECT_FALSE(FolderLock(File.parent_path(), std::chrono::seconds(60)).IsTaken());
    closing.join();
}

TEST_F(FilesTest, AnInstallationIsCheckedForWhatIsMissing) {
    EXPECT_THROW(CheckInstallation(Folder), DamagedInstallation);
    const auto pictures = Folder / "atlas" / "pixels.zst";
    WriteFile(pictures, "many pictures");
    ListInstalledFiles(Folder);
    WriteFile(Folder / "preferences.json", "the player's own");
    CheckInstallation(Folder);
    WriteFile(pictures, "many");
    EXPECT_THROW(CheckInstallation(Folder), DamagedInstallation);
    std::filesystem::remove(pictures);
    EXPECT_THROW(CheckInstallation(Folder), DamagedInstallation);
}

}  // namespace
