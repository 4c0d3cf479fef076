#include "shop/store/IAPService.h"

#include <algorithm>

#include "core/net/NetworkService.h"
#include "core/save/SaveService.h"
#include "core/services/GetService.h"
#include "core/statistics/StatisticService.h"
#include "core/util/BuildNumber.h"
#include "engine/app/App.h"
#include "engine/base/Clock.h"
#include "engine/base/HashOf.h"
#include "engine/base/Log.h"
#include "engine/describe/Register.h"
#include "shop/store/PaymentRequests.h"

namespace game {

REGISTER(IAPService);

// The start

void IAPService::AllRegistered() {
    Log::Info("[IAPService] app version: ", App::Settings().Version, " build: ", BuildNumber);
    auto& saves = GetService<SaveService>();
    saves.Keep(this, "IAPService", &IAPService::_saveData);
    saves.OnSaveDataReady.Add(this, &IAPService::SaveDataReady);
    saves.OnNoSaveFound.Add(this, [this] { _saveData.HasAllReceipts = true; });
    saves.OnAfterSave.Add(this, &IAPService::ConfirmSaved);
}

/// Earlier versions did not say when.
void IAPService::SaveDataReady() {
    if (_saveData.LastPayment == DateTime() && !_saveData.BoughtPackages.empty())
        _saveData.LastPayment = App::Clock().UtcNow();
}

void IAPService::AllInitialized() {
    auto& statistics = GetService<StatisticService>();
    const std::string all = NameOf(DefaultStatisticName::Purchased_);
    if (!statistics.Statistics().Contains(all))
        statistics.SetStatistic(all, static_cast<std::int32_t>(_saveData.BoughtPackages.size()));
}

Routine IAPService::Load() {
    co_await PreloadData<ProductTemplate>(
        {"products"}, {this, [this](const Product& product) { _products.push_back(product); }});
    SellThrough(GetService<IStore>());
}

void IAPService::SellThrough(IStore& store) {
    _store = store;
    _iapInitialized = _hasNoStore = false;
    store.OnStarted.Add(this, &IAPService::StoreStarted);
    store.OnStartFailed.Add(this, [this](PurchaseFailureReason reason) {
        Log::Warning("[IAPService] The store has not started: ", NameOf(reason));
        _hasNoStore = true;
        OnIAPIInitializeFailed.Raise();
    });
    store.OnPurchased.Add(this, &IAPService::Purchased);
    store.OnDeferred.Add(this, &IAPService::Deferred);
    store.OnPurchaseFailed.Add(this, &IAPService::PurchaseFailed);
    store.OnConfirmed.Add(this, &IAPService::Confirmed);
    store.Start(_products);  // and nobody waits for it: it may never answer
}

void IAPService::StoreStarted() {
    _iapInitialized = true;
    OnIAPIInitialized.Raise();
    AskForDeliveries();
}

void IAPService::AskForDeliveries() {
    if (_iapInitialized) StartRoutine(TakeDeliveries());
}

void IAPService::AppPaused(bool paused) {
    if (!paused) AskForDeliveries();
}

/// What can't be saved yet must not be credited.
Routine IAPService::TakeDeliveries() {
    co_await Until{[] { return GetService<SaveService>().SavingAllowed(); }};
    _store->Deliver();
    co_await CatchUp();
}

// What sellers ask

const StoreProduct* IAPService::GetProductForId(const std::string& productId) const {
    return _iapInitialized ? _store->Find(productId) : nullptr;
}

IAPService::Product IAPService::GetProductTemplate(const std::string& productId) const {
    if (!_iapInitialized) return {};
    for (auto& product : _products)
        if (product->ProductId == productId) return product;
    return {};
}

void IAPService::PurchaseProduct(const std::string& productId) {
    if (!_iapInitialized) return;
    if (Product product = GetProductTemplate(productId)) return PurchaseProduct(product);
    Log::Warning("[IAPService] PurchaseProduct: no product template found for ", productId);
}

void IAPService::PurchaseProduct(const Product& product, const std::string& seller) {
    if (!_iapInitialized || _buying == product->ProductId) return;
    if (!_buying.empty())
        return Fail(product, nullptr, PurchaseFailureReason::ExistingPurchasePending,
                    "another payment is being made");
    if (SomebodyMustAllow())
        return Fail(product, nullptr, PurchaseFailureReason::ExistingPurchasePending,
                    "wait until previous transaction has been completed");
    if (!GetProductForId(product->ProductId))
        return Fail(product, nullptr, PurchaseFailureReason::ProductUnavailable,
                    "the store has no such product");
    StartRoutine(Buy(product, seller));
}

/// While the store can't be asked, the latest that it has said counts.
bool IAPService::IsWaiting(const std::string& productId) const {
    if (_iapInitialized) return _store->StateOf(productId) == PaymentState::Deferred;
    return std::ranges::any_of(_saveData.PendingPurchasedProducts, [&](auto& pending) {
        return pending.IsDeferred && pending.ProductId == productId;
    });
}

/// Asks the store what has become of payments that had to be allowed.
bool IAPService::SomebodyMustAllow() {
    for (auto& [productId, transaction, isDeferred, seller] :
         std::vector(_saveData.PendingPurchasedProducts)) {
        if (!isDeferred) continue;
        const StoreProduct* purchase = _store->Find(productId);
        const PaymentState state = _store->StateOf(productId);
        if (!purchase || state == PaymentState::Cancelled || state == PaymentState::Refunded) {
            const char* reason = !purchase                          ? "ProductUnavailable"
                                 : state == PaymentState::Cancelled ? "GoogleCancelled"
                                                                    : "PurchaseRefunded";
            Tell(MakeShared<PaymentFailRequest>(ForgetPending(productId).ServerTransactionId, reason),
                 "failed");
        } else if (state == PaymentState::Purchased) {
            Purchased(StoreProduct(*purchase));
        } else if (state == PaymentState::Deferred) {
            Tell(MakeShared<PaymentPendingRequest>(transaction, purchase->TransactionId), "pending");
            OnPurchaseDeferred.Raise(GetProductTemplate(productId), StoreProduct(*purchase));
            return true;
        }
    }
    return false;
}

// What the store tells besides

void IAPService::Confirmed(const StoreProduct& purchase) {
    const std::string receipt = HashOf(purchase.TransactionId);
    _delivered.Remove(receipt);
    if (CreditedPurchase* credited = _saveData.CreditedPurchases.Find(receipt))
        credited->ServerTransactionId.clear();  // nobody asks for it any more
}

void IAPService::Deferred(const StoreProduct& purchase) {
    const bool wasPaying = IsPaying(purchase);
    EndPayment(purchase);
    PendingPurchasedProduct* pending = FindPending(purchase.Id);
    if (!pending) pending = &_saveData.PendingPurchasedProducts.emplace_back(purchase.Id);
    // The store says it again and again.
    if (std::exchange(pending->IsDeferred, true) && !wasPaying) return;
    Log::Info("[IAPService] The purchase of ", purchase.Id, " is deferred");
    Tell(MakeShared<PaymentPendingRequest>(pending->ServerTransactionId, purchase.TransactionId), "pending");
    if (Product product = GetProductTemplate(purchase.Id)) OnPurchaseDeferred.Raise(product, purchase);
}

void IAPService::PurchaseFailed(const StoreProduct& purchase, PurchaseFailureReason reason,
                                const std::string& message) {
    EndPayment(purchase);
    if (reason == PurchaseFailureReason::Unknown) {  // it may have been paid all the same
        Log::Info("[IAPService] Nobody knows whether ", purchase.Id, " is paid: ", message);
        if (Product product = GetProductTemplate(purchase.Id)) OnPurchaseDeferred.Raise(product, purchase);
        return AskForDeliveries();
    }
    PendingPurchasedProduct* pending = FindPending(purchase.Id);
    if (pending)
        Tell(MakeShared<PaymentFailRequest>(pending->ServerTransactionId, std::string(NameOf(reason))),
             "failed");
    if (reason != PurchaseFailureReason::ExistingPurchasePending) ForgetPending(purchase.Id);
    Fail(GetProductTemplate(purchase.Id), &purchase, reason, "the store says: " + message);
}

void IAPService::Fail(const Product& product, const StoreProduct* purchase, PurchaseFailureReason reason,
                      const std::string& message) {
    Log::Info("[IAPService] The purchase of ", purchase ? purchase->Id : product->ProductId,
              " has failed: ", NameOf(reason), ", ", message);
    OnPurchaseFail.Raise(product, purchase, reason, message);
}

void IAPService::Tell(Shared<PaymentRequest> request, const std::string& what) {
    const std::string log = "[IAPService] SERVER purchase " + what + ": server ";
    // Some servers repeat the address in their answer, and that of a pending purchase has its receipt.
    const bool hasReceipt = bool(request.As<PaymentPendingRequest>());
    request->OnSuccess.Add(this, [log] { Log::Info(log, "acknowledged it"); });
    request->OnError.Add(this, [log, hasReceipt](const NetworkResponse& response) {
        Log::Warning(log, "FAILED to acknowledge it: code ", response.StatusCode, ": ",
                     hasReceipt ? "" : Shortened(response.Text));
    });
    GetService<NetworkService>().SendRequest(request);
}

void IAPService::EndPayment(const StoreProduct& purchase) {
    if (!IsPaying(purchase)) return;
    _buying.clear();
    _isPaying = false;
}

// The records

/// The latest one. Earlier tries without an answer may have been paid all the same.
PendingPurchasedProduct* IAPService::FindPending(const std::string& productId) {
    auto& all = _saveData.PendingPurchasedProducts;
    const auto latest =
        std::find_if(all.rbegin(), all.rend(), [&](auto& pending) { return pending.ProductId == productId; });
    return latest == all.rend() ? nullptr : &*latest;
}

PendingPurchasedProduct IAPService::ForgetPending(const std::string& productId) {
    PendingPurchasedProduct* pending = FindPending(productId);
    if (!pending) return {};
    PendingPurchasedProduct forgotten = std::move(*pending);
    auto& all = _saveData.PendingPurchasedProducts;
    all.erase(all.begin() + (pending - all.data()));
    return forgotten;
}

}  // namespace game
