#include "core/items/CreditItem.h"
#include "park/popups/PopupLevelUp.h"
#include "park/service/BeautifyService.h"
#include "support/StartedGame.h"
#include "ui/popup/PopupService.h"
#include "ui/popups/PopupStandard.h"

using namespace game;

namespace {

struct ParkNoticesTest : StartedGame {
    ParkNoticesTest() : StartedGame("Playground") {}
};

TEST_F(ParkNoticesTest, TheNextParkLevelIsOfferedOnceWhenNothingElseIsOpen) {
    game.Seconds(1);
    auto& popups = GetService<PopupService>();
    auto& popup = popups.OpenPopup<PopupStandard>();
    auto& park = GetService<BeautifyService>();
    CreditItem("BeautifyXp", 40);
    park.OnBeautifyLevelUpPossible.Raise();
    game.Seconds(1);
    EXPECT_FALSE(popups.CheckPopupOpen<PopupLevelUp>());
    popup.Close();
    game.Seconds(4);
    EXPECT_TRUE(popups.CheckPopupOpen<PopupLevelUp>());
    game.Tap("collectButton");
    game.Seconds(2);
    EXPECT_EQ(park.BeautifyLevel(), 3);
    EXPECT_FALSE(popups.IsAnyPopupOpen());
}

}  // namespace
