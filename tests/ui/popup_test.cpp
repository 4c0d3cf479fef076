#include "core/services/GetService.h"
#include "engine/scene/World.h"
#include "support/StartedGame.h"
#include "ui/popup/PopupService.h"
#include "ui/popups/PopupStandard.h"

using namespace game;

namespace {

TEST_F(StartedGame, APopupComesTakesATapAndGoes) {
    auto& popups = GetService<PopupService>();
    popups.OpenPopup<PopupStandard>({.TextTitle = "Hello",
                                     .TextDescription = "Nice to see you.",
                                     .TextButton = "OK",
                                     .OnButtonClicked = {&App::World().Root(), ClosePopup}});
    game.Seconds(0.3);
    game.Tap("actionButton");
    game.Seconds(0.3);
    EXPECT_FALSE(game.TryFind("PopupStandard"));
    EXPECT_FALSE(popups.IsAnyPopupOpen());
}

}  // namespace
