#include "park/popups/PopupUpgradeBeautifyCoinSlider.h"

#include "core/items/Icons.h"
#include "core/items/InventoryService.h"
#include "core/localization/Loca.h"
#include "core/services/GetService.h"
#include "core/statistics/StatisticService.h"
#include "engine/describe/Register.h"
#include "engine/ui/Image.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"
#include "park/data/BeautifyObjectData.h"

namespace game {

REGISTER(PopupUpgradeBeautifyCoinSlider);

void PopupUpgradeBeautifyCoinSlider::Setup(const Price& price) {
    Show(Icons::GetSpriteForItem(price.ItemIdentifier, price.ItemIcon),
         GetService<InventoryService>().GetInventoryItemStackableAmount(price.ItemIdentifier),
         price.ItemAmount);
}

void PopupUpgradeBeautifyCoinSlider::Setup(const BeautifyCost& count) {
    auto& [name, amount] = count.Statistic;
    Show(count.CostIcon, GetService<StatisticService>().GetStatisticAmount(name), amount);
}

void PopupUpgradeBeautifyCoinSlider::Show(const Sprite& icon, std::int32_t reached, std::int32_t needed) {
    _itemIcon->SetSprite(icon);
    _amountText->SetText(Loca::OutOf(reached, needed));
    _progressSlider->SetValue(static_cast<float>(reached) / static_cast<float>(needed));
}

}  // namespace game
