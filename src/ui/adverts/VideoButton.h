#pragma once

#include <string>

#include "core/Engine.h"
#include "core/items/IAdMediationReward.h"
#include "engine/base/Shared.h"
#include "engine/scene/Component.h"

namespace game {

/// Offers to watch an advert for a reward; it sits on a button. While its advert runs it can't be pressed
/// again, and the popup that it lies in puts off closing, so that the reward still finds who gives it.
class VideoButton : public Component {
 public:
    /// The player has watched it. Whoever subscribes gives him the reward.
    Signal<const std::string& /*placement*/, const Shared<IAdMediationReward>&> OnAdRewarded;
    /// Its advert begins, or all is over that belongs to it: the reward has come, or won't.
    Signal<bool> OnWatchingChanged;

    /// What the advert is for, and what it gives. Until this is called the button does nothing. An advert
    /// that runs for what was set before gives nothing any more.
    void SetData(std::string placement, Shared<IAdMediationReward> reward);
    /// Its advert runs, or has closed and the reward may still come.
    bool IsWatching() const { return _advert != Advert::None; }

    void Created() override;
    void EveryFrame() override;

 private:
    enum class Advert { None, Running, Closed, Rewarded };

    void Watch();
    void Become(Advert advert);

    BOOST_DESCRIBE_CLASS(VideoButton, (Component), (), (), ())

    std::string _placement;
    Shared<IAdMediationReward> _reward;
    Advert _advert = Advert::None;
    float _waited = 0;  // for what comes next
};

}  // namespace game
