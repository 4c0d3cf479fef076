#include "shop/store/IAPService.h"

#include <algorithm>

#include "core/analytics/AppsFlyerService.h"
#include "core/items/CreditItem.h"
#include "core/net/NetworkService.h"
#include "core/save/SaveService.h"
#include "core/services/GetService.h"
#include "core/statistics/StatisticService.h"
#include "engine/app/App.h"
#include "engine/base/Clock.h"
#include "engine/base/Contains.h"
#include "engine/base/Finally.h"
#include "engine/base/HashOf.h"
#include "engine/base/Log.h"
#include "engine/describe/Register.h"
#include "shop/store/PaymentRequests.h"

namespace game {

REGISTER(IAPService);

namespace {

constexpr const char* StoreId = "googlePlayStore";

template <class Request>
Shared<Request> Sent(Shared<Request> request) {
    GetService<NetworkService>().SendRequest(request);
    return request;
}

}  // namespace

// The start

void IAPService::AllRegistered() {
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

/// Gives the player what another device has bought and this save lacks. It is no news to anybody.
Routine IAPService::CatchUp() {
    auto settled = Sent(MakeShared<SettledPurchasesRequest>());
    co_await settled;
    if (!settled->Succeeded()) co_return;
    auto& credited = _saveData.CreditedPurchases;
    if (!std::exchange(_saveData.HasAllReceipts, true)) {
        for (auto& purchase : settled->Result()) credited[purchase.ReceiptHash].IsReported = true;
    }
    bool isAnyNew = false;
    for (auto& [productId, receipt] : settled->Result()) {
        const Product product = GetProductTemplate(productId);
        const StoreProduct* known = GetProductForId(productId);
        if (!product || !known || credited.Contains(receipt)) continue;
        credited[receipt].IsReported = true;  // first, since whoever credits may save
        if (Credit(product, StoreProduct(*known))) {
            Count(productId);
            isAnyNew = true;
        } else {
            credited.Remove(receipt);
        }
    }
    if (isAnyNew) GetService<SaveService>().ExternalSave();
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

void IAPService::PurchaseProduct(const Product& product) {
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
    StartRoutine(Buy(product));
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
    for (auto& [productId, transaction, isDeferred] : std::vector(_saveData.PendingPurchasedProducts)) {
        if (!isDeferred) continue;
        const StoreProduct* purchase = _store->Find(productId);
        const PaymentState state = _store->StateOf(productId);
        if (!purchase || state == PaymentState::Cancelled || state == PaymentState::Refunded) {
            const char* reason = !purchase                          ? "ProductUnavailable"
                                 : state == PaymentState::Cancelled ? "GoogleCancelled"
                                                                    : "PurchaseRefunded";
            Tell(MakeShared<PaymentFailRequest>(ForgetPending(productId), reason), "failed");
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

// The road of a purchase

Routine IAPService::Buy(Product product) {
    const std::string id = product->ProductId;
    _buying = id;
    ForgetPending(id);  // the game was closed while it was being paid
    co_await WaitForConfirmation(id);
    auto start = Sent(MakeShared<PaymentStartRequest>(StoreId, id));
    co_await start;
    if (start->Succeeded()) {
        _saveData.PendingPurchasedProducts.push_back({id, start->Answer().Text});
        _isPaying = true;
        _store->Buy(id);
    } else {
        _buying.clear();
        Fail(product, GetProductForId(id), PurchaseFailureReason::Unknown,
             "server error: " + std::to_string(start->Answer().StatusCode));
    }
}

Routine IAPService::Receive(StoreProduct purchase) {
    const std::string receipt = HashOf(purchase.TransactionId);
    const bool isOld = _saveData.CreditedPurchases.Contains(receipt);
    const bool isBoughtAgain = isOld && IsPaying(purchase);
    if (!isOld) EndPayment(purchase);
    co_await Settle(purchase, receipt);
    if (isBoughtAgain && !_buyingAgain.Running()) _buyingAgain = StartRoutine(BuyAgain(purchase));
}

/// The store has handed over the last one in place of a new payment, for want of a confirmation.
Routine IAPService::BuyAgain(StoreProduct last) {
    co_await WaitForConfirmation(last.Id);
    if (!IsPaying(last)) co_return;  // the new one has come meanwhile
    if (IsUnconfirmed(last.Id))
        PurchaseFailed(last, PurchaseFailureReason::DuplicateTransaction, "the last one is not settled");
    else
        _store->Buy(last.Id);
}

Routine IAPService::Settle(StoreProduct purchase, std::string receipt) {
    if (Contains(_reporting, receipt)) co_return;
    Log::Info("[IAPService] process purchase: for product ", purchase.Id);
    const Product product = GetProductTemplate(purchase.Id);
    if (!product) {
        Log::Warning("[IAPService] Nobody knows what this product is; it stays with the store");
        co_return;
    }
    if (!_saveData.CreditedPurchases.Contains(receipt) && !Give(product, purchase, receipt)) co_return;
    _delivered[receipt] = purchase;
    if (!_saveData.CreditedPurchases[receipt].IsReported) co_await Report(product, purchase, receipt);
    GetService<SaveService>().ExternalSave();
}

bool IAPService::Give(const Product& product, const StoreProduct& purchase, const std::string& receipt) {
    const bool isRefused = Contains(_refused, receipt);
    if (!isRefused) OnPurchaseInProgress.Raise(product, purchase);
    const std::string transaction = ForgetPending(purchase.Id);
    _saveData.CreditedPurchases[receipt] = {transaction};  // first, since whoever credits may save
    if (Credit(product, purchase)) return true;
    _saveData.CreditedPurchases.Remove(receipt);
    if (isRefused) return false;  // the store goes on trying, quietly
    _refused.push_back(receipt);
    if (!transaction.empty())
        Tell(MakeShared<PaymentFailRequest>(transaction, "ClientPayoutFailed"), "failed");
    Fail(product, &purchase, PurchaseFailureReason::Unknown,
         "credit of non auto-payout product template failed");
    return false;
}

bool IAPService::Credit(const Product& product, const StoreProduct& purchase) {
    if (product->AutoCreditPayout) {
        for (auto& payout : product->Payouts) CreditItem(payout.InventoryItemStackableId, payout.Amount);
        return true;
    }
    auto isCredited = std::make_shared<bool>(false);
    OnPurchasePendingPayout.Raise(product, purchase, {this, [isCredited] { *isCredited = true; }});
    return *isCredited;
}

/// The player has it. Where the server doesn't answer, it is told later, and the player needn't know.
Routine IAPService::Report(Product product, StoreProduct purchase, std::string receipt) {
    _reporting.push_back(receipt);
    Finally reported = [this, receipt] { std::erase(_reporting, receipt); };
    std::string transaction = _saveData.CreditedPurchases[receipt].ServerTransactionId;
    Shared<PaymentRequest> request;
    if (transaction.empty()) {  // it was begun on another device, or before the save was lost
        request = Sent(MakeShared<PaymentStartRequest>(StoreId, purchase.Id));
        co_await request;
        transaction = request->Succeeded() ? request->Answer().Text : "";
        _saveData.CreditedPurchases[receipt].ServerTransactionId = transaction;
    }
    if (!request || request->Succeeded()) {
        request = Sent(MakeShared<PaymentSuccessRequest>(transaction));
        co_await request;
    }
    CreditedPurchase& credited = _saveData.CreditedPurchases[receipt];
    credited.IsReported = request->Succeeded() || request->IsRefused();
    const bool isNews = !std::exchange(credited.IsAnnounced, true);
    if (!credited.IsReported && !_askingAgain.Running()) _askingAgain = StartRoutine(AskAgainLater());
    if (request->Succeeded()) Track(purchase);
    if (!isNews) co_return;
    if (request->IsRefused())
        Fail(product, &purchase, PurchaseFailureReason::SignatureInvalid, "server success request failed");
    else
        OnPurchaseSuccess.Raise(product, purchase);
}

Routine IAPService::AskAgainLater() {
    co_await RealSeconds(30);
    AskForDeliveries();
}

void IAPService::Count(const std::string& productId) {
    _saveData.BoughtPackages.push_back(productId);
    _saveData.LastPayment = App::Clock().UtcNow();
    auto& statistics = GetService<StatisticService>();
    const std::string all = NameOf(DefaultStatisticName::Purchased_);
    statistics.IncreaseStatistic(all + productId, 1);
    statistics.IncreaseStatistic(all, 1);
}

void IAPService::Track(const StoreProduct& purchase) {
    Count(purchase.Id);
    GetService<StatisticService>().TrackPayment({.PurchaseToken = purchase.TransactionId,
                                                 .ProductId = purchase.Id,
                                                 .StoreId = StoreId,
                                                 .PriceValue = purchase.Price,
                                                 .PriceCurrencyCode = purchase.Currency});
    const AnalyticsSdk::Parameters parameters{
        {"af_currency", purchase.Currency}, {"af_revenue", purchase.Price}, {"af_content_id", purchase.Id}};
    GetService<AppsFlyerService>().TrackCustomEvent("af_purchase", parameters);
}

/// The player's goods are safe now, and the store may forget them.
void IAPService::ConfirmSaved() {
    for (auto& [receipt, purchase] : Map(_delivered)) {
        const CreditedPurchase* credited = _saveData.CreditedPurchases.Find(receipt);
        if (credited && credited->IsReported) _store->Confirm(purchase);
    }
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
    Tell(MakeShared<PaymentPendingRequest>(pending->ServerTransactionId, purchase.TransactionId), "pending");
    if (std::exchange(pending->IsDeferred, true) && !wasPaying) return;  // the player knows
    if (Product product = GetProductTemplate(purchase.Id)) OnPurchaseDeferred.Raise(product, purchase);
}

void IAPService::PurchaseFailed(const StoreProduct& purchase, PurchaseFailureReason reason,
                                const std::string& message) {
    EndPayment(purchase);
    if (reason == PurchaseFailureReason::Unknown) {  // it may have been paid all the same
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
    Log::Info("[IAPService] The purchase has failed: ", NameOf(reason), ", ", message);
    OnPurchaseFail.Raise(product, purchase, reason, message);
}

void IAPService::Tell(Shared<PaymentRequest> request, const std::string& what) {
    const std::string log = "[IAPService] SERVER purchase " + what + ": server ";
    request->OnSuccess.Add(this, [log, what] { Log::Info(log, "acknowledged it"); });
    request->OnError.Add(this, [log](const NetworkResponse& response) {
        Log::Warning(log, "FAILED to acknowledge it: code ", response.StatusCode);
    });
    GetService<NetworkService>().SendRequest(request);
}

void IAPService::EndPayment(const StoreProduct& purchase) {
    if (!IsPaying(purchase)) return;
    _buying.clear();
    _isPaying = false;
}

// The records

PendingPurchasedProduct* IAPService::FindPending(const std::string& productId) {
    for (auto& pending : _saveData.PendingPurchasedProducts)
        if (pending.ProductId == productId) return &pending;
    return nullptr;
}

std::string IAPService::ForgetPending(const std::string& productId) {
    PendingPurchasedProduct* pending = FindPending(productId);
    if (!pending) return {};
    std::string transaction = std::move(pending->ServerTransactionId);
    auto& all = _saveData.PendingPurchasedProducts;
    all.erase(all.begin() + (pending - all.data()));
    return transaction;
}

bool IAPService::IsUnconfirmed(const std::string& productId) const {
    for (auto& [receipt, purchase] : _delivered)
        if (purchase.Id == productId) return true;
    return false;
}

/// For a while: the store may be out of reach.
Routine IAPService::WaitForConfirmation(std::string productId) {
    if (IsUnconfirmed(productId)) GetService<SaveService>().ExternalSave();  // confirms once more
    for (int tenths = 0; tenths < 100 && IsUnconfirmed(productId); ++tenths) co_await RealSeconds(0.1);
}

}  // namespace game
