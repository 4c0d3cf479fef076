// The road of a purchase, and what comes from the player's other devices.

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
#include "shop/store/IAPService.h"
#include "shop/store/PaymentRequests.h"

namespace game {
namespace {

constexpr const char* StoreId = "googlePlayStore";

template <class Request>
Shared<Request> Sent(Shared<Request> request) {
    GetService<NetworkService>().SendRequest(request);
    return request;
}

}  // namespace

Routine IAPService::Buy(Product product, std::string seller) {
    const std::string id = product->ProductId;
    _buying = id;
    co_await WaitForConfirmation(id);
    auto start = Sent(MakeShared<PaymentStartRequest>(StoreId, id));
    co_await start;
    if (start->Succeeded()) {
        _saveData.PendingPurchasedProducts.push_back({id, start->Answer().Text, false, seller});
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
    if (Contains(_settling, receipt)) co_return;
    _settling.push_back(receipt);
    Finally settled = [this, receipt] { std::erase(_settling, receipt); };
    Log::Info("[IAPService] process purchase: for product ", purchase.Id);
    const Product product = GetProductTemplate(purchase.Id);
    if (!product) {
        Log::Warning("[IAPService] Nobody knows what this product is; it stays with the store");
        co_return;
    }
    if (!_saveData.CreditedPurchases.Contains(receipt)) co_await Give(product, purchase, receipt);
    if (!_saveData.CreditedPurchases.Contains(receipt)) co_return;
    _delivered[receipt] = purchase;
    if (!_saveData.CreditedPurchases[receipt].IsReported) co_await Report(product, purchase, receipt);
    GetService<SaveService>().ExternalSave();
}

Routine IAPService::Give(Product product, StoreProduct purchase, std::string receipt) {
    const bool isRefused = Contains(_refused, receipt);
    if (!isRefused) OnPurchaseInProgress.Raise(product, purchase);
    const PendingPurchasedProduct pending = ForgetPending(purchase.Id);
    while (FindPending(purchase.Id)) ForgetPending(purchase.Id);  // the store sells it once at a time
    const std::string& transaction = pending.ServerTransactionId;
    co_await Credit(product, purchase, receipt,
                    {.ServerTransactionId = transaction, .Seller = pending.Seller});
    if (_saveData.CreditedPurchases.Contains(receipt)) co_return;
    if (isRefused) co_return;  // the store goes on trying, quietly
    _refused.push_back(receipt);
    if (!transaction.empty())
        Tell(MakeShared<PaymentFailRequest>(transaction, "ClientPayoutFailed"), "failed");
    Fail(product, &purchase, PurchaseFailureReason::Unknown,
         "credit of non auto-payout product template failed");
}

/// The save has the record if the player has the goods.
Routine IAPService::Credit(Product product, StoreProduct purchase, std::string receipt,
                           CreditedPurchase record) {
    auto& credited = _saveData.CreditedPurchases;
    credited[receipt] = record;  // first, since whoever credits may save
    if (product->AutoCreditPayout) {
        for (auto& payout : product->Payouts) CreditItem(payout.InventoryItemStackableId, payout.Amount);
        co_return;
    }
    auto isAnswered = std::make_shared<bool>(false);
    auto answer = [this, isAnswered, receipt, record] {
        if (!std::exchange(*isAnswered, true)) _saveData.CreditedPurchases[receipt] = record;
    };
    OnPurchasePendingPayout.Raise(product, purchase, {this, answer});
    if (*isAnswered) co_return;
    credited.Remove(receipt);
    for (int tenths = 0; tenths < 30 && !*isAnswered; ++tenths) co_await RealSeconds(0.1);
}

/// The player has it. Where the server doesn't answer, it is told later, and the player needn't know.
Routine IAPService::Report(Product product, StoreProduct purchase, std::string receipt) {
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
    const std::string seller = std::exchange(credited.Seller, "");
    if (!credited.IsReported && !_askingAgain.Running()) _askingAgain = StartRoutine(AskAgainLater());
    if (request->Succeeded()) Track(purchase);
    if (!isNews) co_return;
    if (request->IsRefused()) {
        Fail(product, &purchase, PurchaseFailureReason::SignatureInvalid, "server success request failed");
    } else {
        if (product->AutoCreditPayout) OnPaidOut.Raise(product, seller);
        OnPurchaseSuccess.Raise(product, purchase);
    }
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
        if (!product || !known || credited.Contains(receipt) || Contains(_settling, receipt)) continue;
        _settling.push_back(receipt);
        Finally given = [this, &receipt] { std::erase(_settling, receipt); };
        co_await Credit(product, *known, receipt, {.IsReported = true});
        if (!credited.Contains(receipt)) continue;
        Count(productId);
        isAnyNew = true;
    }
    if (isAnyNew) GetService<SaveService>().ExternalSave();
}

}  // namespace game
