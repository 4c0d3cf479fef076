#include "core/analytics/FirebaseService.h"
#include "engine/ui/Text.h"
#include "shop/IAPService.h"
#include "support/StartedGame.h"
#include "ui/adverts/AdMediationService.h"

using namespace game;

namespace {

TEST_F(StartedGame, APurchaseEndsWithAWordToThePlayer) {
    auto& store = GetService<IAPService>();
    const std::pair<Signal<>&, std::string> cases[] = {{store.OnPurchaseSuccess, "Thank you!"},
                                                       {store.OnPurchaseFail, "That did not work"},
                                                       {store.OnPurchaseDeferred, "Almost there"}};
    for (auto& [outcome, title] : cases) {
        outcome.Raise();
        game.Seconds(0.5);
        EXPECT_EQ(game.Get<Text>("PopupStandard/title").Content(), title);
        game.Tap("PopupStandard/actionButton");
        game.Seconds(0.5);
        EXPECT_FALSE(game.TryFind("PopupStandard"));
    }

    GetService<AdMediationService>().OnAdCoinUsed.Raise("ExtraEnergy");
    EXPECT_EQ(GetService<FirebaseService>().Sdk.Events().back(), "AdCoinUsed_ExtraEnergy");
}

}  // namespace
