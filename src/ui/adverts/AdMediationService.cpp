#include "ui/adverts/AdMediationService.h"

#include "engine/describe/Register.h"
#include "engine/scene/Instantiate.h"
#include "ui/adverts/StandInAdvert.h"

namespace game {

REGISTER(AdMediationService);

void AdMediationService::ShowRewardedAd(const std::string& placement,
                                        const Shared<IAdMediationReward>& reward) {
    Instantiate(_standInAdvert, Object()).OnEnded.Add(this, [this, placement, reward](bool watched) {
        if (!watched) return OnRewardedVideoFailed.Raise("The advert was skipped");
        OnRewardedVideoClosed.Raise();
        OnRewardedVideoReward.Raise(placement, reward);
    });
}

}  // namespace game
