#include "shop/main/ShopItemViewInfo.h"

#include "engine/describe/Register.h"
#include "engine/motion/Tween.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

namespace game {

REGISTER(ShopItemViewInfo);

void ShopItemViewInfo::SetData(const PayoutDefinitionTemplate& payout) {
    Setup({payout.InventoryItemStackableId, payout.Amount, payout.Icon});
}

void ShopItemViewInfo::BeatAfter(double seconds) {
    Tween(Icon()).Wait(seconds).OnComplete({this, &ShopItemViewInfo::Beat});
}

void ShopItemViewInfo::Beat() {
    Tween(Icon()).Wait(0.5).PunchScale({0.1f, 0.1f, 0.1f}, 1, 1, 0.5f).Repeat().Calm();
}

}  // namespace game
