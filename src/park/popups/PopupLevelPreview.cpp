#include "park/popups/PopupLevelPreview.h"

#include "core/items/InventoryService.h"
#include "core/localization/Loca.h"
#include "core/services/GetService.h"
#include "engine/describe/Register.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"
#include "park/popups/LevelRewards.h"
#include "park/service/BeautifyService.h"

namespace game {

REGISTER(PopupLevelPreview);

void PopupLevelPreview::Fill() {
    auto& park = GetService<BeautifyService>();
    _headerText->SetText(Loca::Get("BeautifyPopups", "beautify_level_preview_header") + " " +
                         Loca::Number(park.BeautifyLevel()));
    _way->SetActive(!park.IsHighestLevel());
    _highest->SetActive(park.IsHighestLevel());
    if (!park.IsHighestLevel()) ShowWay();
}

void PopupLevelPreview::ShowWay() {
    auto& park = GetService<BeautifyService>();
    const auto level = park.ActualBeautifyLevelData();
    const std::int32_t needed = level->NeededItemAmount;
    const std::int32_t held =
        GetService<InventoryService>().GetInventoryItemStackableAmount(level->NeededItemIdentifier);
    _levelProgressText->SetText(Loca::OutOf(held, needed));
    _levelProgressSlider->SetValue(needed > 0 ? static_cast<float>(held) / static_cast<float>(needed) : 1);
    _rewards->ShowNextLevel(park.BeautifyLevelData().At(park.BeautifyLevel() + 1)->VisitorSprite);
}

}  // namespace game
