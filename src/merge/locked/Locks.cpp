#include "merge/locked/Locks.h"

#include <algorithm>

#include "core/analytics/TrackEvent.h"
#include "core/GameManager.h"
#include "core/items/CreditItem.h"
#include "core/items/InventoryService.h"
#include "core/services/GetService.h"
#include "core/statistics/StatisticService.h"
#include "engine/describe/Register.h"
#include "engine/motion/Tween.h"
#include "merge/board/MergeGridService.h"
#include "merge/locked/Bubbles.h"
#include "merge/locked/CelebrateFreed.h"
#include "merge/view/GridObjectViewModel.h"
#include "ui/shop/TarrowinMergeShopService.h"

namespace game {

REGISTER(Locks);

Price Locks::UnlockPrice(const MergeObjectTemplate& kind) {
    Price price = Bubbles::BurstBubblePrice(kind);
    price.ItemAmount += 10;
    return price;
}

bool Locks::UnlockPayBlockedObjectDiamonds(Shared<BaseMergeObject> object) {
    if (!object->GridPosition() || object->State != MergeObjectState::PayBlocked) return false;
    const Price price = UnlockPrice(*object->Template);
    if (!GetService<TarrowinMergeShopService>().Pay(price)) {
        GameManager::Instance->OpenShopPopup("DiamondBundles");
        return false;
    }
    TrackEvent("video_buy_" + object->TemplateId + "_" + std::to_string(price.ItemAmount));
    UnlockPayBlockedObject(object);
    return true;
}

void Locks::UnlockPayBlockedObject(Shared<BaseMergeObject> object) {
    const bool isOffer = object->State == MergeObjectState::SpecialPayBlocked;
    if (!object->GridPosition() || !(isOffer || object->State == MergeObjectState::PayBlocked)) return;
    if (isOffer) {
        GetService<StatisticService>().SetStatistic(UpgradedStat, 0);
        TrackEvent("grid_offer_collect");
    }
    auto& board = GetService<MergeGridService>();
    auto freed = board.Become(object, object->Template);
    board.RefreshNeighbours(*freed->GridPosition());
    CelebrateFreed(*freed);
    board.Select(freed);
    board.OnMergeGridUpdated.Raise();
}

void Locks::LevelUpPayBlockedObject(Shared<BaseMergeObject> object) {
    if (!object->GridPosition() || object->State != MergeObjectState::SpecialPayBlocked) return;
    auto& board = GetService<MergeGridService>();
    // What is the best of its line already stays as it is.
    auto next = board.Lines().GetNextLevelMergeObjectTemplate(*object->Template);
    auto better = board.Become(object, next ? next : object->Template, MergeObjectState::SpecialPayBlocked);
    GetService<StatisticService>().IncreaseStatistic(UpgradedStat, 1);
    TrackEvent("grid_offer_lvl_up");
    CelebrateFreed(*better);
    Tween(better->View()->Picture()).PunchScale({0.2f, 0.2f}, 0.5, 2, 1, Ease::InOutBack);
    board.Select(better);
    board.OnMergeGridUpdated.Raise();
}

/// All but the last one, at most: another thing that counts them, too, may need more.
std::int32_t Locks::WatchedAdverts(const BaseMergeObject& object) {
    const auto& inventory = GetService<InventoryService>();
    return std::min(inventory.GetInventoryItemStackableAmount(object.AddWatchRewardItemName),
                    object.AddsToWatch - 1);
}

void Locks::CountAdvert(Shared<BaseMergeObject> object) {
    if (!object->GridPosition() || object->State != MergeObjectState::PayBlocked) return;
    const std::int32_t watched = WatchedAdverts(*object);
    if (watched < object->AddsToWatch - 1) {
        CreditEventItem(object->AddWatchRewardItemName, 1);
        return object->OnGridObjectUpdated.Raise();
    }
    const Vector2Int cell = *object->GridPosition();
    UnlockPayBlockedObject(object);
    if (watched > 0)
        GetService<InventoryService>().DecreaseInventoryItemStackable(object->AddWatchRewardItemName,
                                                                      watched);
    TrackEvent("unlocked_" + std::to_string(cell.x) + "_" + std::to_string(cell.y));
}

}  // namespace game
