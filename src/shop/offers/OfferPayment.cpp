#include "shop/offers/OfferPayment.h"

#include "core/services/GetService.h"
#include "engine/base/Log.h"
#include "shop/store/IAPService.h"
#include "ui/adverts/AdMediationService.h"
#include "ui/shop/TarrowinMergeShopService.h"

namespace game {

void OfferPayment::Begin() {
    try {
        Ask();
    } catch (...) {
        if (_isOver) throw;  // by whoever was to give what is paid
        LogCurrentException("OfferPayment");
        End(false);
    }
}

void OfferPayment::Ask() {
    switch (_price.OfferPriceType) {
        case OfferPriceType::InventoryItem:
            return End(GetService<TarrowinMergeShopService>().Pay(_price.ItemPrice()));
        case OfferPriceType::RealMoney:
            return BuyProduct();
        case OfferPriceType::VideoAd:
            return WatchVideo();
        case OfferPriceType::Free:
            return End(true);
    }
}

void OfferPayment::End(bool isPaid) {
    if (std::exchange(_isOver, true)) return;
    // A copy: the next payment, which may begin inside the call, takes the place of this one.
    const Callback<> action = isPaid ? _success : _failure;
    action();
}

void OfferPayment::BuyProduct() {
    using Product = IAPService::Product;
    auto& store = GetService<IAPService>();
    store.OnPurchaseFail.Add(
        this, [this](const Product& product, const StoreProduct*, PurchaseFailureReason, const std::string&) {
            if (product && IsFor(product->ProductId)) End(false);
        });
    // The goods come with the money, when somebody has allowed it.
    store.OnPurchaseDeferred.Add(this, [this](const Product& product, const StoreProduct&) {
        if (IsFor(product->ProductId)) End(false);
    });
    store.PurchaseProduct(_price.ProductTemplate, _offerId);
}

void OfferPayment::WatchVideo() {
    auto& adverts = GetService<AdMediationService>();
    adverts.OnRewardedVideoReward.Add(this, [this] { _isRewarded = true; });
    adverts.OnRewardedVideoClosed.Add(this, [this] { _isClosed = true; });
    adverts.OnRewardedVideoFailed.Add(this, [this] {
        if (!_isRewarded) End(false);
    });
    adverts.ShowRewardedAd(_price.Placement, nullptr);
    // From now on it is somebody else who asks for a video, and the next reward is theirs.
    adverts.OnRewardedVideoRequested.Add(this, [this] {
        if (!_isRewarded) End(false);
    });
}

void OfferPayment::Tick() {
    constexpr int LongestWaitForReward = 6;  // rewards often come some time after the video has closed
    PayOutVideo();
    if (!_isOver && _isClosed && ++_ticksSinceClosed > LongestWaitForReward) End(false);
}

void OfferPayment::PayOutVideo() {
    if (_isOver || !_isRewarded) return;
    auto& adverts = GetService<AdMediationService>();
    const bool isThere = adverts.IsRewardPending();  // nobody else has taken it
    if (isThere) adverts.CollectReward();
    End(isThere);
}

}  // namespace game
