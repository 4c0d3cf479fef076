#include "events/pass/BattlePassStepRewardEntry.h"

#include "core/localization/Loca.h"
#include "core/services/GetService.h"
#include "engine/base/Contains.h"
#include "engine/describe/Register.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "events/pass/EventBattlePass.h"
#include "story/scenes/CutsceneService.h"
#include "ui/effects/SimpleTextEffect.h"
#include "ui/popup/PopupService.h"
#include "ui/popups/PopupEventReward.h"

namespace game {

REGISTER(BattlePassStepRewardEntry);

namespace {

/// Of its picture.
float SizeOf(const BattlePassReward& reward) {
    if (reward.IsScene()) return 1.3f;
    return reward.RewardItems.Count() > 1 ? 1.15f : 1;
}

}  // namespace

void BattlePassStepRewardEntry::Setup(EventBattlePass& event, std::int32_t stepIndex,
                                      std::int32_t rewardIndex) {
    _event = event;
    _stepIndex = stepIndex;
    _rewardIndex = rewardIndex;
    _rewardImage->SetSprite(Reward().Icon());
    _rewardImage->Object().SetLocalScale(SizeOf(Reward()));
    _rewardText->SetText(Reward().Text());
    _claimRewardButton->OnClicked.Add(this, &BattlePassStepRewardEntry::Claim);
}

const BattlePassReward& BattlePassStepRewardEntry::Reward() const {
    return _event->Steps()[_stepIndex].BattlePassRewards[_rewardIndex];
}

bool BattlePassStepRewardEntry::CanClaim() const {
    return Contains(_event->ClaimableRewards(_stepIndex), _rewardIndex);
}

void BattlePassStepRewardEntry::Refresh() {
    const bool isClaimed = _event->IsClaimed(_stepIndex, _rewardIndex), canClaim = CanClaim();
    _background->SetSprite(isClaimed ? _backgroundDone : _backgroundNormal);
    _rewardImage->SetColor(isClaimed ? Color(1, 1, 1, 0.45f) : Color());
    _rewardClaimedObject->SetActive(isClaimed);
    _claimRewardButton->SetActive(canClaim);
    _rewardText->SetActive(!canClaim);
    _lock->SetActive(Reward().RewardType == BattlePassRewardType::Premium &&
                     !_event->EventData().BattlePassPremium);
}

void BattlePassStepRewardEntry::Claim() {
    if (!CanClaim()) return;
    auto& scenes = GetService<CutsceneService>();
    const auto& needed = Reward().NeededCutscene;
    if (Reward().IsScene() && needed && !scenes.IsPlayedAlready(needed->Name()))
        return SayAbove(*_claimRewardButton, Loca::Get(LocaTable::Events, "claim_prev_reward"));
    const bool isScene = Reward().IsScene() && scenes.StartCutscene(Reward().Cutscene->Name());
    _event->ClaimBattlePassStepReward(_stepIndex, _rewardIndex, !isScene);
    Refresh();
    if (isScene) return OnSceneBegins.Raise();
    GetService<PopupService>().OpenPopup<PopupEventReward>({.RewardData = Reward().Items()},
                                                           PopupLayer::Reward);
}

}  // namespace game
