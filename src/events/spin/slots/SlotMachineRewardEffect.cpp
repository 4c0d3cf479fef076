#include "events/spin/slots/SlotMachineRewardEffect.h"

#include "engine/describe/Register.h"
#include "engine/draw/Burst.h"
#include "engine/motion/Animation.h"
#include "engine/ui/Image.h"

namespace game {

REGISTER(SlotMachineRewardEffect);

double SlotMachineRewardEffect::Play(const std::vector<Sprite>& symbols) {
    for (std::size_t i = 0; i < _rewardIcons.size(); ++i)
        _rewardIcons[i]->SetSprite(symbols[i * symbols.size() / _rewardIcons.size()]);
    _fireworkParticles->Play();
    return _effectAnimation->Play();
}

}  // namespace game
