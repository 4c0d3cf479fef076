#include "trials/ShowsPrice.h"

#include "core/items/Coin.h"
#include "core/services/GetService.h"
#include "core/services/ServiceCore.h"
#include "engine/describe/Register.h"
#include "engine/ui/Button.h"
#include "ui/popup/PopupService.h"
#include "ui/popups/PopupBuyItem.h"
#include "ui/popups/StandardPopupData.h"
#include "ui/shop/PriceButton.h"
#include "ui/shop/PriceDisplay.h"

namespace game {

REGISTER(ShowsPrice);

/// What the player can pay is known once all services have started.
void ShowsPrice::Created() { ServiceCore::Instance->WhenStarted(this, &ShowsPrice::Show); }

void ShowsPrice::Show() {
    if (auto* display = Get<PriceDisplay>()) return display->SetPrice(_price);
    if (auto* button = Get<PriceButton>()) return button->Sell(MakeShared<Coin>(50), _price);
    Need<Button>().OnClicked.Add(this, &ShowsPrice::OpenPopup);
}

void ShowsPrice::OpenPopup() {
    GetService<PopupService>().OpenPopup<PopupBuyItem>(
        {.RewardItem = MakeShared<Coin>(50), .ItemPrice = _price, .OnPurchasedItem = {this, ClosePopup}});
}

}  // namespace game
