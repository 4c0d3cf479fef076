#include "animals/feeding/AnimalViewRewardEntryRewardEntry.h"

#include "core/items/Icons.h"
#include "core/items/ItemCatalogue.h"
#include "core/localization/Loca.h"
#include "engine/describe/Register.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "merge/rewards/GridObjectReward.h"

namespace game {

REGISTER(AnimalViewRewardEntryRewardEntry);

void AnimalViewRewardEntryRewardEntry::Setup(const EventItem& reward) {
    // Things of the board explain themselves there.
    const ItemId& item = reward.ItemIdentifier;
    const bool isForBoard = item.starts_with(GridObjectReward::Prefix);
    Setup(Icons::GetSpriteForItem(reward),
          isForBoard ? ItemCatalogue::Name(item) : Loca::Get("ItemDescriptions", item));
    _rewardAmountText->SetActive(reward.ItemAmount > 1);
    _rewardAmountText->SetText(Loca::Number(reward.ItemAmount));
}

void AnimalViewRewardEntryRewardEntry::Setup(const Sprite& icon, std::string description) {
    _rewardIconImage->SetSprite(icon);
    _description = std::move(description);
    Need<Button>().OnClicked.Add(this, [this] { OnSelect.Raise(*this); });
}

}  // namespace game
