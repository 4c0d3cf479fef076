#include "tools/funnel/FunnelCostSubPanel.h"

#include "engine/app/App.h"
#include "engine/base/Numbers.h"
#include "engine/content/Content.h"
#include "engine/describe/Register.h"
#include "engine/scene/Instantiate.h"
#include "merge/objects/MergeObjectTemplate.h"

namespace game {

REGISTER(FunnelCostItem);
REGISTER(FunnelCost);
REGISTER(FunnelCostSubPanel);

void FunnelCostItem::Init(const BeautifyCost& cost) {
    _mergeObject->SetText(cost.ItemIdentifier);
    auto thing = App::Content().TryGet<MergeObjectTemplate>(cost.ItemIdentifier);
    _icon->SetActive(static_cast<bool>(thing));
    if (!thing) return;
    _icon->SetSprite(thing->Sprite);
    _energy = 1 << (thing->Level - 1);
    _energyText->SetText(std::to_string(_energy));
}

void FunnelCost::Init(const BeautifyCosts& costs) {
    _titleName->SetText(costs.CharacterName);
    _head->SetActive(!costs.CharacterName.empty());
    for (const BeautifyCost& cost : costs.BeautifySubCosts) {
        auto& item = Instantiate(_funnelCostItemPrefab, Object());
        item.Init(cost);
        _energy = AddSaturated(_energy, item.Energy());
    }
    _totalEnergy->SetText(std::to_string(_energy));
}

void FunnelCostSubPanel::Init(const std::vector<BeautifyCosts>& costs) {
    std::int32_t energy = 0;
    for (const BeautifyCosts& part : costs) {
        auto& cost = Instantiate(_funnelCostPrefab, Object());
        cost.Init(part);
        energy = AddSaturated(energy, cost.Energy());
    }
    _totalEnergy->SetText(std::to_string(energy));
    SetActive(!costs.empty());
}

}  // namespace game
