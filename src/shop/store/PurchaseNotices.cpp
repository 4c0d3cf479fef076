#include "shop/store/PurchaseNotices.h"

#include "core/analytics/TrackEvent.h"
#include "core/items/Icons.h"
#include "core/localization/Loca.h"
#include "core/services/GetService.h"
#include "engine/describe/Register.h"
#include "shop/store/IAPService.h"
#include "shop/store/PopupPaymentInProgress.h"
#include "ui/adverts/AdMediationService.h"
#include "ui/popup/PopupGate.h"
#include "ui/popup/PopupService.h"
#include "ui/popup/Turn.h"
#include "ui/popups/PopupEventReward.h"
#include "ui/popups/PopupStandard.h"
#include "ui/sound/SoundService.h"
#include "ui/UIService.h"

namespace game {

REGISTER(PurchaseNotices);

namespace {

/// Somebody else may allow or refuse a payment while the player runs in the race, which a popup would end, or
/// is away: as the next game starts, it would keep the loading screen behind itself.
bool IsPlayerBusy() {
    return GetService<UIService>().Screen().HoldsAll || !GetService<PopupGate>().HasSettled();
}

}  // namespace

void PurchaseNotices::AllRegistered() {
    auto& store = GetService<IAPService>();
    store.OnPurchaseInProgress.Add(this, [] {
        if (IsPlayerBusy()) return;
        GetService<PopupService>().OpenPopup<PopupPaymentInProgress>({}, PopupLayer::Payment, true);
    });
    store.OnPurchaseSuccess.Add(this, [this] { StartRoutine(Thank()); });
    store.OnPurchaseFail.Add(
        this, [this](const IAPService::Product&, const StoreProduct*, PurchaseFailureReason reason,
                     const std::string&) { Failed(reason); });
    store.OnPurchaseDeferred.Add(this, [this] {
        StartRoutine(Tell(Loca::Get(LocaTable::Popup, "title_purchase_deferred"),
                          Loca::Get(LocaTable::Popup, "desc_purchase_deferred")));
    });
    GetService<PopupService>().OnPopupOpened.Add(this, [this](BasePopup& popup) {
        if (dynamic_cast<PopupEventReward*>(&popup)) _celebration = popup;
    });
    GetService<AdMediationService>().OnAdCoinUsed.Add(
        this, [](const std::string& placement) { TrackEvent("AdCoinUsed_" + placement); });
}

/// Nobody shall pay once more for what is there or on its way.
void PurchaseNotices::Failed(PurchaseFailureReason reason) {
    std::string text = Loca::Get(LocaTable::Popup, "desc_purchase_fail");
    if (reason == PurchaseFailureReason::ExistingPurchasePending)
        text = Loca::Get(LocaTable::Popup, "desc_purchase_busy");
    if (reason == PurchaseFailureReason::SignatureInvalid)
        text = Loca::Get(LocaTable::Popup, "desc_purchase_unverified");
    StartRoutine(Tell(Loca::Get(LocaTable::Popup, "title_purchase_fail"), text));
}

/// Who sold it may celebrate it first. The thanks come while that still goes, or what lies behind would flash
/// up between the two.
Routine PurchaseNotices::Thank() {
    co_await NextFrame();
    co_await Until{[this] { return !_celebration || _celebration->IsClosing(); }};
    co_await Tell(Loca::Get(LocaTable::Popup, "title_purchase_success"),
                  Loca::Get(LocaTable::Popup, "desc_purchase_success"),
                  Icons::GetSpriteForItem(ItemType::Diamond));
    GetService<SoundService>().PlaySound("Effects", "Purchase_Item");
}

/// In place of what was said before and may no longer be true.
Routine PurchaseNotices::Tell(std::string title, std::string text, Sprite picture) {
    if (IsPlayerBusy()) {
        const Turn turn(ByItself::Notice);
        co_await turn.Come();
    }
    if (_latest) _latest->CloseAtOnce();
    _latest = GetService<PopupService>().OpenPopup<PopupStandard>(OkMessage(title, text, picture),
                                                                  PopupLayer::Notice);
}

}  // namespace game
