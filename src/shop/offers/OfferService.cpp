#include "shop/offers/OfferService.h"

#include <algorithm>

#include "core/notifications/NotificationService.h"
#include "core/process/ProcessService.h"
#include "core/save/SaveService.h"
#include "core/services/GetService.h"
#include "core/statistics/StatisticService.h"
#include "engine/app/App.h"
#include "engine/base/Clock.h"
#include "engine/base/Guarded.h"
#include "engine/describe/Register.h"
#include "shop/offers/ChainOffer.h"
#include "shop/offers/DefaultOffer.h"
#include "shop/offers/FlashSaleOffer.h"
#include "shop/offers/ItemCollectionOffer.h"

namespace game {

REGISTER(OfferService);

namespace {

Shared<IOffer> MakeOffer(const Shared<const BaseOfferData>& data, const Shared<BaseOfferSaveData>& saved) {
    switch (data->OfferType()) {
        case OfferType::Default:
            return MakeShared<DefaultOffer>(data.As<const DefaultOfferData>(), saved);
        case OfferType::ItemCollection:
            return MakeShared<ItemCollectionOffer>(data.As<const ItemCollectionOfferData>(), saved);
        case OfferType::FlashSale:
            return MakeShared<FlashSaleOffer>(data.As<const FlashSaleOfferData>(), saved);
        case OfferType::Chain:
            return MakeShared<ChainOffer>(data.As<const ChainOfferData>(), saved);
        default:
            throw std::logic_error("There are no offers of that type");
    }
}

}  // namespace

void OfferService::AllRegistered() {
    auto& saves = GetService<SaveService>();
    saves.Keep(this, "OfferServiceSaveData", &OfferService::_saved);
    // The game may end with this save: what was watched for goes into it.
    saves.OnBeforeSave.Add(this, [this] {
        if (auto payment = _payment) payment->PayOutVideo();
    });
    GetService<IAPService>().OnPurchasePendingPayout.Add(this, &OfferService::PayOut);
    GetService<IAPService>().OnPaidOut.Add(this, &OfferService::PaidOut);
}

Routine OfferService::Load() {
    co_await PreloadData<ItemCollectionOfferData>(_preloadLabels, {this, &OfferService::AddTemplate});
    co_await PreloadData<DefaultOfferData>(_preloadLabels, {this, &OfferService::AddTemplate});
    co_await PreloadData<FlashSaleOfferData>(_preloadLabels, {this, &OfferService::AddTemplate});
    co_await PreloadData<ChainOfferData>(_preloadLabels, {this, &OfferService::AddTemplate});

    // Those that are no longer offered are forgotten; the others keep their order.
    for (auto& [identifier, saved] : std::exchange(_saved.OfferSaveData, {})) {
        if (auto* data = _templates.Find(identifier)) CreateOffer(*data, saved);
    }
    for (auto& [identifier, data] : _templates) {
        Unlock(data);
        GetService<StatisticService>()
            .OnUpdated(data->OfferUnlockStatisticName)
            .Add(this, [this, data = data] { Unlock(data); });
    }
}

void OfferService::AddTemplate(const Shared<const BaseOfferData>& data) {
    _templates[data->OfferId()] = data;
}

void OfferService::Unlock(const Shared<const BaseOfferData>& data) {
    if (!_offers.Contains(data->OfferId()) && data->IsUnlocked())
        OnOfferUnlocked.Raise(CreateOffer(data, nullptr));
}

Shared<IOffer> OfferService::CreateOffer(const Shared<const BaseOfferData>& data,
                                         const Shared<BaseOfferSaveData>& saved) {
    auto offer = MakeOffer(data, saved);
    _saved.OfferSaveData[data->OfferId()] = offer->GetSaveData();
    return _offers[data->OfferId()] = offer;
}

void OfferService::AllInitialized() {
    GetService<ProcessService>().OnTick.Add(this, &OfferService::Tick);
    GetService<NotificationService>().OnNotification.Add(this, &OfferService::Notify);
}

void OfferService::Tick() {
    if (_payment) Guarded(*this, [payment = _payment] { payment->Tick(); });
    // A copy, because who hears of an offer may count something that unlocks others.
    for (auto& [identifier, offer] : std::vector(_offers.begin(), _offers.end())) {
        Guarded(*this, [&, &offer = offer] { Drive(offer); });
    }
}

void OfferService::Drive(const Shared<IOffer>& offer) {
    auto& saved = *offer->GetSaveData();
    DateTime& end = saved.OfferDurationSaveData.OfferEndDate;
    end = offer->OfferData().OfferDuration.Limited(end);
    if (offer->IsActive()) {
        saved.Deactivated = false;
        offer->Tick();
    } else if (!saved.Deactivated) {
        offer->DeactivateOffer();
        OnOfferDeactivate.Raise(offer);
    } else if (CanBegin(*offer)) {
        offer->ActivateOffer();
        OnOfferActivate.Raise(offer);
    }
}

bool OfferService::CanBegin(const IOffer& offer) {
    auto& data = offer.OfferData();
    auto& saved = *offer.GetSaveData();
    const bool wasLast = data.HasMaxActivationAmount() && saved.ActivatedAmount >= data.MaxActivationAmount;
    return !wasLast && data.IsUnlocked() && offer.CanActivateAgain() &&
           data.OfferDuration.CanBeginAfter(saved.OfferDurationSaveData.OfferEndDate);
}

void OfferService::BuyPrice(const OfferPrice& price, Callback<> success, Callback<> failure,
                            const std::string& offerId) {
    if (!price.CanAfford()) return failure();
    StopAwaitingReward();
    if (BuyPending()) return failure();
    auto payment = MakeShared<OfferPayment>(price, std::move(success), std::move(failure), offerId);
    _payment = payment;  // which may have ended, and the next one begun, before this returns
    payment->Begin();
}

/// Should it come all the same, the next who asks for an advert gets it.
void OfferService::StopAwaitingReward() {
    if (AwaitsReward()) Shared(_payment)->End(false);
}

/// Nothing is answered for what others sell, nor when the player didn't get it: the store delivers it again.
void OfferService::PayOut(const IAPService::Product& product, const StoreProduct&,
                          const Callback<>& isPaidOut) {
    if (_payment && _payment->IsFor(product->ProductId)) {
        Shared(_payment)->End(true);
    } else if (auto seller = SellerOf(product->ProductId)) {
        seller->CreditPurchase(product->ProductId);
    } else {
        return;
    }
    isPaidOut();
}

/// Others sell the same product, so only who has asked for it counts it. Whoever has asked for it at the same
/// time waits in vain: the store takes that for a second tap.
void OfferService::PaidOut(const IAPService::Product& product, const std::string& offerId) {
    if (_payment && _payment->IsFor(product->ProductId)) {
        const bool isPaid = _payment->OfferId() == offerId;
        Shared(_payment)->End(isPaid);
        if (isPaid) return;
    }
    if (auto* offer = _offers.Find(offerId)) (*offer)->CreditPurchase(product->ProductId);
}

/// Also when the player has lost the save in which it was unlocked.
Shared<IOffer> OfferService::SellerOf(const std::string& productId) {
    for (auto& [identifier, data] : _templates) {
        auto sells = [&](const OfferPrice* price) { return price->IsFor(productId); };
        if (!std::ranges::any_of(data->Prices(), sells)) continue;
        auto* offer = _offers.Find(identifier);
        return offer ? *offer : CreateOffer(data, nullptr);
    }
    return {};
}

/// An hour before an offer ends.
void OfferService::Notify() {
    for (auto& [identifier, offer] : _offers) {
        auto& data = offer->OfferData();
        if (!offer->IsActive() || data.OfferDuration.IsEndless() || data.BeginsAgainAtOnce()) continue;
        const DateTime notice =
            offer->GetSaveData()->OfferDurationSaveData.OfferEndDate - TimeSpan::FromHours(1);
        if (notice <= App::Clock().UtcNow()) continue;
        GetService<NotificationService>().SendNotification(
            {.TitleLocalizationKey = "offer_ending_soon_notification_title",
             .TextLocalizationKey = "offer_ending_soon_notification_text",
             .TriggerTime = notice});
    }
}

}  // namespace game
