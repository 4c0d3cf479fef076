#pragma once

#include "core/Engine.h"
#include "engine/paint/Picture.h"
#include "engine/scene/Component.h"
#include "runner/event/AlbumReward.h"

namespace engine {
class Button;
class Image;
class Text;
}  // namespace engine

namespace game {

class EventAlpacaRun;

/// On the album's bar: what so many finds are rewarded with. A tap takes it once they are there.
class AlpacaRunAlbumReward : public Component {
 public:
    Signal<> OnClaimed;

    void Setup(EventAlpacaRun& event, const AlbumReward& reward);
    bool IsClaimed() const;

 private:
    void Claim();
    void SetRewardAsClaimed();

    Ref<Image> _rewardContainer, _rewardIcon;
    Ref<Button> _claimButton;
    Ref<Text> _rewardAmount, _scoreToUnlock;
    Ref<SceneObject> _rewardCollected, _rewardReady;
    Sprite _rewardBgDefault, _rewardBgReady, _rewardBgCollected;
    BOOST_DESCRIBE_CLASS(AlpacaRunAlbumReward, (Component), (), (),
                         (_rewardContainer, _rewardIcon, _claimButton, _rewardAmount, _scoreToUnlock,
                          _rewardCollected, _rewardReady, _rewardBgDefault, _rewardBgReady,
                          _rewardBgCollected))

    Ref<EventAlpacaRun> _event;
    std::int32_t _score = 0;  // by which the event knows it
};

}  // namespace game
