#pragma once

#include "engine/scene/Component.h"
#include "merge/hud/BarContent.h"

namespace engine {
class Text;
}

namespace game {

/// A `VideoButton` of the info bar. Its reward goes to the thing that the advert was for, whatever is
/// selected by then. Until that is done the button stays as it is, and offers nothing else.
class AdvertButton : public Component {
 public:
    /// Its advert begins, is over, or has given what it gives.
    Signal<> OnAdvertChanged;

    /// Hides it when there is none. Does nothing while its advert runs.
    void Show(const std::optional<AdvertOffer>& offer);
    bool IsWatching() const;
    bool IsFor(const Shared<BaseMergeObject>& thing) const { return _reward->MergeObject == thing; }

    void Created() override;

 private:
    void WatchingChanged(bool watching);

    Ref<Text> _label, _count;
    BOOST_DESCRIBE_CLASS(AdvertButton, (Component), (), (), (_label, _count))

    Shared<BoardAdReward> _reward;
};

}  // namespace game
