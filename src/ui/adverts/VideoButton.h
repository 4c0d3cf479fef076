#pragma once

#include "core/Engine.h"
#include "core/items/IAdMediationReward.h"
#include "engine/base/Shared.h"
#include "engine/scene/Component.h"
#include "ui/adverts/AdPlacement.h"

namespace engine {
class Image;
class Text;
}  // namespace engine

namespace game {

/// Offers to watch an advert for a reward; it sits on a button and shows there whether one is ready. The
/// prefab "VideoButton" is one: `_videoButton->SetData(AdPlacement("ExtraEnergy"), reward)`. What it is for
/// is a line in content/ui/placements.json. Where the player has film tickets, one of them is taken instead,
/// and the reward comes at once.
///
/// While its advert runs it can't be pressed again. A popup that is closed before the reward comes stays
/// until then, unseen, so that the reward still finds who gives it. `./play Adverts` has a network with
/// moods.
class VideoButton : public Component {
 public:
    /// The player has watched it. Whoever subscribes gives them the reward.
    Signal<const std::string& /*placement*/, const Shared<IAdMediationReward>&> OnAdRewarded;
    /// Its advert begins, or all is over that belongs to it: the reward has come, or won't.
    Signal<bool> OnWatchingChanged;

    /// What the advert is for, and what it gives. Until this is called the button does nothing. An advert
    /// that runs for what was set before gives nothing any more.
    void SetData(AdPlacement placement, Shared<IAdMediationReward> reward);
    /// Its advert runs, or has closed and the reward may still come.
    bool IsWatching() const { return _advert != Advert::None; }

    void Created() override;
    void EveryFrame() override;

 private:
    enum class Advert { None, Running, Closed, Rewarded };

    void Watch();
    void Become(Advert advert);
    void GiveReward();
    void Refresh();

    Ref<Image> _videoImage;
    Ref<SceneObject> _loadingImage, _adCoin;
    Optional<Text> _adCoinText;  // how many tickets there are: "x3"
    bool _showAdCoin = true;     // else also how many it takes: "3/1"
    bool _takesTickets = true;   // not where a few adverts are worth more than tickets cost
    Optional<Text> _watchLabel;  // says that one watches, where a button has no words of its own
    BOOST_DESCRIBE_CLASS(VideoButton, (Component), (), (),
                         (_videoImage, _loadingImage, _adCoin, _adCoinText, _showAdCoin, _takesTickets,
                          _watchLabel))

    AdPlacement _placement;
    Shared<IAdMediationReward> _reward;
    Advert _advert = Advert::None;
    bool _asks = false;  // for its advert, at this moment
    float _waited = 0;   // for the reward, since the advert has closed
};

}  // namespace game
