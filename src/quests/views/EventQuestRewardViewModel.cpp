#include "quests/views/EventQuestRewardViewModel.h"

#include "core/items/Icons.h"
#include "core/localization/Loca.h"
#include "engine/describe/Register.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

namespace game {

REGISTER(EventQuestRewardViewModel);

void EventQuestRewardViewModel::Setup(const EventItem& reward) {
    _icon->SetSprite(Icons::GetSpriteForItem(reward));
    _amount->SetText(Loca::Number(reward.ItemAmount));
}

}  // namespace game
