#pragma once

#include <string>
#include <vector>

#include "core/services/PreloadingService.h"
#include "engine/base/Map.h"
#include "shop/store/IAPSaveData.h"
#include "shop/store/IStore.h"
#include "shop/store/ProductTemplate.h"
#include "shop/store/StoreProduct.h"

namespace game {

class PaymentRequest;

/// Purchases with real money. Who sells something asks for `PurchaseProduct`, and hears of what becomes of
/// it, and of all other purchases, by the signals here: compare `ProductId`.
///
/// Nothing is settled with the store before the player has it. A product pays out by itself, or the service
/// of the feature that sells it listens to `OnPurchasePendingPayout` as long as the game runs: a purchase may
/// arrive days later, when somebody has allowed it.
///
/// The road of a purchase: the game server is told that it begins; the store takes the payment and hands the
/// purchase over; the player gets it; the game server confirms the payment; the game is saved; the store is
/// told. Wherever that breaks off, the store hands it over again, and the save says where to go on. Who has
/// got something never reads of a failure because an answer was lost on the way. All that is in
/// Purchases.cpp; IAPService.cpp answers sellers, and hears what the store says.
///
/// What can also be paid otherwise is closed while `IsWaiting` says that its payment is under way. One that
/// comes all the same, for something that the player has by now, brings what it costs otherwise.
///
/// Players may have several devices, and of two saves one gets lost. But each save knows which purchases are
/// in it, and the game server knows all of them: what a save lacks, the player gets once more.
class IAPService : public PreloadingService {
 public:
    using Product = Shared<const ProductTemplate>;

    /// The store can be reached. Until then purchases do nothing at all, and there are no prices.
    Signal<> OnIAPIInitialized;
    Signal<> OnIAPIInitializeFailed;
    /// It is paid; what was bought follows.
    Signal<const Product&, const StoreProduct&> OnPurchaseInProgress;
    /// Whose product this is gives the player what was bought, and then at once calls the last argument. Both
    /// may wait for up to three seconds.
    Signal<const Product&, const StoreProduct&, const Callback<>&> OnPurchasePendingPayout;
    /// The player has what was bought.
    Signal<const Product&, const StoreProduct&> OnPurchaseSuccess;
    /// The same, just before, for a product that pays out by itself: the offer that has asked for it, perhaps
    /// in an earlier game, counts it now.
    Signal<const Product&, const std::string& /*seller*/> OnPaidOut;
    /// The product is none when the store doesn't know it.
    Signal<const Product&, const StoreProduct*, PurchaseFailureReason, const std::string&> OnPurchaseFail;
    /// The payment is not confirmed: somebody still has to allow it, or the line broke. Once it is, what was
    /// bought comes by itself.
    Signal<const Product&, const StoreProduct&> OnPurchaseDeferred;

    InitializePriority Priority() const override { return InitializePriority::PostInit; }

    bool IAPInitialized() const { return _iapInitialized; }
    /// It can't be reached, and isn't tried again before the next start.
    bool HasNoStore() const { return _hasNoStore; }

    /// Ends in one of the signals above. While a payment is being made, the same product changes nothing.
    void PurchaseProduct(const std::string& productId);
    void PurchaseProduct(const Product& product, const std::string& seller = "");

    /// Somebody still has to allow a payment for it.
    bool IsWaiting(const std::string& productId) const;

    /// Has the store hand over once more what has not come to its end.
    void AskForDeliveries();

    /// What the store knows of it, or none. Its price text is what players see.
    const StoreProduct* GetProductForId(const std::string& productId) const;
    /// None while there is no store.
    Product GetProductTemplate(const std::string& productId) const;

    /// Takes another store from now on.
    void SellThrough(IStore& store);

    void AllRegistered() override;
    void AllInitialized() override;
    /// Who has paid, or allowed a payment, often does so outside the game.
    void AppPaused(bool paused) override;

 private:
    Routine Load() override;
    void SaveDataReady();

    void StoreStarted();
    Routine TakeDeliveries();
    Routine CatchUp();
    void Purchased(const StoreProduct& purchase) { StartRoutine(Receive(purchase)); }
    void Deferred(const StoreProduct& purchase);
    void PurchaseFailed(const StoreProduct& purchase, PurchaseFailureReason reason,
                        const std::string& message);
    void Confirmed(const StoreProduct& purchase);

    bool SomebodyMustAllow();
    Routine Buy(Product product, std::string seller);
    Routine Receive(StoreProduct purchase);
    Routine BuyAgain(StoreProduct last);
    Routine Settle(StoreProduct purchase, std::string receipt);
    Routine Give(Product product, StoreProduct purchase, std::string receipt);
    Routine Credit(Product product, StoreProduct purchase, std::string receipt, CreditedPurchase record);
    Routine Report(Product product, StoreProduct purchase, std::string receipt);
    Routine AskAgainLater();
    void Count(const std::string& productId);
    void Track(const StoreProduct& purchase);
    void ConfirmSaved();

    bool IsPaying(const StoreProduct& purchase) const { return _isPaying && _buying == purchase.Id; }
    void EndPayment(const StoreProduct& purchase);

    PendingPurchasedProduct* FindPending(const std::string& productId);
    /// Returns it as it was, or an empty one.
    PendingPurchasedProduct ForgetPending(const std::string& productId);
    bool IsUnconfirmed(const std::string& productId) const;
    Routine WaitForConfirmation(std::string productId);
    void Fail(const Product& product, const StoreProduct* purchase, PurchaseFailureReason reason,
              const std::string& message);
    /// Nobody waits for the answer.
    void Tell(Shared<PaymentRequest> request, const std::string& what);

    BOOST_DESCRIBE_CLASS(IAPService, (PreloadingService), (), (), ())

    std::vector<Product> _products;
    Ref<IStore> _store;
    bool _iapInitialized = false, _hasNoStore = false;
    IAPSaveData _saveData;
    std::string _buying;     // the product whose start request or payment is under way
    bool _isPaying = false;  // the store has been asked for it
    /// What the store has handed over in this game and still keeps, by the hashes of the receipts.
    Map<std::string, StoreProduct> _delivered;
    std::vector<std::string> _settling;  // the receipts of those that are being given or reported
    std::vector<std::string> _refused;   // of those that nobody could give, as the player knows
    RoutineHandle _askingAgain, _buyingAgain;
};

}  // namespace game
