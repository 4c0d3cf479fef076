#pragma once

#include <algorithm>
#include <string>
#include <vector>

#include "core/items/CountedItem.h"
#include "engine/content/Asset.h"
#include "runner/event/CollectibleItem.h"

namespace game {

/// A chapter of the album, and what the complete one gives.
struct CollectibleItemCategory {
    ItemCategory Category = ItemCategory::LostProperty;
    Sprite Icon;
    EventItem Reward;
    BOOST_DESCRIBE_CLASS(CollectibleItemCategory, (), (Category, Icon, Reward), (), ())
    static constexpr std::string_view Needed[] = {"Reward"};

    std::string GetCategoryName() const;
    void CheckContent() const;
};

/// For so many different finds in the album. Saves know it by that number.
struct AlbumReward {
    std::int32_t ScoreToUnlock = 0;
    EventItem Reward;
    BOOST_DESCRIBE_CLASS(AlbumReward, (), (ScoreToUnlock, Reward), (), ())
    static constexpr std::string_view Needed[] = {"ScoreToUnlock", "Reward"};
};

/// For everybody who ends on one of these ranks. Where the last lies below the first, it is the first alone.
struct LeaderboardRewards {
    std::int32_t MinRank = 0, MaxRank = 0;
    std::vector<EventItem> Rewards;
    BOOST_DESCRIBE_CLASS(LeaderboardRewards, (), (MinRank, MaxRank, Rewards), (), ())
    static constexpr std::string_view Needed[] = {"MinRank", "Rewards"};

    std::int32_t LastRank() const { return std::max(MinRank, MaxRank); }
    bool Has(std::int32_t rank) const { return MinRank <= rank && rank <= LastRank(); }
};

}  // namespace game
