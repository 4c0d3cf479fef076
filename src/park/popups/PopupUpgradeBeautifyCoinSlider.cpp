#include "park/popups/PopupUpgradeBeautifyCoinSlider.h"

#include "core/items/Icons.h"
#include "core/items/InventoryService.h"
#include "core/localization/Loca.h"
#include "core/services/GetService.h"
#include "engine/describe/Register.h"
#include "engine/ui/Image.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"

namespace game {

REGISTER(PopupUpgradeBeautifyCoinSlider);

void PopupUpgradeBeautifyCoinSlider::Setup(const Price& price) {
    const auto held = GetService<InventoryService>().GetInventoryItemStackableAmount(price.ItemIdentifier);
    _itemIcon->SetSprite(Icons::GetSpriteForItem(price.ItemIdentifier));
    _amountText->SetText(Loca::OutOf(held, price.ItemAmount));
    _progressSlider->SetValue(static_cast<float>(held) / static_cast<float>(price.ItemAmount));
}

}  // namespace game
