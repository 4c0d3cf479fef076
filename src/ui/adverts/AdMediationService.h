#pragma once

#include <string>

#include "core/items/IAdMediationReward.h"
#include "core/services/InitializableService.h"
#include "engine/scene/Template.h"

namespace game {

class StandInAdvert;

/// Shows adverts that players choose to watch for a reward. Most features put a `VideoButton` on a button
/// instead of asking here. No network is connected yet: a card stands in for its adverts.
class AdMediationService : public InitializableService {
 public:
    InitializePriority Priority() const override { return InitializePriority::PostInit; }

    /// The player has earned the reward. Networks often say so only after the advert has closed.
    Signal<const std::string& /*placement*/, const Shared<IAdMediationReward>&> OnRewardedVideoReward;
    Signal<> OnRewardedVideoClosed;
    /// No reward will come.
    Signal<const std::string& /*message*/> OnRewardedVideoFailed;
    /// An advert coin was spent in place of watching.
    Signal<const std::string& /*placement*/> OnAdCoinUsed;

    void ShowRewardedAd(const std::string& placement, const Shared<IAdMediationReward>& reward);

 private:
    Template<StandInAdvert> _standInAdvert;
    BOOST_DESCRIBE_CLASS(AdMediationService, (InitializableService), (), (), (_standInAdvert))
};

}  // namespace game
