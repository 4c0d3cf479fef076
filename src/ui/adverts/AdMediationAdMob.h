#pragma once

#include <boost/describe/enum.hpp>

#include "core/Engine.h"
#include "engine/base/Map.h"
#include "engine/scene/Component.h"

namespace game {

enum class AdPlacementStatus : std::int32_t {
    Ready = 0,  // a video can be shown now
    Loading = 1,
    Failed = 2,  // the network has none at the moment
};
BOOST_DESCRIBE_ENUM(AdPlacementStatus, Ready, Loading, Failed)

/// The adapter between `AdMediationService`, on whose object it sits, and the network beside it. It keeps a
/// video loaded for each placement, so that players needn't wait: the next one is loaded as soon as one has
/// closed, and asked for again every few seconds while the network has none, or after the next video that
/// somebody has watched. Until then the default placement's video is shown instead. The log says what becomes
/// of each, but only once that the network has none.
class AdMediationAdMob : public Component {
 public:
    Signal<const std::string& /*placement*/> OnRewardedVideoReady;
    Signal<const std::string& /*placement*/, const std::string& /*message*/> OnRewardedVideoLoadFailed;
    Signal<const std::string& /*message*/> OnRewardedVideoFailed;
    Signal<> OnRewardedVideoClosed;
    Signal<> OnRewardedVideoReward;

    /// Begins with it. Nobody waits for the network, which may never answer.
    void LoadRewardedAds();
    AdPlacementStatus CheckRewardedAdReady(const std::string& placement) const;
    /// Only one that is ready.
    void ShowRewardedAd(const std::string& placement);

    void Created() override;
    void EveryFrame() override;

 private:
    void Load(const std::string& placement);
    void Ask(const std::string& placement);
    void Loaded(const std::string& placement);
    void LoadFailed(const std::string& placement, const std::string& message);
    Routine LoadLater(std::string placement);
    /// False when it has ended already.
    bool End(const std::string& placement);

    bool _debug = false;               // only test videos, for which no advertiser pays
    std::string _adUnitId;             // the network's own id of the default placement
    bool _retriesAfterFailure = true;  // every few seconds
    BOOST_DESCRIBE_CLASS(AdMediationAdMob, (Component), (), (), (_debug, _adUnitId, _retriesAfterFailure))

    Map<std::string, AdPlacementStatus> _videos;  // by placement
    std::string _shown;                           // the placement whose video runs
    double _shownFor = 0;
};

}  // namespace game
