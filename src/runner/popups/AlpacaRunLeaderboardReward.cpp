#include "runner/popups/AlpacaRunLeaderboardReward.h"

#include "core/items/Icons.h"
#include "core/localization/Loca.h"
#include "engine/describe/Register.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

namespace game {

REGISTER(AlpacaRunLeaderboardReward);

void AlpacaRunLeaderboardReward::SetItemData(const EventItem& item) {
    _rewardIcon->SetSprite(Icons::GetSpriteForItem(item));
    _rewardAmount->SetText(item.ItemAmount > 1 ? Loca::Number(item.ItemAmount) + "x" : "");
}

}  // namespace game
