#include "core/items/CreditItem.h"
#include "merge/StartedBoard.h"
#include "park/popups/PopupLevelUp.h"
#include "park/service/BeautifyService.h"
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

struct ParkNoticesOnTheBoard : StartedBoard {};

TEST_F(ParkNoticesOnTheBoard, LetTheFingerPutDownWhatItDrags) {
    TakeAllOff();
    Put("plant_1", {2, 4});
    game.Press(PlaceOf({2, 4}));
    game.Move(PlaceOf({4, 4}));
    CreditItem("BeautifyXp", 40);
    game.Seconds(2);
    EXPECT_FALSE(GetService<PopupService>().IsAnyPopupOpen());
    game.Lift();
    EXPECT_EQ(At({4, 4}), "plant_1");
    EXPECT_TRUE(GetService<PopupService>().CheckPopupOpen<PopupLevelUp>());
}

}  // namespace
