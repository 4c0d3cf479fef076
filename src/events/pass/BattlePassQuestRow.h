#pragma once

#include "events/pass/EventBattlePass.h"

namespace game {

class BattlePassQuestEntry;

/// The quests of the pass, one at a time, with two buttons that turn the page, and the time until others
/// come.
class BattlePassQuestRow : public Component {
 public:
    void Setup(EventBattlePass& event);
    void Refresh();
    Vector3 RewardPlace() const;

    void Created() override;

 private:
    void Turn(std::int32_t by);
    void ShowTimeLeft();

    Ref<BattlePassQuestEntry> _quest;
    Ref<SceneObject> _questTimer;
    Ref<Text> _questTimerText;
    Ref<Button> _nextButton, _previousButton;
    BOOST_DESCRIBE_CLASS(BattlePassQuestRow, (Component), (), (),
                         (_quest, _questTimer, _questTimerText, _nextButton, _previousButton))

    Ref<EventBattlePass> _event;
    std::int32_t _index = 0;
};

}  // namespace game
