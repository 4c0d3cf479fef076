#include "core/items/CreditItem.h"
#include "core/items/InventoryService.h"
#include "engine/app/App.h"
#include "engine/base/Contains.h"
#include "engine/content/Content.h"
#include "engine/scene/Instantiate.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "events/core/EventService.h"
#include "support/BetweenTicks.h"
#include "support/StartedGame.h"
#include "ui/popup/PopupService.h"

using namespace game;

namespace {

/// The whole game with a fair, for which tickets are collected.
struct EventEntriesTest : StartedGame {
    EventEntriesTest() : StartedGame("QuestEvent") { game.Seconds(1); }

    std::string TextOf(const char* what) const { return game.Get<Text>(what).Content(); }
    void CloseAll() {
        while (GetService<PopupService>().IsAnyPopupOpen()) {
            GetService<PopupService>().CloseAllPopup();
            game.Seconds(0.5);
        }
    }
};

TEST_F(EventEntriesTest, LeadToAnEventWhileItRuns) {
    EXPECT_FALSE(game.TryFind("FairButton"));
    ASSERT_TRUE(GetService<EventService>().StartEvent("Fair"));
    CloseAll();
    game.Seconds(2);
    CloseAll();
    EXPECT_EQ(TextOf("FairButton/label"), "23h59m");
    EXPECT_FALSE(game.TryFind("FairButton/badge"));
    game.Tap("FairButton");
    EXPECT_TRUE(game.TryFind("fair event"));
    CloseAll();

    game.Tap("buttonMerge");
    game.Seconds(3);
    EXPECT_EQ(AllocationsBetweenTicks(game), 0);
    CreditItem("Ticket", 3);
    game.Seconds(0.5);
    EXPECT_EQ(TextOf("FairCard/progressText"), "3/5");
    EXPECT_EQ(TextOf("FairCard/mark/count"), "3");
    Restart();
    game.Seconds(2);
    EXPECT_EQ(TextOf("FairButton/badge/count"), "3");
    CreditItem("Ticket", 1);
    EXPECT_EQ(TextOf("FairButton/badge/count"), "4") << "the event listens again";
    auto end = [&] {
        GetService<EventService>().Events().At("Fair")->EndEvent();
        game.Seconds(0.5);
    };
    end();
    EXPECT_FALSE(game.TryFind("FairButton"));
    CloseAll();  // the next fair has opened its popup
    game.Tap("buttonMerge");
    game.Seconds(3);
    EXPECT_TRUE(game.TryFind("FairCard"));
    end();
    EXPECT_FALSE(game.TryFind("FairCard"));
}

/// Whatever comes after the start shows the same as what was there before it.
TEST_F(EventEntriesTest, StandBesideAParkThatComesLater) {
    ASSERT_TRUE(GetService<EventService>().StartEvent("Fair"));
    auto buttonsOf = [](SceneObject& hud) {
        std::vector<std::string> names;
        for (auto* button : hud.AllInChildren<Button>()) names.push_back(button->Name());
        return names;
    };
    const auto buttons = buttonsOf(game.Find("beautifyHUD"));
    EXPECT_TRUE(Contains(buttons, "FairButton"));
    auto& later = Instantiate(App::Content().GetPrefab("BeautifyHUD"), *game.Find("beautifyHUD").Parent());
    EXPECT_EQ(buttonsOf(later), buttons);
}

}  // namespace
