#include "ui/adverts/AdMediationAdMob.h"

#include "engine/app/App.h"
#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/content/Content.h"
#include "engine/describe/Register.h"
#include "ui/adverts/AdPlacement.h"
#include "ui/adverts/IAdNetwork.h"

namespace game {

REGISTER(AdMediationAdMob);

namespace {

constexpr const char* TestUnit = "ca-app-pub-3940256099942544/5224354917";  // for everybody

// In seconds
constexpr double LongestVideo = 180;  // of one whose end is never reported
constexpr double RestAfterFailure = 10;

}  // namespace

void AdMediationAdMob::Created() {
    auto& network = Need<IAdNetwork>();
    network.OnLoaded.Add(this, &AdMediationAdMob::Loaded);
    network.OnLoadFailed.Add(this, &AdMediationAdMob::LoadFailed);
    network.OnRewarded.Add(this, [this](const std::string& placement) {
        Log::Info("[AdMediationAdMob] rewarded: ", placement);
        OnRewardedVideoReward.Raise();
    });
    network.OnClosed.Add(this, [this](const std::string& placement) {
        if (End(placement)) OnRewardedVideoClosed.Raise();
    });
    network.OnShowFailed.Add(this, [this](const std::string& placement, const std::string& message) {
        Log::Warning("[AdMediationAdMob] could not be shown: ", placement, ", ", Shortened(message));
        if (End(placement)) OnRewardedVideoFailed.Raise(message);
    });
}

void AdMediationAdMob::LoadRewardedAds() {
    Load(AdPlacement::Default);
    for (auto& placement : App::Content().All<AdMobPlacement>()) Load(placement->Name());
}

AdPlacementStatus AdMediationAdMob::CheckRewardedAdReady(const std::string& placement) const {
    const AdPlacementStatus* own = _videos.Find(placement);
    if (!own) return AdPlacementStatus::Failed;
    const bool isReplaced =
        *own == AdPlacementStatus::Failed && _videos.At(AdPlacement::Default) == AdPlacementStatus::Ready;
    return isReplaced ? AdPlacementStatus::Ready : *own;
}

void AdMediationAdMob::ShowRewardedAd(const std::string& placement) {
    _shown = _videos[placement] == AdPlacementStatus::Ready ? placement : AdPlacement::Default;
    _shownFor = 0;
    if (_shown != placement) Log::Info("[AdMediationAdMob] the default video stands in for ", placement);
    Log::Info("[AdMediationAdMob] shown: ", _shown);
    Need<IAdNetwork>().Show(std::string(_shown));
}

void AdMediationAdMob::EveryFrame() {
    if (_shown.empty()) return;
    _shownFor += App::Clock().Delta();
    if (_shownFor > LongestVideo && End(_shown)) OnRewardedVideoClosed.Raise();
}

bool AdMediationAdMob::End(const std::string& placement) {
    if (placement != _shown) return false;
    Load(std::exchange(_shown, ""));
    for (auto& [other, status] : _videos)
        if (status == AdPlacementStatus::Failed && !_retriesAfterFailure) Load(other);
    return true;
}

void AdMediationAdMob::Load(const std::string& placement) {
    _videos[placement] = AdPlacementStatus::Loading;
    Log::Info("[AdMediationAdMob] asked for: ", placement);
    Ask(placement);
}

void AdMediationAdMob::Ask(const std::string& placement) {
    auto listed = App::Content().TryGet<AdMobPlacement>(placement);
    Need<IAdNetwork>().Load(placement, _debug ? TestUnit : listed ? listed->AdUnitId : _adUnitId);
}

void AdMediationAdMob::Loaded(const std::string& placement) {
    _videos[placement] = AdPlacementStatus::Ready;
    Log::Info("[AdMediationAdMob] loaded: ", placement);
    OnRewardedVideoReady.Raise(placement);
}

void AdMediationAdMob::LoadFailed(const std::string& placement, const std::string& message) {
    if (std::exchange(_videos[placement], AdPlacementStatus::Failed) != AdPlacementStatus::Failed)
        Log::Warning("[AdMediationAdMob] failed to load: ", placement, ", ", Shortened(message));
    if (_retriesAfterFailure) StartRoutine(LoadLater(placement));
    OnRewardedVideoLoadFailed.Raise(placement, message);
}

/// Meanwhile it stays as it is: a button that says "loading" every few seconds would promise too much.
Routine AdMediationAdMob::LoadLater(std::string placement) {
    co_await Seconds(RestAfterFailure);
    Ask(placement);
}

}  // namespace game
