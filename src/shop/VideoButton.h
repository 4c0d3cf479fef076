#pragma once

#include <string>

#include "core/Engine.h"
#include "engine/base/Shared.h"
#include "engine/scene/Component.h"
#include "shop/IAdMediationReward.h"

namespace game {

/// Offers to watch an advert for a reward; it sits on a button.
class VideoButton : public Component {
 public:
    /// The player has watched it. Whoever subscribes gives him the reward.
    Signal<const std::string& /*placement*/, const Shared<IAdMediationReward>&> OnAdRewarded;

    /// What the advert is for, and what it gives. Until this is called the button does nothing.
    void SetData(std::string placement, Shared<IAdMediationReward> reward);
    /// Its advert runs, or has ended and the reward may still come.
    bool IsWatching() const { return false; }

 private:
    BOOST_DESCRIBE_CLASS(VideoButton, (Component), (), (), ())
};

}  // namespace game
