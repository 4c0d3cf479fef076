#include "park/objects/BeautifyObject.h"

#include <algorithm>

#include "core/items/InventoryService.h"
#include "core/services/GetService.h"
#include "core/statistics/StatisticService.h"
#include "engine/describe/Register.h"
#include "park/objects/BeautifyObjectVisual.h"
#include "park/service/BeautifyService.h"

namespace game {

REGISTER(BeautifyObject);

namespace {

/// What is missing of it is not asked for: whoever lets the player pay has seen that all is there, or an
/// update has raised the price since.
void Take(const BeautifyCost& cost) {
    auto& inventory = GetService<InventoryService>();
    const std::int32_t there = inventory.GetInventoryItemStackableAmount(cost.ItemIdentifier);
    if (there > 0)
        inventory.DecreaseInventoryItemStackable(cost.ItemIdentifier, std::min(there, cost.ItemAmount));
}

void Tell(BeautifyObjectVisual& stage) {
    GetService<BeautifyService>().OnBeautifyObjectVisualChanged.Raise(stage, stage.BeautifyState());
}

}  // namespace

void BeautifyObject::Setup(Shared<BeautifyObjectSaveData> record) {
    _record = record;
    for (auto* stage : Object().AllInChildren<BeautifyObjectVisual>()) {
        const std::size_t place = _stages.size();
        auto& stages = _beautifyObjectData->BeautifyObjectVisualData;
        if (place == stages.size()) break;
        stage->Setup(*this, stages[place], record->StateOf(*stages[place]));
        _stages.emplace_back(stage);
    }
    GetService<StatisticService>().OnStatisticUpdated.Add(this, &BeautifyObject::CheckVisualStates);
}

void BeautifyObject::CheckVisualStates() {
    for (auto& stage : _stages) {
        if (stage->BeautifyState() != BeautifyState::Locked) continue;
        if (!stage->BeautifyObjectVisualData()->ConditionFulfilled()) continue;
        stage->SetBeautifyState(BeautifyState::Unlocked);
        Tell(*stage);
    }
}

BeautifyObjectVisual* BeautifyObject::GetNextBeautifyObjectVisual() const {
    const auto next = static_cast<std::size_t>(_record->Level);
    return next < _stages.size() ? _stages[next].Get() : nullptr;
}

BeautifyObjectVisual* BeautifyObject::GetNextVisualBeautifyObjectVisual() const {
    const auto next = static_cast<std::size_t>(_record->VisualLevel);
    return _stages.empty() ? nullptr : _stages[std::min(next, _stages.size() - 1)].Get();
}

void BeautifyObject::Upgrade(bool finish) {
    auto* stage = GetNextBeautifyObjectVisual();
    if (!stage) return;
    for (auto& costs : stage->BeautifyObjectVisualData()->BeautifyCosts)
        for (auto& cost : costs.BeautifySubCosts) Take(cost);
    stage->SetBeautifyState(BeautifyState::Upgraded);
    ++_record->Level;
    finish ? Finish() : Tell(*stage);
}

void BeautifyObject::Finish() {
    auto* stage = GetNextVisualBeautifyObjectVisual();
    if (!stage || stage->BeautifyState() != BeautifyState::Upgraded) return;
    stage->SetBeautifyState(BeautifyState::Finished);
    ++_record->VisualLevel;
    GetService<StatisticService>().IncreaseStatistic(_record->BeautifyObjectIdentifier, 1);
    Tell(*stage);
}

}  // namespace game
