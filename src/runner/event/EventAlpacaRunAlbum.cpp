#include <algorithm>

#include "core/analytics/TrackEvent.h"
#include "core/items/CreditItem.h"
#include "core/services/GetService.h"
#include "engine/app/App.h"
#include "engine/base/Clock.h"
#include "engine/base/Numbers.h"
#include "runner/event/EventAlpacaRun.h"
#include "ui/popup/PopupService.h"
#include "ui/popups/PopupEventReward.h"

namespace game {

// The album

bool EventAlpacaRun::IsItemUnlocked(const CollectibleItem& item) const {
    auto* found = EventData().UnlockedItems.Find(item.Category);
    return found && found->Contains(item.Identifier());
}

std::int32_t EventAlpacaRun::CountUnlockedItems() const {
    std::size_t count = 0;
    for (auto& [category, items] : EventData().UnlockedItems) count += items.Count();
    return static_cast<std::int32_t>(count);
}

bool EventAlpacaRun::IsItemRewardClaimed(const CollectibleItem& item) const {
    return IsItemUnlocked(item) && EventData().UnlockedItems.At(item.Category).At(item.Identifier());
}

bool EventAlpacaRun::IsAnyItemRewardClaimable() const {
    return std::ranges::any_of(ItemCategories,
                               [this](auto& chapter) { return IsAnyItemRewardClaimable(chapter.Category); });
}

/// The record may know finds that the album no longer shows: nobody could ever claim those.
bool EventAlpacaRun::IsAnyItemRewardClaimable(ItemCategory category) const {
    return std::ranges::any_of(_items, [&](auto& item) {
        return item->Category == category && IsItemUnlocked(*item) && !IsItemRewardClaimed(*item);
    });
}

bool EventAlpacaRun::TryClaimItemReward(const CollectibleItem& item) {
    if (!IsItemUnlocked(item)) return false;
    return Claim(EventData().UnlockedItems[item.Category][item.Identifier()], {item.Reward});
}

bool EventAlpacaRun::TryClaimItemCategoryReward(ItemCategory category) {
    auto found = std::ranges::find(ItemCategories, category, &CollectibleItemCategory::Category);
    const bool isComplete = std::ranges::all_of(
        _items, [&](auto& item) { return item->Category != category || IsItemUnlocked(*item); });
    if (found == ItemCategories.end() || !isComplete) return false;
    return Claim(EventData().ItemCategoryRewardClaims[category], {found->Reward});
}

bool EventAlpacaRun::TryClaimAlbumProgressReward(std::int32_t scoreToUnlock) {
    auto found = std::ranges::find(AlbumRewards, scoreToUnlock, &AlbumReward::ScoreToUnlock);
    if (found == AlbumRewards.end() || CountUnlockedItems() < scoreToUnlock) return false;
    return Claim(EventData().AlbumProgressRewardClaims[scoreToUnlock], {found->Reward});
}

bool EventAlpacaRun::Claim(bool& isPaid, const std::vector<EventItem>& rewards) {
    if (std::exchange(isPaid, true)) return false;
    AddRewardsToInventory(rewards);
    TellUpdated();
    return true;
}

void EventAlpacaRun::AddRewardsToInventory(const std::vector<EventItem>& rewards) {
    for (auto& reward : rewards) CreditEventItem(reward.ItemIdentifier, reward.ItemAmount);
    GetService<PopupService>().OpenPopup<PopupEventReward>({.RewardData = rewards}, PopupLayer::Reward);
}

// The present of the day

bool EventAlpacaRun::IsFreeRewardClaimable() const {
    return EventData().FreeRewardLastClaimed.Date() < App::Clock().UtcNow().Date();
}

bool EventAlpacaRun::TryClaimFreeReward() {
    if (!IsFreeRewardClaimable()) return false;
    EventData().FreeRewardLastClaimed = App::Clock().UtcNow().Date();
    AddRewardsToInventory(FreeRewards);
    TrackEvent("AlpacaRun_FreeReward_Collected");
    TellUpdated();
    return true;
}

// Offers

/// The purchase itself is paid out by the `IAPService`; the next offer takes its place.
void EventAlpacaRun::Purchased(const ProductTemplate& product) {
    const auto last = static_cast<std::int32_t>(Offers.size()) - 1;
    if (product.ProductId != GetOffer()->ProductId || EventData().CurrentOffer == last) return;
    ++EventData().CurrentOffer;
    TellUpdated();
}

/// A payment may be allowed days later. What the player has then would go when the next race begins.
void EventAlpacaRun::KeepForNextRace(const ProductTemplate& product) {
    if (IsRunning() || !GetEventData()) return;
    for (auto& payout : product.Payouts) {
        if (!payout.InventoryItemStackableId.starts_with("AlpacaRun_")) continue;
        std::int32_t& kept = EventData().BoughtForNext[payout.InventoryItemStackableId];
        kept = AddSaturated(kept, payout.Amount);
    }
}

}  // namespace game
