#pragma once

#include <vector>

#include "events/pass/EventBattlePass.h"
#include "ui/popup/Popup.h"

namespace game {

class BattlePassQuestEntry;

struct PopupDataBattlePassQuests {
    Ref<EventBattlePass> Event;
    std::vector<BattlePassQuests::Quest> Quests;
    bool AreNew = false;  // else they are done
};

/// Lists quests of the pass: those that have just come, or those that are done. An endless one that was done
/// many times has one line for all of them.
class PopupBattlePassQuests : public Popup<PopupDataBattlePassQuests> {
 private:
    void Fill() override;
    Routine Opening() override;

    Ref<Text> _titleText, _subTitleText;
    Ref<SceneObject> _quests;
    Template<BattlePassQuestEntry> _questPrefab;
    Ref<Button> _continueButton;
    BOOST_DESCRIBE_CLASS(PopupBattlePassQuests, (BasePopup), (), (),
                         (_titleText, _subTitleText, _quests, _questPrefab, _continueButton))
};

}  // namespace game
