#include "merge/hud/AdvertButton.h"

#include "core/services/GetService.h"
#include "engine/describe/Register.h"
#include "engine/ui/Text.h"
#include "merge/locked/Bubbles.h"
#include "ui/adverts/VideoButton.h"

namespace game {

REGISTER(AdvertButton);

void AdvertButton::Created() {
    auto& video = Need<VideoButton>();
    video.OnWatchingChanged.Add(this, &AdvertButton::WatchingChanged);
    video.OnAdRewarded.Add(this, [this](const std::string&, const Shared<IAdMediationReward>& reward) {
        reward.As<BoardAdReward>()->Credit();
        OnAdvertChanged.Raise();
    });
}

bool AdvertButton::IsWatching() const { return Need<VideoButton>().IsWatching(); }

void AdvertButton::Show(const std::optional<AdvertOffer>& offer) {
    if (IsWatching()) return;
    SetActive(offer.has_value());
    if (!offer) return;
    _label->SetText(offer->Label);
    _count->SetText(offer->Count);
    _count->SetActive(!offer->Count.empty());
    _reward = offer->Reward;
    Need<VideoButton>().SetData(offer->Placement, _reward);
}

void AdvertButton::WatchingChanged(bool watching) {
    if (watching) _count->SetActive(false);  // the player may select another thing meanwhile
    GetService<Bubbles>().PauseLife(*_reward->MergeObject, watching);
    OnAdvertChanged.Raise();
}

}  // namespace game
