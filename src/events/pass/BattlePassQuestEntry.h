#pragma once

#include "core/Engine.h"
#include "engine/scene/Component.h"

namespace engine {
class Image;
class Slider;
class Text;
}  // namespace engine

namespace game {

class EventBattlePass;
struct BattlePassQuest;

/// What a quest of the pass asks for, how far it is, and what it brings.
class BattlePassQuestEntry : public Component {
 public:
    /// One that was done so often, and is perhaps paid already, counts as complete.
    void Show(const EventBattlePass& event, const BattlePassQuest& quest, std::int32_t timesDone);
    /// One that is paid lies there in grey.
    void SetPaid(bool isPaid);
    Vector3 RewardPlace() const;

 private:
    Ref<Image> _questIcon, _rewardIcon;
    Ref<Text> _questDescriptionText, _questProgressText, _questRewardText;
    Ref<Slider> _questProgressSlider;
    Ref<SceneObject> _questFinishedObject;
    BOOST_DESCRIBE_CLASS(BattlePassQuestEntry, (Component), (), (),
                         (_questIcon, _rewardIcon, _questDescriptionText, _questProgressText,
                          _questRewardText, _questProgressSlider, _questFinishedObject))
};

}  // namespace game
