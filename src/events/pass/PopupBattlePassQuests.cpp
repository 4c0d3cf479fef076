#include "events/pass/PopupBattlePassQuests.h"

#include <algorithm>

#include "core/localization/Loca.h"
#include "engine/describe/Register.h"
#include "engine/motion/Tween.h"
#include "engine/scene/Instantiate.h"
#include "engine/ui/Text.h"
#include "events/pass/BattlePassQuestEntry.h"

namespace game {

REGISTER(PopupBattlePassQuests);

void PopupBattlePassQuests::Fill() {
    _titleText->SetText(Data().Event->Pass().Title());
    _subTitleText->SetText(Data().AreNew ? Loca::Get(LocaTable::Events, "BattlePassNewQuestsSubTitle")
                                         : Loca::Get(LocaTable::Events, "BattlePassQuestsSubTitle"));
    for (auto quest = Data().Quests.begin(), end = Data().Quests.end(); quest != end;) {
        const auto next = std::find_if(quest, end, [&](auto& each) { return each != *quest; });
        auto& entry = Instantiate(_questPrefab, *_quests);
        entry.Show(*Data().Event, **quest, Data().AreNew ? 0 : static_cast<std::int32_t>(next - quest));
        entry.Object().SetLocalScale(0);
        quest = next;
    }
    _continueButton->OnClicked.Add(this, &PopupBattlePassQuests::Close);
}

/// One after another.
Routine PopupBattlePassQuests::Opening() {
    co_await Popup::Opening();
    for (std::size_t i = 0; i < _quests->ChildCount(); ++i) {
        Tween(_quests->Child(i)).Scale(1.06f, 0.18).Scale(1, 0.1);
        co_await Seconds(0.1);
    }
}

}  // namespace game
