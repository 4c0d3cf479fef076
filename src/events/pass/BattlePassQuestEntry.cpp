#include "events/pass/BattlePassQuestEntry.h"

#include <algorithm>

#include "core/items/Icons.h"
#include "core/localization/Loca.h"
#include "engine/describe/Register.h"
#include "engine/ui/Image.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"
#include "events/pass/EventBattlePass.h"

namespace game {

REGISTER(BattlePassQuestEntry);

void BattlePassQuestEntry::Show(const EventBattlePass& event, const BattlePassQuest& quest,
                                std::int32_t timesDone) {
    const std::int32_t times = std::max(timesDone, 1), all = quest.QuestStatisticAmount * times,
                       amount = timesDone > 0 ? all : std::min(event.Quests().Amount(quest), all);
    _questIcon->SetSprite(quest.QuestIcon);
    _questDescriptionText->SetText(quest.Description());
    _questProgressText->SetText(Loca::OutOf(amount, all));
    _questProgressSlider->SetValue(static_cast<float>(amount) / static_cast<float>(all));
    _rewardIcon->SetSprite(Icons::GetSpriteForItem(event.Pass().NeededInventoryItemName));
    _questRewardText->SetText(Loca::Number(quest.QuestRewardAmount * times));
    _questFinishedObject->SetActive(amount == all);
}

void BattlePassQuestEntry::SetPaid(bool isPaid) {
    for (auto& image : {_questIcon, Ref<Image>(Need<Image>())})
        image->SetColor(isPaid ? Color(0.78f, 0.78f, 0.78f) : Color());
}

Vector3 BattlePassQuestEntry::RewardPlace() const { return _rewardIcon->Position(); }

}  // namespace game
