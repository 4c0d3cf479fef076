#include "runner/window/AlpacaRunTabOffer.h"

#include "core/items/Icons.h"
#include "core/localization/Loca.h"
#include "core/process/ProcessService.h"
#include "core/services/GetService.h"
#include "core/util/TarrowinTimerFormatHelper.h"
#include "engine/app/App.h"
#include "engine/base/Clock.h"
#include "engine/describe/Register.h"
#include "engine/motion/Animation.h"
#include "engine/scene/Instantiate.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "runner/event/EventAlpacaRun.h"
#include "runner/window/AlpacaRunItemViewModel.h"
#include "shop/main/ProductButton.h"
#include "shop/store/IAPService.h"
#include "ui/popup/PopupService.h"
#include "ui/popups/PopupEventReward.h"

namespace game {

REGISTER(AlpacaRunTabOffer);

void AlpacaRunTabOffer::Created() {
    GetService<ProcessService>().OnTick.Add(this, &AlpacaRunTabOffer::SetupFreeReward);
    GetService<IAPService>().OnPurchaseSuccess.Add(
        this, [this](const IAPService::Product& product, const StoreProduct&) { PurchaseSuccess(*product); });
    _freeRewardButton->OnClicked.Add(this, &AlpacaRunTabOffer::ClaimFreeReward);
    SetupFreeReward();
    ShowOffer();
}

// The present of the day

/// The race's last one has none to wait for after it.
void AlpacaRunTabOffer::SetupFreeReward() {
    const bool isClaimable = TheRace().IsFreeRewardClaimable();
    const DateTime now = App::Clock().UtcNow(), tomorrow = now.Date() + TimeSpan::FromDays(1);
    _freeRewardTimer->SetText(isClaimable ? Loca::Get(LocaTable::AlpacaRun, "free_reward_claimable")
                                          : ConvertTimeToStandardFormat(tomorrow - now, "hm"));
    _freeRewardButton->SetActive(isClaimable || tomorrow < TheRace().EndDate());
    _freeRewardButton->SetInteractable(isClaimable);
    _freeRewardAnimation->SetEnabled(isClaimable);
    _freeRewardImage->SetSprite(isClaimable ? _freeRewardSpriteClaim : _freeRewardSpriteDefault);
    _glow->SetActive(isClaimable);
}

void AlpacaRunTabOffer::ClaimFreeReward() {
    if (TheRace().TryClaimFreeReward()) SetupFreeReward();
}

// What is sold

void AlpacaRunTabOffer::ShowOffer() {
    auto& offer = TheRace().GetOffer();
    _headerText->SetText(Loca::Get("Products", offer->ProductId));
    _offerIconImage->SetSprite(offer->Icon);
    _buyButton->Sell(offer);
    _offerItemsContainer->DestroyChildren();
    _diamonds->SetActive(false);
    for (auto& payout : offer->Payouts) {
        if (payout.InventoryItemStackableId == "Diamond") {
            _diamonds->SetActive(true);
            _diamondText->SetText(Loca::Number(payout.Amount));
            _diamondIcon->SetSprite(Icons::GetSpriteForItem(payout.InventoryItemStackableId, payout.Icon));
        } else {
            Instantiate(_offerItemPrefab, *_offerItemsContainer).Setup(payout);
        }
    }
}

/// Of whichever product: the player may have bought it in the shop, over this page. Where that has shown what
/// it gives, nobody shall think that they got it twice.
void AlpacaRunTabOffer::PurchaseSuccess(const ProductTemplate& product) {
    ShowOffer();
    PopupDataEventReward rewards;
    for (auto& payout : product.Payouts)
        rewards.RewardData.push_back({payout.InventoryItemStackableId, payout.Amount, payout.Icon});
    auto& popups = GetService<PopupService>();
    if (!rewards.RewardData.empty() && !popups.CheckPopupOpen<PopupEventReward>())
        popups.OpenPopup<PopupEventReward>(rewards, PopupLayer::Reward);
}

}  // namespace game
