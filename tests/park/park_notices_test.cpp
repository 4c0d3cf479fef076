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
    auto offers = [this] {
        int count = 0;
        for (std::size_t at = 0; (at = Logged.find("Offers level 3", at)) != std::string::npos; ++at) ++count;
        return count;
    };
    game.Seconds(1);
    auto& popup = GetService<PopupService>().OpenPopup<PopupStandard>();
    auto& park = GetService<BeautifyService>();
    park.OnBeautifyLevelUpPossible.Raise();
    park.OnBeautifyLevelUpPossible.Raise();
    game.Seconds(1);
    EXPECT_EQ(offers(), 0);
    popup.Close();
    game.Seconds(1);
    EXPECT_EQ(offers(), 1);
    park.OnBeautifyLevelUpPossible.Raise();
    EXPECT_EQ(offers(), 2);
}

}  // namespace
