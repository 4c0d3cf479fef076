#include <cmath>
#include <fstream>
#include <thread>

#include "core/items/InventoryService.h"
#include "core/localization/LocalizationService.h"
#include "core/notifications/NotificationService.h"
#include "engine/app/Files.h"
#include "engine/app/Notifications.h"
#include "engine/base/Clock.h"
#include "engine/paint/Atlas.h"
#include "merge/StartedBoard.h"
#include "support/Folders.h"

using namespace game;

namespace {

constexpr const char* EnergyTitle = "Full of energy!";

struct RemindersTest : StartedGame {
    static void Spend(std::int32_t energy) {
        GetService<InventoryService>().DecreaseInventoryItemStackable("Energy", energy);
    }
    static std::size_t Scheduled() { return App::Notifications().Scheduled().size(); }
    /// The seconds until the player hears of the energy; 0 when that is not planned.
    static double EnergyNotice() {
        for (auto& notification : App::Notifications().Scheduled()) {
            if (notification.Title == EnergyTitle)
                return (notification.TriggerTime - App::Clock().UtcNow()).TotalSeconds();
        }
        return 0;
    }
    void Leave() { game.SetFocused(false); }
    void Return() { game.SetFocused(true); }
};

TEST_F(RemindersTest, CallThePlayerBack) {
    Leave();
    std::size_t reminders = Scheduled();
    EXPECT_GE(reminders, 3u);
    for (auto& notification : App::Notifications().Scheduled()) {
        EXPECT_GT(notification.TriggerTime, game.Now + TimeSpan::FromHours(12)) << notification.Title;
        EXPECT_EQ((notification.Title + notification.Text).find("Translation missing"), std::string::npos);
    }
    EXPECT_EQ(EnergyNotice(), 0) << "nothing is missing";
    Return();
    EXPECT_EQ(Scheduled(), 0u);

    Spend(1);
    game.Frame(80);
    for (auto [spent, seconds] : {std::pair{0, 40}, {9, 40 + 9 * 120}}) {
        Spend(spent);
        Leave();
        EXPECT_NEAR(EnergyNotice(), seconds, 0.1);
        EXPECT_EQ(Scheduled(), reminders + 1);
        Return();
    }

    GetService<NotificationService>().SetAllowNotifications(false);
    Leave();
    EXPECT_EQ(Scheduled(), 0u);
}

TEST_F(RemindersTest, AppearWhileTheGameIsMinimised) {
    Spend(2);
    Leave();
    game.Minimise();
    game.Frame(230);
    EXPECT_EQ(Logged.find(EnergyTitle), std::string::npos);
    game.Frame(11);
    EXPECT_NE(Logged.find(EnergyTitle), std::string::npos);
    EXPECT_EQ(EnergyNotice(), 0) << "only once";
}

TEST_F(RemindersTest, AreAskedForOnceForEachTimeAway) {
    auto& notifications = GetService<NotificationService>();
    int asked = 0;
    notifications.OnNotification.Add(&notifications, [&] { ++asked; });
    Leave();
    Return();
    EXPECT_EQ(asked, 1);
    Leave();
    std::size_t before = Scheduled();
    notifications.DeleteNotification(notifications.SendNotification({}));
    EXPECT_EQ(Scheduled(), before);
    game.Quit();
    EXPECT_EQ(asked, 2);
}

TEST_F(RemindersTest, AreAskedForWhenThePlayerQuits) {
    for (bool hasLeftDuringStart : {false, true}) {
        if (hasLeftDuringStart) {
            game.Restart();
            Leave();
            WaitForStart();
        }
        int asked = 0;
        auto& notifications = GetService<NotificationService>();
        notifications.OnNotification.Add(&notifications, [&] { ++asked; });
        game.Quit();
        EXPECT_EQ(asked, 1) << hasLeftDuringStart;
    }
}

/// The desktop's programs, as far as a game in a window can tell: each only writes down what it is asked, and
/// says 7, as for the number of a notice.
struct DesktopReminders : testing::Test {
    std::filesystem::path Folder = FreshFolder();
    std::string Path = std::getenv("PATH");

