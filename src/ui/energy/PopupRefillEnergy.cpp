#include "ui/energy/PopupRefillEnergy.h"

#include "core/analytics/AppsFlyerService.h"
#include "core/analytics/FirebaseService.h"
#include "core/IParkLevel.h"
#include "core/items/CreditItem.h"
#include "core/items/Energy.h"
#include "core/localization/Loca.h"
#include "core/process/ProcessService.h"
#include "core/services/GetService.h"
#include "core/statistics/StatisticService.h"
#include "engine/describe/Register.h"
#include "engine/ui/Text.h"
#include "ui/adverts/VideoButton.h"
#include "ui/energy/EnergyRegeneration.h"
#include "ui/flights/RewardFlights.h"
#include "ui/popup/PopupService.h"
#include "ui/popups/PopupStandard.h"
#include "ui/shop/PriceButton.h"
#include "ui/shop/TarrowinMergeShopService.h"
#include "ui/sound/SoundService.h"

namespace game {

REGISTER(PopupRefillEnergy);

namespace {

constexpr std::int32_t EnergyOfRefill = 100, EnergyOfVideo = 20;

bool HasStatistic(const std::string& name) {
    return GetService<StatisticService>().Statistics().Contains(name);
}

/// Who pays with money is not bothered with adverts, unless they were there before the first purchase.
bool IsVideoOffered() {
    auto& shop = GetService<TarrowinMergeShopService>();
    bool pays = GetService<StatisticService>().GetStatisticAmount("Purchased_") > 0;
    return (!pays || HasStatistic("EnergyRefillSeen")) &&
           GetService<IParkLevel>().BeautifyLevel() >= shop.MinLevelForVideoRecharge() &&
           shop.GetVideoRechargeCounter() < shop.VideoRechargesPerDay();
}

}  // namespace

void PopupRefillEnergy::Fill() {
    ShowTitle();
    _descriptionText->SetText(
        Loca::Filled(Loca::Get(LocaTable::Popup, "description_refill_energy"), "$time$", "2"));
    OfferRefill();
    OfferVideo();
    _priceButton->OnBought.Add(this, &PopupRefillEnergy::Refilled);
    GetService<ProcessService>().OnNewDay.Add(this, &PopupRefillEnergy::OfferRefill);
    GetService<ProcessService>().OnTick.Add(this, &PopupRefillEnergy::ShowTitle);
}

/// Energy comes back while it is open. Once it closes, the title stays as it is.
void PopupRefillEnergy::ShowTitle() {
    if (IsClosing()) return;
    const bool isEmpty = !GetService<TarrowinMergeShopService>().CanPay({"Energy", 1});
    _title->SetText(isEmpty ? Loca::Get(LocaTable::MergeGrid, "no_energy")
                            : Loca::Get(LocaTable::Popup, "title_refill_energy"));
}

/// Once more as a new day begins, whose first refill costs least.
void PopupRefillEnergy::OfferRefill() {
    _firstRefill = !HasStatistic(TarrowinMergeShopService::EnergyRechargedStat);
    Price price = GetService<TarrowinMergeShopService>().GetEnergyRechargePrice();
    if (_firstRefill) price.ItemAmount = 0;
    _energyAmountText->SetText(Loca::Number(EnergyOfRefill));
    _priceButton->Sell(MakeShared<Energy>(EnergyOfRefill), price);
}

void PopupRefillEnergy::OfferVideo() {
    bool offered = IsVideoOffered();
    _videoOption->SetActive(offered);
    if (!offered) return;
    GetService<StatisticService>().IncreaseStatistic("EnergyRefillSeen", 1);
    _videoAmountText->SetText(Loca::Number(EnergyOfVideo));
    _videoButton->SetData(AdPlacement("ExtraEnergy"), MakeShared<Energy>(EnergyOfVideo));
    _videoButton->OnAdRewarded.Add(this, &PopupRefillEnergy::Watched);
}

void PopupRefillEnergy::Refilled() {
    constexpr std::int32_t Bolts = 15;  // only show where the energy went
    GetService<RewardFlights>().CollectItem(ItemType::Energy, Bolts, _priceButton->Position(), false);
    GetService<TarrowinMergeShopService>().IncreaseEnergyRecharge();
    if (auto timer = GetService<EnergyRegeneration>().CurrentEnergyRefillProcess()) {
        GetService<ProcessService>().EndProcessInAdvance(timer);
    }
    const std::string statistic = TarrowinMergeShopService::EnergyRechargedStat;
    GetService<StatisticService>().IncreaseStatistic(statistic, 1);
    const std::string event = statistic + (_firstRefill ? "_Free" : "");
    GetService<AppsFlyerService>().TrackCustomEvent(event);
    GetService<FirebaseService>().TrackCustomEvent(event);
    Close();
}

void PopupRefillEnergy::Watched() {
    CreditItem("Energy", EnergyOfVideo);
    GetService<RewardFlights>().Celebrate({{"Energy", EnergyOfVideo}}, false);  // once the message is closed
    GetService<SoundService>().PlaySound("Effects", "Purchase_Item");
    GetService<PopupService>().OpenPopup<PopupStandard>(
        OkMessage(Loca::Get(LocaTable::Popup, "title_video_success"),
                  Loca::Get(LocaTable::Popup, "desc_video_success")));
    GetService<StatisticService>().IncreaseStatistic("EnergyRechargedVideo", 1);
    GetService<TarrowinMergeShopService>().IncreaseVideoRechargeCounter();
    Close();
}

}  // namespace game
