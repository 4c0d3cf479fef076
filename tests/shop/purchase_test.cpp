#include <functional>

#include "core/analytics/FirebaseService.h"
#include "engine/ui/Text.h"
#include "shop/store/IAPService.h"
#include "support/StartedGame.h"
#include "ui/adverts/AdMediationService.h"

using namespace game;

namespace {

TEST_F(StartedGame, APurchaseEndsWithAWordToThePlayer) {
    auto& store = GetService<IAPService>();
    auto diamonds = MakeShared<ProductTemplate>("diamonds_1");
    StoreProduct product{.Id = "diamonds_1"};
    const std::pair<std::function<void()>, std::string> cases[] = {
        {[&] { store.OnPurchaseSuccess.Raise(diamonds, product); }, "Thank you!"},
        {[&] { store.OnPurchaseFail.Raise(diamonds, &product, PurchaseFailureReason::Unknown, "no"); },
         "That did not work"},
        {[&] { store.OnPurchaseDeferred.Raise(diamonds, product); }, "Almost there"}};
    for (auto& [happens, title] : cases) {
        happens();
        ASSERT_TRUE(game.Until([&] { return game.TryFind("PopupStandard"); }));
        EXPECT_FALSE(game.TryFind("loadingScreen")) << "it would stay behind that";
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
