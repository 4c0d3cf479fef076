#include <thread>

#include "app/settings/PopupSettings.h"
#include "core/items/InventoryService.h"
#include "core/net/NetworkService.h"
#include "core/notifications/NotificationService.h"
#include "engine/app/Clipboard.h"
#include "engine/sound/Mixer.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "engine/ui/Toggle.h"
#include "support/Names.h"
#include "support/Server.h"
#include "ui/HapticService.h"
#include "ui/popup/PopupService.h"
#include "ui/sound/SoundService.h"

using namespace game;

namespace {

void OpenSettings(Game& game) {
    GetService<PopupService>().OpenPopup<PopupSettings>();
    game.Seconds(0.6);
}

struct SettingsTest : StartedGame {
    std::string Switches() {
        Logged.clear();
        GetService<HapticService>().PlayHaptic("Hello");  // which is in the log
        const bool vibrates = Logged.find("Hello") != std::string::npos;
        auto volume = [](const char* name) { return std::to_string(int(*App::Mixer().Parameter(name))); };
        return volume("VolumeMusic") + " " + volume("VolumeEffects") +
               (GetService<NotificationService>().AllowNotifications() ? " reminders" : "") +
               (vibrates ? " vibration" : "");
    }
};

TEST_F(SettingsTest, WhatIsSwitchedOffStaysOff) {
    const std::string AllOn = "-25 0 reminders vibration";
    const std::pair<std::string, std::string> cases[] = {{"music", "-80 0 reminders vibration"},
                                                         {"sound", "-25 -80 reminders vibration"},
                                                         {"notifications", "-25 0 vibration"},
                                                         {"vibration", "-25 0 reminders"}};
    for (auto& [name, switchedOff] : cases) {
        SCOPED_TRACE(name);
        const std::string toggle = name + "/switch";
        OpenSettings(game);
        EXPECT_TRUE(game.Get<Toggle>(toggle).IsOn());
        EXPECT_EQ(Switches(), AllOn);
        game.Tap(toggle);
        EXPECT_EQ(Switches(), switchedOff);
        Restart();
        EXPECT_EQ(Switches(), switchedOff);
        OpenSettings(game);
        EXPECT_FALSE(game.Get<Toggle>(toggle).IsOn());
        game.Tap(toggle);
        EXPECT_EQ(Switches(), AllOn);
        game.Tap("PopupSettings/closeButton");
        game.Seconds(1);
    }
}

TEST_F(SettingsTest, TidyingUpFreesWhatDoesNotPlay) {
    auto playing = App::Content().Get<AudioClip>("Purchase_Item"),
         silent = App::Content().Get<AudioClip>("Click_Close");
    GetService<SoundService>().PlaySound("Effects", playing->Name(), {.Loop = true});
    for (auto& clip : {playing, silent}) {
        while (!clip->Samples()) std::this_thread::yield();
    }
    OpenSettings(game);
    game.Tap("clearCacheButton");
    EXPECT_EQ(Said(game), "Cache cleared!");
    EXPECT_TRUE(playing->IsRendered());
    EXPECT_FALSE(silent->IsRendered());
    for (const char* next : {"PopupSettings/avatar", "legalButton"}) {
        game.Tap("clearCacheButton");
        ASSERT_TRUE(game.TryFind("SimpleTextEffect"));
        game.Tap(next);
        EXPECT_FALSE(game.TryFind("SimpleTextEffect")) << "it would lie over what opens";
        game.Seconds(0.5);
        if (game.TryFind("PopupAvatar")) game.Tap("PopupAvatar/closeButton");
        game.Seconds(0.5);
    }
}

TEST_F(SettingsTest, OfflineThereIsNoNameAndNoId) {
    OpenSettings(game);
    EXPECT_FALSE(game.TryFind("copyIdButton"));
    WriteName(game, "Momo");
    EXPECT_EQ(Said(game), "That did not work.\nTry another name, or try later.");
    EXPECT_EQ(game.Get<TextField>("userNameInputField").Value(), "");
    game.Tap("closeButton");
    game.Seconds(1);
    EXPECT_FALSE(game.TryFind("PopupSettings"));
}

TEST(CloudSaveTest, SaysThatAllIsSafeOnceTheServerHasItAndPaysOnce) {
    Server server;
    Game game("Practised", server.Uri());
    ASSERT_TRUE(game.Until(HasStarted, 60));
    auto diamonds = [] { return GetService<InventoryService>().GetInventoryItemStackableAmount("Diamond"); };
    const std::int32_t before = diamonds();
    OpenSettings(game);
    EXPECT_EQ(game.Get<Text>("cloudSaveReward/label").Content(), "+15");
    game.Tap("cloudSaveButton");
    game.Seconds(0.5);
    for (bool isThere : {true, true, false}) {
        if (!isThere) server.Stop();
        game.Tap("saveNowButton");
        EXPECT_TRUE(game.Until([&] { return game.Get<Button>("saveNowButton").Interactable(); }, 40));
        EXPECT_EQ(Said(game),
                  isThere ? "All is safe!" : "The cloud is out of reach.\nPlease try again later.");
        game.Seconds(4);
        EXPECT_EQ(diamonds() - before, 15);
    }
    game.Tap("closeButton");
    game.Seconds(1);
    OpenSettings(game);
    EXPECT_FALSE(game.TryFind("cloudSaveReward"));
}

struct AddressTest : StartedGame {
    AddressTest() : StartedGame("Settings") {}
};

TEST_F(AddressTest, EachButtonOpensItsOwn) {
    struct Case {
        std::string Page, Button, Address;
    };
    const Case cases[] = {
        {"", "buttonSupport", "mailto:help@example.com"},
        {"legalButton", "buttonImprint", "https://example.com/imprint"},
        {"legalButton", "buttonPrivacy", "https://example.com/privacy"},
        {"legalButton", "buttonConditions", "https://example.com/terms"},
    };
    for (auto& [page, button, address] : cases) {
        for (bool published : {true, false}) {
            SCOPED_TRACE(button);
            game.Tap(published ? "published" : "plain");
            game.Seconds(1);
            if (!page.empty()) game.Tap(page);
            Logged.clear();
            game.Tap(button);
            EXPECT_EQ(Logged.find("Opens " + address + "\n") != std::string::npos, published);
            if (!published) EXPECT_EQ(Said(game), "This opens soon!");
            game.Tap("closeButton");
            game.Seconds(1);
        }
    }
}

TEST(PlayerNameTest, IsOneThatNobodyHasAndNotTooLong) {
    const std::string Taken = "That did not work.\nTry another name, or try later.";
    Server server;
    Game game("Practised", server.Uri());
    auto hasProfile = [] { return HasStarted() && GetService<NetworkService>().UserData(); };
    ASSERT_TRUE(game.Until(hasProfile, 60));
    OpenSettings(game);
    Write(game, "Momo");
    game.Tap("closeButton");
    game.Seconds(1);
    EXPECT_FALSE(game.TryFind("PopupSettings")) << "it waits for no answer";
    EXPECT_EQ(GetService<NetworkService>().UserData()->UserName, "Momo");
    OpenSettings(game);
    Write(game, "Momo II");
    App::Pointer().Strike(Pointer::Key::Escape);
    game.Seconds(1);
    EXPECT_FALSE(game.TryFind("PopupSettings"));
    EXPECT_EQ(GetService<NetworkService>().UserData()->UserName, "Momo II") << "as with the close button";

    game.Quit();
    for (auto& file : std::filesystem::directory_iterator(game.Folder())) remove_all(file.path());
    game.DeviceIdentifier = "another-phone";
    game.Restart();
    ASSERT_TRUE(game.Until(hasProfile, 60));
    auto& network = GetService<NetworkService>();
    OpenSettings(game);
    game.Tap("copyIdButton");
    EXPECT_EQ(Said(game), "Copied!");
    EXPECT_EQ(App::Clipboard().Text(), network.SupportId());

    const std::string letters(32, 'm'), emojis = "🐼🐼🐼🐼🐼🐼🐼🐼🐼🐼🐼🐼🐼🐼🐼🐼";
    struct Case {
        std::string Written, Said, Name;
    };
    const Case cases[] = {
        {letters, "What a lovely name!", letters},
        {letters + "m", "Please use 32 letters at most", letters},
        {emojis, "What a lovely name!", emojis},
        {emojis + "m", "Please use 32 letters at most", emojis},
        {"Momo II", Taken, emojis},
        {"", "", emojis},
    };
    for (auto& [written, said, name] : cases) {
        SCOPED_TRACE(written);
        WriteName(game, written);
        EXPECT_EQ(Said(game), said);
        EXPECT_EQ(network.UserData()->UserName, name);
        if (said == Taken) EXPECT_EQ(game.Get<TextField>("userNameInputField").Value(), name);
    }

    server.Stop();
    WriteName(game, "Nobody hears this");
    EXPECT_EQ(Said(game), Taken);
}

}  // namespace
