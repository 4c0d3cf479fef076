#pragma once

#include <string>

#include "core/items/IAdMediationReward.h"
#include "core/items/ItemId.h"
#include "core/services/InitializableService.h"
#include "ui/adverts/AdMediationAdMob.h"

namespace game {

/// Shows adverts that players choose to watch for a reward. Most features put a `VideoButton` on a button
/// instead of asking here. Those that do ask keep to this:
///
/// - They offer a video while `CheckRewardedAdReady` says so, and call `ShowRewardedAd`.
/// - Everybody hears of every reward, so only who waits for one takes it: gives the player what it is for and
///   calls `CollectReward`. It often comes some seconds after the video has closed, or never.
/// - Who waits gives up when somebody else asks for a video. A reward that nobody has collected is not lost:
///   the next who asks for a video, whatever it is for, gets it at once.
class AdMediationService : public InitializableService {
 public:
    /// Somebody asks for a video. Raised inside `ShowRewardedAd`, before anything comes of it.
    Signal<> OnRewardedVideoRequested;
    /// The placement and the reward are those of the latest request. Told again at each pause and return
    /// until somebody collects it.
    Signal<const std::string& /*placement*/, const Shared<IAdMediationReward>&> OnRewardedVideoReward;
    Signal<> OnRewardedVideoClosed;
    /// It can't be shown, and no reward will come.
    Signal<const std::string& /*message*/> OnRewardedVideoFailed;
    /// The next video is there, or there is none at the moment.
    Signal<const std::string& /*placement*/> OnRewardedVideoReady;
    Signal<const std::string& /*placement*/, const std::string& /*message*/> OnRewardedVideoLoadFailed;
    /// A film ticket was spent in place of watching.
    Signal<const std::string& /*placement*/> OnAdCoinUsed;

    InitializePriority Priority() const override { return InitializePriority::PostInit; }

    AdPlacementStatus CheckRewardedAdReady(const std::string& placement) const;
    /// Throws when none is ready. With `useAdCoin` a film ticket takes the video's place where the player has
    /// one; then the reward comes inside the call.
    void ShowRewardedAd(std::string placement, Shared<IAdMediationReward> reward, bool useAdCoin = false);
    bool IsRewardPending() const { return _uncollected > 0; }
    /// The player has got what the reward was for.
    void CollectReward();

    std::int32_t GetAdCoinAmount() const;
    bool CanUseAdCoin() const { return GetAdCoinAmount() > 0; }

    void AllRegistered() override;
    void AppPaused(bool paused) override;

 private:
    Routine Load() override;
    void Earned();
    void Deliver();

    ItemId _adCoinInventoryItemIdentifier = "AdCoin";  // takes the place of a video
    BOOST_DESCRIBE_CLASS(AdMediationService, (InitializableService), (), (), (_adCoinInventoryItemIdentifier))

    // Of the latest request
    std::string _placement;
    Shared<IAdMediationReward> _reward;

    std::int32_t _uncollected = 0;  // rewards
    bool _isPaused = false;
};

}  // namespace game
