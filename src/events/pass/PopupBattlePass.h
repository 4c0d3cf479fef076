#pragma once

#include <vector>

#include "events/pass/EventBattlePass.h"
#include "ui/popup/PageManner.h"
#include "ui/popup/Popup.h"

namespace engine {
class ScrollView;
class Text;
}  // namespace engine

namespace game {

class BattlePassQuestRow;
class BattlePassStepEntry;

struct PopupDataBattlePass {
    PopupType Type = PopupType::NonStackable;
    Ref<EventBattlePass> Event;
};

/// The pass on the whole screen: its quests, and below them the way of gifts, which begins where the player
/// is. Quests that are done are paid here, for all to see: what they bring flies to the step that it is for.
class PopupBattlePass : public Popup<PopupDataBattlePass> {
 public:
    PopupManner Manner() const override { return PageManner(); }

 private:
    void Fill() override;
    Routine Opening() override;
    EventBattlePass& Event() const { return *Data().Event; }

    void FinishSteps();
    void Tick();
    void ShowTimeLeft();
    void AddSteps();
    void Refresh();
    std::size_t StepToShow() const;

    void TellOfQuests();
    Routine CollectQuests();
    Routine Fly(std::int32_t shown);
    Routine FinishStep();
    void RevealNextStep() const;

    void SceneBegins();

    Ref<SceneObject> _timer;
    Ref<Text> _titleText, _timerText;
    Ref<SceneObject> _scenery, _steps;
    Ref<ScrollView> _scrollRect;
    Template<BattlePassStepEntry> _battlePassStepEntryPrefab;
    Ref<BattlePassQuestRow> _questRow;
    Ref<Button> _premiumButton;
    BOOST_DESCRIBE_CLASS(PopupBattlePass, (BasePopup), (), (),
                         (_timer, _titleText, _timerText, _scenery, _steps, _scrollRect,
                          _battlePassStepEntryPrefab, _questRow, _premiumButton))

    std::vector<Ref<BattlePassStepEntry>> _entries;
};

}  // namespace game
