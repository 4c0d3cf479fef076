#include "trials/OpensRewards.h"

#include "core/items/CreditItem.h"
#include "core/services/GetService.h"
#include "engine/describe/Register.h"
#include "engine/ui/Button.h"
#include "ui/popup/PopupService.h"
#include "ui/popups/PopupEventReward.h"

namespace game {

REGISTER(OpensRewards);

void OpensRewards::Created() { Need<Button>().OnClicked.Add(this, &OpensRewards::Open); }

void OpensRewards::Open() {
    for (const EventItem& reward : _rewards) CreditItem(reward.ItemIdentifier, reward.ItemAmount);
    GetService<PopupService>().OpenPopup<PopupEventReward>({.RewardData = _rewards});
}

}  // namespace game
