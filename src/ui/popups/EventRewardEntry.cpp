#include "ui/popups/EventRewardEntry.h"

#include "core/items/AmountText.h"
#include "core/items/Icons.h"
#include "core/localization/Loca.h"
#include "engine/describe/Register.h"
#include "engine/motion/Animation.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

namespace game {

REGISTER(EventRewardEntry);

void EventRewardEntry::Setup(const EventItem& reward, bool hideContent) {
    _rewardImage->SetSprite(Icons::GetSpriteForItem(reward));
    _amountText->SetText(CountsMinutes(reward.ItemIdentifier)
                             ? AmountText(reward.ItemIdentifier, reward.ItemAmount)
                             : Loca::Number(reward.ItemAmount) + "x");
    _rewardContent->SetActive(!hideContent);
}

void EventRewardEntry::Show() { Need<Animation>().Play(); }

}  // namespace game
