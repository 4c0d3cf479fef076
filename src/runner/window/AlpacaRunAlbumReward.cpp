#include "runner/window/AlpacaRunAlbumReward.h"

#include "core/items/Icons.h"
#include "core/localization/Loca.h"
#include "engine/describe/Register.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "runner/event/EventAlpacaRun.h"

namespace game {

REGISTER(AlpacaRunAlbumReward);

void AlpacaRunAlbumReward::Setup(EventAlpacaRun& event, const AlbumReward& reward) {
    _event = event;
    _score = reward.ScoreToUnlock;
    _scoreToUnlock->SetText(Loca::Number(_score));
    _rewardIcon->SetSprite(Icons::GetSpriteForItem(reward.Reward));
    _rewardAmount->SetText(Loca::Number(reward.Reward.ItemAmount) + "x");
    _rewardAmount->SetActive(reward.Reward.ItemAmount > 1);
    _claimButton->OnClicked.Add(this, &AlpacaRunAlbumReward::Claim);
    if (IsClaimed()) return SetRewardAsClaimed();
    const bool isReady = event.CountUnlockedItems() >= _score;
    _rewardContainer->SetSprite(isReady ? _rewardBgReady : _rewardBgDefault);
    _rewardReady->SetActive(isReady);
    _claimButton->SetInteractable(isReady);
}

bool AlpacaRunAlbumReward::IsClaimed() const {
    auto* isPaid = _event->EventData().AlbumProgressRewardClaims.Find(_score);
    return isPaid && *isPaid;
}

void AlpacaRunAlbumReward::Claim() {
    if (!_event->TryClaimAlbumProgressReward(_score)) return;
    SetRewardAsClaimed();
    OnClaimed.Raise();
}

void AlpacaRunAlbumReward::SetRewardAsClaimed() {
    _rewardContainer->SetSprite(_rewardBgCollected);
    _rewardIcon->SetColor({1, 1, 1, 0.4f});
    _rewardAmount->SetActive(false);
    _rewardReady->SetActive(false);
    _rewardCollected->SetActive(true);
    _claimButton->SetInteractable(false);
}

}  // namespace game