    DesktopReminders() {
        for (const char* program : {"notify-send", "systemd-run", "systemctl", "busctl"}) {
            std::ofstream(Folder / program) << "#!/bin/sh\necho 7\necho \"$*\" >\"$0.asked\"\n";
            std::filesystem::permissions(Folder / program, std::filesystem::perms::owner_all);
        }
        ::setenv("PATH", (Folder.string() + ":" + Path).c_str(), 1);
    }
    ~DesktopReminders() override {
        ::setenv("PATH", Path.c_str(), 1);
        std::filesystem::remove_all(Folder);
    }
    /// Nobody waits for the programs but this.
    std::string Asked(const std::string& program) const {
        for (int i = 0; i < 10'000; ++i) {
            if (auto asked = ReadFile(Folder / (program + ".asked")); asked && asked->ends_with('\n'))
                return *asked;
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        return "nothing";
    }
};

TEST_F(DesktopReminders, AppearAfterTheGameHasEnded) {
    App app({.DataFolder = BuildFolder() / "data", .PersistentFolder = Folder / "player", .Sound = false});
    const Sprite small = App::Atlas().Find("UI/Clock"), large = App::Atlas().Find("UI/Star");
    const DateTime later(2100, 1, 1);
    App::Notifications().Schedule({"Now", "It is time", small, large, App::Clock().UtcNow()});
    App::Notifications().Schedule({"Later", "There is $TIME", small, large, later});
    App::Quit();
    app.Run();
    const char* session = std::getenv("XDG_RUNTIME_DIR");
    const std::string icons = Folder / "player/notices/UI/",
                      numbers = (session ? session : Folder / "player") / "player-notice-shown",
                      shown = "--print-id --app-name Tarrowin --icon " + icons +
                              "Clock.png --hint string:image-path:" + icons + "Star.png -- ";
    EXPECT_EQ(Asked("systemctl"), "--user stop player-notice-*.timer\n") << "those of the last time away";
    EXPECT_EQ(Asked("notify-send"), shown + "Now It is time\n");
    EXPECT_EQ(Asked("systemd-run"),
              "--user --collect --unit=player-notice-2 --on-calendar=@" +
                  std::to_string(later.UnixSeconds()) + " --property=StandardOutput=append:" + numbers +
                  " --setenv=LC_ALL=C.UTF-8 notify-send " + shown + "Later There is $$TIME\n")
        << "\"$$\" is a \"$\" to systemd";
    EXPECT_TRUE(exists(std::filesystem::path(icons + "Clock.png")));

    App::Notifications().CancelAll();
    EXPECT_EQ(Asked("busctl"),
              "--user call org.freedesktop.Notifications /org/freedesktop/Notifications "
              "org.freedesktop.Notifications CloseNotification u 7\n")
        << "who is back needs none of those that are still on the desktop";
}

struct SourceReminders : StartedBoard {};

TEST_F(SourceReminders, TellOfThoseThatRestForLonger) {
    GetService<LocalizationService>().SetLanguage("xx");  // has a text for one kind alone
    game.Frames(5);
    TakeAllOff();
    int x = 0;
    for (double rest : {0, 29, 30, 600})
        Put<SourceMergeObject>("source_plant_2", {++x, 1})->CurrentSpawnObjectCooldown = rest;
    Put<SourceMergeObject>("source_woodclay_2", {++x, 1})->CurrentSpawnObjectCooldown = 60;
    game.SetFocused(false);
    std::string told;
    for (auto& notification : App::Notifications().Scheduled()) {
        if (notification.Title != "Ready again!") continue;
        told += notification.Text.substr(0, notification.Text.find(':')) + " " +
                std::to_string(std::lround((notification.TriggerTime - game.Now).TotalSeconds())) + ", ";
    }
    EXPECT_EQ(told, "Garden basket 30, Garden basket 600, Frisches Holz! 60, ");
}

}  // namespace
