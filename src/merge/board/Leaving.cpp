// What things leave the board for: currencies, coins, a gift's content, the rewards of quests.

#include <algorithm>

#include "core/items/CreditItem.h"
#include "core/services/GetService.h"
#include "engine/base/Contains.h"
#include "merge/board/MergeGridService.h"
#include "merge/board/MergeSequence.h"
#include "merge/objects/SelectableRewardObject.h"
#include "ui/effects/EffectService.h"
#include "ui/flights/RewardFlights.h"
#include "ui/sound/SoundService.h"

namespace game {

void MergeGridService::Collect(Shared<BaseMergeObject> object) {
    const bool isFree = FinishMerge(*object) && object->State == MergeObjectState::Free;
    auto kind = object->Template;
    if (!isFree || !kind->Collectable()) return;
    const Vector3 place = GetCellWorldPosition(*object->GridPosition());
    TakeOff(*object);  // first, so that nobody collects it twice
    GetService<RewardFlights>().CollectItem(kind->Type, kind->CollectableAmount, place, true);
    GetService<SoundService>().PlaySound("Effects", "Purchase_Item");
    OnMergeObjectCollected.Raise(kind->Type, kind->CollectableAmount);
    OnMergeGridUpdated.Raise();
}

bool MergeGridService::SellObject(Shared<BaseMergeObject> object) {
    const bool isFree = FinishMerge(*object) && object->State == MergeObjectState::Free;
    const Shared<const MergeObjectTemplate> kind = object->Template;
    if (!isFree || !kind->Sellable()) return false;
    const Vector2Int cell = *object->GridPosition();
    TakeOff(*object);
    const Price& price = kind->SellPrice;
    GetService<RewardFlights>().CollectBeautifyReward({price.ItemIdentifier, price.ItemAmount},
                                                      GetCellWorldPosition(cell), true);
    GetService<SoundService>().PlaySound("Effects", "Sell_Item");
    OnSellObject.Raise(kind->Identifier());
    OnMergeGridUpdated.Raise();
    return true;
}

void MergeGridService::SelectReward(Shared<SelectableRewardObject> gift,
                                    const Shared<const MergeObjectTemplate>& chosen) {
    if (!FinishMerge(*gift)) return;
    const Vector3 place = GetCellWorldPosition(*gift->GridPosition());
    auto object = Become(gift, chosen);
    GetService<EffectService>().StartWorldEffect("Effect_GoldExplode",
                                                 {.StartPosition = place, .Duration = 1});
    Select(object);
    OnMergeGridUpdated.Raise();
}

/// From the end of the board, where the things lie that players have put aside.
std::vector<Shared<BaseMergeObject>> MergeGridService::Choose(
    const std::vector<QuestObjective>& objectives) const {
    std::vector<Shared<BaseMergeObject>> chosen, things = _grid.All<BaseMergeObject>();
    std::reverse(things.begin(), things.end());
    for (auto& objective : objectives) {
        std::int32_t missing = objective.NeededAmount;
        for (auto& thing : things) {
            if (missing <= 0) break;
            const bool fits =
                thing->State == MergeObjectState::Free && thing->Template == objective.NeededItem;
            if (!fits || Contains(chosen, thing)) continue;
            chosen.push_back(thing);
            --missing;
        }
    }
    return chosen;
}

bool MergeGridService::CanSubmit(const std::vector<QuestObjective>& objectives) const {
    std::size_t needed = 0;
    for (auto& objective : objectives) needed += std::max(objective.NeededAmount, 0);
    return Choose(objectives).size() == needed;
}

bool MergeGridService::TrySubmitObjectsForQuest(const std::vector<QuestObjective>& objectives,
                                                const std::vector<CountedItem>& rewards, bool keeps) {
    for (auto& object : _grid.All<GridObject>()) FinishMerge(*object);
    if (!CanSubmit(objectives)) return false;
    const auto things = Choose(objectives);
    OnSubmitItemsForMission.Raise(things);
    for (auto& thing : things) {
        if (keeps) CreditItem(thing->TemplateId, 1);
    }
    for (auto& reward : rewards) CreditItem(reward.ItemIdentifier, reward.ItemAmount);
    for (auto& thing : things) {
        const auto cell = thing->GridPosition();
        TakeOff(*thing);
        if (cell) RefreshNeighbours(*cell);
    }
    OnMergeGridUpdated.Raise();
    return true;
}

std::vector<Shared<const MergeObjectTemplate>> MergeGridService::RemoveItemType(ItemType type) {
    std::vector<Shared<const MergeObjectTemplate>> removed;
    for (auto& object : _grid.All<BaseMergeObject>()) {
        if (!FinishMerge(*object) || object->Template->Type != type) continue;
        removed.push_back(object->Template);
        const Vector2Int cell = *object->GridPosition();
        _bubbleDisposeObject ? void(Become(object, _bubbleDisposeObject)) : TakeOff(*object);
        RefreshNeighbours(cell);
    }
    OnMergeGridUpdated.Raise();
    return removed;
}

}  // namespace game
