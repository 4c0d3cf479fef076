#include "shop/store/TrialStore.h"

#include "core/net/NetworkService.h"
#include "core/services/GetService.h"
#include "engine/base/Contains.h"
#include "engine/describe/Register.h"
#include "engine/scene/Instantiate.h"
#include "shop/store/TrialStoreRequests.h"
#include "shop/store/TrialStoreSheet.h"

namespace game {

REGISTER(TrialStore);

void TrialStore::Start(const std::vector<Shared<const ProductTemplate>>& products) {
    for (auto& product : products) _templates[product->ProductId] = product;
    StartRoutine(AskForPrices());
}

/// Again where the answer gets lost, or nobody could buy anything until the next start.
Routine TrialStore::AskForPrices() {
    constexpr int NoPrices = 404;
    auto& network = GetService<NetworkService>();
    for (;;) {
        auto prices = MakeShared<StoreProductsRequest>();
        network.SendRequest(prices);
        co_await prices;
        if (prices->Succeeded()) co_return Open(prices->Result());
        if (prices->StatusCode() == NoPrices || !network.IsConnectedToServer()) break;
        co_await RealSeconds(15);
    }
    OnStartFailed.Raise(PurchaseFailureReason::PurchasingUnavailable);
}

void TrialStore::Open(const std::vector<StoreProduct>& products) {
    for (auto& product : products)
        if (_templates.Contains(product.Id)) _products[product.Id] = product;
    OnStarted.Raise();
}

PaymentState TrialStore::StateOf(const std::string& productId) const {
    const PaymentState* state = _states.Find(productId);
    return state ? *state : PaymentState::Unknown;
}

Routine TrialStore::HandOver() {
    auto open = MakeShared<StorePurchasesRequest>();
    GetService<NetworkService>().SendRequest(open);
    co_await open;
    _isUnanswered = !open->Succeeded();
    if (_isUnanswered) co_return LookAgainLater();
    _states.Clear();  // another of the player's devices may have got it
    for (auto& purchase : open->Result()) Tell(purchase);
}

Routine TrialStore::Sell(std::string productId) {
    auto open = MakeShared<StorePurchasesRequest>();
    GetService<NetworkService>().SendRequest(open);
    co_await open;
    for (auto& purchase : open->Result()) {
        if (purchase.ProductId != productId) continue;
        Tell(purchase);
        co_return;
    }
    const StoreProduct product = _products.At(productId);
    Instantiate(_sheet, Object())
        .Show(*_templates.At(productId), product,
              {this, [this, product](TrialPayment payment) {
                   if (payment == TrialPayment::CalledOff)
                       OnPurchaseFailed.Raise(product, PurchaseFailureReason::UserCancelled, "called off");
                   else if (payment == TrialPayment::Refused)
                       OnPurchaseFailed.Raise(product, PurchaseFailureReason::PaymentDeclined, "refused");
                   else
                       StartRoutine(Pay(product.Id, payment == TrialPayment::NeedsPermission));
               }});
}

Routine TrialStore::Pay(std::string productId, bool needsPermission) {
    auto payment = MakeShared<StoreBuyRequest>(productId, needsPermission);
    GetService<NetworkService>().SendRequest(payment);
    co_await payment;
    if (payment->Succeeded())
        Tell(payment->Result());
    else if (payment->IsOwned)
        OnPurchaseFailed.Raise(_products.At(productId), PurchaseFailureReason::DuplicateTransaction,
                               "sold once");
    else
        OnPurchaseFailed.Raise(_products.At(productId), PurchaseFailureReason::Unknown, "no answer");
}

void TrialStore::Tell(const TrialPurchase& purchase) {
    StoreProduct* product = _products.Find(purchase.ProductId);
    if (!product) return;  // this version of the game does not sell it; it stays where it is
    product->TransactionId = purchase.Receipt;
    _states[purchase.ProductId] = purchase.IsPaid ? PaymentState::Purchased : PaymentState::Deferred;
    const StoreProduct bought = *product;
    if (purchase.IsPaid) return OnPurchased.Raise(bought);
    LookAgainLater();
    OnDeferred.Raise(bought);
}

void TrialStore::LookAgainLater() {
    if (!_lookingAgain.Running()) _lookingAgain = StartRoutine(LookAgain());
}

/// Somebody may allow a payment while the game runs, and lines come back.
Routine TrialStore::LookAgain() {
    auto isWaiting = [this] {
        if (_isUnanswered) return true;
        for (auto& [product, state] : _states)
            if (state == PaymentState::Deferred) return true;
        return false;
    };
    while (isWaiting()) {
        co_await Seconds(10);
        co_await HandOver();
    }
}

void TrialStore::Confirm(const StoreProduct& purchase) {
    auto confirmation = MakeShared<StoreConfirmRequest>(purchase.TransactionId);
    confirmation->OnSuccess.Add(this, [this, purchase] { OnConfirmed.Raise(purchase); });
    GetService<NetworkService>().SendRequest(confirmation);
}

}  // namespace game
