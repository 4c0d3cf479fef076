#include <gtest/gtest.h>

#include "core/net/dialogs/AccountDataFoundFakePopup.h"
#include "core/net/dialogs/FakePopupTermsPrivacy.h"
#include "engine/app/Browser.h"
#include "engine/base/Log.h"
#include "engine/scene/World.h"
#include "engine/ui/TextLinks.h"
#include "support/Game.h"

using namespace game;

namespace {

/// What the game wants to open in the browser, and what it refuses.
struct DialogsTest : testing::Test {
    std::string Opened;

    DialogsTest() {
        _before = Log::SetSink([this](Log::Level, std::string_view line) {
            if (line.starts_with("[Browser] ")) Opened.append(line.substr(10)) += "\n";
        });
    }
    ~DialogsTest() override { Log::SetSink(_before); }

 private:
    Log::Sink _before;
};

TEST_F(DialogsTest, TheAccountDialogAsksOnceOverTheLoadingScreen) {
    for (std::string button : {"yesBtn", "noBtn"}) {
        Game game("AccountDialog");
        std::string answers;
        auto& dialog = game.Get<AccountDataFoundFakePopup>("dialog");
        dialog.OpenFakePopup({&App::World().Root(), [&] { answers += "yesBtn"; }},
                             {&App::World().Root(), [&] { answers += "noBtn"; }});
        game.Seconds(0.5);
        game.Tap("540,2200");
        EXPECT_TRUE(game.TryFind("dialog")) << "no way around an answer";
        EXPECT_TRUE(game.TryFind("loadingScreen"));
        game.Tap(button);
        EXPECT_EQ(answers, button);
        game.Seconds(0.25);
        EXPECT_FALSE(game.TryFind("dialog"));
    }
}

TEST_F(DialogsTest, TheTermsDialogOpensItsDocuments) {
    Game game("TermsDialog");
    int accepted = 0;
    game.Get<FakePopupTermsPrivacy>("dialog").OpenFakePopup({&App::World().Root(), [&] { ++accepted; }});
    game.Seconds(0.5);

    game.Tap(game.PlaceOf("text") + Vector2{0, 40});
    EXPECT_EQ(Opened, "Opens https://example.com/terms\n");

    Opened.clear();
    auto& links = game.Get<TextLinks>("text");
    for (auto* id : {"other", "Privacy", "privacy_and_Terms"}) links.OnLinkClicked.Raise(id);
    EXPECT_EQ(Opened, "Opens https://example.com/privacy\nOpens https://example.com/terms\n");

    game.Tap("buttonAccept");
    EXPECT_EQ(accepted, 1);
    game.Seconds(0.25);
    EXPECT_FALSE(game.TryFind("dialog"));
}

TEST_F(DialogsTest, TheOfflineNoticeCanBeClosed) {
    for (auto* button : {"okButton", "closeButton"}) {
        Game game("OfflineDialog");
        game.Seconds(0.5);
        game.Tap(button);
        game.Seconds(0.25);
        EXPECT_FALSE(game.TryFind("dialog"));
    }
}

TEST_F(DialogsTest, OnlyPagesMailsAndTheStoreAreOpened) {
    Game game;
    for (auto* address : {"HTTP://example.com", "mailto:help@example.com", "market://details?id=a.b"}) {
        EXPECT_TRUE(OpenInBrowser(address)) << address;
    }
    for (auto* address :
         {"", "file:///etc/passwd", "--help", "javascript:alert(1)", " https://example.com"}) {
        EXPECT_FALSE(OpenInBrowser(address)) << address;
    }
}

}  // namespace
