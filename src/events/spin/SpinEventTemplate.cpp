#include "events/spin/SpinEventTemplate.h"

#include <algorithm>
#include <stdexcept>

#include "core/items/CreditItem.h"
#include "core/items/Icons.h"
#include "core/localization/StringTable.h"
#include "shop/store/ProductTemplate.h"
#include "story/scenes/CutsceneData.h"

namespace game {

Sprite SpinEventRewardTemplate::Icon() const {
    return SpinIcon ? Sprite(SpinIcon) : Icons::GetSpriteForItem(Item);
}

void SpinSide::CheckContent() const {
    CheckMayTakeAll(PartItem);
    if (std::ranges::all_of(FillBarConfig, &SpinEventFillBarRewardTemplate::IsUniqueReward))
        throw std::runtime_error("the bar needs a step that can come again");
    for (auto& step : FillBarConfig)
        if (step.TargetCount < 1)
            throw std::runtime_error("a step of the bar that asks for no part is always full");
}

void SpinEventTemplate::CheckContent() const {
    if (Side(SpinKind::Normal).TurnItem.empty() || Side(SpinKind::Premium).TurnItem.empty())
        throw std::runtime_error("a machine is \"Normal\" and \"Premium\", each with a \"TurnItem\"");
    CheckMayTakeAll(Side(SpinKind::Normal).TurnItem);
    auto& product = *ExtraTurnsProductTemplate;
    product.CheckPaysOut();
    if (std::ranges::count(product.Payouts, Side(SpinKind::Normal).ExtraTurnItem,
                           &PayoutDefinitionTemplate::InventoryItemStackableId) == 0)
        throw std::runtime_error("who buys \"" + product.ProductId +
                                 "\" could not play for it: \"Normal\" needs that as its \"ExtraTurnItem\"");
    for (const char* text : {"_title", "_description", "_name"})
        CheckText("Events", "spin_event_" + Name() + text);
    for (const char* text : {"_title", "_description"})
        CheckText("Events", "spin_event_end_" + Name() + text);
}

}  // namespace game
