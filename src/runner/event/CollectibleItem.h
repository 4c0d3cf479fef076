#pragma once

#include <string>
#include <vector>

#include "core/items/CountedItem.h"
#include "engine/base/Shared.h"
#include "engine/content/Asset.h"
#include "engine/scene/Template.h"
#include "runner/event/ItemRarity.h"
#include "runner/event/TrackType.h"

namespace game {

class CollectibleScript;
struct SelectableAnimal;

/// The chapters of the album. Saves hold the names.
enum class ItemCategory : std::int32_t { LostProperty, Food, Animals };
BOOST_DESCRIBE_ENUM(ItemCategory, LostProperty, Food, Animals)

/// Something that lies on the way in runs, and has its place in the album; content/runner/items.json lists
/// them. Its key is its identifier in saves and statistics, for good.
struct CollectibleItem : Asset {
    ItemCategory Category = ItemCategory::LostProperty;
    ItemRarity Rarity = ItemRarity::Star1;
    std::vector<TrackType> Tracks;  // where it lies about; none: everywhere
    std::vector<EventType> Events;  // only then; none: always
    Sprite ItemImage;
    OrNone<Template<CollectibleScript>> ItemPrefab;      // how it lies on the way; none: as most do
    std::int32_t MinDistance = 0;                        // the first metre at which it may lie
    EventItem Reward;                                    // for the first one, claimed in the album
    OrNone<Shared<const SelectableAnimal>> FavouriteOf;  // the only one that finds it; for `Animals`
    BOOST_DESCRIBE_CLASS(CollectibleItem, (Asset),
                         (Category, Rarity, Tracks, Events, ItemImage, ItemPrefab, MinDistance, Reward,
                          FavouriteOf),
                         (), ())
    static constexpr std::string_view Needed[] = {"Reward"};

    const std::string& Identifier() const { return Name(); }
    std::string GetItemName() const;
    /// The line that the album says of it.
    std::string GetDescription() const;
    bool LiesIn(const std::vector<TrackType>& tracks, const std::vector<EventType>& events) const {
        return IsFor(Tracks, tracks) && IsFor(Events, events);
    }
    /// The last metre at which it may lie.
    std::int32_t GetMaxDistance() const { return MinDistance + 200; }
    /// What one of it brings.
    std::int32_t GetScore() const;
    std::int32_t GetUpgradeCurrency() const { return GetScore(); }

    /// The statistic that tells whether the player has ever found one of that identifier.
    static std::string CountOf(const std::string& identifier) { return "AlpacaRun_Collected_" + identifier; }

    void CheckContent() const;
};

/// What somebody brings home of one kind.
struct CollectedItem {
    Shared<const CollectibleItem> Item;
    std::int32_t Count = 0;
};

}  // namespace game
