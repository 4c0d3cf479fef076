#include "events/pass/BattlePassGifts.h"

#include "engine/describe/Register.h"
#include "engine/scene/Instantiate.h"
#include "ui/popups/EventRewardEntry.h"

namespace game {

REGISTER(BattlePassGifts);

void BattlePassGifts::Show(const std::vector<EventItem>& gifts) {
    SetActive(!gifts.empty());
    for (auto& gift : Summed(gifts)) Instantiate(_rewardPrefab, Object()).Setup(gift, false);
}

}  // namespace game
