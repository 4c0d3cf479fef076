#include "animals/feeding/AnimalViewRewardEntryRewardEntry.h"

#include "core/items/Icons.h"
#include "core/items/ItemCatalogue.h"
#include "core/localization/Loca.h"
#include "core/services/GetService.h"
#include "engine/describe/Register.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "merge/rewards/GridObjectReward.h"
#include "ui/effects/EffectService.h"
#include "ui/effects/SimpleTextEffect.h"

namespace game {

REGISTER(AnimalViewRewardEntryRewardEntry);

void AnimalViewRewardEntryRewardEntry::Setup(const EventItem& reward) {
    _item = reward.ItemIdentifier;
    _rewardIconImage->SetSprite(Icons::GetSpriteForItem(reward));
    _rewardAmountText->SetText(reward.ItemAmount > 1 ? Loca::Number(reward.ItemAmount) : "");
    Need<Button>().OnClicked.Add(this, &AnimalViewRewardEntryRewardEntry::Explain);
}

/// Things of the board explain themselves there.
void AnimalViewRewardEntryRewardEntry::Explain() const {
    const bool isForBoard = _item.starts_with(GridObjectReward::Prefix);
    GetService<EffectService>().StartCanvasEffect<SimpleTextEffect>(
        "SimpleTextEffect",
        {.Text = isForBoard ? ItemCatalogue::Name(_item) : Loca::Get("ItemDescriptions", _item),
         .StartPosition = Position() + Vector3(0, 0.7f)});
}

}  // namespace game
