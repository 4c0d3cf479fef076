#include "ui/adverts/VideoButton.h"

#include "core/localization/Loca.h"
#include "core/save/SaveService.h"
#include "core/services/GetService.h"
#include "engine/app/App.h"
#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/describe/Register.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "ui/adverts/AdMediationService.h"

namespace game {

REGISTER(VideoButton);

void VideoButton::Created() {
    Need<Button>().OnClicked.Add(this, &VideoButton::Watch);
    GetService<SaveService>().OnBeforeSave.Add(this, [this] {
        if (_advert == Advert::Rewarded) GiveReward();  // the game may end with this save
    });
    auto& adverts = GetService<AdMediationService>();
    adverts.OnRewardedVideoRequested.Add(this, [this] { Become(_asks ? Advert::Running : Advert::None); });
    adverts.OnRewardedVideoReward.Add(this, [this] {
        if (IsWatching()) Become(Advert::Rewarded);
    });
    adverts.OnRewardedVideoClosed.Add(this, [this] {
        if (_advert == Advert::Running) Become(Advert::Closed);
    });
    adverts.OnRewardedVideoFailed.Add(this, [this] {
        if (_advert != Advert::Rewarded) Become(Advert::None);
    });
}

void VideoButton::SetData(AdPlacement placement, Shared<IAdMediationReward> reward) {
    _placement = std::move(placement);
    _reward = std::move(reward);
    Become(Advert::None);
}

void VideoButton::Watch() {
    if (_placement.empty()) return;
    Finally hasAsked = [this] { _asks = false; };
    _asks = true;
    GetService<AdMediationService>().ShowRewardedAd(_placement, _reward, _takesTickets);
}

void VideoButton::Become(Advert advert) {
    const bool wasWatching = IsWatching();
    _advert = advert;
    _waited = 0;
    Refresh();
    if (IsWatching() != wasWatching) OnWatchingChanged.Raise(IsWatching());
}

void VideoButton::EveryFrame() {
    constexpr float LongestWaitForReward = 5;
    if (_advert == Advert::Closed) _waited += App::Clock().Delta();
    if (_waited > LongestWaitForReward) {
        Log::Info("[VideoButton] no reward has come for ", _placement);
        Become(Advert::None);
    }
    if (_advert == Advert::Rewarded) GiveReward();
    Refresh();  // loading ends, and tickets come, without a word to the button
}

void VideoButton::GiveReward() {
    // Whoever hears of it may give the button another purpose at once.
    const std::string placement = _placement;
    const Shared<IAdMediationReward> reward = _reward;
    Become(Advert::None);
    OnAdRewarded.Raise(placement, reward);
    GetService<AdMediationService>().CollectReward();
}

void VideoButton::Refresh() {
    if (_placement.empty()) return;
    auto& adverts = GetService<AdMediationService>();
    const AdPlacementStatus status = adverts.CheckRewardedAdReady(_placement);
    const std::int32_t tickets = _takesTickets ? adverts.GetAdCoinAmount() : 0;
    Need<Button>().SetInteractable(!IsWatching() && (tickets > 0 || status == AdPlacementStatus::Ready));
    _adCoin->SetActive(tickets > 0);
    if (_adCoinText)
        _adCoinText->SetText(_showAdCoin ? "x" + Loca::Number(tickets) : Loca::OutOf(tickets, 1));
    _loadingImage->SetActive(tickets == 0 && status == AdPlacementStatus::Loading);
    _videoImage->SetActive(tickets == 0 && status != AdPlacementStatus::Loading);
    _videoImage->SetGrey(status == AdPlacementStatus::Failed);
    if (_watchLabel) _watchLabel->SetText(Loca::Get(LocaTable::Popup, tickets ? "btn_use" : "btn_watch"));
}

}  // namespace game
