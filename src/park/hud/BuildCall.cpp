#include "park/hud/BuildCall.h"

#include "core/items/InventoryService.h"
#include "core/services/GetService.h"
#include "engine/describe/Register.h"
#include "engine/motion/Tween.h"
#include "park/objects/BeautifyObjectVisual.h"
#include "park/service/BeautifyService.h"

namespace game {

REGISTER(BuildCall);

void BuildCall::Created() {
    GetService<InventoryService>().OnInventoryItemChanged.Add(
        this, [this](const InventoryItem& item, std::int32_t) {
            if (item.Identifier == "Coin") Check();
        });
}

void BuildCall::Check() {
    const auto* next = GetService<BeautifyService>().FindNextStage();
    const bool isEnough = next && next->BeautifyObjectVisualData()->UpgradeCostFulfilled();
    if (isEnough && !_isEnough) {
        constexpr float Hop = 46;
        FinishTweens(*this);  // it may still hop for what has just been paid
        const Vector3 rest = Object().LocalPosition();
        Tween(*this)
            .LocalMove(rest + Vector3(0, Hop, 0), 0.16)
            .LocalMove(rest, 0.16, Ease::InQuad)
            .Wait(0.08)
            .Repeat(3);
    }
    _isEnough = isEnough;
}

}  // namespace game
