#include "ui/adverts/VideoButton.h"

#include "core/services/GetService.h"
#include "engine/app/App.h"
#include "engine/base/Clock.h"
#include "engine/describe/Register.h"
#include "engine/ui/Button.h"
#include "ui/adverts/AdMediationService.h"

namespace game {

REGISTER(VideoButton);

namespace {

// In seconds
constexpr float LongestAdvert = 90;        // of one that never says that it has closed
constexpr float LongestWaitForReward = 5;  // after it has

}  // namespace

void VideoButton::Created() {
    Need<Button>().OnClicked.Add(this, &VideoButton::Watch);
    auto& adverts = GetService<AdMediationService>();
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

void VideoButton::SetData(std::string placement, Shared<IAdMediationReward> reward) {
    _placement = std::move(placement);
    _reward = std::move(reward);
    Become(Advert::None);
}

void VideoButton::Watch() {
    if (_placement.empty()) return;
    Become(Advert::Running);
    GetService<AdMediationService>().ShowRewardedAd(_placement, _reward);
}

void VideoButton::Become(Advert advert) {
    const bool wasWatching = IsWatching();
    _advert = advert;
    _waited = 0;
    Need<Button>().SetInteractable(!IsWatching());
    if (IsWatching() != wasWatching) OnWatchingChanged.Raise(IsWatching());
}

void VideoButton::EveryFrame() {
    if (IsWatching()) _waited += App::Clock().Delta();
    if (_waited > (_advert == Advert::Running ? LongestAdvert : LongestWaitForReward)) Become(Advert::None);
    if (_advert != Advert::Rewarded) return;
    // Whoever hears of it may give the button another purpose at once.
    const std::string placement = _placement;
    const Shared<IAdMediationReward> reward = _reward;
    Become(Advert::None);
    OnAdRewarded.Raise(placement, reward);
}

}  // namespace game
