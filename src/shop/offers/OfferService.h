#pragma once

#include <string>
#include <vector>

#include "core/services/PreloadingService.h"
#include "engine/base/Map.h"
#include "shop/offers/IOffer.h"
#include "shop/offers/OfferPayment.h"
#include "shop/store/IAPService.h"

namespace game {

/// Keeps the offers: what the shop holds, and what comes for some days. Authors write them into
/// content/shop/offers. Each is there for the player from the moment at which it is unlocked; from then on
/// the service has it begin and end, once a second.
///
/// It also has the player pay, for offers and everybody else, one payment at a time.
class OfferService : public PreloadingService {
 public:
    /// The player has come far enough for it. One without an end is there from then on; the others begin
    /// next.
    Signal<const Shared<IOffer>&> OnOfferUnlocked;
    /// Not for those without an end.
    Signal<const Shared<IOffer>&> OnOfferActivate;
    /// Also before an offer with a time begins for the first time.
    Signal<const Shared<IOffer>&> OnOfferDeactivate;

    InitializePriority Priority() const override { return InitializePriority::PostInit; }

    /// All that are unlocked, by their identifiers, also those that are not active.
    const Map<std::string, Shared<IOffer>>& Offers() const { return _offers; }
    /// Nothing but the time was in its way: while it isn't active, it begins with the next second.
    static bool CanBegin(const IOffer& offer);

    /// Calls one of the two when the payment has ended, often before it returns: a price that can't be paid
    /// fails at once, as does everything while another payment is under way. By then the next may begin.
    ///
    /// Their owner should be a service or something that lives as long: popups close while somebody pays. An
    /// offer says which one it is: what is paid for only later still counts there.
    void BuyPrice(const OfferPrice& price, Callback<> success, Callback<> failure,
                  const std::string& offerId = "");
    bool BuyPending() const { return _payment && !_payment->IsOver(); }
    /// All that is pending is the reward of an advert that has closed. Mostly that was skipped, so the player
    /// can go on meanwhile, and the next payment takes its place.
    bool AwaitsReward() const { return _payment && _payment->AwaitsReward(); }
    /// That payment fails. Who listens to an offer only while buying from it calls this first.
    void StopAwaitingReward();

    void AllRegistered() override;
    void AllInitialized() override;

 private:
    struct OfferServiceSaveData {
        Map<std::string, Shared<BaseOfferSaveData>> OfferSaveData;
        BOOST_DESCRIBE_CLASS(OfferServiceSaveData, (), (OfferSaveData), (), ())
    };

    Routine Load() override;
    void AddTemplate(const Shared<const BaseOfferData>& data);
    void Unlock(const Shared<const BaseOfferData>& data);
    Shared<IOffer> CreateOffer(const Shared<const BaseOfferData>& data,
                               const Shared<BaseOfferSaveData>& saved);
    void Tick();
    void Drive(const Shared<IOffer>& offer);
    void PayOut(const IAPService::Product& product, const StoreProduct&, const Callback<>& isPaidOut);
    void PaidOut(const IAPService::Product& product, const std::string& offerId);
    Shared<IOffer> SellerOf(const std::string& productId);
    void Notify();

    std::vector<std::string> _preloadLabels;
    BOOST_DESCRIBE_CLASS(OfferService, (PreloadingService), (), (), (_preloadLabels))

    Map<std::string, Shared<const BaseOfferData>> _templates;
    Map<std::string, Shared<IOffer>> _offers;
    OfferServiceSaveData _saved;
    Shared<OfferPayment> _payment;  // the latest
};

}  // namespace game
