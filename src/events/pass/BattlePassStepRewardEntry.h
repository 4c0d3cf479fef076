#pragma once

#include "core/Engine.h"
#include "engine/paint/Picture.h"
#include "engine/scene/Component.h"
#include "events/pass/BattlePassTemplate.h"

namespace engine {
class Button;
class Image;
class Text;
}  // namespace engine

namespace game {

class EventBattlePass;

/// A gift beside a step of the pass, with a button as soon as the player may have it. A scene that the player
/// hasn't seen yet comes in place of the things; when it has to wait for another, the button says so.
class BattlePassStepRewardEntry : public Component {
 public:
    Signal<> OnSceneBegins;

    void Setup(EventBattlePass& event, std::int32_t stepIndex, std::int32_t rewardIndex);
    void Refresh();

 private:
    const BattlePassReward& Reward() const;
    bool CanClaim() const;
    void Claim();

    Ref<Image> _background, _rewardImage;
    Ref<Text> _rewardText;
    Ref<SceneObject> _rewardClaimedObject, _lock;
    Ref<Button> _claimRewardButton;
    Sprite _backgroundNormal, _backgroundDone;
    BOOST_DESCRIBE_CLASS(BattlePassStepRewardEntry, (Component), (), (),
                         (_background, _rewardImage, _rewardText, _rewardClaimedObject, _lock,
                          _claimRewardButton, _backgroundNormal, _backgroundDone))

    Ref<EventBattlePass> _event;
    std::int32_t _stepIndex = 0, _rewardIndex = 0;
};

}  // namespace game
