#include "events/spin/slots/SlotMachineSlotViewModel.h"

#include "engine/describe/Register.h"
#include "engine/motion/Tween.h"
#include "engine/ui/Image.h"

namespace game {

REGISTER(SlotMachineSlotViewModel);

void SlotMachineSlotViewModel::Show(const Sprite& symbol) {
    if (_glow->Active()) _glow->SetActive(false);
    _rewardIcon->SetSprite(symbol);
    _rewardIcon->Object().SetLocalPosition({});  // the last one may have run off
}

void SlotMachineSlotViewModel::Highlight() {
    _glow->SetActive(true);
    Tween(_rewardIcon).Scale(1.25f, 0.15).Scale(1, 0.35, Ease::OutBack);
}

void SlotMachineSlotViewModel::AnimateDeadLoss(const Sprite& symbol) {
    _rewardIcon->SetSprite(symbol);
    constexpr float Away = 320;  // out of the reel
    Tween(_rewardIcon).Scale(0.9f, 0.35).Scale(1, 0.15).LocalMove({Away, 0, 0}, 0.35, Ease::InQuad);
}

}  // namespace game
