#include "ui/adverts/AdMediationService.h"

#include <stdexcept>

#include "core/items/InventoryService.h"
#include "core/services/GetService.h"
#include "core/statistics/StatisticService.h"
#include "engine/describe/Register.h"

namespace game {

REGISTER(AdMediationService);

void AdMediationService::AllRegistered() {
    auto& network = Need<AdMediationAdMob>();
    network.OnRewardedVideoReady.Add(
        this, [this](const std::string& placement) { OnRewardedVideoReady.Raise(placement); });
    network.OnRewardedVideoLoadFailed.Add(this,
                                          [this](const std::string& placement, const std::string& message) {
                                              OnRewardedVideoLoadFailed.Raise(placement, message);
                                          });
    network.OnRewardedVideoFailed.Add(
        this, [this](const std::string& message) { OnRewardedVideoFailed.Raise(message); });
    network.OnRewardedVideoClosed.Add(this, [this] { OnRewardedVideoClosed.Raise(); });
    network.OnRewardedVideoReward.Add(this, &AdMediationService::Earned);
}

Routine AdMediationService::Load() {
    Need<AdMediationAdMob>().LoadRewardedAds();
    return {};
}

AdPlacementStatus AdMediationService::CheckRewardedAdReady(const std::string& placement) const {
    return IsInitialized() ? Need<AdMediationAdMob>().CheckRewardedAdReady(placement)
                           : AdPlacementStatus::Loading;
}

void AdMediationService::ShowRewardedAd(std::string placement, Shared<IAdMediationReward> reward,
                                        bool useAdCoin) {
    if (!IsInitialized()) throw std::logic_error("NotInitialized");
    const bool paysWithCoin = !IsRewardPending() && useAdCoin && CanUseAdCoin();
    const bool watches = !IsRewardPending() && !paysWithCoin;
    if (watches && CheckRewardedAdReady(placement) != AdPlacementStatus::Ready)
        throw std::logic_error("NoAdReady");
    OnRewardedVideoRequested.Raise();
    _placement = std::move(placement);
    _reward = std::move(reward);
    if (watches) return Need<AdMediationAdMob>().ShowRewardedAd(_placement);
    if (paysWithCoin) {
        GetService<InventoryService>().DecreaseInventoryItemStackable(_adCoinInventoryItemIdentifier, 1);
        ++_uncollected;
        OnAdCoinUsed.Raise(_placement);
    }
    Deliver();
}

void AdMediationService::Earned() {
    auto& statistics = GetService<StatisticService>();
    statistics.IncreaseStatistic(DefaultStatisticName::WatchedAdsAdMob, 1);
    statistics.IncreaseStatistic(DefaultStatisticName::WatchedAds, 1);
    ++_uncollected;
    if (!_isPaused) Deliver();
}

/// Copies, because who hears of it may ask for the next one.
void AdMediationService::Deliver() {
    OnRewardedVideoReward.Raise(std::string(_placement), Shared<IAdMediationReward>(_reward));
}

void AdMediationService::CollectReward() {
    if (!IsRewardPending()) throw std::logic_error("NoRewardPending");
    --_uncollected;
    _placement.clear();
    _reward = nullptr;
}

void AdMediationService::AppPaused(bool paused) {
    _isPaused = paused;
    if (IsRewardPending()) Deliver();
}

std::int32_t AdMediationService::GetAdCoinAmount() const {
    return GetService<InventoryService>().GetInventoryItemStackableAmount(_adCoinInventoryItemIdentifier);
}

}  // namespace game
