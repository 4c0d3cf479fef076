#include "trials/GivesRewards.h"

#include "core/services/GetService.h"
#include "engine/describe/Register.h"
#include "engine/ui/Button.h"
#include "park/objects/BeautifyObjectVisual.h"
#include "park/service/BeautifyService.h"
#include "ui/flights/RewardFlights.h"

namespace game {

REGISTER(GivesRewards);

void GivesRewards::Created() { Need<Button>().OnClicked.Add(this, &GivesRewards::Give); }

void GivesRewards::Give() {
    auto& park = GetService<BeautifyService>();
    if (_level > 0) return park.OnBeautifyLevelUp.Raise(_level, _rewards);
    if (_stage) return park.OnBeautifyObjectVisualChanged.Raise(*_stage, BeautifyState::Finished);
    for (auto& reward : _rewards) {
        GetService<RewardFlights>().CollectBeautifyReward(reward, Position(), true);
    }
}

}  // namespace game
